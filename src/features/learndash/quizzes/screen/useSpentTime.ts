import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

import { useAppDispatch } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { quizScreenLeft } from '../quizActions';
import type { QuizPlace } from './useQuizPlace';

/** Seconds spent on the attempt, earlier visits included; nothing while no time is counted. */
export function useSpentTime({ quizId, courseId, spentTime, takeAgain }: QuizPlace) {
  const dispatch = useAppDispatch();
  const [before] = useState(takeAgain ? 0 : spentTime);
  const spent = useRef(before > 0 ? before : undefined);
  const leave = useLatest((isClosed: boolean) =>
    dispatch(quizScreenLeft(quizId, courseId, spent.current, isClosed)),
  );
  const isFocused = useIsFocused();
  useEffect(() => (isFocused ? () => void leave.current(false) : undefined), [isFocused, leave]);
  useEffect(() => () => void leave.current(true), [leave]);
  const note = useCallback((seconds: number) => {
    spent.current = seconds;
  }, []);
  return { before, note, read: useCallback(() => spent.current, []) };
}
