/*
 * Connects the shared ActivitiesList to the posts on one member's profile. It works with lists
 * kept per member: the user id goes into the request, the list state and the selection of ids, and
 * these three must agree, or the list would load under one key and read from another.
 */
import { useCallback } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { profileActivitiesRequested } from '../ownerLists/profileActions';
import { getActivityIds, getChangingListState } from '../ownerLists/profileActivities';
import { BuddyPressScopes } from '../vocabulary';
import { ActivitiesList } from './ActivitiesList';
import type { ListScreenProps } from './types';
import { useListGetters } from './useListGetters';

const listProps = { hideRefreshControlOnLiveEvents: true };

export function ProfileActivitiesList(props: ListScreenProps & { filter: string }) {
  const filter = props.filter || BuddyPressScopes.justMe;
  // Without a profile user the id is 0, for requests and selectors alike.
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  // userId is a dependency because the list does not pass it; a stale callback would load the
  // posts of the member shown before.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(profileActivitiesRequested(of, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  const getters = useListGetters(filter, state => getNestedListState(state, 'profileActivities', userId));
  // activitiesFilter is not set here, so it is there only if the caller's props bring it.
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
