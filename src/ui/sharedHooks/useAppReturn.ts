import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { followReturns } from '@/platform/lifecycle/followReturns';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';

/** Tells the open screen that the app comes out of the background: the member may have gone on on another device. */
export function useAppReturn(onReturn: () => void): void {
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const tell = useEffectEvent(() => {
    if (online) onReturn();
  });
  useEffect(() => (isFocused ? followReturns(tell) : undefined), [isFocused]);
}
