import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import { lifecycle } from '@/platform/lifecycle';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { unreadCount } from '@/ui/header/NotificationIcon';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

/**
 * Asks for what the others have written since, on sites where that doesn't come live: when the site or a push message
 * tells of more that is unread, when the member comes back to the app, and when the connection is back.
 */
export function useNewest(ask: () => void) {
  const isFocused = useIsFocused();
  const isLive = useAppSelector(isLiveMessagingEnabled);
  const unread = useAppSelector(state => unreadCount(state, 'messages'));
  const askUnlessLive = () => {
    if (isFocused && !isLive) ask();
  };
  const run = useEffectEvent(askUnlessLive);
  const before = useRef(unread);
  useEffect(() => {
    if (unread > before.current) run();
    before.current = unread;
  }, [unread]);
  useEffect(
    () =>
      lifecycle.subscribe(state => {
        if (state === 'active') run();
      }),
    [],
  );
  useReconnected(askUnlessLive);
}
