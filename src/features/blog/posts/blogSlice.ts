/*
 * Holds the blog's state: post ids per slot, the backup taken before a search or filter, the
 * choices to filter by, and the progress of comments, post fetches and deletions. A narrowed list
 * passes through BLOG_SEARCH_OPENED, which fills the backup, then BLOG_LOCAL_SEARCH and the
 * server's answer, which change the ids. At the end BLOG_SEARCH_CLOSED or BLOG_SEARCH_CLEAR sets
 * the ids and empties the backup in one dispatch.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import type { ArchiveRecord, CategoryRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';

export const filters = ['all'] as const;

/** A list that was opened from a post keeps its posts under that post's id. */
type Slots = Map<string, List<number>>;
const noSlot = 'none';
/**
 * Undefined gives 'none' and 12 gives '12'. A slot name passes through unchanged, so the reducers
 * can apply this again to what the screen has already converted.
 */
export const slotOf = (relatedPostId: Id | undefined) => String(relatedPostId ?? noSlot);

interface BlogList extends FilterListState {
  ids: Slots;
}

/** What the list can be narrowed by. */
export interface BlogDetails {
  errorMessage: string | boolean | null;
  loading: boolean;
  loaded: boolean;
  filters: readonly string[];
  subfilters: {
    blogCategories: readonly CategoryRecord[];
    blogCreationTimes: readonly ArchiveRecord[];
  };
}

interface DeleteState {
  success: boolean;
  loading: number | null;
  error: string | null;
}

interface BlogState {
  all: BlogList;
  searchBackup: { ids: Slots }; // what was shown when a search or a filter was opened
  details: BlogDetails;
  comment: SimpleLoadingState;
  postFetch: SimpleLoadingState;
  deleteState: DeleteState;
}

declare module '@/store/state' {
  interface RootState {
    blog: BlogState;
  }
}

const noIds = List<number>();

function ids(state: Slots = Map(), action: AnyAction): Slots {
  // The closing and clearing actions have to carry the filter too, or the ids here would stay as
  // they are while the backup is emptied.
  if (action.filter !== 'all') return state;
  const slot = slotOf(action.relatedPostId as Id | undefined);
  // With kept posts 9, 8, 7 and local matches 9 and 7, the slot holds 9, 7 when the answer comes.
  // The server was told to leave those out, so such an answer must not count as a fresh start,
  // even on a refresh.
  if (isAction(action, 'BLOG_REQUEST_SUCCESS'))
    return state.update(slot, noIds, list =>
      withPage(list, action.response.result, action.refresh && !action.excluded),
    );
  if (isAction(action, 'BLOG_LOCAL_SEARCH')) return state.set(slot, List(action.searchedIds));
  // The ids travel in the action because this reducer cannot read the backup, which is emptied by
  // the same action.
  if (isAction(action, 'BLOG_SEARCH_CLOSED')) return state.set(slot, List(action.ids));
  if (isAction(action, 'BLOG_SEARCH_CLEAR')) return state.set(slot, noIds);
  return state;
}

function searchBackup(state: { ids: Slots } = { ids: Map() }, action: AnyAction) {
  const slot = slotOf(action.relatedPostId as Id | undefined);
  if (isAction(action, 'BLOG_SEARCH_OPENED')) return { ids: state.ids.set(slot, List(action.data)) };
  if (isAction(action, 'BLOG_SEARCH_CLOSED', 'BLOG_SEARCH_CLEAR')) return { ids: state.ids.set(slot, noIds) };
  return state;
}

export const initialDetails: BlogDetails = {
  errorMessage: null,
  loading: false,
  loaded: false,
  filters,
  subfilters: { blogCategories: [], blogCreationTimes: [] },
};

const loadedDetails = { loading: false, loaded: true, errorMessage: false };

function details(state: BlogDetails = initialDetails, action: AnyAction): BlogDetails {
  if (isAction(action, 'BLOG_DETAILS_REQUEST_LOADING'))
    return { ...state, loading: true, loaded: false, errorMessage: false };
  if (isAction(action, 'BLOG_DETAILS_REQUEST_SUCCESS')) {
    const { blogCategories, blogCreationTimes } = action;
    return { ...state, ...loadedDetails, subfilters: { blogCategories, blogCreationTimes } };
  }
  if (isAction(action, 'BLOG_CATEGORIES_REQUEST_SUCCESS')) {
    // A refresh starts the categories over, further pages are added to the end; the years stay.
    const before = action.refresh ? [] : state.subfilters.blogCategories;
    const blogCategories = [...before, ...action.data];
    return { ...state, ...loadedDetails, subfilters: { ...state.subfilters, blogCategories } };
  }
  // Earlier choices stay in place after a failure, as just the flags and the message change.
  if (isAction(action, 'BLOG_DETAILS_REQUEST_FAILURE'))
    return { ...state, loading: false, loaded: false, errorMessage: action.error };
  return state;
}

const nothingDeleted: DeleteState = { success: false, loading: null, error: null };

function deleteState(state: DeleteState = nothingDeleted, action: AnyAction): DeleteState {
  // Starting clears the result of the last deletion, which is why the two branches below can keep
  // the rest of the state. Here loading holds the comment's id, not a flag.
  if (isAction(action, 'BLOG_COMMENT_DELETE_LOADING'))
    return { success: false, error: null, loading: action.id };
  if (isAction(action, 'BLOG_COMMENT_DELETE_SUCCESS')) return { ...state, loading: null, success: true };
  if (isAction(action, 'BLOG_COMMENT_DELETE_FAILURE'))
    return { ...state, loading: null, error: action.error };
  return state;
}

export const blog = combineSlices<BlogState>({
  all: combineSlices<BlogList>({
    ids,
    ...createListReducers(
      'all',
      ['BLOG_REQUEST'],
      ['BLOG_REQUEST_LOADING'],
      ['BLOG_REQUEST_SUCCESS'],
      ['BLOG_REQUEST_FAILURE'],
      ['BLOG_COMMENT_SUCCESS', 'BLOG_LOCAL_SEARCH'],
    ),
  }),
  searchBackup,
  details,
  comment: createSimpleLoadingReducer('BLOG_COMMENT_LOADING', 'BLOG_COMMENT_SUCCESS', 'BLOG_COMMENT_FAILURE'),
  postFetch: createSimpleLoadingReducer('POST_FETCH_LOADING', 'POST_FETCH_SUCCESS', 'POST_FETCH_FAILURE'),
  deleteState,
});

export const persistorTransform = createListTransform(filters, true, true);
