/*
 * Connects one tab of the directory to the store and hands its ids, loading state and fetch
 * function to GroupsList.
 */
import { useCallback } from 'react';

import { groupsRequested } from '@/kits/groups/groupActions';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { filters } from '../data/socialGroups';
import { GroupsList } from '../rows/GroupsList';

/** Groups of the chosen tab. */
export function DirectoryList(props: ListScreenProps & { filter: string }) {
  // Turns a plain string into one of the known filters; an unknown name shows 'all' rather than
  // reading a slice that doesn't exist.
  const filter = filters.find(name => name === props.filter) ?? filters[0];
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.socialGroups[filter].ids);
  const getters = useListGetters(filter, state => getListState(state, 'socialGroups'));
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) => dispatch(groupsRequested(of, subfilters, refresh, searchTerm)),
    [dispatch],
  );
  // The explicit props come after the spreads so that the checked filter replaces the raw one in
  // `props`.
  return <GroupsList {...props} {...getters} filter={filter} data={data} fetchRequest={fetchRequest} />;
}
