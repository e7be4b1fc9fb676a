import { useEffect, useState } from 'react';

/** True once that many milliseconds have passed; at once without a number. */
export function useIsDue(delay: number | undefined): boolean {
  const [isDue, setDue] = useState(delay === undefined);
  useEffect(() => {
    if (delay === undefined) return undefined;
    const timer = setTimeout(() => setDue(true), delay);
    return () => clearTimeout(timer);
  }, [delay]);
  return isDue;
}
