/*
 * Takes the tabs from the route's parameters and hands them to Filter as ids and titles, with
 * ProfileActivitiesList below. Without tabs the filter row is hidden.
 */
import { useMemo } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { filters as known } from '@/kits/posts/ownerLists/profileActivities';
import { Filter } from '@/ui/filters/Filter';

import { ProfileActivitiesList } from './ProfileActivitiesList';
import { useTopicFilter } from './topicFilter';

/** The tabs that a profile has for posts, above the list. */
export function ProfileActivitiesFilter(props: ListScreenProps) {
  const { filters: tabs, tab = '' } = props.route.params ?? {};
  const topicFilter = useTopicFilter();
  // Both derive from tabs and keep their identity until tabs change. With tabs missing, filters is
  // empty and details undefined.
  const { filters, details } = useMemo(
    () => ({
      filters: (tabs ?? []).map(({ id }) => id),
      details: tabs && { filters: Object.fromEntries(tabs.map(({ id, title }) => [id, { title }])) },
    }),
    [tabs],
  );
  // A tab from the route is the initial one only if known lists it; another is ignored.
  return (
    <Filter
      {...props}
      {...topicFilter}
      filterType="activities"
      filters={filters}
      details={details}
      hideFilters={filters.length === 0}
      initialTab={known.includes(tab) ? tab : undefined}
      defaultRenderer={ProfileActivitiesList}
    />
  );
}
