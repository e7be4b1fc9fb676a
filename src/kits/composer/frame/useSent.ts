import { useEffect } from 'react';

import { useLatest } from '@/ui/sharedHooks/useLatest';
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
  const latest = useLatest(leave);
  useEffect(() => {
    if (sent > 0) latest.current();
  }, [sent, latest]);
  return { isSending, isDone: sent > 0, begin };
}
