/*
 * Ties the loading and clearing of one quiz in the store to the life of a screen. The quiz is
 * requested a frame after mounting, read back from the store by its id, and cleared by leave,
 * which runs on unmount or earlier when a caller needs it.
 */
import { useEffect, useRef } from 'react';

import type { Id } from '@/common/records';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { singleQuizLeaveScreen, singleQuizRequest } from '../../data/studyActions';
import { type StudyNavigation, useStudyPlace } from '../useStudyPlace';

export interface QuizRoute {
  params: {
    quizId: Id;
    courseId: Id;
    screenTitle?: string;
    retake?: boolean;
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    'memberPress/QuizSingleScreen': QuizRoute['params'];
    QuizResults: QuizRoute['params'];
  }
}

/**
 * A quiz, loaded anew for each screen. Its answers go when the screen does: before another one takes its place, or
 * that one would lose what it has just loaded.
 */
export function useQuiz(navigation: StudyNavigation, { params }: QuizRoute) {
  const quizId = String(params.quizId ?? '');
  const place = useStudyPlace(navigation, String(params.courseId ?? ''), quizId);
  const { quizzes, loading, errorMessage } = useAppSelector(({ mplms }) => mplms.quiz);
  const dispatch = useAppDispatch();
  const load = () => void dispatch(singleQuizRequest(quizId));
  // A ref, so copies of leave from different renders share it. A screen that calls leave itself
  // before moving on doesn't clear the store a second time on unmounting, when the next screen may
  // have loaded its quiz.
  const isLeft = useRef(false);
  const leave = () => {
    if (!isLeft.current) dispatch(singleQuizLeaveScreen(quizId));
    isLeft.current = true;
  };
  const latest = useLatest({ load, leave });
  useEffect(() => {
    const { current: visit } = latest;
    const frame = requestAnimationFrame(visit.load);
    return () => {
      // A screen that goes within its first frame never sends the request.
      cancelAnimationFrame(frame);
      visit.leave();
    };
  }, [latest]);
  return {
    place,
    quiz: quizzes.get(quizId),
    isLoading: loading.has(quizId),
    hasFailed: Boolean(errorMessage),
    load,
    leave,
  };
}
