/*
 * Connects the pure members list to the store for one tab of the directory. The filter from the
 * props is first narrowed to a known one, which then picks the ids and the list getters. Requests
 * from the list go back through membersRequested, and the state of the advanced search is passed
 * alongside.
 */
import { useCallback, useMemo } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import {
  fetchMembersAdvancedSearchForm,
  membersRequested,
  type SearchParams,
} from '@/kits/people/memberActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { filters, type MembersFilter } from '../list/membersSlice';
import { MembersListPure } from './MembersListPure';

/**
 * An unknown filter falls back to the first one, so that state.members[filter] has a branch to
 * read.
 */
const listOf = (filter: string): MembersFilter => filters.find(name => name === filter) ?? filters[0];

/** The search by profile fields, where the site has one. */
function useAdvancedSearch() {
  const dispatch = useAppDispatch();
  const showAdvancedSearch = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.ENABLE_PROFILE_SEARCH)),
  );
  const { data: form, loading } = useAppSelector(state => state.members.advancedSearchForm);
  // The form counts as submitting while the 'all' list isn't idle, whichever tab is shown.
  const submitInProgress = useAppSelector(state => state.members.all.loadingState !== 'idle');
  // Keeps its identity until one of the three values changes.
  const advancedSearchState = useMemo(
    () => ({ form, loading, submitInProgress }),
    [form, loading, submitInProgress],
  );
  const fetchAdvancedSearchForm = useCallback(() => dispatch(fetchMembersAdvancedSearchForm()), [dispatch]);
  return { showAdvancedSearch, advancedSearchState, fetchAdvancedSearchForm };
}

/** Members of the chosen tab. */
export function MembersList(props: ListScreenProps & { filter: string }) {
  const filter = listOf(props.filter);
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.members[filter].ids);
  const getters = useListGetters(filter, state => getListState(state, 'members'));
  // The filter comes from the caller and is narrowed again here. Only an array is passed on as
  // search params; anything else becomes undefined.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm, search) =>
      dispatch(
        membersRequested(
          listOf(of),
          subfilters,
          refresh,
          searchTerm,
          Array.isArray(search) ? (search as SearchParams) : undefined,
        ),
      ),
    [dispatch],
  );
  return (
    <MembersListPure
      {...props}
      {...getters}
      {...useAdvancedSearch()}
      filter={filter}
      data={data}
      fetchRequest={fetchRequest}
    />
  );
}
