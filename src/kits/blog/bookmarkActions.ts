/*
 * Builds the actions for bookmarking posts, listing the bookmarked ones and searching among them.
 * Adding and removing run alike: a request, a loading step for the item, then success or failure.
 * The outcome repeats the itemsType and localSearchEnabled of the request, so that a reducer can
 * pick the same list again. Listing names its list by filter instead, and its success carries
 * posts already normalized by normalizePosts.
 */
import type { Id } from '@/common/records';
import type { BookmarkRecord, PostRecord } from '@/records/blog';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';

import type * as creators from './bookmarkActions';
import { normalizePosts } from './postActions';

/**
 * PayloadsOf reads the payload types off this module's own exports, so a new creator is typed in
 * the store without another entry. The module imports itself for types only, which leaves no
 * circular import at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const addNewBookmark = (itemsType: string, item_id: Id, localSearchEnabled?: boolean) =>
  make('BOOKMARK_NEW_REQUESTED', { itemsType, item_id, localSearchEnabled });
export const newBookmarkLoading = (item_id: Id) => make('BOOKMARK_NEW_LOADING', { item_id });
export const newBookmarkSuccess = (
  itemsType: string,
  item_id: Id,
  status: boolean,
  localSearchEnabled: boolean,
) => make('BOOKMARK_NEW_SUCCESS', { itemsType, item_id, status, localSearchEnabled });
/**
 * The id comes first here and itemsType second, the other way round than in newBookmarkSuccess.
 */
export const newBookmarkFailure = (
  item_id: Id,
  itemsType: string,
  errorMessage: string,
  localSearchEnabled: boolean,
) => make('BOOKMARK_NEW_FAILURE', { item_id, itemsType, errorMessage, localSearchEnabled });

export const deleteBookmark = (itemsType: string, item_id: Id, localSearchEnabled?: boolean) =>
  make('BOOKMARK_DELETE_REQUESTED', { itemsType, item_id, localSearchEnabled });
export const deleteBookmarkLoading = (item_id: Id) => make('BOOKMARK_DELETE_LOADING', { item_id });
export const deleteBookmarkSuccess = (
  itemsType: string,
  item_id: Id,
  status: boolean,
  localSearchEnabled: boolean,
) => make('BOOKMARK_DELETE_SUCCESS', { itemsType, item_id, status, localSearchEnabled });
export const deleteBookmarkFailure = (
  item_id: Id,
  itemsType: string,
  errorMessage: string,
  localSearchEnabled: boolean,
) => make('BOOKMARK_DELETE_FAILURE', { item_id, itemsType, errorMessage, localSearchEnabled });

export const fetchBookmarkedItems = (
  filter: string,
  refresh?: boolean,
  searchTerm?: string,
  localSearchEnabled?: boolean,
) => make('BOOKMARKED_ITEMS_REQUESTED', { filter, refresh, searchTerm, localSearchEnabled });
export const fetchBookmarkedItemsLoading = (refresh: boolean | undefined, filter: string, silent?: boolean) =>
  make('BOOKMARKED_ITEMS_LOADING', { refresh, filter, silent });
/**
 * Keys after the spread win over equal ones from listedPage. The response has the ids in result
 * and the posts under entities, so the list can keep just the ids.
 */
export const fetchBookmarkedItemSuccess = (
  request: ListRequest,
  answer: ListPage<PostRecord>,
  excluded: boolean, // the posts that the phone has found by itself
) =>
  make('BOOKMARKED_ITEMS_SUCCESS', {
    ...listedPage(request, answer),
    response: normalizePosts(answer.records),
    excluded,
  });
export const fetchBookmarkedItemsFailure = (errorMessage: string, filter: string) =>
  make('BOOKMARKED_ITEMS_FAILURE', { errorMessage, filter });

export const batchUpdateBookmarksSuccess = (
  newBookmarks: readonly BookmarkRecord[],
  deletedBookmarks: readonly BookmarkRecord[],
) => make('BOOKMARKS_BATCH_UPDATE_SUCCESS', { newBookmarks, deletedBookmarks });
export const batchUpdateBookmarksFailure = (errorMessage: string) =>
  make('BOOKMARKS_BATCH_UPDATE_FAILURE', { errorMessage });

export const bookmarkSearchOpen = (data: readonly number[], itemsType: string) =>
  make('BOOKMARKS_SEARCH_OPENED', { data, itemsType });
/**
 * The caller must bring the ids to show again, as the list takes them as given and doesn't turn to
 * its backup: after a search from 9, 7, 5 down to 7, closing with 9, 7, 5 restores all three.
 */
export const bookmarkSearchClose = (ids: readonly number[], itemsType: string) =>
  make('BOOKMARKS_SEARCH_CLOSED', { ids, itemsType });
export const bookmarkLocalSearch = (searchedIds: readonly number[], itemsType: string) =>
  make('BOOKMARKS_LOCAL_SEARCH', { searchedIds, itemsType });

/** For side effects with nothing to report; nobody handles it. */
export const silentAction = (args?: unknown) => make('NOTHING', { args });
