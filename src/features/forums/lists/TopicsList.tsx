/*
 * Feeds TopicsListPure from the store with the discussions of one forum, or of the whole site
 * under id 0. The same forumId picks the ids, the list state and the target of each request, so
 * the three have to change together. The filter stays 'all' whatever a parent passes.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { topicsLoadRequest } from './topicActions';
import { TopicsListPure, type TopicsListProps } from './TopicsListPure';

type Getters = ReturnType<typeof useListGetters>;
/**
 * One shared empty list. A new one for each call would look like a change to useAppSelector and
 * redraw the list needlessly.
 */
const noIds = List<number>();

type Props = Omit<TopicsListProps, 'filter' | 'data' | 'fetchRequest' | keyof Getters> & { forumId?: number };

/** The discussions of a forum, or of the whole site. */
export function TopicsList(props: Props) {
  const { forumId = 0 } = props;
  const dispatch = useAppDispatch();
  const data = useAppSelector(({ topics }) => topics.all.ids.get(String(forumId), noIds));
  const getters = useListGetters('all', state => getNestedListState(state, 'topics', forumId));
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      dispatch(topicsLoadRequest(filter, subfilters, refresh, searchTerm, forumId)),
    [dispatch, forumId],
  );
  return <TopicsListPure {...props} {...getters} filter="all" data={data} fetchRequest={fetchRequest} />;
}
