import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';

import type { Id } from '@/common/records';
import { socialGroupRequested } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import { messagesAddToCache, messagesSetThread, threadRequested } from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

import { checkIsMessageThere, getMessageById } from '../data/messageSelectors';

interface Opening {
  threadId: Id | null;
  isNewMessage: boolean;
  messages?: readonly Thread[]; // came with a link
  notification?: object; // that has led here: another one with each press
}

/** What a conversation needs when it opens: to be known, its group as well, and to count as read. */
export function useOpening({ threadId, isNewMessage, messages, notification }: Opening) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  useEffect(() => {
    const [first] = messages ?? [];
    if (messages && first && !isNewMessage && !checkIsMessageThere(getState())(first.id))
      dispatch(messagesAddToCache(messages));
  }, [dispatch, getState, messages, isNewMessage]);

  // It may lead to the conversation that is open already.
  const latest = useRef(notification);
  useEffect(() => {
    const isNew = notification !== latest.current;
    latest.current = notification;
    if (isNew && notification && threadId !== null) dispatch(threadRequested(threadId, 'threadId', true));
  }, [dispatch, notification, threadId]);

  const isFocused = useIsFocused(); // on coming back there may be news
  const markAsRead = useCallback(() => {
    const thread = getMessageById(getState())(String(threadId));
    if (thread && Number(thread.unread_count) > 0)
      dispatch(messagesSetThread(thread.id, true, thread.is_group));
  }, [dispatch, getState, threadId]);
  useEffect(() => {
    if (threadId === null || !isFocused) return undefined;
    const frame = requestAnimationFrame(markAsRead);
    return () => cancelAnimationFrame(frame);
  }, [threadId, isNewMessage, isFocused, markAsRead]);
  useAppReturn(() => {
    markAsRead();
    if (threadId !== null) dispatch(threadRequested(threadId)); // live events may have passed a phone that lay aside
  });

  // The group says what may be attached. The inbox brings it along, a link or a notification doesn't.
  const groupId = useAppSelector(state => Number(getMessageById(state)(String(threadId))?.is_group ?? 0));
  useEffect(() => {
    if (groupId > 0 && !getGroupsMap(getState()).has(String(groupId)))
      dispatch(socialGroupRequested(groupId));
  }, [dispatch, getState, groupId]);

  // The live layer hears by it which conversation it has to follow.
  const isLive = useAppSelector(isLiveMessagingEnabled);
  useEffect(() => {
    const id = getState().thread.currentId;
    if (isLive && id !== null) dispatch(messagesSetThread(id));
  }, [dispatch, getState, isLive]);
}
