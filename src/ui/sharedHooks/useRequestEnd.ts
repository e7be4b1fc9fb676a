import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';

/** Runs each time a request that was under way while the screen stood has ended, well or not. */
export function useRequestEnd(isUnderWay: boolean, ended: () => void) {
  const tellEnd = useEffectEvent(ended);
  const wasUnderWay = useRef(isUnderWay);
  useEffect(() => {
    const hasEnded = wasUnderWay.current && !isUnderWay;
    wasUnderWay.current = isUnderWay;
    if (hasEnded) tellEnd();
  }, [isUnderWay]);
}
