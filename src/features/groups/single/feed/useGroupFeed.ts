/*
 * Joins the stored posts of one group with the requests that fill them. The ids and the list state
 * are read under feedFilter and the group's id, and fetchRequest dispatches for the same group.
 * useListRequests gets all this with the topic, the focus and the connection, and returns the
 * requests for the screen to call.
 */
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useMemo } from 'react';

import type { Id } from '@/common/records';
import { useListGetters } from '@/kits/lists/useListGetters';
import { groupActivitiesRequested } from '@/kits/posts/ownerLists/groupActions';
import { getActivityIds, getChangingListState } from '@/kits/posts/ownerLists/groupActivities';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { useListRequests } from '@/ui/lists/useListRequests';

/**
 * Reading and asking must use the same filter, or the answers would land where nobody looks.
 */
export const feedFilter = 'groups';

/** The posts of a group, asked for whenever its screen is seen anew, and whenever the topic changes. */
export function useGroupFeed(groupId: Id, topicId: Id) {
  const dispatch = useAppDispatch();
  const online = useAppSelector(state => state.network.online);
  // Kept by group and not by topic: all topics of a group share this one list.
  const data = useAppSelector(state => getActivityIds(state, feedFilter, groupId));
  const changingList = useAppSelector(getChangingListState);
  const getters = useListGetters(feedFilter, state => getNestedListState(state, 'groupActivities', groupId));
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh) =>
      dispatch(groupActivitiesRequested(filter, subfilters, refresh, '', String(groupId))),
    [dispatch, groupId],
  );
  // Gets a new identity only when the topic changes, so an ordinary render does not look like a
  // new filter.
  const activeSubFilters = useMemo(() => ({ topic_id: { value: topicId } }), [topicId]);
  const source = { ...getters, filter: feedFilter, fetchRequest, data, changingList };
  const requests = useListRequests({
    ...source,
    activeSubFilters,
    online,
    isFocused: useIsFocused(),
    shouldRefreshOnBack: true,
  });
  return { ...source, requests };
}
