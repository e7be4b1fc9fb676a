import { t } from '@/config/languages/i18n';
import { random } from '@/platform/random';
import { useAppDispatch } from '@/store/hooks';
import { tell } from '@/ui/toasts/tell';

import { askForAttempt } from '../attemptOnSite';
import { attemptToSave, nameSave, orderToSave, resumeAttempt } from '../autosave';
import { quizSaveRequested } from '../quizActions';
import type { QuizFormValues } from '../types';
import { useAutosave } from './useAutosave';
import { useCatchingUp } from './useCatchingUp';
import type { QuizPlace } from './useQuizPlace';
import type { useReviewMarks } from './useReviewMarks';

interface Attempt {
  card: number;
  review: ReturnType<typeof useReviewMarks>;
  readForm(): QuizFormValues | null;
  isBusy: boolean; // something writes an answer by the number of its question
  /** `card`: where the attempt goes on; 0 where the member is already. */
  onCaughtUp(card: number, hasNewAnswer: boolean): void;
  /** Another device has gone on, and nothing was answered here since. */
  onFollowing(): void;
}

/** Keeps the attempt the same on the site, on this device and on any other that the member takes it further with. */
export function useSaving(place: QuizPlace, attempt: Attempt) {
  const { quizId, courseId, quizVM, questions, questionsState } = place;
  const { card, review } = attempt;
  const dispatch = useAppDispatch();
  const save = (record: object) => void dispatch(quizSaveRequested(quizId, courseId, record));

  const takeOver = useCatchingUp(place, {
    card,
    readForm: attempt.readForm,
    isBusy: attempt.isBusy,
    onTaken({ card: own, isShownNews, hasOwn, hasNews }) {
      const resumed = resumeAttempt(quizVM.quizSavedAnswers, questions);
      review.merge(resumed);
      if (hasOwn) autosave.repeat();
      else autosave.rest();
      const isFollowing = hasNews && !hasOwn;
      if (isFollowing) attempt.onFollowing();
      const further = Math.max(own, isFollowing ? (resumed?.card ?? 0) : 0); // some quizzes have no way back
      attempt.onCaughtUp(further, isShownNews);
    },
  });
  const autosave = useAutosave({
    read: () =>
      questionsState &&
      attemptToSave({ questions, states: questionsState, card, reviewBox: review.readBox() }),
    readAnswers: () =>
      questionsState
        ?.filter(({ questionCompleted }) => questionCompleted)
        .map(({ apiAnswer }) => apiAnswer)
        .toObject(),
    send: record => save(nameSave(record, random.uuid(), questions.length)),
    async mayBeSaved() {
      const onSite = await dispatch(askForAttempt(place, { isSave: true }));
      if (onSite.where === 'elsewhere') await takeOver(onSite);
      if (onSite.where === 'over') {
        autosave.stop();
        tell(t('quiz:lateTitle'));
      }
      return onSite.where === 'here';
    },
  });

  return {
    takeOver,
    stop: autosave.stop,
    isResting: autosave.isResting,
    begin() {
      const { quizSaving, quizSavingTimeout, questionRandom, quizSavedQuestionRandom } = quizVM;
      if (!quizSaving || !quizSavingTimeout || autosave.isRunning()) return;
      if (questionRandom && !quizSavedQuestionRandom) save(orderToSave(questions, review.readBox()));
      autosave.begin(quizSavingTimeout);
    },
  };
}
