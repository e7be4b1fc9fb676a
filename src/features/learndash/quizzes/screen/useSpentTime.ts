import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch } from '@/store/hooks';

import { quizScreenLeft } from '../quizActions';
import type { QuizPlace } from './useQuizPlace';

/** Seconds spent on the attempt, earlier visits included; nothing while no time is counted. */
export function useSpentTime({ quizId, courseId, spentTime, takeAgain }: QuizPlace) {
  const dispatch = useAppDispatch();
  const [before] = useState(takeAgain ? 0 : spentTime);
  const spent = useRef(before > 0 ? before : undefined);
  const leave = useEffectEvent((isClosed: boolean) =>
    dispatch(quizScreenLeft(quizId, courseId, spent.current, isClosed)),
  );
  const isFocused = useIsFocused();
  useEffect(() => (isFocused ? () => void leave(false) : undefined), [isFocused]);
  useEffect(() => () => void leave(true), []);
  const note = useCallback((seconds: number) => {
    spent.current = seconds;
  }, []);
  return { before, note, read: useCallback(() => spent.current, []) };
}
