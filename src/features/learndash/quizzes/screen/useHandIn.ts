import { useEffect, useRef, useState } from 'react';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { useOtherTry } from '@/kits/courses/useOtherTry';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { tell } from '@/ui/toasts/tell';

import { type AttemptOnSite, askForAttempt } from '../attemptOnSite';
import { quizCompleteRequested } from '../quizActions';
import type { useFormValues } from './quizForm';
import { useFilesFirst } from './useFilesFirst';
import type { QuizPlace } from './useQuizPlace';

interface Attempt {
  form: ReturnType<typeof useFormValues>;
  readTime(): number | undefined; // seconds spent
  isTimeOver: boolean; // and the answers haven't gone out
  isMereLook: boolean; // nobody has begun it here, nor gone on with it
  isUploading: boolean; // an answer is on its way
  show(card: number): void;
  onEndForm(): void; // the site asks for it before the answers go out
  /** Whether another device has brought answers, for the member to see first. */
  takeOver(onSite: AttemptOnSite): Promise<boolean>;
  stopSaving(): void;
  isResting(): boolean; // nothing was answered here since it went on elsewhere
}

/** Hands an attempt in: after its last question, or when the time is over. */
export function useHandIn(place: QuizPlace, attempt: Attempt) {
  const { quizVM, questions, questionsState, completing } = place;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const online = useAppSelector(state => state.network.online);
  const { labels } = useLearnDashLabels();

  const { isLooking, handIn: handInKnowingly } = useOtherTry();
  const [isLeftToOther, setLeftToOther] = useState(false); // once the time is over
  const isSent = useRef(false);
  const [isArranging, setArranging] = useState(false);
  const send = () => {
    isSent.current = true;
    attempt.stopSaving(); // a later save would bring the attempt back to life
    const states = store.getState().singleQuizQuestions?.questionsState.get(String(place.quizId));
    dispatch(
      quizCompleteRequested({
        quizId: place.quizId,
        answers: Object.fromEntries(states?.map(({ apiAnswer }) => apiAnswer) ?? []),
        spentSeconds: attempt.readTime(),
        form: attempt.form.read(),
        quizAssociatedIds: place.quizAssociatedIds,
        course: { id: place.courseId },
      }),
    );
  };
  const complete = () => {
    if (completing || isLooking || isArranging) return;
    const asking = dispatch(askForAttempt(place));
    // Answers go by the places of their questions. The site forgets a shuffled order when it takes an attempt, also one
    // whose answer got lost: it has to learn this one's anew.
    const sendInOrder = async () => {
      setArranging(true);
      try {
        await attempt.takeOver(await asking);
        send();
      } catch (error) {
        tell(messageToShow(error, t), 'error');
      }
      setArranging(false);
    };
    let isOver = false;
    const where = asking.then(onSite => {
      isOver = onSite.where === 'over';
      return onSite.where;
    });
    const takeOver = async () => {
      const isUnasked = attempt.isTimeOver && !isLeftToOther;
      if (isUnasked) {
        attempt.stopSaving(); // the other device, too, ends only what nobody else has changed
        setLeftToOther(true);
      }
      try {
        const hasNews = await attempt.takeOver(await asking);
        if (!hasNews && !isUnasked) send();
      } catch (error) {
        tell(messageToShow(error, t), 'error');
      }
    };
    void handInKnowingly(
      where,
      () => (quizVM.questionRandom && (isOver || isSent.current) ? void sendInOrder() : send()),
      takeOver,
    );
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
    isUploading: attempt.isUploading,
    show: attempt.show,
    submit: submitNow,
  });

  // The answers go out at once, or as soon as there is a connection again. What goes on on another device ends there. A
  // quiz that saves nothing doesn't tell: one that its page has begun by itself, and that nobody has gone on with here,
  // may have been a mere look.
  const handInLate = useEffectEvent(() => {
    const isAnswered = questionsState?.some(state => state.questionCompleted) ?? false;
    const isMereLook = attempt.isMereLook && !quizVM.quizSaving && !isAnswered;
    if (!attempt.isUploading && (isMereLook || attempt.isResting())) setLeftToOther(true);
    else if (questions.length > 0 && !isLeftToOther) handIn(true);
  });
  useEffect(() => {
    if (attempt.isTimeOver && online) handInLate();
  }, [attempt.isTimeOver, online]);
  return {
    submit: handIn,
    complete,
    isCompleting: completing || isWaiting || isLooking || isArranging,
    isLeftToOther,
  };
}
