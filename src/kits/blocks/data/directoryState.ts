/*
 * Holds the directories that blocks show: for each a list of item ids with its loading state and,
 * apart from the lists, the items themselves. Since lists hold just ids, a bookmark or a comment
 * changes an item in one place, whichever lists it stands in. `directory` is called by the reducer
 * of the block pages and returns the very same state for actions it doesn't handle, which that
 * reducer compares by identity.
 */
import { List, Map, Set } from 'immutable';

import { type Id, parseIntSafe } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import type { DirectoryFilterRecord, DirectoryItemRecord } from '@/records/pages';
import { type AnyAction, isAction } from '@/store/actions';
import type { FilterListState } from '@/store/listState';
import type { RootState } from '@/store/state';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';

export interface DirectoryList extends FilterListState {
  ids: List<number>;
}

/** Directories by the page that they are; an item may stand in several. */
export interface DirectoryState {
  blocks: Map<string, DirectoryList>;
  byId: Map<string, DirectoryItemRecord>;
  filters: Map<string, DirectoryFilterRecord>;
  filterLoading: Set<string>;
  errorMessage: string | null; // of whichever list failed last
}

export const initialDirectory: DirectoryState = {
  blocks: Map(),
  byId: Map(),
  filters: Map(),
  filterLoading: Set(),
  errorMessage: null,
};

/**
 * One shared object, so that `getDirectoryList` gives the same reference at each call for a
 * directory that hasn't been loaded.
 */
const emptyList: DirectoryList = {
  ids: List(),
  loadingState: 'idle',
  errorMessage: null,
  count: 0,
  lastLoadedPage: 0,
  isLastPage: false,
};

/**
 * The digits after `pageId:` are the key, so blocks whose ids name the same page share a
 * directory: `pageId:12` gives `12`. Without them the whole id is used.
 */
export const getBlockId = ({ generatedId }: IdentifiedBlock): string =>
  /pageId:(\d+)/.exec(generatedId)?.[1] ?? generatedId;

export const getDirectoryList = ({ blockData }: RootState, key: string): DirectoryList =>
  blockData.directory.blocks.get(key, emptyList);

export function directory(state: DirectoryState, action: AnyAction): DirectoryState {
  // A new key starts from `emptyList`, so even its first change leaves a complete list.
  const withList = (key: string, change: Partial<DirectoryList>) =>
    state.blocks.set(key, { ...state.blocks.get(key, emptyList), ...change });
  // An item that isn't here isn't created; the state comes back as it was.
  const withItem = (id: Id | undefined, change: (item: DirectoryItemRecord) => object) => {
    const item = state.byId.get(String(id));
    return item ? { ...state, byId: state.byId.set(String(id), { ...item, ...change(item) }) } : state;
  };

  if (isAction(action, 'DIRECTORY_BLOCK_LOADING')) {
    // The ids aren't touched, so a list that is being refreshed keeps its items until the answer
    // comes.
    const loadingState = action.refresh ? 'refreshing' : 'loading';
    return {
      ...state,
      errorMessage: null,
      blocks: withList(action.id, { loadingState, errorMessage: null }),
    };
  }
  if (isAction(action, 'DIRECTORY_BLOCK_SUCCESS')) {
    const { id, items, refresh, count, isLastPage } = action;
    const { ids } = state.blocks.get(id, emptyList);
    const page = items.map(item => item.id);
    const list = { loadingState: 'idle', errorMessage: null, count, lastLoadedPage: action.page } as const;
    // Items with the same id are overwritten and the others stay, since another directory may
    // still list them.
    return {
      ...state,
      byId: state.byId.merge(items.map(item => [String(item.id), item])),
      blocks: withList(id, { ...list, ids: withPage(ids, page, refresh), isLastPage }),
    };
  }
  if (isAction(action, 'DIRECTORY_BLOCK_FAILURE')) {
    const { id, errorMessage } = action;
    // Kept twice, for this list and for the directories as a whole. The ids loaded so far remain.
    return { ...state, errorMessage, blocks: withList(id, { loadingState: 'idle', errorMessage }) };
  }
  if (isAction(action, 'DIRECTORY_BLOCK_FILTER_LOADING'))
    return { ...state, filterLoading: state.filterLoading.add(action.id) };
  if (isAction(action, 'DIRECTORY_BLOCK_FILTER_SUCCESS'))
    return {
      ...state,
      filterLoading: state.filterLoading.delete(action.id),
      filters: state.filters.set(action.id, action.response),
    };
  if (isAction(action, 'DIRECTORY_BLOCK_FILTER_FAILURE'))
    return {
      ...state,
      filterLoading: state.filterLoading.delete(action.id),
      // Nothing to choose until the list is loaded anew: else its buttons would wait for ever.
      filters: state.filters.update(action.id, (filters = {}) => filters),
    };
  // Adding keeps the other fields of the bookmark, while removing replaces them all.
  if (isAction(action, 'BOOKMARK_NEW_SUCCESS'))
    return withItem(action.item_id, ({ app_bookmark }) => ({
      app_bookmark: { ...app_bookmark, is_bookmarked: true },
    }));
  if (isAction(action, 'BOOKMARK_DELETE_SUCCESS'))
    return withItem(action.item_id, () => ({ app_bookmark: { is_bookmarked: false, bookmark_date: '' } }));
  // Parsed before adding, because with a text '4' + 1 would be '41'.
  if (isAction(action, 'BLOG_COMMENT_SUCCESS'))
    return withItem(action.comment.post, ({ comments }) => ({ comments: parseIntSafe(comments) + 1 }));
  return state;
}
