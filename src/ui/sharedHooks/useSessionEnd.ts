import { useEffect } from 'react';

import { beforeSessionEnd } from '@/api/session';
import { useEffectEvent } from '@/platform/useEffectEvent';

/** For what lies above all screens, and doesn't close with them: the next person would find it. */
export function useSessionEnd(close: () => void): void {
  const end = useEffectEvent(close);
  useEffect(() => beforeSessionEnd(() => end()), []);
}
