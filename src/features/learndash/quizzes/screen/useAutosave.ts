import { useCallback, useEffect, useRef } from 'react';

import { isEqual } from '@/common/records';
import { lifecycle } from '@/platform/lifecycle';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { SavedAttempt } from '../autosave';

interface Autosave {
  read(): SavedAttempt | undefined; // the attempt as it stands; nothing while there is none
  readAnswers(): object | undefined; // the given ones alone
  send(record: SavedAttempt): void;
  /** Whether it may be saved: another device may have gone on with it. */
  mayBeSaved(): Promise<boolean>;
}

/** Tells the site every few seconds where the member stands, when something has changed. */
export function useAutosave(autosave: Autosave) {
  const latest = useLatest(autosave);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const sent = useRef<object>({});
  const takenOver = useRef<object>(undefined); // answers of another device
  const isResting = useCallback(
    () => takenOver.current !== undefined && isEqual(takenOver.current, latest.current.readAnswers()),
    [latest],
  );
  const stop = useCallback(() => {
    clearInterval(timer.current);
    timer.current = undefined;
  }, []);
  useEffect(() => stop, [stop]);
  const isRunning = useCallback(() => timer.current !== undefined, []);
  const isAsking = useRef(false);
  const save = useCallback(
    async (isBack: boolean) => {
      const readChanged = () => {
        const record = isResting() ? undefined : latest.current.read();
        return record && !isEqual(record, sent.current) ? record : undefined;
      };
      if (isAsking.current || !isRunning() || (!isBack && !readChanged())) return;
      isAsking.current = true;
      // Without an answer the next round tries again.
      const mayBeSaved = await latest.current.mayBeSaved().catch(() => false);
      isAsking.current = false;
      const record = mayBeSaved && isRunning() ? readChanged() : undefined;
      if (!record) return;
      sent.current = record;
      latest.current.send(record);
    },
    [latest, isRunning, isResting],
  );
  useEffect(() => lifecycle.subscribe(state => void (state === 'active' && save(true))), [save]);
  const begin = useCallback(
    (seconds: number) => {
      timer.current ??= setInterval(() => void save(false), seconds * 1000);
    },
    [save],
  );
  /** The site may lack what was sent last. */
  const repeat = useCallback(() => {
    sent.current = {};
    takenOver.current = undefined;
  }, []);
  /** What came from another device goes on there, until something is answered here. */
  const rest = useCallback(() => {
    takenOver.current = latest.current.readAnswers();
  }, [latest]);
  return { begin, stop, isRunning, repeat, rest, isResting };
}
