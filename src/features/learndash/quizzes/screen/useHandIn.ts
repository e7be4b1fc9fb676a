import { useEffect } from 'react';

import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { useOtherTry } from '@/kits/courses/useOtherTry';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { quizCompleteRequested } from '../quizActions';
import type { useFormValues } from './quizForm';
import { useFilesFirst } from './useFilesFirst';
import type { QuizPlace } from './useQuizPlace';
import { useTriesElsewhere } from './useTriesElsewhere';

interface Attempt {
  form: ReturnType<typeof useFormValues>;
  readTime(): number | undefined; // seconds spent
  isTimeOver: boolean; // and the answers haven't gone out
  show(card: number): void;
  onEndForm(): void; // the site asks for it before the answers go out
  onComplete(): void;
}

/** Hands an attempt in: after its last question, or when the time is over. */
export function useHandIn(place: QuizPlace, attempt: Attempt) {
  const { quizVM, questions, questionsState, completing } = place;
  const dispatch = useAppDispatch();
  const online = useAppSelector(state => state.network.online);
  const { labels } = useLearnDashLabels();

  const hasTriedElsewhere = useTriesElsewhere(place);
  const { isLooking, handIn: handInKnowingly } = useOtherTry();
  const send = () => {
    attempt.onComplete();
    dispatch(
      quizCompleteRequested({
        quizId: place.quizId,
        answers: Object.fromEntries(questionsState?.map(({ apiAnswer }) => apiAnswer) ?? []),
        spentSeconds: attempt.readTime(),
        form: attempt.form.read(),
        quizAssociatedIds: place.quizAssociatedIds,
        course: { id: place.courseId },
      }),
    );
  };
  const complete = () => {
    if (!completing && !isLooking) void handInKnowingly(hasTriedElsewhere(), send);
  };
  const submitNow = (isTimeOver: boolean) => {
    if (quizVM.formActivated && Number(quizVM.formShowPosition) === 1) {
      attempt.onEndForm();
      return;
    }
    const isMissing = questions.some(({ index }) => !questionsState?.get(index)?.questionCompleted);
    if (quizVM.showReviewQuestion && quizVM.forcingQuestionSolve && isMissing && !isTimeOver) {
      const names = {
        question: labels.question,
        questions: withinSentence(labels.questions),
        quiz: withinSentence(labels.quiz),
      };
      dialogs.alert(
        t('quiz:forceQuestionAnswerInOverviewTitle', names),
        t('quiz:forceQuestionAnswerInOverviewMessage', names),
      );
      return;
    }
    complete();
  };
  const { isWaiting, handIn } = useFilesFirst({
    states: questionsState,
    show: attempt.show,
    submit: submitNow,
  });

  // The answers go out at once, or as soon as there is a connection again.
  const handInLate = useEffectEvent(() => {
    if (questions.length > 0) handIn(true);
  });
  useEffect(() => {
    if (attempt.isTimeOver && online) handInLate();
  }, [attempt.isTimeOver, online]);
  return { submit: handIn, complete, isCompleting: completing || isWaiting || isLooking };
}
