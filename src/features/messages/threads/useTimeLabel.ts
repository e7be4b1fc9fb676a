import { useEffect, useReducer } from 'react';

import type { ThreadViewModel } from '../data/threadViewModel';

const minute = 60_000; // ms
const newFor = 5; // minutes that a message counts as written just now
const spare = 10_000; // ms

/** When the last message came. "Now" gives way to the time by itself. */
export function useTimeLabel({ dateUTC, displayDateFormatter }: ThreadViewModel): string {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const age = Math.floor((Date.now() - Date.parse(`${dateUTC}Z`)) / minute);
    if (!(age <= newFor)) return undefined;
    const timer = setTimeout(drawAgain, (newFor - age) * minute + spare);
    return () => clearTimeout(timer);
  }, [dateUTC]);
  return displayDateFormatter(dateUTC);
}
