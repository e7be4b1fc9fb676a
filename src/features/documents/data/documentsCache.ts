/*
 * Keeps one record for each document and folder, whichever list or post brought it, so that lists
 * need to hold only keys. A table ties action types to functions that take the map and return the
 * next one. A function with nothing to do returns the same map, and the reducer then returns the
 * same state, which spares its readers an update.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';
import { type NormalizedDocuments, normalizeDocuments } from '@/kits/files/documentRecords';
import type { NormalizedActivities } from '@/kits/posts/normalized';
import type { DocumentRecord } from '@/records/media';
import type { ActionOf, AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords } from '@/store/reducerHelpers';
import { documentKey } from '@/store/schemas';
import type { RootState } from '@/store/state';

type ById = Map<string, DocumentRecord>;

/** Every document and folder that a list or a post has brought, by keys such as "d57" and "f12". */
interface DocumentsCacheState {
  byId: ById;
}

declare module '@/store/state' {
  interface RootState {
    documentsCache: DocumentsCacheState;
  }
}

type Change<A> = (byId: ById, action: A) => ById;

const store: Change<{ response: NormalizedDocuments }> = (byId, { response }) =>
  storeRecords(byId, response.entities.document);

/** Documents of posts and of their comments. */
const storeOfPosts: Change<{ response: NormalizedActivities }> = (byId, { response }) => {
  const { activities = {}, comments = {} } = response.entities;
  const records = [...Object.values(activities), ...Object.values(comments)].flatMap(
    ({ bp_documents: documents }) => documents ?? [],
  );
  // Posts without documents are common, and returning the map untouched keeps them from counting
  // as a change.
  return records.length > 0 ? store(byId, { response: normalizeDocuments(records) }) : byId;
};

/**
 * Merges fields into a record that is held. An unknown key is left alone, since storing the fields
 * by themselves would make a record without id or title.
 */
const change = (byId: ById, key: string, fields: (before: DocumentRecord) => Partial<DocumentRecord>) => {
  const before = byId.get(key);
  return before ? byId.set(key, { ...before, ...fields(before) }) : byId;
};

/**
 * A missing count is taken as 0 and the result never falls below 0: a count of 2 lowered by 3
 * gives 0, and raised by 3 gives 5. The key starts with "f" because only folders have counts.
 */
const addToCount =
  (sign: 1 | -1): Change<{ folderId: Id; count: number }> =>
  (byId, { folderId, count }) =>
    change(byId, `f${folderId}`, before => ({ count: Math.max(0, (before.count ?? 0) + sign * count) }));

const markReported: Change<ActionOf<'REPORT_CONTENT_SUCCESS'>> = (byId, { response }) => {
  const { item_type: kind, item_id: id, hide_sitewide: isHidden, _embedded } = response;
  if (kind !== 'activity' || !_embedded?.document) return byId;
  if (isHidden) return change(byId, `d${id}`, () => ({ reported: true }));
  const [document] = _embedded.document;
  if (!document) return byId;
  return change(byId, `d${id}`, () => ({ can_report: document.can_report, reported: document.reported }));
};

const changes: Changes<ById> = {
  DOCUMENTS_FETCH_SUCCESS: store,
  PROFILE_DOCUMENTS_FETCH_SUCCESS: store,
  GROUP_DOCUMENTS_FETCH_SUCCESS: store,
  ACTIVITIES_FETCH_SUCCESS: storeOfPosts,
  PROFILE_ACTIVITIES_FETCH_SUCCESS: storeOfPosts,
  GROUP_ACTIVITIES_FETCH_SUCCESS: storeOfPosts,
  // Stored even if the folder was unknown, as a screen may open it before any list has brought it.
  FOLDER_FETCH_SUCCESS: (byId, { document }) => byId.set(`f${document.id}`, document),
  FOLDER_FETCH_FAIL: (byId, { id, isGone }) => (isGone ? byId.remove(`f${id}`) : byId),
  // Replaces the whole record, but only one that is held; an update doesn't add items to the
  // cache.
  DOCUMENT_UPDATE_SUCCESS: (byId, { document }) =>
    byId.has(documentKey(document)) ? byId.set(documentKey(document), document) : byId,
  // The key comes from the deleted record, not from the action's id, which doesn't tell a folder
  // from a document.
  DOCUMENT_DELETE_SUCCESS: (byId, { response }) =>
    response.deleted ? byId.remove(documentKey(response.previous)) : byId,
  ACTIVITY_DELETE_SUCCESS: (byId, { response }) => {
    const first = response.deleted ? response.previous?.bp_documents?.[0] : undefined;
    return first ? byId.remove(documentKey(first)) : byId;
  },
  DOCUMENT_INCREMENT_FILE_COUNT: addToCount(1),
  DOCUMENT_DECREMENT_FILE_COUNT: addToCount(-1),
  REPORT_CONTENT_SUCCESS: markReported,
};

const initialState: DocumentsCacheState = { byId: Map() };

export const documentsCache = (
  state: DocumentsCacheState = initialState,
  action: AnyAction,
): DocumentsCacheState => {
  const byId = changedBy(changes, state.byId, action);
  // The identity check depends on the functions above returning the same map when nothing changed.
  return byId === state.byId ? state : { byId };
};

export const getDocumentsCache = (state: RootState): ById => state.documentsCache.byId;
export const getDocumentById =
  (state: RootState) =>
  (key: string): DocumentRecord | undefined =>
    getDocumentsCache(state).get(key);
