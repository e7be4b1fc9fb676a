/*
 * Shows the saved posts as a blog list and wires it to the store. Ids and list state come from the
 * bookmarks slice, and a fetch goes out as an action that the bookmark epics answer. While a
 * search is open, a backup of the ids is held; closing the search hands that backup back.
 */
import { useCallback } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';
import { bookmarkSearchClose, bookmarkSearchOpen, fetchBookmarkedItems } from '@/kits/blog/bookmarkActions';
import { bookmarkTypes, getBackupIds } from '@/kits/blog/bookmarksSlice';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { BlogListPure } from '../list/BlogListPure';

const type = bookmarkTypes.posts;

/** The posts that the member has kept. */
export function SavedItemsScreen(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const data = useAppSelector(({ bookmarks }) => bookmarks[type].ids);
  const searchIds = useAppSelector(state => getBackupIds(state, type));
  const isKept = !searchIds.isEmpty();
  const getters = useListGetters(type, state => getListState(state, 'bookmarks'));
  // The callback changes with isKept, so a request made after the search opens or closes carries
  // the current flag and not the one from an earlier render.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, _subfilters, refresh, searchTerm) =>
      dispatch(fetchBookmarkedItems(filter, refresh, searchTerm, isKept)),
    [dispatch, isKept],
  );
  return (
    <BlogListPure
      {...props}
      {...getters}
      screenTitle="bookmark:title"
      showSearch={getExternalCodeSetup().blogApi.showSearch}
      filter={type}
      data={data}
      fetchRequest={fetchRequest}
      hideFilters
      isSavedItems
      snapshot={{
        isKept,
        // Opening passes on the ids listed now, closing the ids from the backup.
        open: () => void dispatch(bookmarkSearchOpen(data.toArray(), type)),
        close: () => void dispatch(bookmarkSearchClose(searchIds.toArray(), type)),
      }}
    />
  );
}
