import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { messagesSetThread } from '@/kits/messages/messageActions';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';

/**
 * The conversation of this page. The store knows one open conversation: pages below keep theirs in mind, and take it
 * up again when the member comes back to them.
 */
export function useShownThread(wanted: Id | null | undefined) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const isFocused = useIsFocused();
  const currentId = useAppSelector(state => state.thread.currentId);
  const [shownId, setShownId] = useState<Id | null>(wanted ?? currentId);
  const latest = useRef(shownId);
  const wasAway = useRef(wanted !== null && wanted !== undefined);

  useEffect(() => {
    if (!isFocused) {
      wasAway.current = true;
      return;
    }
    const isBack = wasAway.current;
    wasAway.current = false;
    if (isBack && latest.current !== null && latest.current !== currentId) {
      dispatch(messagesSetThread(latest.current));
      return;
    }
    latest.current = currentId;
    setShownId(currentId);
  }, [isFocused, currentId, dispatch]);

  useEffect(
    () => () => {
      // Meanwhile another conversation may have been opened.
      if (latest.current !== null && getState().thread.currentId === latest.current)
        dispatch(messagesSetThread(null));
    },
    [dispatch, getState],
  );
  /** At once: the composer below would be gone for a moment, with its text and the keyboard. */
  const show = (id: Id) => {
    dispatch(messagesSetThread(id));
    setShownId(id);
  };
  return { threadId: shownId, show };
}
