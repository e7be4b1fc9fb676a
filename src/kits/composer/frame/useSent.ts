import { useEffect, useState } from 'react';

import { useLatest } from '@/ui/sharedHooks/useLatest';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

/**
 * Follows the request that a form sends. `leave` runs one drawing after its success: by then nothing asks any more
 * whether the form may go.
 */
export function useSent(
  state: Parameters<typeof useOwnRequest>[0],
  leave: () => void,
  onFailure?: () => void,
  isOn?: boolean,
) {
  const [isDone, setDone] = useState(false);
  const { isSending, begin } = useOwnRequest(state, () => setDone(true), onFailure, isOn);
  const latest = useLatest(leave);
  useEffect(() => {
    if (isDone) latest.current();
  }, [isDone, latest]);
  return { isSending, isDone, begin };
}
