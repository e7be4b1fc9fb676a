/*
 * Keeps the seconds spent on an attempt in a ref, checks time from earlier visits against the
 * site, and reports it on leaving.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch } from '@/store/hooks';

import { askForAttempt } from '../attemptOnSite';
import { quizScreenLeft } from '../quizActions';
import type { QuizPlace } from './useQuizPlace';

/**
 * Seconds spent on the attempt, earlier visits included; nothing while no time is counted. They are forgotten when it has
 * gone on or ended on another device.
 */
export function useSpentTime(place: QuizPlace) {
  const { quizId, courseId, spentTime, takeAgain } = place;
  const dispatch = useAppDispatch();
  const [before, setBefore] = useState(takeAgain ? 0 : spentTime);
  // With no earlier time there is nothing to check, so the site isn't asked.
  const [isKnown, setKnown] = useState(before === 0);
  const spent = useRef(before > 0 ? before : undefined);
  const ask = useEffectEvent(async () => {
    // A failed request counts as 'here', so the earlier time is kept.
    const where = await dispatch(askForAttempt(place)).then(
      onSite => onSite.where,
      () => 'here',
    );
    if (where !== 'here') {
      setBefore(0);
      spent.current = undefined;
    }
    setKnown(true);
  });
  useEffect(() => {
    if (!isKnown) void ask();
  }, [isKnown]);

  const leave = useEffectEvent((isClosed: boolean) =>
    dispatch(quizScreenLeft(quizId, courseId, spent.current, isClosed)),
  );
  const isFocused = useIsFocused();
  // Losing focus reports with false, unmounting with true; unmounting while focused does both, in
  // this order.
  useEffect(() => (isFocused ? () => void leave(false) : undefined), [isFocused]);
  useEffect(() => () => void leave(true), []);
  // Writes to the ref alone, so noting the time causes no render.
  const note = useCallback((seconds: number) => {
    spent.current = seconds;
  }, []);
  return { before, isKnown, note, read: useCallback(() => spent.current, []) };
}
