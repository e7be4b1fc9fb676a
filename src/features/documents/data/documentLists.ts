import type { Id } from '@/common/records';
import { type NormalizedDocuments, normalizeDocuments } from '@/kits/files/documentRecords';
import type { DocumentRecord } from '@/records/media';
import type { ListPage } from '@/store/listActions';

interface Loaded {
  response: NormalizedDocuments;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    DOCUMENTS_FETCH_SUCCESS: Loaded;
    PROFILE_DOCUMENTS_FETCH_SUCCESS: Loaded;
    GROUP_DOCUMENTS_FETCH_SUCCESS: Loaded;
  }
}

interface DocumentListSpec {
  owner?: 'userId' | 'groupId'; // field of the actions; without one the list is the site's
  request: string;
  loading: string;
  success: string;
  failure: string;
}

const named = (name: string, owner?: DocumentListSpec['owner']): DocumentListSpec => ({
  owner,
  request: `${name}_FETCH_REQUESTED`,
  loading: `${name}_FETCH_LOADING`,
  success: `${name}_FETCH_SUCCESS`,
  failure: `${name}_FETCH_FAIL`,
});

/** Where documents are listed: of the whole site, of a member, of a group. */
export const documentLists = {
  documents: named('DOCUMENTS'),
  profileDocuments: named('PROFILE_DOCUMENTS', 'userId'),
  groupDocuments: named('GROUP_DOCUMENTS', 'groupId'),
};

export type DocumentListName = keyof typeof documentLists;
export type OwnerListName = Exclude<DocumentListName, 'documents'>;

/** A type, not an interface: only that is an action like any other. */
export type PageRequest = {
  type: string;
  filter: string;
  subfilters?: Readonly<Record<string, unknown>> | null;
  refresh?: boolean;
  searchTerm?: string;
  userId?: Id;
  groupId?: Id;
  folderId?: Id; // 0: what lies in no folder
};

export const inNoFolder = '0 of ';

/** Folders have a list each. What lies in none is kept by owner: another member's documents never show here. */
export const listKey = (folderId: Id | undefined, owner: Id | undefined): string =>
  Number(folderId) ? String(folderId) : `${inNoFolder}${owner ?? ''}`;

export const listKeyOf = ({ folderId, userId, groupId }: Partial<PageRequest>) =>
  listKey(folderId, userId ?? groupId);

export const documentsRequested = (
  filter: string,
  subfilters?: PageRequest['subfilters'],
  refresh?: boolean,
  searchTerm?: string,
): PageRequest => ({ type: documentLists.documents.request, filter, subfilters, refresh, searchTerm });

const requestedOf =
  (list: OwnerListName, owner: 'userId' | 'groupId') =>
  (
    filter: string,
    subfilters?: PageRequest['subfilters'],
    refresh?: boolean,
    searchTerm?: string,
    ownerId?: Id,
    folderId?: Id,
  ): PageRequest => ({
    type: documentLists[list].request,
    filter,
    subfilters,
    refresh,
    searchTerm,
    [owner]: ownerId,
    folderId,
  });

export const profileDocumentsRequested = requestedOf('profileDocuments', 'userId');
export const groupDocumentsRequested = requestedOf('groupDocuments', 'groupId');

/** What every answer tells of its request. */
const placeOf = ({ filter, refresh, searchTerm, userId, groupId, folderId }: PageRequest) => ({
  filter,
  refresh,
  searchTerm,
  userId,
  groupId,
  folderId,
});

export const pageLoading = (list: DocumentListName, request: PageRequest) => ({
  ...placeOf(request),
  type: documentLists[list].loading,
});

export const pageSuccess = (
  list: DocumentListName,
  request: PageRequest,
  { records, ...page }: ListPage<DocumentRecord>,
) => ({
  ...placeOf(request),
  ...page,
  response: normalizeDocuments(records),
  type: documentLists[list].success,
});

export const pageFailure = (list: DocumentListName, request: PageRequest, error: string) => ({
  ...placeOf(request),
  error,
  type: documentLists[list].failure,
});
