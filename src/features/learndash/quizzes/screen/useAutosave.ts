import { useCallback, useEffect, useRef } from 'react';

import { isEqual } from '@/common/records';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Autosave {
  read(): object | undefined; // the attempt as it stands; nothing while there is none
  send(record: object): void;
}

/** Tells the site every few seconds where the member stands, when something has changed. */
export function useAutosave(autosave: Autosave) {
  const latest = useLatest(autosave);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const sent = useRef<object>({});
  const stop = useCallback(() => {
    clearInterval(timer.current);
    timer.current = undefined;
  }, []);
  useEffect(() => stop, [stop]);
  const begin = useCallback(
    (seconds: number) => {
      timer.current ??= setInterval(() => {
        const record = latest.current.read();
        if (!record || isEqual(record, sent.current)) return;
        sent.current = record;
        latest.current.send(record);
      }, seconds * 1000);
    },
    [latest],
  );
  return { begin, stop, isRunning: () => timer.current !== undefined };
}
