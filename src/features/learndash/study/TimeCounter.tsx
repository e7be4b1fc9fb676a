import { useEffect, useRef, useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';

import { formatDateFunction } from '@/common/dates';
import { device } from '@/platform/device';
import { lifecycle } from '@/platform/lifecycle';
import { getAsyncStorageItem, saveAsyncStorageItem } from '@/store/epicHelpers';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface CounterProps {
  initialSeconds: number;
  textProps?: { style?: StyleProp<TextStyle> };
  onTimePassed?(seconds: number): void; // seconds that are left
  hideTimer?(): void; // none is left
  paused?: boolean;
}

const day = 86_400; // s

/** Counts whole seconds down to zero. */
export function TimeCounter(props: CounterProps) {
  const { initialSeconds, textProps, paused = false } = props;
  const [{ seed, seconds }, setCount] = useState({ seed: initialSeconds, seconds: initialSeconds });
  if (seed !== initialSeconds) setCount({ seed: initialSeconds, seconds: initialSeconds });
  const left = useRef(seconds);
  const latest = useLatest(props);
  useEffect(() => {
    left.current = seconds;
  }, [seconds]);

  const isOver = seconds <= 0;
  useEffect(() => {
    if (isOver) latest.current.hideTimer?.();
  }, [isOver, latest]);
  useEffect(() => {
    if (paused || isOver) return undefined;
    const timer = setInterval(() => {
      left.current = Math.max(0, left.current - 1);
      const now = left.current;
      setCount(count => ({ ...count, seconds: now }));
      latest.current.onTimePassed?.(now);
    }, 1000);
    return () => clearInterval(timer);
  }, [paused, isOver, latest]);
  return (
    <Text role="timer" {...textProps}>
      {formatDateFunction(seconds % day)}
    </Text>
  );
}

interface Props extends CounterProps {
  id?: number | string;
}

interface Kept {
  value?: number; // seconds that are left
}

const readLeft = async (id: Props['id'], required: number): Promise<Kept> =>
  id ? getAsyncStorageItem<Kept>(String(id)).catch((): Kept => ({})) : Promise.resolve({ value: required });

/**
 * The time that a member must stay with a lesson or topic. What is left is kept on the phone from visit to visit;
 * only time in front of the open page counts.
 */
export function TimeCounterAutoPause(props: Props) {
  const { id, initialSeconds, textProps, paused = false } = props;
  const latest = useLatest(props);
  const [seed, setSeed] = useState<number | null>(null); // null while it is read
  const [isAppActive, setAppActive] = useState(device.os === 'ios' || lifecycle.state() === 'active');
  const left = useRef(initialSeconds);
  const kept = useRef<number | undefined>(undefined); // as last read or written

  useEffect(() => {
    let isCurrent = true;
    left.current = initialSeconds;
    kept.current = initialSeconds;
    void readLeft(id, initialSeconds).then(({ value }) => {
      if (!isCurrent) return;
      if (typeof value === 'number') {
        left.current = value;
        kept.current = value;
        latest.current.onTimePassed?.(value);
      }
      setSeed(left.current);
    });
    const save = () => {
      if (!id || left.current === kept.current) return;
      kept.current = left.current;
      void saveAsyncStorageItem(String(id), { value: left.current }).catch(() => undefined);
    };
    const stop = lifecycle.subscribe(state => {
      setAppActive(state === 'active');
      if (state === 'active') return;
      setSeed(before => (before === null ? null : left.current));
      save(); // the phone may end the app while it rests
    });
    return () => {
      isCurrent = false;
      stop();
      save();
    };
  }, [id, initialSeconds, latest]);

  if (seed === null) return null;
  return (
    <TimeCounter
      initialSeconds={seed}
      textProps={textProps}
      hideTimer={() => latest.current.hideTimer?.()}
      onTimePassed={seconds => {
        left.current = seconds;
        latest.current.onTimePassed?.(seconds);
      }}
      paused={paused || !isAppActive}
    />
  );
}
