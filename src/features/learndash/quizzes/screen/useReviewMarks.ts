import { useRef, useState } from 'react';

import type { QuizReviewEntry } from '@/records/learndash';

import { untouched } from '../answers/answerStates';
import { type ReviewBox, type resumeAttempt, reviewEntryOf, setReviewEntry, toReview } from '../autosave';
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
  /** As the attempt was left. */
  const restore = (resumed: ReturnType<typeof resumeAttempt>) => {
    box.current = resumed?.reviewBox ?? [];
    setMarked(resumed?.marked ?? []);
    // Inputs write the first answer themselves: without one the mark stands in the list alone.
    for (const position of resumed?.marked ?? []) {
      const state = states?.get(position + 1);
      if (state) mark(position, true, state);
    }
  };
  return {
    marked,
    note,
    readBox: () => box.current,
    restore,
    /** As it was left on another device, with what was judged and marked here. */
    merge(resumed: ReturnType<typeof resumeAttempt>) {
      const own = [...(states ?? [])].filter(
        ([, { answerResult, marked: isMarked }]) => answerResult ?? isMarked,
      );
      const ownMarks = own.flatMap(([index, { marked: isMarked }]) => (isMarked ? [index - 1] : []));
      restore({
        card: 1,
        ...resumed,
        reviewBox: resumed?.reviewBox ?? [],
        marked: [...new Set([...(resumed?.marked ?? []), ...ownMarks])],
      });
      for (const [index, { answerResult }] of own)
        note(index - 1, answerResult ? reviewEntryOf(answerResult) : toReview);
    },
    toggle(position: number) {
      const isMarked = !marked.includes(position);
      setMarked(isMarked ? [...marked, position] : marked.filter(other => other !== position));
      note(position, toReview);
      mark(position, isMarked, states?.get(position + 1) ?? untouched({}));
    },
  };
}
