import { catchError, concat, filter, map, mergeMap, of, switchMap, takeUntil } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { getHookApiByName } from '@/hooks/registry';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import {
  createRequestObservableCancel,
  listRequestFilter,
  nestedListRequestFilter,
} from '@/store/epicHelpers';
import { getLastLoadedPage, getNestedLastLoadedPage } from '@/store/listState';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import {
  decrementDocumentFileCount,
  deleteDocumentFail,
  deleteDocumentLoading,
  deleteDocumentSuccess,
  documentResetList,
  documentsDetailsFail,
  documentsDetailsSuccess,
  documentUpdateFailure,
  documentUpdateLoading,
  documentUpdateRequestSuccess,
  foldersTreeFail,
  foldersTreeSuccess,
  getFolderFail,
  getFolderLoading,
  getFolderSuccess,
  incrementDocumentFileCount,
  newDocumentFail,
  newDocumentLoading,
  newDocumentSuccess,
} from './documentActions';
import {
  type DocumentListName,
  documentLists,
  listKeyOf,
  pageFailure,
  pageLoading,
  type PageRequest,
  pageSuccess,
} from './documentLists';

const perPage = 10;

const scopeOf = (list: DocumentListName, name: string) => {
  if (list === 'profileDocuments') return 'personal';
  return list === 'documents' && name !== 'all' ? name : undefined;
};

/** Folders that hold what the member looks for come too. A customer's code may change what is asked. */
function getDocumentsParamFactory({
  subfilters,
  folderId,
  userId,
  groupId,
  searchTerm,
}: PageRequest): object {
  const orderby = subfilters?.orderBy as string | undefined;
  const query = {
    orderby,
    order: orderby === 'date_modified' ? 'desc' : 'asc',
    folder_id: Number(folderId) ? folderId : undefined,
    user_id: userId,
    group_id: groupId,
    search: searchTerm || undefined,
  };
  return (getHookApiByName('documentsScreenApi')?.fetchParamsFilter(query) as object | undefined) ?? query;
}

const lastPageOf = (state: RootState, list: DocumentListName, request: PageRequest) =>
  list === 'documents'
    ? getLastLoadedPage(state, list)(request.filter)
    : getNestedLastLoadedPage(state, list, listKeyOf(request))(request.filter);

/** Lists load side by side; a newer request of the same list, or a search of the site's, ends the older one. */
const loadPage =
  (list: DocumentListName): Epic =>
  (actions, store, { getApi }) => {
    const { request: type } = documentLists[list];
    const mayLoad = (request: PageRequest) =>
      list === 'documents'
        ? listRequestFilter(store.getState, list, request)
        : nestedListRequestFilter(store.getState, list, listKeyOf(request), request);
    const requests = actions.pipe(
      map(action => action as unknown as PageRequest),
      filter(action => action.type === type),
    );
    return requests.pipe(
      filter(mayLoad),
      mergeMap(request => {
        const state = store.getState();
        const page = request.refresh ? 1 : lastPageOf(state, list, request) + 1;
        const query = {
          scope: scopeOf(list, request.filter),
          per_page: perPage,
          page,
          _embed: true,
          ...getDocumentsParamFactory(request),
        };
        const newer = requests.pipe(
          filter(
            other =>
              other.refresh === true &&
              other.filter === request.filter &&
              listKeyOf(other) === listKeyOf(request),
          ),
        );
        const answer = asObservable(getApi(state.config).fetchDocumentsFull(query)).pipe(
          map(({ data, headers }) =>
            pageSuccess(list, request, {
              records: data,
              page,
              isLastPage: data.length < perPage,
              count: getCountFromHeaders(headers),
            }),
          ),
          catchError((error: unknown) =>
            of(errorToAction(error, message => pageFailure(list, request, message))),
          ),
          takeUntil(newer),
        );
        const isOfSite = list === 'documents';
        return concat(
          of<AnyAction>(pageLoading(list, request)),
          isOfSite ? answer.pipe(takeUntil(createRequestObservableCancel(actions, type))) : answer,
        );
      }),
    );
  };

export const loadDocumentsToList = loadPage('documents');
export const loadProfileDocumentsToList = loadPage('profileDocuments');
export const loadGroupDocumentsToList = loadPage('groupDocuments');

export const newDocument = createEpic({
  trigger: on('DOCUMENT_NEW_REQUESTED'),
  loadingActionBuilder: newDocumentLoading,
  requestPromiseBuilder: ({ dtype, params }, _state, api) => api.createDocument(dtype, params),
  successActionBuilder: (_action, response) => newDocumentSuccess(response),
  errorActionBuilder: error => errorToAction(error, newDocumentFail),
  afterModifications(output, _actions, _store, { params }) {
    const { folder_id: folder, document_ids: ids } = params;
    return output.pipe(
      mergeMap(emitted =>
        Number(folder) && folder && ids && isAction(emitted, 'DOCUMENT_NEW_SUCCESS')
          ? of(emitted, incrementDocumentFileCount(folder, ids.length))
          : of(emitted),
      ),
    );
  },
});

/** Changes of several documents all come to their end: the site has made them. */
export const updateDocument = createEpic({
  trigger: on('DOCUMENT_UPDATE_REQUEST'),
  loadingActionBuilder: ({ document, updates }) => documentUpdateLoading(document, updates),
  requestPromiseBuilder: ({ document, updates }, _state, api) =>
    api.updateDocument(document.id ?? 0, document.type ?? 'document', updates),
  successActionBuilder: ({ originalParent }, document) =>
    documentUpdateRequestSuccess(document, originalParent),
  errorActionBuilder: (error, _state, { document }) =>
    errorToAction(error, message => documentUpdateFailure(message, document)),
  afterModifications: (output, _actions, _store, { originalParent }) =>
    output.pipe(
      mergeMap(emitted => {
        if (!isAction(emitted, 'DOCUMENT_UPDATE_SUCCESS') || originalParent === undefined) return of(emitted);
        if (originalParent === 0) return of(emitted, documentResetList(emitted.document, 0));
        return of(
          emitted,
          decrementDocumentFileCount(originalParent, 1),
          incrementDocumentFileCount(emitted.document.folder_id ?? 0, 1),
        );
      }),
    ),
});

export const deleteDocument = createEpic({
  trigger: on('DOCUMENT_DELETE_REQUESTED'),
  loadingActionBuilder: ({ id }) => deleteDocumentLoading(id),
  requestPromiseBuilder: ({ id, dtype }, _state, api) => api.deleteDocument(id, dtype),
  successActionBuilder: ({ id }, response) => deleteDocumentSuccess(id, response),
  errorActionBuilder: (error, _state, { id }) =>
    errorToAction(error, message => deleteDocumentFail(id, message)),
  afterModifications: output =>
    output.pipe(
      mergeMap(emitted => {
        if (!isAction(emitted, 'DOCUMENT_DELETE_SUCCESS')) return of(emitted);
        const { deleted, previous } = emitted.response;
        return deleted && previous.folder_id
          ? of(emitted, decrementDocumentFileCount(previous.folder_id, 1))
          : of(emitted);
      }),
    ),
});

export const fetchFolder = createEpic({
  trigger: on('FOLDER_FETCH_REQUESTED'),
  loadingActionBuilder: ({ id }) => getFolderLoading(id),
  requestPromiseBuilder: ({ id }, _state, api) => api.getFolder(id),
  successActionBuilder: ({ id }, document) => getFolderSuccess(id, document),
  errorActionBuilder: (error, _state, { id }) => errorToAction(error, message => getFolderFail(id, message)),
});

/** The state is loading from the request on: no action says so. */
export const documentsDetails: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'DOCUMENTS_DETAILS_REQUEST')),
    switchMap(() =>
      asObservable(getApi(store.getState().config).documentsDetails()).pipe(
        map(documentsDetailsSuccess),
        catchError((error: unknown) => of(errorToAction(error, documentsDetailsFail))),
      ),
    ),
  );

export const foldersTree: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'FOLDERS_TREE_REQUEST')),
    switchMap(({ params }) =>
      asObservable(getApi(store.getState().config).documentsTree(params)).pipe(
        map(foldersTreeSuccess),
        catchError((error: unknown) => of(errorToAction(error, foldersTreeFail))),
      ),
    ),
  );
