/*
 * Connects the shared list view to the store: it reads the ids of one slot, named by
 * relatedPostId, and supplies the fetch and snapshot functions that dispatch for that slot.
 * Opening a snapshot copies the shown ids into the backup, closing it sends them back with the
 * action, and clearing empties both. The view decides when each of these happens.
 */
import { List } from 'immutable';
import { useCallback } from 'react';

import {
  blogDetailsRequested,
  blogRequested,
  blogSearchClear,
  blogSearchClose,
  blogSearchOpen,
} from '@/kits/blog/postActions';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { BlogListPure } from './BlogListPure';

/**
 * One shared instance, so that a slot without ids gives the selectors the same reference on each
 * run and causes no extra render.
 */
const noIds = List<number>();

interface Props extends ListScreenProps {
  filter: string;
  relatedPostId: string;
  filterError?: boolean;
}

/** The site's posts. Opened from a post the list keeps its own, apart from the ordinary one. */
export function BlogList(props: Props) {
  const { filter, relatedPostId, filterError } = props;
  const dispatch = useAppDispatch();
  const data = useAppSelector(({ blog }) => blog.all.ids.get(relatedPostId, noIds));
  const searchIds = useAppSelector(({ blog }) => blog.searchBackup.ids.get(relatedPostId, noIds));
  // An empty backup counts as none, so opening a search over an empty list leaves this false.
  const isKept = !searchIds.isEmpty();
  const getters = useListGetters(filter, state => getListState(state, 'blog'));
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(
        blogRequested(of, subfilters, refresh, searchTerm, undefined, isKept, filterError, relatedPostId),
      ),
    [dispatch, isKept, filterError, relatedPostId],
  );
  return (
    <BlogListPure
      {...props}
      {...getters}
      data={data}
      fetchRequest={fetchRequest}
      fetchBlogDetails={() => void dispatch(blogDetailsRequested())}
      snapshot={{
        isKept,
        open: () => void dispatch(blogSearchOpen(data.toArray(), relatedPostId)),
        close: () => void dispatch(blogSearchClose(searchIds.toArray(), filter, relatedPostId)),
        clear: () => void dispatch(blogSearchClear(filter, relatedPostId)),
      }}
    />
  );
}
