import { fromPhp, type Id, isEqual, isSameId } from '@/common/records';
import type { QuizQuestionRecord, QuizResumeRecord } from '@/records/learndash';

import { type PlaceOnSite, placeOnSite, type SavedAttempt } from './autosave';
import { type QuestionStates, restoreAnswers, valueToSave } from './savedAnswers';
import type { QuestionState } from './types';

const isSame = (one?: Id | null, other?: Id | null) => isSameId(one || '', other || '');

interface Left {
  questions: readonly QuizQuestionRecord[];
  places: readonly PlaceOnSite[]; // what was saved or found here; the answer to a save may have got lost
}

/** Where an attempt goes on, by what the site has now and how it was left here. */
export function whereIs(now: Partial<QuizResumeRecord>, left: Left): 'here' | 'elsewhere' | 'unsaved' {
  const place = placeOnSite(fromPhp(now.main));
  if (!place) return 'unsaved';
  const order = fromPhp(now.items).randomOrder ?? [];
  const isOrdered = order.every((id, at) => isSame(id, left.questions[at]?.id));
  const isKnown = left.places.some(
    ({ lastQuestion, nextQuestion, save }) =>
      isSame(place.lastQuestion, lastQuestion) &&
      (nextQuestion === undefined || isSame(place.nextQuestion, nextQuestion)) && // or an earlier save's
      (place.save === undefined || place.save === save), // not every site gives it back
  );
  return isOrdered && isKnown ? 'here' : 'elsewhere';
}

interface Here {
  questions: readonly QuizQuestionRecord[];
  states: QuestionStates;
  saved: SavedAttempt;
}

interface Merged {
  question: QuizQuestionRecord;
  own?: QuestionState; // else the site's counts
  isNewer: boolean; // than what the site has
  isNews: boolean; // answered on the other device
}

/** What was answered here since the last save stands, everything else is as the site has it. Both may be in another order. */
export function mergeAttempts(theirs: readonly QuizQuestionRecord[], here: Here): readonly Merged[] {
  const restored = restoreAnswers(theirs);
  return theirs.map((question): Merged => {
    const before = here.questions.find(({ id }) => id === question.id);
    const own = before && here.states.get(before.index);
    const their = restored.get(question.index);
    if (!before || !own) return { question, isNewer: false, isNews: their !== undefined };
    const value = valueToSave(before, own.questionInternalState);
    const { value: saved } = (here.saved[question.id] ?? {}) as { value?: unknown };
    // Both may have saved in the same moment: then the site has lost the earlier one's answers.
    const isNewer = !isEqual(value, their && saved) && (own.questionCompleted || saved !== undefined);
    const isNews =
      !isNewer && their !== undefined && !isEqual(valueToSave(question, their.questionInternalState), value);
    if (isNews) return { question, isNewer, isNews };
    // Places of an answer count in the order of options it was given in.
    const onSite = { value: isNewer ? their && saved : value };
    return { question: { ...before, index: question.index, resume_data: onSite }, own, isNewer, isNews };
  });
}
