/*
 * Holds what members' and groups' folders contain, as ordered keys such as "d57"; the records
 * themselves are in the documents cache. Both slices come from the same `create` and differ in
 * their action types and in one reset. Loaded pages add keys, deletions and moves take them out,
 * and the blur action empties everything.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import type { NormalizedDocuments } from '@/kits/files/documentRecords';
import { withPage } from '@/kits/lists/idLists';
import type { DocumentRecord } from '@/records/media';
import { type AnyAction, isAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { removeUpdater } from '@/store/reducerHelpers';
import { documentKey } from '@/store/schemas';
import type { RootState } from '@/store/state';

import { documentLists, inNoFolder, listKey, listKeyOf, type OwnerListName } from './documentLists';
import { changingList } from './siteDocuments';

export const defaultFilter = 'all';

type Keys = Map<string, List<string>>; // by folder

interface OwnerDocuments extends NestedListState {
  ids: Keys;
}

interface OwnerDocumentsState {
  changingList: boolean;
  all: OwnerDocuments;
}

declare module '@/store/state' {
  interface RootState {
    profileDocuments: OwnerDocumentsState;
    groupDocuments: OwnerDocumentsState;
  }
}

const blurOf = { profileDocuments: 'PROFILE_DOCUMENTS_BLUR', groupDocuments: 'GROUP_DOCUMENTS_BLUR' };

/**
 * Takes one key out of the folders that `isConcerned` picks. Lists that don't hold it are returned
 * as they are, so they keep their identity.
 */
const without = (keys: Keys, document: DocumentRecord, isConcerned: (folder: string) => boolean): Keys => {
  const key = documentKey(document);
  return keys.map((list, folder) =>
    isConcerned(folder) && list.includes(key) ? removeUpdater(key)(list) : list,
  );
};

const createKeys =
  (list: OwnerListName) =>
  (keys: Keys = Map(), action: AnyAction): Keys => {
    if (action.type === blurOf[list]) return keys.clear();
    // Pages loaded under another filter are not kept here; mixing them in would spoil the order of
    // the full list.
    if (action.type === documentLists[list].success && action.filter === defaultFilter) {
      // The type is computed from the list's name, so TypeScript can't narrow the action by
      // itself.
      const { response, refresh } = action as unknown as { response: NormalizedDocuments; refresh?: boolean };
      return keys.update(listKeyOf(action), List(), before => withPage(before, response.result, refresh));
    }
    // All folders are searched, so the deletion needn't say where the item lay.
    if (isAction(action, 'DOCUMENT_DELETE_SUCCESS') && action.response.deleted)
      return without(keys, action.response.previous, () => true);
    if (isAction(action, 'DOCUMENT_UPDATE_SUCCESS') && action.originalParent !== undefined) {
      const { document, originalParent: old } = action;
      // Moved out of folder 12, the key leaves only the list "12". With 0 the action doesn't name
      // the owner, so every list starting with the no-folder prefix is searched. The new folder's
      // list isn't touched here.
      return without(keys, document, key => (old ? key === String(old) : key.startsWith(inNoFolder)));
    }
    return keys;
  };

function create(list: OwnerListName) {
  const { request, loading, success, failure } = documentLists[list];
  // These go to the paging reducers. Of them, `createKeys` itself clears its keys only on blur.
  const resets = ['DOCUMENT_NEW_SUCCESS', 'DOCUMENT_POST_EXIT', blurOf[list]];
  return combineSlices<OwnerDocumentsState>({
    // Blur lowers the flag even while a change is under way; other actions are left to the reducer
    // shared with the site's list.
    changingList: (state, action) => (action.type === blurOf[list] ? false : changingList(state, action)),
    all: combineOwnerLists<OwnerDocuments>({
      ids: createKeys(list),
      ...createNestedListReducers(
        defaultFilter,
        listKeyOf,
        [request],
        [loading],
        [success],
        [failure],
        list === 'profileDocuments' ? [...resets, 'DOCUMENT_RESET_LIST'] : resets,
      ),
    }),
  });
}

export const profileDocuments = create('profileDocuments');
export const groupDocuments = create('groupDocuments');

/**
 * One shared empty list: a folder not loaded yet gives the same reference on each call, so
 * selectors see no change.
 */
const nothing = List<string>();

/** What a folder of a member or a group holds, or what lies in none. */
export const getOwnerDocumentKeys = (
  state: RootState,
  list: OwnerListName,
  folderId: Id | undefined,
  owner: Id | undefined,
): List<string> => state[list].all.ids.get(listKey(folderId, owner), nothing);
