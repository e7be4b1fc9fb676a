/*
 * Lists the groups that belong to one group, inside the shared filter screen with its search and
 * subfilters. SubgroupsList joins the ids stored for the group with a request for the same group,
 * and GroupsList draws the rows.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import { t } from '@/config/languages/i18n';
import { subgroupsRequested } from '@/kits/groups/groupActions';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { Filter } from '@/ui/filters/Filter';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { buildGroupSubscreenProps } from '@/ui/subScreens/buildGroupSubscreenProps';

import { getGroupsSubFilters } from '../data/groupSelectors';
import { filters } from '../data/subgroups';
import { GroupsList } from '../rows/GroupsList';

/**
 * Taken once at load and used for the stored ids, the getters and the request alike, so the three
 * can't drift apart.
 */
const [filter] = filters;
/**
 * Used until ids are stored for the group; being a constant, it stays the same reference between
 * renders.
 */
const noGroups = List<number>();

function SubgroupsList(props: ListScreenProps & { groupId: number }) {
  const { groupId } = props;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.subgroups[filter].ids.get(String(groupId)));
  const getters = useListGetters(filter, state => getNestedListState(state, 'subgroups', groupId));
  // The filter passed by the caller is ignored in favour of the one above. The group id comes from
  // the closure, as FetchRequest has no argument for it.
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, subfilters, refresh, searchTerm) =>
      dispatch(subgroupsRequested(filter, subfilters, refresh, searchTerm, groupId)),
    [dispatch, groupId],
  );
  // The named props follow both spreads, so they win over anything of the same name in `props` or
  // `getters`.
  return (
    <GroupsList {...props} {...getters} filter={filter} data={data ?? noGroups} fetchRequest={fetchRequest} />
  );
}

const toListProps = buildGroupSubscreenProps({ showSearch: true });

/** The groups within a group. */
export function GroupSubgroups(props: ListScreenProps) {
  const { global } = useTheme();
  return (
    <Filter
      {...toListProps({ ...props, screenProps: { global, t } })}
      filterType="groups"
      filters={filters}
      subfilters={useAppSelector(getGroupsSubFilters)}
      defaultRenderer={SubgroupsList}
    />
  );
}
