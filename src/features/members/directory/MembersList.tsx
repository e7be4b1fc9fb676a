import { useCallback } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import type { ListScreenProps } from '../../activity/screens/types';
import { useListGetters } from '../../activity/screens/useListGetters';
import { membersRequested } from '../list/memberActions';
import { filters, type MembersFilter } from '../list/membersSlice';
import { MembersListPure } from './MembersListPure';

const listOf = (filter: string): MembersFilter => filters.find(name => name === filter) ?? filters[0];

/** Members of the chosen tab. */
export function MembersList(props: ListScreenProps & { filter: string }) {
  const filter = listOf(props.filter);
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.members[filter].ids);
  const getters = useListGetters(filter, state => getListState(state, 'members'));
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(membersRequested(listOf(of), subfilters, refresh, searchTerm)),
    [dispatch],
  );
  return <MembersListPure {...props} {...getters} filter={filter} data={data} fetchRequest={fetchRequest} />;
}
