/*
 * Connects the shared ActivitiesList to the main feed in the store. The chosen filter selects the
 * ids, the list state and, through activitiesFilter, the pinned post. Loading goes the other way,
 * as a dispatched activitiesRequested whose results return through the selectors.
 */
import { useCallback } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { activitiesRequested } from '../actions';
import { getActivityIds, getChangingListState } from '../selectors';
import { defaultFilter } from '../vocabulary';
import { ActivitiesList } from './ActivitiesList';
import type { ListScreenProps } from './types';
import { useListGetters } from './useListGetters';

/**
 * Kept outside the component so that each draw passes the same object.
 */
const listProps = { hideRefreshControlOnLiveEvents: true };

/** The feed that is chosen above. */
export function ActivitiesFeedList(props: ListScreenProps & { filter: string }) {
  // An empty filter falls back as well, not just a missing one.
  const filter = props.filter || defaultFilter;
  const dispatch = useAppDispatch();
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(activitiesRequested(of, subfilters, refresh, searchTerm)),
    [dispatch],
  );
  const getters = useListGetters(filter, state => getListState(state, 'activities'));
  // The props come first in the element so that the resolved filter replaces the raw one.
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
