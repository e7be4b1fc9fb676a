import { useEffect, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { requestOf } from '@/kits/courses/outcomes';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { askIfTaken } from '../../data/attemptOnSite';
import { tutorQuizCompleteRequest } from '../../data/studyActions';
import { getTutorSettings } from '../../data/tutorSelectors';
import { getTutor } from '../../data/tutorSlice';
import type { StudyNavigation } from '../useCourseItem';
import { attemptForm, type QuizData } from './answers';
import { attemptIdOf } from './marks';
import { waitToEnd } from './time';
import type { BegunAnswers, RunningAttempt } from './useBegunAnswers';

/** Sends the attempt. What came of it concerns the screen only while it is the open one. */
function useSubmission(
  { quiz, questions }: RunningAttempt,
  navigation: StudyNavigation,
  answers: QuizData,
  onTaken: () => void,
) {
  const dispatch = useAppDispatch();
  const handIn = useAppSelector(state => getTutor(state).quizzes.handIns.get(String(quiz.id)));
  const [isSubmitted, setSubmitted] = useState(false);
  const end = (isLate = false) => {
    onTaken();
    if (!navigation.isFocused()) return;
    if (isLate) dialogs.alert(t('quiz:lateTitle'), t('quiz:lateMessage'));
    navigation.dispatch(navigateAction({ name: 'TutorQuizResultScreen', params: { quizId: quiz.id } }));
  };
  const request = useOwnRequest(
    requestOf(handIn),
    () => end(handIn?.isLate),
    () => setSubmitted(false),
  );
  const latest = useLatest({ isSubmitted, end });
  useAppReturn(async () => {
    if (isSubmitted) return;
    const isTaken = await dispatch(askIfTaken(quiz.id, attemptIdOf(quiz))).catch(() => false);
    if (!isTaken || latest.current.isSubmitted) return;
    setSubmitted(true);
    latest.current.end(true);
  });
  const submit = (isAbandoned = false) => {
    if (handIn?.state === 'underWay') return;
    const attemptId = attemptIdOf(quiz);
    if (attemptId === undefined) {
      dialogs.alert(t('common:errorAlertTitle'), t('quiz:somethingWrong'));
      return;
    }
    request.begin();
    dispatch(tutorQuizCompleteRequest(quiz.id, attemptForm(attemptId, questions, answers, isAbandoned)));
    setSubmitted(true);
  };
  return { submit, isSubmitted, isSending: request.isSending };
}

/**
 * Runs `submit` once the time is over, and again when the phone is back online: the site wouldn't end the attempt by itself,
 * and the next start would open it again. The site takes an attempt once, with the answers of the device that hands it in.
 * So the one that was answered on last goes first, and the others let it: `readWait` gives them more ms, the longer they
 * lay aside.
 */
function useEndInTime(isOver: boolean, readWait: () => number, submit: () => void) {
  const online = useAppSelector(state => state.network.online);
  const wait = useEffectEvent(readWait);
  const end = useEffectEvent(submit);
  useEffect(() => {
    if (!isOver) return undefined;
    const timer = setTimeout(() => end(), wait());
    return () => clearTimeout(timer);
  }, [isOver, online]);
}

/** Hands an attempt in: by a press, or when its time is over. */
export function useHandIn(
  attempt: RunningAttempt,
  navigation: StudyNavigation,
  begun: BegunAnswers,
  stopTimer: () => void,
) {
  const atEnd = useAppSelector(getTutorSettings).quiz_when_time_expires;
  const [isTimedOut, setTimedOut] = useState(false);
  const { submit, isSubmitted, isSending } = useSubmission(attempt, navigation, begun.answers, () => {
    if (isTimedOut) dialogs.toast(t('quiz:timout_error'));
    stopTimer();
    begun.forget();
  });
  const isGivenUp = atEnd === 'auto_abandon';
  const isOver = isTimedOut && (isGivenUp || atEnd === 'auto_submit');
  const endsAlone = !begun.isElsewhere || begun.answered !== undefined; // a mere look ends nothing
  const end = () => submit(isGivenUp);
  const endAlone = () => {
    if (isOver && endsAlone && !isSubmitted) end();
  };
  const readWait = () =>
    waitToEnd(Date.now() - (begun.answered ?? begun.since), attempt.quiz.settings?.time_limit);
  useEndInTime(isOver, readWait, endAlone);
  return {
    isTimedOut,
    timeOut: () => setTimedOut(true),
    isOver, // no answer counts any more
    isClosed: isOver && isGivenUp && endsAlone, // there is nothing left to press
    isSubmitted,
    isSending,
    submit: () => submit(),
    abandon: () => submit(true),
    end,
    endAlone, // without the wait
  };
}
