import { useCallback, useEffect, useRef, useState } from 'react';

import { useLatest } from './useLatest';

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
  const latest = useLatest({ onSuccess, onFailure });
  useEffect(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (!isOver) return undefined;
    const turn = setTimeout(() => {
      setRequest(({ sent }) => ({ isOwn: false, sent: success ? sent + 1 : sent }));
      if (success) latest.current.onSuccess();
      else latest.current.onFailure?.();
    });
    return () => clearTimeout(turn);
  }, [isSending, success, latest]);
  const begin = useCallback(() => setRequest(({ sent }) => ({ isOwn: true, sent })), []);
  return { isSending, sent: request.sent, begin };
}
