import { useRef, useState } from 'react';

import type { QuizReviewEntry } from '@/api/records/learndash';

import { untouched } from '../answers/answerStates';
import { type ReviewBox, type resumeAttempt, setReviewEntry, toReview } from '../autosave';
import type { QuestionStates } from '../savedAnswers';
import type { QuestionState } from '../types';

/** Which questions the member wants to look at again, and what the site keeps of each. Positions count from 0. */
export function useReviewMarks(
  states: QuestionStates | undefined,
  writeState: (index: number, state: QuestionState) => void,
) {
  const [marked, setMarked] = useState<readonly number[]>([]);
  const box = useRef<ReviewBox>([]);
  const note = (position: number, entry: QuizReviewEntry) => {
    box.current = setReviewEntry(box.current, position, entry);
  };
  const mark = (position: number, isMarked: boolean, state: QuestionState) =>
    writeState(position + 1, { ...state, marked: isMarked });
  return {
    marked,
    note,
    readBox: () => box.current,
    /** As the attempt was left. */
    restore(resumed: ReturnType<typeof resumeAttempt>) {
      box.current = resumed?.reviewBox ?? [];
      setMarked(resumed?.marked ?? []);
      // Inputs write the first answer themselves: without one the mark stands in the list alone.
      for (const position of resumed?.marked ?? []) {
        const state = states?.get(position + 1);
        if (state) mark(position, true, state);
      }
    },
    toggle(position: number) {
      const isMarked = !marked.includes(position);
      setMarked(isMarked ? [...marked, position] : marked.filter(other => other !== position));
      note(position, toReview);
      mark(position, isMarked, states?.get(position + 1) ?? untouched({}));
    },
  };
}
