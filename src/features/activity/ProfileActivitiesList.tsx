/*
 * Connects ActivitiesList to the posts of one member. The list state is nested by user id, so
 * request, getters and ids must agree on userId, or posts would be sought under another member.
 */
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { profileActivitiesRequested } from '@/kits/posts/ownerLists/profileActions';
import { getActivityIds, getChangingListState } from '@/kits/posts/ownerLists/profileActivities';
import { BuddyPressScopes } from '@/kits/posts/vocabulary';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { ActivitiesList } from './ActivitiesList';

const listProps = { hideRefreshControlOnLiveEvents: true };

export function ProfileActivitiesList(props: ListScreenProps & { filter: string }) {
  // An empty filter falls back to justMe, also for the getters and ids below.
  const filter = props.filter || BuddyPressScopes.justMe;
  // 0 stands in when there is no profileUser: state and request then both use 0 as the id.
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  // Depends on userId, so that requests after a change of profile name the new member.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(profileActivitiesRequested(of, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  const getters = useListGetters(filter, state => getNestedListState(state, 'profileActivities', userId));
  return (
    <ActivitiesList
      {...props}
      {...getters}
      fetchRequest={fetchRequest}
      filter={filter}
      data={useAppSelector(state => getActivityIds(state, filter, userId))}
      changingList={useAppSelector(getChangingListState)}
      listProps={listProps}
    />
  );
}
