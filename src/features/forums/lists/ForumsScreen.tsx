/*
 * Connects the forums in the store to a screen with filters. Filter gets the filters and orders to
 * offer, and ForumsList as the renderer for the chosen one. ForumsList selects the ids and list
 * state for that filter and passes them down with a fetch function. Fetching only dispatches a
 * request; the forums themselves come back through the store.
 */
import { useCallback, useMemo } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { Filter } from '@/ui/filters/Filter';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { forumsLoadRequest } from './forumActions';
import { forumFilters, getForumIds, getForumSubFilters } from './forumLists';
import { ForumsListPure } from './ForumsListPure';

function ForumsList(props: ListScreenProps & { filter: string }) {
  const { filter } = props;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getForumIds(state, filter));
  const settings = useAppSelector(getPlatformSettings);
  const getters = useListGetters(filter, state => getListState(state, 'forums'));
  // The filter arrives as the argument `of` and not from the closure, so the callback stays the
  // same when another filter is chosen.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) => dispatch(forumsLoadRequest(of, subfilters, refresh, searchTerm)),
    [dispatch],
  );
  const showSearch = useMemo(
    () => getExternalCodeSetup().forumsHooksApi.showSearch(Boolean(settings[Settings.ENABLE_FORUM_SEARCH])),
    [settings],
  );
  // A parent's showSearch of false switches the search off whatever customers' code answered; left
  // undefined, that answer decides.
  return (
    <ForumsListPure
      {...props}
      {...getters}
      data={data}
      fetchRequest={fetchRequest}
      showSearch={props.showSearch !== false && showSearch}
    />
  );
}

/** The forums of the site. */
export const ForumsScreen = (props: ListScreenProps) => (
  <Filter
    {...props}
    screenTitle="forums:headerTitle"
    filterType="forums"
    filters={forumFilters}
    subfilters={getForumSubFilters()}
    defaultRenderer={ForumsList}
  />
);
