/*
 * Shows a countdown and, in its second component, keeps what is left of it between visits. The
 * outer component reads the stored seconds and hands them to the inner one as its start. The inner
 * one ticks and reports each second back, where a ref holds the newest value for saving. Saving
 * happens when the app stops being active, when the page goes, or when the id or the required time
 * changes.
 */
import { useEffect, useRef, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { formatDateFunction } from '@/common/dates';
import type { Id } from '@/common/records';
import { device } from '@/platform/device';
import { lifecycle } from '@/platform/lifecycle';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { getAsyncStorageItem, saveAsyncStorageItem } from '@/store/epicHelpers';

interface CounterProps {
  initialSeconds: number;
  textProps?: { style?: StyleProp<TextStyle> };
  onTimePassed?(seconds: number): void; // seconds that are left
  hideTimer?(): void; // none is left
  paused?: boolean;
}

/**
 * Used to cut whole days out of the text: 90,000 seconds reach the formatter as 3,600, while the
 * count itself keeps them.
 */
const day = 86_400; // s

/** Counts whole seconds down to zero. */
export function TimeCounter(props: CounterProps) {
  const { initialSeconds, textProps, paused = false } = props;
  const [{ seed, seconds }, setCount] = useState({ seed: initialSeconds, seconds: initialSeconds });
  // A new start value replaces the running count during the render, before the old one can be
  // drawn: with 42 left of 60, a change to 300 gives 300 at once. Remembering the seed makes this
  // happen once for each new value.
  if (seed !== initialSeconds) setCount({ seed: initialSeconds, seconds: initialSeconds });
  // Lets the interval read the current count without being rebuilt at each tick. A new start value
  // reaches a running timer through it as well.
  const left = useRef(seconds);
  const hide = useEffectEvent(() => props.hideTimer?.());
  const tell = useEffectEvent((now: number) => props.onTimePassed?.(now));
  useEffect(() => {
    left.current = seconds;
  }, [seconds]);

  const isOver = seconds <= 0;
  // Fires when the count reaches zero, and also on mounting with nothing left. It fires again only
  // if a new start value has revived the count in between.
  useEffect(() => {
    if (isOver) hide();
  }, [isOver]);
  useEffect(() => {
    // Pausing removes the interval, so a begun second is dropped and a full one must pass after
    // resuming.
    if (paused || isOver) return undefined;
    const timer = setInterval(() => {
      left.current = Math.max(0, left.current - 1);
      const now = left.current;
      // The number is worked out before the state update, so the callback stays outside the
      // updater, which React may run twice. From 1 the tick stores 0 and reports 0; then `isOver`
      // clears the timer and `hideTimer` follows.
      setCount(count => ({ ...count, seconds: now }));
      tell(now);
    }, 1000);
    return () => clearInterval(timer);
  }, [paused, isOver]);
  return (
    <Text role="timer" {...textProps}>
      {formatDateFunction(seconds % day)}
    </Text>
  );
}

interface Props extends CounterProps {
  /**
   * The storage key. Without it nothing is read or saved, and each visit starts with the full
   * time.
   */
  id?: Id;
}

interface Kept {
  value?: number; // seconds that are left
}

/**
 * A failed read gives an empty record, so the full required time applies instead of the counter
 * staying away.
 */
const readLeft = async (id: Props['id'], required: number): Promise<Kept> =>
  id ? getAsyncStorageItem<Kept>(String(id)).catch((): Kept => ({})) : Promise.resolve({ value: required });

/**
 * The time that a member must stay with a lesson or topic. What is left is kept on the phone from visit to visit;
 * only time in front of the open page counts.
 */
export function TimeCounterAutoPause(props: Props) {
  const { id, initialSeconds, textProps, paused = false } = props;
  const tell = useEffectEvent((now: number) => props.onTimePassed?.(now));
  const [seed, setSeed] = useState<number | null>(null); // null while it is read
  // On iOS it begins as active whatever the lifecycle reports at that moment; later changes come
  // from the subscription.
  const [isAppActive, setAppActive] = useState(device.os === 'ios' || lifecycle.state() === 'active');
  const left = useRef(initialSeconds);
  const kept = useRef<number | undefined>(undefined); // as last read or written

  useEffect(() => {
    // Keeps a late read from setting the count after the page has gone or the id has changed.
    let isCurrent = true;
    left.current = initialSeconds;
    // Equal to `left` until the read is done, so leaving before that saves nothing and the stored
    // rest isn't overwritten by the full time.
    kept.current = initialSeconds;
    void readLeft(id, initialSeconds).then(({ value }) => {
      if (!isCurrent) return;
      if (typeof value === 'number') {
        left.current = value;
        kept.current = value;
        tell(value);
      }
      setSeed(left.current);
    });
    const save = () => {
      if (!id || left.current === kept.current) return;
      kept.current = left.current;
      void saveAsyncStorageItem(String(id), { value: left.current });
    };
    const stop = lifecycle.subscribe(state => {
      setAppActive(state === 'active');
      if (state === 'active') return;
      // The seed takes over the count that was reached, say 240 of 300. Null stays null, or the
      // counter would appear before the stored value is known.
      setSeed(before => (before === null ? null : left.current));
      save(); // the phone may end the app while it rests
    });
    return () => {
      isCurrent = false;
      stop();
      // This closure still holds the old id, and cleanup runs before the next effect resets
      // `left`, so the rest is stored under the lesson it belongs to.
      save();
    };
  }, [id, initialSeconds]);

  if (seed === null) return null;
  return (
    <TimeCounter
      initialSeconds={seed}
      textProps={textProps}
      hideTimer={props.hideTimer}
      onTimePassed={seconds => {
        // A ref is enough here: a tick needs no redraw of this component, and `save` finds the
        // newest value.
        left.current = seconds;
        props.onTimePassed?.(seconds);
      }}
      paused={paused || !isAppActive}
    />
  );
}
