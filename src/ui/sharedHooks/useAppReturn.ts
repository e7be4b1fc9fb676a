import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { patiently } from '@/api/patience';
import { followReturns } from '@/platform/lifecycle/followReturns';
import { useEffectEvent } from '@/platform/useEffectEvent';

/** Tells the open screen that the app comes out of the background: the member may have gone on on another device. */
export function useAppReturn(onReturn: () => void): void {
  const isFocused = useIsFocused();
  const tell = useEffectEvent(() => patiently(onReturn));
  useEffect(() => (isFocused ? followReturns(tell) : undefined), [isFocused]);
}
