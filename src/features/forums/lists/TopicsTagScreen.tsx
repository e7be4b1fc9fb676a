/*
 * Shows the discussions that carry the tag named in the route. The tag is the key for the ids and
 * the list state, goes along with each request and, capitalized, serves as the title. The list is
 * drawn by TopicsListPure under the fixed filter 'recent'.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import { capitalizeString } from '@/common/text';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { tagTopicsRequested } from './tagTopicActions';
import { TopicsListPure } from './TopicsListPure';

/**
 * Kept outside the component, so the selector gives the same object for as long as the tag has no
 * list.
 */
const noIds = List<number>();

/**
 * Merges this screen's parameters into the app's shared route types, beside the screen that reads
 * them.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    TopicsTagScreen: { tagsParam: string };
  }
}

/** The discussions with a tag. */
export function TopicsTagScreen(props: ListScreenProps) {
  // A route can come without parameters, so the tag has a default and the lookups get a string in
  // any case.
  const { tagsParam: tag = '' } = (props.route.params ?? {}) as { tagsParam?: string };
  const dispatch = useAppDispatch();
  const data = useAppSelector(({ tagTopics }) => tagTopics.recent.ids.get(tag, noIds));
  const getters = useListGetters('recent', state => getNestedListState(state, 'tagTopics', tag));
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      dispatch(tagTopicsRequested(filter, subfilters, refresh, searchTerm, tag)),
    [dispatch, tag],
  );
  return (
    <TopicsListPure
      {...props}
      {...getters}
      screenTitle={capitalizeString(tag)}
      showSearch
      filter="recent"
      data={data}
      fetchRequest={fetchRequest}
    />
  );
}
