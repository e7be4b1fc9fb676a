import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';

/** Runs each time something that was so while the screen stood, such as a request under way, is so no longer. */
export function useEndOf(isSo: boolean, ended: () => void) {
  const tellEnd = useEffectEvent(ended);
  const wasSo = useRef(isSo);
  useEffect(() => {
    const hasEnded = wasSo.current && !isSo;
    wasSo.current = isSo;
    if (hasEnded) tellEnd();
  }, [isSo]);
}
