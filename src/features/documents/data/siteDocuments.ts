/*
 * Keeps the `documents` part of the store: the key lists of the site's documents by scope, the
 * progress of creating, updating and deleting, the details with their filters and privacy options,
 * and the folder tree for moves. The scope lists hold string keys made by `documentKey`, not
 * records. One action may be read by several parts: a confirmed delete takes the key out of the
 * scope lists, adds it to `gone` and gives `deleteState` its result. The selectors at the end read
 * the details only.
 */
import { List, Set } from 'immutable';
import { createSelector } from 'reselect';

import { fromPhp } from '@/common/records';
import type { NormalizedDocuments } from '@/kits/files/documentRecords';
import { ownerOfTree } from '@/kits/files/folderTree';
import { withPage } from '@/kits/lists/idLists';
import type { DocumentRecord, FolderTreeRecord } from '@/records/media';
import { type AnyAction, isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { removeUpdater } from '@/store/reducerHelpers';
import { documentKey } from '@/store/schemas';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import type { RootState } from '@/store/state';
import { createDetailsReducer, type DetailsState } from '@/ui/filters/directoryDetails';

import { documentLists } from './documentLists';

/**
 * Each name is also a key of the slice, so a new scope needs its own `createScope` entry in
 * `documents`.
 */
export const filters = ['all', 'personal', 'groups'] as const;
export const defaultFilter = 'all';
export type Scope = (typeof filters)[number];

interface SiteDocuments extends FilterListState {
  ids: List<string>;
}

interface DocumentDetails extends DetailsState {
  privacy?: Readonly<Record<string, string>>; // who may see a document: value to label
}

/** Where members may put things: a flat list, each folder naming the one that holds it. */
interface FolderTreeState {
  tree?: readonly FolderTreeRecord[];
  /**
   * As `ownerOfTree` makes it from the request's params; compared to tell whether the tree held
   * can still be shown.
   */
  owner: string;
  loading: boolean;
  loaded: boolean;
  errorMessage: string | false;
}

interface DocumentsState extends Readonly<Record<Scope, SiteDocuments>> {
  changingList: boolean;
  createPost: SimpleLoadingState;
  updatePost: SimpleLoadingState<DocumentRecord>;
  deleteState: SimpleLoadingState<string>; // of the last one: its key
  gone: Set<string>; // keys of those deleted since the start: posts and messages still name them
  details: DocumentDetails;
  folderTree: FolderTreeState | null;
  movingPath: readonly string[] | null; // folders whose lists a move has changed, until each is loaded anew
}

/**
 * Adds the slice to `RootState`, so that `state.documents` is typed wherever that type is used.
 */
declare module '@/store/state' {
  interface RootState {
    documents: DocumentsState;
  }
}

const changes: Readonly<Record<string, boolean>> = {
  DOCUMENT_NEW_LOADING: true,
  DOCUMENT_NEW_SUCCESS: false,
  DOCUMENT_NEW_FAIL: false,
};

/** While something new is sent. */
export const changingList = (state = false, { type }: AnyAction): boolean => changes[type] ?? state;

const initialDetails: DocumentDetails = {
  filters: { all: { title: 'All Members' } },
  privacy: {},
  loading: false,
  loaded: false,
  errorMessage: null,
};

const readDetails = createDetailsReducer(
  'DOCUMENTS_DETAILS_REQUEST',
  'DOCUMENTS_DETAILS_SUCCESS',
  'DOCUMENTS_DETAILS_FAIL',
);

function details(state: DocumentDetails = initialDetails, action: AnyAction): DocumentDetails {
  const next: DocumentDetails = readDetails(state, action);
  if (!isAction(action, 'DOCUMENTS_DETAILS_SUCCESS')) return next;
  // The privacy options come with a success only, so they are laid over what the shared reducer
  // returns; after other actions its result stands as it is.
  return { ...next, privacy: fromPhp(action.response.privacy) as DocumentDetails['privacy'] };
}

function folderTree(state: FolderTreeState | null = null, action: AnyAction): FolderTreeState | null {
  if (isAction(action, 'FOLDERS_TREE_REQUEST')) {
    const owner = ownerOfTree(action.params);
    // The same owner's tree stays on view while it is fetched again. Another owner's is dropped at
    // once, or a failed request would leave a group's folders standing for a member's own files.
    const tree = state?.owner === owner ? state.tree : undefined;
    return { tree, owner, loading: true, loaded: false, errorMessage: false };
  }
  // Before the first request there is no owner to file an answer under, so nothing is stored.
  if (!state) return state;
  if (isAction(action, 'FOLDERS_TREE_SUCCESS'))
    return { ...state, tree: action.response, loading: false, loaded: true };
  // `loaded` stays false from the request, even where an earlier tree of the same owner is still
  // held.
  if (isAction(action, 'FOLDERS_TREE_FAIL'))
    return { ...state, loading: false, errorMessage: action.errorMessage };
  return state;
}

const refreshes = Object.values(documentLists).map(({ success }) => success);

function movingPath(path: readonly string[] | null = null, action: AnyAction): readonly string[] | null {
  // Each update request starts over: one without a path, such as a rename, clears what an earlier
  // move left.
  if (isAction(action, 'DOCUMENT_UPDATE_REQUEST')) return action.movingPath ?? null;
  // Only a refresh renews a list from its beginning; a further page leaves the stale rows before
  // it, so it doesn't count.
  if (!path || !action.refresh || !refreshes.includes(action.type)) return path;
  const isOfSite = action.type === documentLists.documents.success;
  // The site's lists stand for the root, '0'. With ['0', '12'], a refresh of folder 12 leaves
  // ['0'], and one of the root then leaves an empty array, not null.
  const folder = isOfSite ? '0' : String(action.folderId);
  return path.includes(folder) ? path.filter(id => id !== folder) : path;
}

const updated = createSimpleLoadingReducer<DocumentRecord>(
  'DOCUMENT_UPDATE_LOADING',
  'DOCUMENT_UPDATE_SUCCESS',
  'DOCUMENT_UPDATE_FAILURE',
);

const deleted = createSimpleLoadingReducer<string>(
  'DOCUMENT_DELETE_LOADING',
  'DOCUMENT_DELETE_SUCCESS',
  'DOCUMENT_DELETE_FAIL',
);

/**
 * The answer's `deleted` flag decides, not the success type alone. Adding a key that is there
 * already returns the same set.
 */
const gone = (keys: Set<string> = Set(), action: AnyAction): Set<string> =>
  isAction(action, 'DOCUMENT_DELETE_SUCCESS') && action.response.deleted
    ? keys.add(documentKey(action.response.previous))
    : keys;

const createKeys =
  (scope: Scope) =>
  (keys = List<string>(), action: AnyAction): List<string> => {
    // The three scopes hear the same success type, so the action's filter tells whose page it is.
    if (action.type === documentLists.documents.success && action.filter === scope) {
      const { response, refresh } = action as unknown as { response: NormalizedDocuments; refresh?: boolean };
      return withPage(keys, response.result, refresh);
    }
    // No look at the filter here: a deleted document has to leave each scope that lists it.
    if (isAction(action, 'DOCUMENT_DELETE_SUCCESS') && action.response.deleted)
      return removeUpdater(documentKey(action.response.previous))(keys);
    // An `originalParent` of 0 means that the document was moved out of the root, which these
    // lists show. Any other parent, or none, leaves the keys alone.
    return isAction(action, 'DOCUMENT_UPDATE_SUCCESS') && action.originalParent === 0
      ? removeUpdater(documentKey(action.document))(keys)
      : keys;
  };

function createScope(scope: Scope) {
  const { request, loading, success, failure } = documentLists.documents;
  // These reset what `createListReducers` keeps. `createKeys` ignores them, so the old keys stay
  // until a page is loaded.
  const resets = ['DOCUMENT_NEW_SUCCESS', 'DOCUMENT_RESET_LIST', 'DOCUMENT_POST_EXIT'];
  return combineList<SiteDocuments>({
    ids: createKeys(scope),
    ...createListReducers(scope, [request], [loading], [success], [failure], resets),
  });
}

export const documents = combineSlices<DocumentsState>({
  changingList,
  createPost: createSimpleLoadingReducer('DOCUMENT_NEW_LOADING', 'DOCUMENT_NEW_SUCCESS', 'DOCUMENT_NEW_FAIL'),
  // The action carries the record as `document`, so it is copied to `data`, where readers of
  // `updatePost` look for it.
  updatePost: (state, action) =>
    updated(
      state,
      isAction(action, 'DOCUMENT_UPDATE_SUCCESS') ? { ...action, data: action.document } : action,
    ),
  deleteState: (state, action) =>
    deleted(
      state,
      isAction(action, 'DOCUMENT_DELETE_SUCCESS')
        ? { ...action, data: documentKey(action.response.previous) }
        : action,
    ),
  gone,
  details,
  folderTree,
  movingPath,
  all: createScope('all'),
  personal: createScope('personal'),
  groups: createScope('groups'),
});

export const getDetails = (state: RootState) => state.documents.details;
export const getPrivacyOptions = (state: RootState) => getDetails(state).privacy ?? {};

/** The lists that the site offers, in its order. */
export const getDocumentFilters = createSelector(
  [(state: RootState) => getDetails(state).filters],
  (offered = {}): Scope[] =>
    Object.keys(offered).flatMap(key => filters.find(filter => filter === key) ?? []),
);
