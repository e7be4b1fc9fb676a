/*
 * Shows the time left of a limit and reports the whole seconds passed. An interval runs while
 * ticking is on and the owner has not paused; stopping it keeps the time counted so far in a ref,
 * from which the next run goes on. Reaching the limit turns ticking off.
 */
import { type Ref, useCallback, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { formatDateFunction } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { useEffectEvent } from '@/platform/useEffectEvent';

export interface CountdownHandle {
  startTick(): void;
  stopTick(): void;
}

interface Props {
  ref?: Ref<CountdownHandle>;
  secondsLimit: number;
  paused?: boolean;
  autoStart?: boolean;
  onTimePassed?(seconds: number): void; // since the counting began
  onTimeOver?(): void; // once
  textProps?: StyleProp<TextStyle>;
}

const second = 1000; // ms

/** Goes by the clock: time in the background counts too. */
export function CountdownTimer(props: Props) {
  const { ref, secondsLimit, paused = false, autoStart = false, textProps } = props;
  const [isTicking, setTicking] = useState(autoStart);
  const [passed, setPassed] = useState(0); // seconds
  const before = useRef(0); // ms counted until the last stop
  const isRunning = isTicking && !paused;

  const tick = useEffectEvent((begun: number) => {
    // A late tick is cut to the limit: 63.4 s after the start, with a limit of 60, gives 60 and so
    // ends the count.
    const seconds = Math.min(Math.floor((Date.now() - begun) / second), secondsLimit);
    setPassed(seconds);
    props.onTimePassed?.(seconds);
    if (seconds < secondsLimit) return;
    setTicking(false);
    props.onTimeOver?.();
  });
  useEffect(() => {
    if (!isRunning) return undefined;
    // The start is moved back by the time counted before: after 12 s and a pause of whatever
    // length, begun lies 12 s ago, so the pause is left out.
    const begun = Date.now() - before.current;
    const timer = setInterval(() => tick(begun), second);
    return () => {
      clearInterval(timer);
      before.current = Date.now() - begun;
    };
  }, [isRunning]);

  const startTick = useCallback(() => setTicking(true), []);
  const stopTick = useCallback(() => setTicking(false), []);
  useImperativeHandle(ref, () => ({ startTick, stopTick }), [startTick, stopTick]);
  const left = formatDateFunction(Math.max(0, secondsLimit - passed));
  return (
    <Text role="timer" accessibilityLabel={`${t('quiz:timeLeft')} ${left}`} style={textProps}>
      {left}
    </Text>
  );
}
