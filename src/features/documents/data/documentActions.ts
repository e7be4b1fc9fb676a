/*
 * Builds the actions by which screens, epics and reducers speak about documents and folders. A
 * request carries what the site needs; the epics answer it with loading, success or failure
 * actions, which the reducers read. The payload types are derived from the creators below, so
 * types and creators can't drift apart.
 */
import type { Id } from '@/common/records';
import type { DocumentKind, DocumentUpdates } from '@/kits/files/documentRecords';
import type { TreeQuery } from '@/kits/files/folderTree';
import type { Audience, DetailsRecord } from '@/records/common';
import type { DeletedRecord } from '@/records/common';
import type { DocumentRecord, FolderTreeRecord } from '@/records/media';
import { make, type PayloadsOf } from '@/store/creators';
import type { DocumentViewModel } from '@/store/viewModels/media';

import type * as creators from './documentActions';

/**
 * The module imports its own type for this: a creator added below enters the store's action types
 * without being listed a second time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** What a new folder or new documents are sent with. */
export interface NewDocumentParams {
  title?: string;
  parent?: Id; // of a folder
  content?: string;
  /**
   * Ids of the uploads. Their number is also what the folder's count grows by once the site has
   * them.
   */
  document_ids?: readonly number[];
  folder_id?: Id; // of documents
  group_id?: Id;
  user_id?: Id;
  privacy?: Audience;
}

/**
 * Sent when a creation form unmounts. The member and group lists count it among their resets, as
 * they do a successful creation.
 */
export const documentCreateExit = () => make('DOCUMENT_POST_EXIT', {});
export const newDocumentRequest = (dtype: DocumentKind, params: NewDocumentParams) =>
  make('DOCUMENT_NEW_REQUESTED', { dtype, params });
export const newDocumentLoading = () => make('DOCUMENT_NEW_LOADING', {});
export const newDocumentSuccess = (response: object) => make('DOCUMENT_NEW_SUCCESS', { response });
export const newDocumentFail = (error: string) => make('DOCUMENT_NEW_FAIL', { error });

/** `movingPath`: the folders whose lists a move has changed. `originalParent`: where the item was, 0 for no folder. */
export const documentUpdateRequest = (
  document: DocumentViewModel,
  updates: DocumentUpdates,
  movingPath?: readonly string[],
  originalParent?: number,
) => make('DOCUMENT_UPDATE_REQUEST', { document, updates, movingPath, originalParent });
export const documentUpdateLoading = (document: DocumentViewModel, updates: DocumentUpdates) =>
  make('DOCUMENT_UPDATE_LOADING', { document, updates });
/**
 * `originalParent` is passed on from the request. Left undefined it means nothing was moved, and
 * the lists of members and groups keep their keys.
 */
export const documentUpdateRequestSuccess = (document: DocumentRecord, originalParent?: number) =>
  make('DOCUMENT_UPDATE_SUCCESS', { document, originalParent });
/**
 * Follows the move of an item that lay in no folder. Of the two owner lists, only the member's
 * takes it as a reset.
 */
export const documentResetList = (document: DocumentRecord, originalParent: number) =>
  make('DOCUMENT_RESET_LIST', { document, originalParent });
export const documentUpdateFailure = (error: string, document: DocumentViewModel) =>
  make('DOCUMENT_UPDATE_FAILURE', { error, document });

/**
 * The kind goes with the id because a folder and a document may share a number: "f57" and "d57"
 * are different items.
 */
export const deleteDocumentRequest = (id: number, dtype: DocumentKind) =>
  make('DOCUMENT_DELETE_REQUESTED', { id, dtype });
export const deleteDocumentLoading = (id: number) => make('DOCUMENT_DELETE_LOADING', { id });
export const deleteDocumentSuccess = (id: number, response: DeletedRecord<DocumentRecord>) =>
  make('DOCUMENT_DELETE_SUCCESS', { id, response });
export const deleteDocumentFail = (id: number, error: string) => make('DOCUMENT_DELETE_FAIL', { id, error });

/**
 * Adjusts the count of a cached folder without fetching it again. A move sends both, one down for
 * the old folder and one up for the new.
 */
export const incrementDocumentFileCount = (folderId: Id, count: number) =>
  make('DOCUMENT_INCREMENT_FILE_COUNT', { folderId, count });
export const decrementDocumentFileCount = (folderId: Id, count: number) =>
  make('DOCUMENT_DECREMENT_FILE_COUNT', { folderId, count });

export const getFolderRequest = (id: Id) => make('FOLDER_FETCH_REQUESTED', { id });
export const getFolderLoading = (id: Id) => make('FOLDER_FETCH_LOADING', { id });
export const getFolderSuccess = (id: Id, document: DocumentRecord) =>
  make('FOLDER_FETCH_SUCCESS', { id, document });
/**
 * `isGone` makes the cache drop the folder; with the default a failed fetch leaves the cached
 * record in place.
 */
export const getFolderFail = (id: Id, error: string, isGone = false) =>
  make('FOLDER_FETCH_FAIL', { id, error, isGone });

export const documentsDetailsRequest = () => make('DOCUMENTS_DETAILS_REQUEST', {});
export const documentsDetailsSuccess = (response: DetailsRecord) =>
  make('DOCUMENTS_DETAILS_SUCCESS', { response });
export const documentsDetailsFail = (errorMessage: string) =>
  make('DOCUMENTS_DETAILS_FAIL', { errorMessage });

export const foldersTreeRequest = (params: TreeQuery) => make('FOLDERS_TREE_REQUEST', { params });
export const foldersTreeSuccess = (response: readonly FolderTreeRecord[]) =>
  make('FOLDERS_TREE_SUCCESS', { response });
export const foldersTreeFail = (errorMessage: string) => make('FOLDERS_TREE_FAIL', { errorMessage });
