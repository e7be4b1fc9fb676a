import { useEffect } from 'react';

import { useAwakeWhile } from '@/frame/focus/RestingStore';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

/**
 * Follows the requests that a form sends. `leave` runs one drawing after each success: by then nothing asks any more
 * whether the form may go.
 */
export function useSent(
  state: Parameters<typeof useOwnRequest>[0],
  leave: () => void,
  onFailure?: () => void,
  isOn?: boolean,
) {
  const { isSending, sent, begin } = useOwnRequest(state, () => undefined, onFailure, isOn);
  useAwakeWhile(isSending);
  const close = useEffectEvent(leave);
  useEffect(() => {
    if (sent > 0) close();
  }, [sent]);
  return { isSending, isDone: sent > 0, begin };
}
