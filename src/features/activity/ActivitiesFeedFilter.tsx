/*
 * Puts the tabs and the topic filter of the activity feed above ActivitiesFeedList. Tab names,
 * labels and details come from the store, and Filter gets a callback that dispatches the request
 * for the details. The details pass through a memoized selector, which drops missing counts and
 * parses the rest, so an unchanged store gives the same object again.
 */
import { useCallback } from 'react';
import { createSelector } from 'reselect';

import { parseIntSafe } from '@/common/records';
import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import type { ListScreenProps } from '@/kits/lists/types';
import { activitiesDetailsRequest } from '@/kits/posts/actions';
import { getActivityFilters, getDetails, getFilterLabels } from '@/kits/posts/selectors';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { Filter } from '@/ui/filters/Filter';
import type { DirectoryDetails } from '@/ui/filters/subFilters';

import { ActivitiesFeedList } from './ActivitiesFeedList';
import { useTopicFilter } from './topicFilter';

/** Sites send some counts as text, and none for tabs that they don't count. */
const getDirectoryDetails = createSelector(
  [(state: RootState) => getDetails(state).filters, (state: RootState) => getDetails(state).loaded],
  (filters, loaded): DirectoryDetails => ({
    filters: Object.fromEntries(
      Object.entries(filters).map(([name, { title, count }]) => [
        name,
        { title, ...(count !== null && count !== undefined && { count: parseIntSafe(count) }) },
      ]),
    ),
    loaded,
  }),
);

/**
 * Shared by all renders, so the row style keeps its identity while the window stays a tablet's.
 */
const tabletRow = { marginLeft: 0, paddingStart: 20 };

/** The feeds of the site and their topics, above the list. */
export function ActivitiesFeedFilter(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const detailsRequest = useCallback(() => void dispatch(activitiesDetailsRequest()), [dispatch]);
  const offered = useAppSelector(getActivityFilters);
  // Still true when nothing is loading but errorMessage is null; it turns false once loading is
  // off and errorMessage has another value. It counts only below two tabs: one offered tab shows
  // as loading, two don't.
  const isAwaited = useAppSelector(state => {
    const { loading, errorMessage } = getDetails(state);
    return loading || errorMessage === null;
  });
  const isTablet = useWindow(isTabletOrIPad);
  const topicFilter = useTopicFilter(props.route.params?.fx_topic);
  return (
    <Filter
      {...props}
      {...topicFilter}
      filterType="activities"
      filters={offered}
      filterLoading={isAwaited && offered.length < 2}
      filterLabels={useAppSelector(getFilterLabels)}
      details={useAppSelector(getDirectoryDetails)}
      detailsRequest={detailsRequest}
      defaultRenderer={ActivitiesFeedList}
      filterRowStyle={isTablet ? tabletRow : undefined}
    />
  );
}
