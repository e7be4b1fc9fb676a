/*
 * Answers the request actions of documents with calls to the site and turns the outcome into
 * loading, success and failure actions. The three page lists share one factory. Creation also
 * supplies a way to look for what an earlier try may have left on the site, so that the same thing
 * isn't made twice. After a creation, move or deletion the success goes out first, followed by the
 * actions that correct folder counts or reset a list.
 */
import { filter, map, mergeMap, of, switchMap } from 'rxjs';

import { toCancelable } from '@/api/cancelable';
import { directionOf } from '@/api/ordering';
import { orGone } from '@/api/orGone';
import { errorToAction, isGoneError, messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { DocumentRecord } from '@/records/media';
import { isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import { createPageEpic } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage, getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';
import { documentKey } from '@/store/schemas';
import { filesIn } from '@/store/sending/matching';
import { changeOnce, sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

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
import { getDocumentsCache } from './documentsCache';

const perPage = 10;

/**
 * A member's list is 'personal' whatever the filter. The site's list sends its filter as the
 * scope, except 'all', which sends none. A group's list has no scope, since `group_id` narrows it.
 */
const scopeOf = (list: DocumentListName, name: string) => {
  if (list === 'profileDocuments') return 'personal';
  return list === 'documents' && name !== 'all' ? name : undefined;
};

/** What narrows and orders a list. A customer's code may change it. */
function getDocumentsParamFactory({
  subfilters,
  folderId,
  userId,
  groupId,
  searchTerm,
}: PageRequest): object {
  const orderby = subfilters?.orderBy as string | undefined;
  // Folder 0 is left out, as Number(0) is falsy, while 12 or '12' goes through. An empty search is
  // left out too.
  const query = {
    orderby,
    order: directionOf(orderby),
    folder_id: Number(folderId) ? folderId : undefined,
    user_id: userId,
    group_id: groupId,
    search: searchTerm || undefined,
  };
  // The result is spread last into the request of a page, so a customer's filter can also override
  // scope, page and embedding.
  return getExternalCodeSetup().documentsScreenApi.fetchParamsFilter(query);
}

/**
 * The site's list is paged by filter alone. The others need the folder or owner key as well, or
 * one folder would go on from the page number of another.
 */
const nextPageOf = (state: RootState, list: DocumentListName, request: PageRequest) =>
  list === 'documents'
    ? getNextPage(state, list)(request.filter)
    : getNestedNextPage(state, list, listKeyOf(request))(request.filter);

const loadPage = (list: DocumentListName) =>
  createPageEpic<PageRequest, DocumentRecord>(documentLists[list].request, {
    perPage,
    ownerOf: listKeyOf,
    mayLoad: (request, state) =>
      list === 'documents'
        ? listRequestFilter(() => state, list, request)
        : nestedListRequestFilter(() => state, list, listKeyOf(request), request),
    nextPage: (request, state) => nextPageOf(state, list, request),
    fetch: (api, page, request) =>
      api.fetchDocumentsFull({
        scope: scopeOf(list, request.filter),
        per_page: perPage,
        page,
        _embed: true,
        ...getDocumentsParamFactory(request),
      }),
    loading: request => pageLoading(list, request),
    success: (request, answer) => pageSuccess(list, request, answer),
    failure: (request, message) => pageFailure(list, request, message),
  });

export const loadDocumentsToList = loadPage('documents');
export const loadProfileDocumentsToList = loadPage('profileDocuments');
export const loadGroupDocumentsToList = loadPage('groupDocuments');

export const newDocument = createEpic({
  trigger: on('DOCUMENT_NEW_REQUESTED'),
  loadingActionBuilder: newDocumentLoading,
  requestPromiseBuilder({ dtype, params }, state, api) {
    const send = () => api.createDocument(dtype, params);
    const { title = '', group_id, document_ids: uploads = [] } = params;
    // A folder names its place in `parent`, documents in `folder_id`; from here on both are one
    // value.
    const parent = dtype === 'folder' ? params.parent : params.folder_id;
    const { privacy } = params;
    // After a try that seemed to fail members may have chosen other readers.
    const readdressed = async (record: Partial<DocumentRecord>) =>
      privacy && !group_id && record.privacy && privacy !== record.privacy
        ? api.updateDocument(record.id ?? 0, dtype, { privacy })
        : record;
    // The newest 20 items of the place where the new one should lie. Newest first matters below,
    // where the first few are taken as the candidates.
    const query = {
      _embed: true,
      per_page: 20,
      scope: group_id ? undefined : 'personal',
      folder_id: Number(parent) ? parent : undefined,
      group_id: group_id || undefined,
      orderby: 'date_modified',
      order: 'desc',
    };
    if (dtype !== 'folder')
      return changeOnce<readonly Partial<DocumentRecord>[]>({
        state,
        kind: 'document',
        files: uploads,
        wanted: uploads.join(),
        // The call answers with one record while the search finds several. Wrapped in an array,
        // both suit `adapt` and `dateOf`.
        send: () => send().then(record => [record]),
        look: () =>
          api.fetchDocumentsFull(query).then(({ data }) => {
            // As many of the newest files are taken as were uploaded. With uploads 7 and 8, the
            // two newest must both pass the test below; a single match doesn't count as sent.
            const files = data.filter(({ type }) => type !== 'folder').slice(0, uploads.length);
            // A file that names its attachment must be one of the uploads. Without that field it
            // passes if the cache doesn't hold it yet, which means that no list or post had
            // brought it before.
            const areSent = files.every(file =>
              file.attachment_id === undefined
                ? !getDocumentsCache(state).has(documentKey(file))
                : filesIn(uploads).includes(String(file.attachment_id)),
            );
            // `every` is true for an empty array, so the lengths are compared too. Otherwise an
            // empty folder would pass for a finished upload.
            return areSent && files.length === uploads.length ? files : undefined;
          }),
        // Each file whose readers differ from the chosen ones costs one update, and a single
        // refusal fails them all. The cancel function does nothing: updates under way run to their
        // end.
        adapt: files => toCancelable(() => undefined, Promise.all(files.map(readdressed))),
        dateOf: files => files.at(-1)?.date_created,
      }).then(files => files.at(-1) ?? {});
    // Folders have no uploads to be known by, so they are matched by title, place, author and
    // date.
    return sendOnce({
      state,
      kind: 'folder',
      place: [parent, group_id],
      text: title,
      send,
      look: () =>
        api.fetchDocumentsFull(query).then(({ data }) =>
          data
            .filter(({ type }) => type === 'folder')
            .map(record => ({
              author: record.user_id,
              place: [parent, record.group_id ?? group_id], // the folder that was asked for
              text: record.title,
              date: record.date_created,
              record,
            })),
        ),
      // A folder found from an earlier try still gets the privacy chosen now, if the two differ.
      adapt: folder => toCancelable(() => undefined, readdressed(folder)),
    });
  },
  successActionBuilder: (_action, response) => newDocumentSuccess(response),
  errorActionBuilder: error => errorToAction(error, newDocumentFail),
  // Three documents added to folder 12 raise its count by 3. With folder 0, or for a new folder,
  // which carries no document ids, the success goes out alone.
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
        // Without `originalParent` only details such as the title changed, so no count moves.
        if (!isAction(emitted, 'DOCUMENT_UPDATE_SUCCESS') || originalParent === undefined) return of(emitted);
        // An item that lay in no folder leaves no count to lower, so a list reset is sent instead.
        if (originalParent === 0) return of(emitted, documentResetList(emitted.document, 0));
        // A move from folder 12 to 30 takes 1 from "f12" and adds 1 to "f30". A target of 0
        // becomes "f0", and the cache ignores keys it doesn't hold.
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
  requestPromiseBuilder({ id, dtype }, state, api) {
    // Read before the call, while the cache still has the record. It is shaped like the site's own
    // answer, so that an item already gone can be treated as deleted and its folder's count
    // corrected. For an item that was never cached there is no such answer.
    const previous = getDocumentsCache(state).get(documentKey({ id, type: dtype }));
    return orGone(api.deleteDocument(id, dtype), previous && { deleted: true, previous });
  },
  successActionBuilder: ({ id }, response) => deleteDocumentSuccess(id, response),
  errorActionBuilder: (error, _state, { id }) =>
    errorToAction(error, message => deleteDocumentFail(id, message)),
  afterModifications: output =>
    output.pipe(
      mergeMap(emitted => {
        if (!isAction(emitted, 'DOCUMENT_DELETE_SUCCESS')) return of(emitted);
        const { deleted, previous } = emitted.response;
        // The folder is known only from the deleted record. An item that lay in none has nothing
        // to correct.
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
  errorActionBuilder(error, _state, { id }) {
    const isGone = isGoneError(error); // and its screen with it
    if (isGone) tell(messageToShow(error, t), 'error');
    // The flag travels with the failure, and the cache removes the folder only when it is set.
    return errorToAction(error, message => getFolderFail(id, message, isGone));
  },
});

/** The state is loading from the request on: no action says so. */
export const documentsDetails: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'DOCUMENTS_DETAILS_REQUEST')),
    switchMap(() =>
      asObservable(getApi(store.getState().config).documentsDetails()).pipe(
        map(documentsDetailsSuccess),
        orFailure(documentsDetailsFail),
      ),
    ),
  );

/**
 * `switchMap` drops the answer to an earlier request when a new one comes, so a slow old tree
 * can't replace a newer one. Failures are handled inside the inner stream, which keeps the outer
 * one listening.
 */
export const foldersTree: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'FOLDERS_TREE_REQUEST')),
    switchMap(({ params }) =>
      asObservable(getApi(store.getState().config).documentsTree(params)).pipe(
        map(foldersTreeSuccess),
        orFailure(foldersTreeFail),
      ),
    ),
  );
