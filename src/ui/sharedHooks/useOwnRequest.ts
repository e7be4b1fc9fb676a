import { useCallback, useEffect, useRef, useState } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';

interface RequestState {
  loading: boolean;
  success: unknown; // true where every end counts
}

/**
 * Follows a request whose state screens share: only the end of one that this screen began counts here. `isOn`: it did so
 * when it was open before.
 */
export function useOwnRequest(
  { loading, success }: RequestState,
  onSuccess: () => void,
  onFailure?: () => void,
  isOn = false,
) {
  const [request, setRequest] = useState({ isOwn: isOn, sent: 0 });
  const isSending = request.isOwn && loading;
  const wasSending = useRef(false);
  const end = useEffectEvent(() => (success ? onSuccess() : onFailure?.()));
  useEffect(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (!isOver) return undefined;
    const turn = setTimeout(() => {
      setRequest(({ sent }) => ({ isOwn: false, sent: success ? sent + 1 : sent }));
      end();
    });
    return () => clearTimeout(turn);
  }, [isSending, success]);
  const begin = useCallback(() => setRequest(({ sent }) => ({ isOwn: true, sent })), []);
  return { isSending, sent: request.sent, begin };
}
