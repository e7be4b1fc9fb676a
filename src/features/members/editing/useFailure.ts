import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';

/** Tells what the site, or the way to it, had against a request for the member's fields. */
export function useFailure(onFailure: (error: string) => void): void {
  const error = useAppSelector(state => state.xProfile.error);
  const before = useRef(error);
  const tell = useEffectEvent(onFailure);
  useEffect(() => {
    if (!before.current && error) tell(error);
    before.current = error;
  }, [error]);
}
