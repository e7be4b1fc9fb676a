/*
 * Builds the actions that carry uploads, removals and poster changes between composer, epics and
 * slices. Each kind of file follows the same path: a request starts an epic, which answers with
 * loading, perhaps progress, and then success or failure. Until the site has given an id, a file
 * is known by its path, or a document by its uri, so these must stay the same through the whole
 * chain. Featured image actions also carry group_id, which picks the slot they change.
 */
import type { Id } from '@/common/records';
import type { Size } from '@/platform/types';
import type { FeaturedImageRecord, MediaRecord, UploadRecord } from '@/records/media';
import type { AnyAction } from '@/store/actions';
import { make, type PayloadsOf } from '@/store/creators';

import type { DocumentUpload, PhotoUpload, PickedDocument } from '../types';
import type * as creators from './uploadActions';

/** "uri" and "file": a file that is still on its way, named by its path. "media": an upload the site has. */
export type ItemKind = 'uri' | 'file' | 'media';
/**
 * A string is a local path; an object is an upload record, found by its upload_id.
 */
export type RemovedItem = string | Partial<PhotoUpload>;
type RemovedDocument = Partial<DocumentUpload>;
type ExistingImage = Partial<FeaturedImageRecord>;

/**
 * Merges the payload of each creator here into the store's action types, so a new creator needs no
 * separate entry.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

// Photos

export const mediaUploadRequested = (
  path: string,
  mimeType: string | undefined,
  name: string,
  _kind?: string,
  component?: string,
  group_id?: Id | null,
  dimensions?: Size,
) => make('MEDIA_UPLOAD_REQUESTED', { path, mimeType, name, component, group_id, dimensions });

/**
 * The path goes into the slice's loading set and upload order, where a repeated path is kept once.
 */
export const mediaUploadLoading = (path: string, mimeType: string | undefined, name: string) =>
  make('MEDIA_UPLOADING', { path, mimeType, name });

/**
 * The path must be the one that was requested: it ends the loading entry and gives the photo its
 * place in the order of picking.
 */
export const mediaUploadSuccess = (
  path: string,
  mimeType: string | undefined,
  name: string,
  media: PhotoUpload,
) => make('MEDIA_UPLOAD_SUCCESS', { path, mimeType, name, media });

/**
 * With a request, the slice keeps it under the path for sending again; without one, only the error
 * is recorded.
 */
export const mediaUploadFailure = (
  path: string,
  mimeType: string | undefined,
  name: string,
  errorCode = 'default',
  request?: AnyAction, // sends it again
) => make('MEDIA_UPLOAD_FAILURE', { path, mimeType, name, errorCode, request });

/**
 * With isNewPost false the item leaves the composer but its file stays on the site. With 'uri' or
 * 'file' the item is a path, and the same action stops its upload.
 */
export const mediaRemoved = (item: RemovedItem, itemType: ItemKind, isNewPost: boolean) =>
  make('MEDIA_REMOVED_REQUESTED', { item, itemType, isNewPost });

/**
 * The slice marks only items with an upload_id; a string changes nothing.
 */
export const mediaRemoveLoading = (item: RemovedItem) => make('MEDIA_REMOVE_LOADING', { item });

export const mediaRemoveSuccess = (item: RemovedItem, itemType: ItemKind) =>
  make('MEDIA_REMOVE_SUCCESS', { item, itemType });

/**
 * The slice drops the item here just as after a success.
 */
export const mediaRemoveFailed = (item: RemovedItem, itemType: ItemKind, errorCode = 'default') =>
  make('MEDIA_REMOVE_FAILURE', { item, itemType, errorCode });

// Videos

/** `preview` is a still of the video, a PNG as data address. */
export const videoUploadRequested = (
  path: string,
  mimeType: string | undefined,
  name: string,
  preview: string,
  _kind?: string,
  component?: string,
  group_id?: Id | null,
) => make('VIDEO_UPLOAD_REQUESTED', { path, mimeType, name, preview, component, group_id });

/**
 * The figure comes first and the path second, the reverse of the featured image's order.
 */
export const videoUploadProgress = (progress: number, path: string) =>
  make('VIDEO_UPLOAD_PROGRESS', { progress, path });

export const videoUploadLoading = (path: string, mimeType: string | undefined, name: string) =>
  make('VIDEO_UPLOADING', { path, mimeType, name });

/**
 * The upload epic puts the local preview into media as upload_thumb, so a still is there without
 * another request.
 */
export const videoUploadSuccess = (
  path: string,
  mimeType: string | undefined,
  name: string,
  media: UploadRecord,
) => make('VIDEO_UPLOAD_SUCCESS', { path, mimeType, name, media });

/**
 * There is no default code here; the slice turns a missing one into an empty string.
 */
export const videoUploadFailure = (
  path: string,
  mimeType: string | undefined,
  name: string,
  errorCode?: string,
  request?: AnyAction,
) => make('VIDEO_UPLOAD_FAILURE', { path, mimeType, name, errorCode, request });

export const videoRemoved = (item: RemovedItem, itemType: ItemKind, isNewPost: boolean) =>
  make('VIDEO_REMOVE_REQUESTED', { item, itemType, isNewPost });

/**
 * Takes the bare id, as the removal epic sends this only once it has found one that isn't 0.
 */
export const videoRemoveLoading = (id: number) => make('VIDEO_REMOVE_LOADING', { id });

export const videoRemoveSuccess = (item: RemovedItem, itemType: ItemKind, parentActivityId?: Id) =>
  make('VIDEO_REMOVE_SUCCESS', { item, itemType, parentActivityId });

/**
 * The slice lets the video go here too, and clears its mark in mediaRemoving.
 */
export const videoRemoveFailure = (item: RemovedItem, itemType: ItemKind, errorCode = 'default') =>
  make('VIDEO_REMOVE_FAILURE', { item, itemType, errorCode });

// Stills shown before a video plays

export interface PosterRequest {
  path?: string;
  mimeType?: string;
  name?: string;
  attachmentId?: Id | null; // a still that the site has
  videoId: Id;
  /**
   * 'file' sends path, mimeType and name as the new still; with 'id' these three are ignored.
   */
  mediatype: 'file' | 'id';
  parentActivityId?: Id;
}

/**
 * Copies the known fields one by one, so that extra properties of a wider object don't end up in
 * the action.
 */
const posterFields = (request: PosterRequest) => {
  const { path, mimeType, name, attachmentId, videoId, mediatype, parentActivityId } = request;
  return { path, mimeType, name, attachmentId, videoId, mediatype, parentActivityId };
};

export const videoThumbReplaceRequested = (request: PosterRequest) =>
  make('VIDEO_THUMB_REPLACE_REQUESTED', posterFields(request));

/**
 * Names no video, because the slice holds one updating flag for all of them.
 */
export const videoThumbReplaceLoading = () => make('VIDEO_THUMB_REPLACE_LOADING', {});

/**
 * The photo is the video's record, read again after the change.
 */
export const videoThumbReplaceSuccess = (photo: MediaRecord, parentActivityId?: Id) =>
  make('VIDEO_THUMB_REPLACE_SUCCESS', { photo, parentActivityId });

export const videoThumbReplaceFailure = (errorCode = 'default') =>
  make('VIDEO_THUMB_REPLACE_FAILURE', { errorCode });

/**
 * Shares the request type with replacing, though the delete epic reads just the ids: videoId,
 * attachmentId and parentActivityId.
 */
export const videoThumbDeleteRequested = (request: PosterRequest) =>
  make('VIDEO_THUMB_DELETE_REQUESTED', posterFields(request));

export const videoThumbDeleteLoading = () => make('VIDEO_THUMB_DELETE_LOADING', {});

export const videoThumbDeleteSuccess = (photo: MediaRecord, parentActivityId?: Id) =>
  make('VIDEO_THUMB_DELETE_SUCCESS', { photo, parentActivityId });

export const videoThumbDeleteFailure = (errorCode = 'default') =>
  make('VIDEO_THUMB_DELETE_FAILURE', { errorCode });

// Documents

export const documentUploadRequested = (document: PickedDocument, component?: string, group_id?: Id | null) =>
  make('FILE_UPLOAD_REQUESTED', { document, component, group_id });

/**
 * The slice stores this very object, and a plain object is found again in an immutable set or map
 * only by reference.
 */
export const documentUploadLoading = (document: PickedDocument) => make('FILE_UPLOADING', { document });

/**
 * The uri of origDocument ends the loading entry and is kept as the path of the result, next to
 * the site's record.
 */
export const documentUploadSuccess = (origDocument: PickedDocument, document: DocumentUpload) =>
  make('FILE_UPLOAD_SUCCESS', { origDocument, document });

/**
 * The request is kept under origDocument itself, so the same object must come back when it is sent
 * again.
 */
export const documentUploadFailure = (
  origDocument: PickedDocument,
  errorCode = 'default',
  request?: AnyAction,
) => make('FILE_UPLOAD_FAILURE', { origDocument, errorCode, request });

/** Takes the site's record, or the picked one while its upload runs. */
export const documentRemoved = (document: RemovedDocument, isNewPost: boolean) =>
  make('FILE_REMOVE_REQUESTED', { document, isNewPost });

export const documentRemoveLoading = (id: number) => make('FILE_REMOVE_LOADING', { id });

export const documentRemoveSuccess = (document: RemovedDocument) => make('FILE_REMOVE_SUCCESS', { document });

/**
 * Takes the document rather than its id, since the slice may have to find it by uri.
 */
export const documentRemoveFailure = (document: RemovedDocument, errorCode = 'default') =>
  make('FILE_REMOVE_FAILURE', { document, errorCode });

// The picture above a post

export const featuredImageUploadRequested = (
  path: string,
  mimeType: string | undefined,
  name: string,
  _kind?: string,
  group_id?: Id | null,
  dimensions?: Size,
) => make('FEATURED_IMAGE_UPLOAD_REQUESTED', { path, mimeType, name, group_id, dimensions });

/**
 * Without group_id the action would land in the profile's slot, even for an upload meant for a
 * group.
 */
export const featuredImageUploadLoading = (
  path: string,
  mimeType: string | undefined,
  name: string,
  group_id?: Id | null,
) => make('FEATURED_IMAGE_UPLOADING', { path, mimeType, name, group_id });

/** Progress in whole percents. */
export const featuredImageUploadProgress = (
  path: string,
  mimeType: string | undefined,
  name: string,
  progress: number,
  group_id?: Id | null,
) => make('FEATURED_IMAGE_UPLOAD_PROGRESS', { path, mimeType, name, progress, group_id });

/**
 * The local dimensions come from the picked file and are added to the site's record by the upload
 * epic.
 */
export const featuredImageUploadSuccess = (
  path: string,
  mimeType: string | undefined,
  name: string,
  media: FeaturedImageRecord & { local_dimensions?: Size },
  group_id?: Id | null,
) => make('FEATURED_IMAGE_UPLOAD_SUCCESS', { path, mimeType, name, media, group_id });

/**
 * Carries no request to repeat: the slot remembers only path and code.
 */
export const featuredImageUploadFailure = (
  path: string,
  mimeType: string | undefined,
  name: string,
  errorCode = 'default',
  group_id?: Id | null,
) => make('FEATURED_IMAGE_UPLOAD_FAILURE', { path, mimeType, name, errorCode, group_id });

/**
 * The removal epic reads upload_id from the item, not id.
 */
export const featuredImageRemoved = (item: ExistingImage, isNewPost: boolean, group_id?: Id | null) =>
  make('FEATURED_IMAGE_REMOVED_REQUESTED', { item, isNewPost, group_id });

export const featuredImageRemoveLoading = (item: ExistingImage, group_id?: Id | null) =>
  make('FEATURED_IMAGE_REMOVE_LOADING', { item, group_id });

/**
 * After a request to the site, the item's id may be that of the previous picture, while upload_id
 * still names the removed one.
 */
export const featuredImageRemoveSuccess = (item: ExistingImage, group_id?: Id | null) =>
  make('FEATURED_IMAGE_REMOVE_SUCCESS', { item, group_id });

export const featuredImageRemoveFailed = (item: ExistingImage, errorCode = 'default', group_id?: Id | null) =>
  make('FEATURED_IMAGE_REMOVE_FAILURE', { item, errorCode, group_id });

/**
 * Path and group must both match for the upload to stop, but the slot is emptied by the group
 * alone.
 */
export const featuredImageUploadCancelled = (path: string, group_id?: Id | null) =>
  make('FEATURED_IMAGE_UPLOAD_CANCELLED', { path, group_id });

/**
 * Takes no group, since it empties the profile's slot and the group's together.
 */
export const featuredImageReset = () => make('FEATURED_IMAGE_RESET', {});

/**
 * For a post that already has a picture; the reducer fills in a missing id or url.
 */
export const featuredImageSetExisting = (featuredImageObject: ExistingImage, group_id?: Id | null) =>
  make('FEATURED_IMAGE_SET_EXISTING', { featuredImageObject, group_id });
