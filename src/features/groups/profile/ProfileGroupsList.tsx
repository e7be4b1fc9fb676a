/*
 * Shows the groups that one member belongs to. Ids and list state are read under the userId, and
 * the fetch request carries the same userId, so the lists of several profiles stay apart in the
 * store.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { GroupsList } from '../rows/GroupsList';
import { profileGroupsRequested } from './profileGroupActions';

const filter = 'my-groups';
/**
 * One shared instance, so that the data prop doesn't change on each render while nothing is stored
 * yet.
 */
const noGroups = List<number>();

/** Where a member belongs. */
export function ProfileGroupsList(props: ListScreenProps & { userId: number }) {
  const { userId } = props;
  const dispatch = useAppDispatch();
  // The keys are strings: member 7 is found under '7', not under 7.
  const data = useAppSelector(state => state.profileGroups[filter].ids.get(String(userId)));
  const getters = useListGetters(filter, state => getNestedListState(state, 'profileGroups', userId));
  // The filter handed in is ignored in favour of the fixed one.
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, subfilters, refresh, searchTerm) =>
      dispatch(profileGroupsRequested(filter, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  return (
    <GroupsList {...props} {...getters} filter={filter} data={data ?? noGroups} fetchRequest={fetchRequest} />
  );
}
