import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';

import { type Id, isSameId } from '@/common/records';
import type { TopicRecord } from '@/records/forums';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { getReplyIds, isLoadingAllowed } from './singleTopic';
import {
  repliesExit,
  repliesRequested,
  repliesRequestedWithPendingReply,
  replyRefresh,
  singleTopicStarted,
} from './singleTopicActions';

interface Pending {
  replyId?: Id; // the reply that is to be shown
  replyPageNumber?: Id;
}

const noReplies: readonly number[] = [];

/** Closing a discussion, or marking it as spam, also changes what the site says of its replies. */
function useRefreshWithTopic({ id, action_states: states }: TopicRecord, refresh: () => void) {
  const now = states && [states.open, states.spam, states.trash].map(Boolean).join();
  const known = useRef({ id, now });
  useEffect(() => {
    const before = known.current;
    known.current = { id, now };
    if (before.id === id && before.now && now && before.now !== now) refresh();
  }, [id, now, refresh]);
}

/** A discussion's replies. The store holds those of one discussion: back from another one they load anew. */
export function useReplies(topic: TopicRecord, pending: Pending) {
  const { id } = topic;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const slice = useAppSelector(state => state.singleTopic);
  const listed = useAppSelector(getReplyIds);
  const isOwn = slice.topicId === String(id);
  const ids = isOwn ? listed : noReplies;
  const { lastLoadedReplyPage, topLastLoadedReplyPage, repliesLoadingErrorCode, bottomLoadingState } = slice;
  const isEmpty = lastLoadedReplyPage === 0 && topLastLoadedReplyPage === 0 && slice.replies === null;
  const isIdle = bottomLoadingState === 'idle';
  const mayBegin = !isOwn || (isEmpty && !repliesLoadingErrorCode && isIdle);

  const begin = useLatest(() => {
    const { replyId, replyPageNumber } = pending;
    dispatch(
      replyId ? repliesRequestedWithPendingReply(topic, replyId, replyPageNumber) : repliesRequested(topic),
    );
  });
  const isWanted = isFocused && online && mayBegin;
  useEffect(() => {
    if (isWanted) begin.current();
  }, [isWanted, id, begin]);

  // Where the pending reply is, or would be: its page is here.
  const hasArrived =
    pending.replyId !== undefined &&
    (ids.some(each => isSameId(each, pending.replyId)) ||
      (isOwn && isSameId(slice.resultForPendingId, pending.replyId)));
  // A notification opens the discussion that is open already, at a reply of another page: the list begins there.
  const isElsewhere =
    pending.replyId !== undefined && !hasArrived && isOwn && slice.replies !== null && isIdle;
  useEffect(() => {
    if (isElsewhere && isFocused && online) dispatch(repliesExit());
  }, [dispatch, isElsewhere, isFocused, online]);

  useEffect(
    () => () => {
      if (store.getState().singleTopic.topicId === String(id)) dispatch(repliesExit());
    },
    [store, dispatch, id],
  );
  const refresh = useCallback(() => void dispatch(replyRefresh({ id })), [dispatch, id]);
  useRefreshWithTopic(topic, refresh);
  useAppReturn(() => {
    // Whoever has read on to a later page stays there.
    if (isOwn && isIdle && lastLoadedReplyPage === 1) refresh();
    else dispatch(singleTopicStarted(topic));
  });
  const hasMore = isLoadingAllowed(slice, 'bottom');
  // The list may begin in the middle, at the reply for whose sake it was loaded.
  const hasEarlier = isOwn && topLastLoadedReplyPage > 1;
  return {
    ids,
    isLoaded: isOwn && slice.replies !== null,
    isRefreshing: isOwn && bottomLoadingState === 'refreshing',
    isLoading: isOwn && bottomLoadingState === 'loading',
    isLastPage: slice.isLastPage,
    error: isOwn ? repliesLoadingErrorCode : null,
    hasArrived,
    hasEarlier,
    isLoadingEarlier: isOwn && slice.topLoadingState === 'loading',
    loadEarlier: () => void dispatch(repliesRequested(topic, 'top')),
    refresh,
    retry() {
      if (!slice.replies) begin.current();
      else if (hasMore) dispatch(repliesRequested(topic));
      else refresh();
    },
    loadMore() {
      if (online && isOwn && slice.replies && !repliesLoadingErrorCode && hasMore)
        dispatch(repliesRequested(topic));
    },
  };
}
