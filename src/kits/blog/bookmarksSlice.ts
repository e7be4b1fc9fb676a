/*
 * Keeps the ids of bookmarked posts and how far adding and removing have got, and turns the ids
 * back into posts from the blog cache. Ids change as soon as a toggle is requested, while the
 * progress slices follow the later loading, success and failure. A local search puts its hits into
 * ids while searchBackupIds holds the full list, and a filled backup is what marks the search as
 * running.
 */
import { List } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import { keptBy } from '@/kits/lists/keptBy';
import type { PostRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { blogItemType, getBlogCache } from './blogCache';

export const bookmarkTypes = { posts: blogItemType } as const;
/** Those with a list of their own. */
export const types = [bookmarkTypes.posts] as const;

interface SavedList extends FilterListState {
  ids: List<number>;
  searchBackupIds: List<number>; // shown before the search; not empty while it lasts
}

interface Progress {
  success: readonly Id[];
  loadings: readonly Id[];
  error: string;
}

interface BookmarksState {
  post: SavedList;
  createState: Progress;
  deleteState: Progress;
}

declare module '@/store/state' {
  interface RootState {
    bookmarks: BookmarksState;
  }
}

const noIds = List<number>();

/**
 * Highest id first: 7 added to 9, 5, 2 gives 9, 7, 5, 2. Number() lets an id given as text match,
 * and the filter before the push keeps an id from standing there twice.
 */
const withId = (ids: List<number>, id: Id) =>
  ids
    .filter(each => each !== Number(id))
    .push(Number(id))
    .sort((a, b) => b - a);
/**
 * An id that isn't there gives back the very same list, so nothing counts as changed.
 */
const withoutId = (ids: List<number>, id: Id) =>
  ids.includes(Number(id)) ? ids.filter(each => each !== Number(id)) : ids;

/** What adding and removing do to the list that is meant; a failure takes it back. */
function afterToggle(ids: List<number>, action: AnyAction, type: string, isOfSearch: boolean): List<number> {
  const isMeant = action.itemsType === type && Boolean(action.localSearchEnabled) === isOfSearch;
  if (isAction(action, 'BOOKMARK_NEW_REQUESTED', 'BOOKMARK_DELETE_FAILURE'))
    return isMeant ? withId(ids, action.item_id) : ids;
  // A removal during a search must leave both lists: the backup because it is meant, the shown
  // hits through the second condition. An addition during a search goes to the backup alone, so
  // the hits stay what the search found.
  if (isAction(action, 'BOOKMARK_DELETE_REQUESTED', 'BOOKMARK_NEW_FAILURE'))
    return isMeant || (!isOfSearch && action.itemsType === type) ? withoutId(ids, action.item_id) : ids;
  return ids;
}

const createList = (type: (typeof types)[number]) =>
  combineList<SavedList>({
    ids(ids = noIds, action) {
      if (isAction(action, 'BOOKMARKS_SEARCH_CLOSED') && action.itemsType === type) return List(action.ids);
      if (isAction(action, 'BOOKMARKS_LOCAL_SEARCH') && action.itemsType === type)
        return List(action.searchedIds);
      // Refresh counts only without excluded: a refresh answered with excluded set passes false to
      // withPage.
      if (isAction(action, 'BOOKMARKED_ITEMS_SUCCESS') && action.filter === type)
        return withPage(ids, action.response.result, action.refresh && !action.excluded);
      return afterToggle(ids, action, type, false);
    },
    searchBackupIds(ids = noIds, action) {
      if (isAction(action, 'BOOKMARKS_SEARCH_OPENED') && action.itemsType === type) return List(action.data);
      // Emptying the backup is what ends the search for isLocalSearchEnabled.
      if (isAction(action, 'BOOKMARKS_SEARCH_CLOSED')) return noIds;
      return afterToggle(ids, action, type, true);
    },
    ...createListReducers(
      type,
      ['BOOKMARKED_ITEMS_REQUESTED'],
      ['BOOKMARKED_ITEMS_LOADING'],
      ['BOOKMARKED_ITEMS_SUCCESS'],
      ['BOOKMARKED_ITEMS_FAILURE'],
      ['BLOG_COMMENT_SUCCESS', 'BOOKMARKS_LOCAL_SEARCH'],
    ),
  });

const without = (ids: readonly Id[], id: Id) => ids.filter(each => each !== id);

/**
 * One reducer serves both kinds: 'NEW' listens to BOOKMARK_NEW_LOADING and its companions. With 4
 * and 8 loading, success of 4 leaves 8 in loadings and appends 4 to success. Ids are compared
 * strictly, so an item needs the same form of id in each of its actions.
 */
const createProgress =
  (kind: 'NEW' | 'DELETE') =>
  (state: Progress = { success: [], loadings: [], error: '' }, action: AnyAction): Progress => {
    if (isAction(action, `BOOKMARK_${kind}_LOADING`))
      return { ...state, error: '', loadings: [...state.loadings, action.item_id] };
    if (isAction(action, `BOOKMARK_${kind}_SUCCESS`)) {
      const { item_id: id } = action;
      return { ...state, success: [...state.success, id], loadings: without(state.loadings, id) };
    }
    if (isAction(action, `BOOKMARK_${kind}_FAILURE`))
      return { ...state, error: action.errorMessage, loadings: without(state.loadings, action.item_id) };
    return state;
  };

export const bookmarks = combineSlices<BookmarksState>({
  post: createList('post'),
  createState: createProgress('NEW'),
  deleteState: createProgress('DELETE'),
});

export const persistorTransform = createListTransform(types);

const listOf = ({ bookmarks }: RootState, type: string) => (type === 'post' ? bookmarks.post : undefined);
const postsOf = keptBy(entitiesFromCache<PostRecord>);

/**
 * Types other than 'post' have no list and get the shared empty one, the same object each time.
 */
export const getBackupIds = (state: RootState, type: string): List<number> =>
  listOf(state, type)?.searchBackupIds ?? noIds;
export const isLocalSearchEnabled = (state: RootState, type: string) => !getBackupIds(state, type).isEmpty();

export const getBookmarkPosts = (state: RootState, type: string) =>
  postsOf(type, listOf(state, type)?.ids ?? noIds, getBlogCache(state));
/**
 * The suffix gives the backup a key of its own beside the shown list of the same type.
 */
export const getBookmarkPostsSearchBackup = (state: RootState, type: string) =>
  postsOf(`${type} before search`, getBackupIds(state, type), getBlogCache(state));
