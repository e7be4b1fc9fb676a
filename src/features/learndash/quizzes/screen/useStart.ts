import { useEffect, useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';
import { useOneAtATime } from '@/ui/sharedHooks/useOneAtATime';
import { tell } from '@/ui/toasts/tell';

import { renewQuiz, whereIsSaved } from '../attemptOnSite';
import { quizReset, quizStartRequested } from '../quizActions';
import { isFlawless, type useFormValues } from './quizForm';
import type { QuizPlace } from './useQuizPlace';

interface Attempt {
  form: ReturnType<typeof useFormValues>;
  time: { before: number; isKnown: boolean }; // that has run in an earlier visit
  onStart(byMember: boolean): void; // else the page alone has begun it
  onReady(): void; // the questions are here
  onRefusal(): void;
}

/**
 * Begins an attempt. Some begin without a press: the next try, one that was left while its time ran, or as the site
 * wants it.
 */
export function useStart(place: QuizPlace, attempt: Attempt) {
  const { quizId, quiz, quizVM, quizStartLoading, takeAgain } = place;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const online = useAppSelector(state => state.network.online);

  const hasStarted = useRef(false);
  const start = (byMember: boolean) => {
    hasStarted.current = true;
    attempt.onStart(byMember);
    dispatch(
      quizStartRequested({
        id: quizId,
        form: attempt.form.read(),
        random_order: quizVM.quizSavedQuestionOrder,
        quizAssociatedIds: place.quizAssociatedIds,
        quizAssociatedCookie: place.quizAssociatedCookie,
      }),
    );
  };

  const isUnderWay = quizVM.quizSavedAnswers.items !== undefined; // wherever it was begun
  const [isLooking, setLooking] = useState(false);
  const [seen, setSeen] = useState<{ wasUnderWay: boolean }>(); // by the time it is set, the newest record is drawn
  const press = useOneAtATime(async () => {
    if (quizVM.quizSaving) {
      setLooking(true);
      await dispatch(renewQuiz(place));
      setLooking(false);
    }
    setSeen({ wasUnderWay: isUnderWay });
  });
  const goOn = useEffectEvent((wasUnderWay: boolean) => {
    // The page may have been drawn from a record that is older than this device's own saves.
    const isElsewhere = whereIsSaved(store.getState(), quizId, quizVM.quizSavedAnswers) === 'elsewhere';
    if (isElsewhere && !wasUnderWay) tell(t('quiz:wentOnElsewhere'));
    if (wasUnderWay && !isUnderWay) tell(t('quiz:lateTitle'));
    if (isUnderWay || !wasUnderWay) start(true); // whoever wanted to go on may not want to begin anew
  });
  useEffect(() => {
    if (seen) goOn(seen.wasUnderWay);
  }, [seen]);
  useAppReturn(() => {
    if (!hasStarted.current) void dispatch(renewQuiz(place));
  });

  const hasTimeRun = attempt.time.before > 0;
  const isWanted = takeAgain || hasTimeRun || Boolean(quizVM.autoStart);
  const isReady = attempt.time.isKnown && !place.loading && !place.completing;
  const mayStart = online && isReady && !place.isRefused && quiz.settings !== undefined;
  const wasOnItsWay = useRef(place.completing); // the attempt before: its result comes in place of a new one
  const startAlone = useEffectEvent(() => {
    const isRefreshing = store.getState().singleQuiz?.loading.has(String(quizId));
    if (hasStarted.current || isRefreshing || (wasOnItsWay.current && place.completed)) return;
    if (takeAgain) dispatch(quizReset(quizId));
    // What the site wants to know first only the member can tell. It knows it of an attempt whose time is running.
    const hasForm = quizVM.formActivated && Number(quizVM.formShowPosition) === 0 && !hasTimeRun;
    if (!hasForm || isFlawless(attempt.form.read(), quizVM.form)) start(takeAgain || hasTimeRun);
  });
  useEffect(() => {
    if (isWanted && mayStart) startAlone();
  }, [isWanted, mayStart]);

  useEndOf(quizStartLoading, () => {
    if (!hasStarted.current) return;
    if (place.questions.length > 0) {
      attempt.onReady();
      return;
    }
    attempt.onRefusal();
    const isStarted = store.getState().singleQuizQuestions?.questions.has(String(quizId));
    if (isStarted) dialogs.alert(t('quiz:noQuestions')); // else a toast tells what went wrong
  });
  return { press, isLooking };
}
