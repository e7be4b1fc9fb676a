/*
 * Connects ActivitiesList to the site's feed in the store. The chosen filter selects the list
 * state and the ids, and fetchRequest turns the list's calls for posts into dispatched actions.
 */
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { activitiesRequested } from '@/kits/posts/actions';
import { getActivityIds, getChangingListState } from '@/kits/posts/selectors';
import { defaultFilter } from '@/kits/posts/vocabulary';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { ActivitiesList } from './ActivitiesList';

const listProps = { hideRefreshControlOnLiveEvents: true };

/** The feed that is chosen above. */
export function ActivitiesFeedList(props: ListScreenProps & { filter: string }) {
  // An empty string counts as no choice too, hence || and not ??. Getters, ids and both filter
  // props must use this value, or the list would show one filter with the state of another.
  const filter = props.filter || defaultFilter;
  const dispatch = useAppDispatch();
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(activitiesRequested(of, subfilters, refresh, searchTerm)),
    [dispatch],
  );
  const getters = useListGetters(filter, state => getListState(state, 'activities'));
  return (
    <ActivitiesList
      {...props}
      {...getters}
      fetchRequest={fetchRequest}
      filter={filter}
      activitiesFilter={filter}
      data={useAppSelector(state => getActivityIds(state, filter))}
      changingList={useAppSelector(getChangingListState)}
      listProps={listProps}
    />
  );
}
