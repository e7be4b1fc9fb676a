import { useEffect, useRef } from 'react';

import { patiently } from '@/api/patience';
import { followReturns } from '@/platform/lifecycle/followReturns';
import { useEffectEvent } from '@/platform/useEffectEvent';

/**
 * Tells a screen that the app has come out of the background: at once, or when the member next comes to it. They may have
 * gone on on another device.
 */
export function useReturns(isFocused: boolean, onReturn: () => void): void {
  const isMissed = useRef(false);
  const tell = useEffectEvent(() => {
    isMissed.current = !isFocused;
    if (isFocused) patiently(onReturn);
  });
  useEffect(() => followReturns(() => tell()), []);
  useEffect(() => {
    if (isFocused && isMissed.current) tell();
  }, [isFocused]);
}
