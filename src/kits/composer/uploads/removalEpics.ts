/*
 * Takes photos, videos, documents and featured images off the site when they are removed from a
 * composer. One factory holds the common path: find the upload id, decide whether the site must be
 * asked, then send loading, the request and its outcome. The four epics only supply the fields and
 * calls of their kind. Removals run side by side, and one that needs no request reports success at
 * once, so the slices drop the item in either case.
 */
import { concat, filter, map, mergeMap, type Observable, of } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';
import { mayBeInUse } from '@/store/sending/filesInUse';

import {
  documentRemoveFailure,
  documentRemoveLoading,
  documentRemoveSuccess,
  featuredImageRemoveFailed,
  featuredImageRemoveLoading,
  featuredImageRemoveSuccess,
  type RemovedItem,
  mediaRemoveFailed,
  mediaRemoveLoading,
  mediaRemoveSuccess,
  videoRemoveFailure,
  videoRemoveLoading,
  videoRemoveSuccess,
} from './uploadActions';

/**
 * A is the request action and R the answer of the site.
 */
interface RemovalSpec<A, R> {
  uploadId(action: A): number | undefined; // none: the site doesn't have the file yet
  loading(action: A, id: number): AnyAction;
  send(api: ReturnType<Dependencies['getApi']>, id: number, action: A): Cancelable<R>;
  /**
   * The answer is left out when no request was made, so success must also work from the action
   * alone.
   */
  success(action: A, answer?: R): AnyAction;
  failure(action: A, message: string): AnyAction;
}

/** A post that is edited keeps its files until it is saved: only those of a new one leave the site. */
const createRemovalEpic =
  <T extends keyof ActionPayloads, R>(type: T, spec: RemovalSpec<ActionOf<T>, R>): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      mergeMap((action: ActionOf<T>): Observable<AnyAction> => {
        const id = spec.uploadId(action);
        const { isNewPost } = action as { isNewPost?: boolean };
        // Only an explicit false keeps the file; an action without isNewPost goes on to the id
        // check. An id of 0 counts as none, and a file that may be in use elsewhere leaves the
        // composer but stays on the site.
        if (isNewPost === false || !id || mayBeInUse(id)) return of(spec.success(action));
        // Loading comes before the outcome, because the slices mark the id as being removed and
        // clear that mark on success or failure.
        return concat(
          of(spec.loading(action, id)),
          asObservable(spec.send(getApi(store.getState().config), id, action)).pipe(
            map(answer => spec.success(action, answer)),
            orFailure(message => spec.failure(action, message)),
          ),
        );
      }),
    );

/**
 * A string is the path of a file on its way. It gives no id, so the removal succeeds without a
 * request, while the upload epic stops on the same action.
 */
const uploadIdOf = ({ item }: { item: RemovedItem }) =>
  typeof item === 'string' ? undefined : item.upload_id;

export const deleteMedia = createRemovalEpic('MEDIA_REMOVED_REQUESTED', {
  uploadId: uploadIdOf,
  loading: ({ item }) => mediaRemoveLoading(item),
  send: (api, id) => api.deleteMedia(id, 'media'),
  success: ({ item, itemType }) => mediaRemoveSuccess(item, itemType),
  failure: ({ item, itemType }, message) => mediaRemoveFailed(item, itemType, message),
});

export const deleteVideo = createRemovalEpic('VIDEO_REMOVE_REQUESTED', {
  uploadId: uploadIdOf,
  loading: (_action, id) => videoRemoveLoading(id),
  send: (api, id) => api.deleteMedia(id, 'video'),
  success: ({ item, itemType }) => videoRemoveSuccess(item, itemType),
  failure: ({ item, itemType }, message) => videoRemoveFailure(item, itemType, message),
});

export const deleteFeaturedImage = createRemovalEpic('FEATURED_IMAGE_REMOVED_REQUESTED', {
  uploadId: ({ item }) => item.upload_id,
  loading: ({ item, group_id }) => featuredImageRemoveLoading(item, group_id),
  send: (api, id, { group_id }) => api.deleteFeaturedImage(id, group_id),
  // The answer may name an earlier picture. If item.id is 12 and previous.id is 7, the action
  // carries id 7; without a previous one the id becomes undefined. With no answer the item passes
  // unchanged.
  success: ({ item, group_id }, answer) =>
    featuredImageRemoveSuccess(answer ? { ...item, id: answer.previous?.id } : item, group_id),
  failure: ({ item, group_id }, message) => featuredImageRemoveFailed(item, message, group_id),
});

export const deleteDocument = createRemovalEpic('FILE_REMOVE_REQUESTED', {
  // A picked document without an id skips the request, and the slice then finds it by its uri.
  uploadId: ({ document }) => document.id,
  loading: (_action, id) => documentRemoveLoading(id),
  send: (api, id) => api.deleteMedia(id, 'document'),
  success: ({ document }) => documentRemoveSuccess(document),
  failure: ({ document }, message) => documentRemoveFailure(document, message),
});
