import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';

import type { TopicRecord } from '@/api/records/forums';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { getReplyIds, isLoadingAllowed } from './singleTopic';
import {
  repliesExit,
  repliesRequested,
  repliesRequestedWithPendingReply,
  replyRefresh,
} from './singleTopicActions';

type Id = number | string;
const noReplies: readonly number[] = [];

/** A discussion's replies. The store holds those of one discussion: back from another one they load anew. */
export function useReplies(topic: TopicRecord, pending: { replyId?: Id; replyPageNumber?: Id }) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const slice = useAppSelector(state => state.singleTopic);
  const ids = useAppSelector(getReplyIds);
  const isOwn = slice.topicId === String(topic.id);
  const { lastLoadedReplyPage, topLastLoadedReplyPage, repliesLoadingErrorCode, bottomLoadingState } = slice;
  const isEmpty = lastLoadedReplyPage === 0 && topLastLoadedReplyPage === 0 && slice.replies === null;
  const mayBegin = !isOwn || (isEmpty && !repliesLoadingErrorCode && bottomLoadingState === 'idle');

  const begin = useLatest(() => {
    const { replyId, replyPageNumber } = pending;
    dispatch(
      replyId ? repliesRequestedWithPendingReply(topic, replyId, replyPageNumber) : repliesRequested(topic),
    );
  });
  const isWanted = isFocused && online && mayBegin;
  useEffect(() => {
    if (isWanted) begin.current();
  }, [isWanted, topic.id, begin]);

  const { id } = topic;
  useEffect(
    () => () => {
      if (store.getState().singleTopic.topicId === String(id)) dispatch(repliesExit());
    },
    [store, dispatch, id],
  );
  return {
    ids: isOwn ? ids : noReplies,
    isLoaded: isOwn && slice.replies !== null,
    isRefreshing: isOwn && bottomLoadingState === 'refreshing',
    isLoading: isOwn && bottomLoadingState === 'loading',
    isLastPage: slice.isLastPage,
    error: isOwn ? repliesLoadingErrorCode : null,
    arrivedFor: isOwn ? slice.resultForPendingId : undefined,
    refresh: useCallback(() => void dispatch(replyRefresh({ id })), [dispatch, id]),
    loadMore: () => {
      if (online && isOwn && slice.replies && !repliesLoadingErrorCode && isLoadingAllowed(slice, 'bottom'))
        dispatch(repliesRequested(topic));
    },
  };
}
