/*
 * Describes to createUploadEpic how each kind of file is uploaded: which call sends it, which
 * actions report it, and what stops it. The path, or the uri of a document, links each report to
 * the entry in its slice. Photos, videos and documents pass their own request along on failure, so
 * that it can be sent again. An upload stops when its composer is left or when its file is taken
 * away.
 */
import { distinctUntilChanged, map, throttleTime } from 'rxjs';

import { type Id, isSameId } from '@/common/records';
import { type AnyAction, isAction } from '@/store/actions';

import { createUploadEpic } from './createUploadEpic';
import {
  documentUploadFailure,
  documentUploadLoading,
  documentUploadSuccess,
  featuredImageUploadFailure,
  featuredImageUploadLoading,
  featuredImageUploadProgress,
  featuredImageUploadSuccess,
  type ItemKind,
  mediaUploadFailure,
  mediaUploadLoading,
  mediaUploadSuccess,
  type RemovedItem,
  videoUploadFailure,
  videoUploadLoading,
  videoUploadProgress,
  videoUploadSuccess,
} from './uploadActions';

/**
 * Shared by all kinds of upload; the photo and document pages add their own exit, so leaving one
 * doesn't stop the other's files.
 */
const textExits = ['NEW_REPLY_EXIT', 'NEW_TOPIC_EXIT', 'ACTIVITY_POST_EXIT'];
const isExit = (action: AnyAction) =>
  isAction(action, 'PHOTO_CREATION_EXIT') || textExits.includes(action.type);
const isDocumentExit = (action: AnyAction) =>
  isAction(action, 'DOCUMENT_POST_EXIT') || textExits.includes(action.type);

/** The file was taken away while it was on its way. */
const isLocalItem = ({ item, itemType }: { item: RemovedItem; itemType: ItemKind }, path: string) =>
  itemType !== 'media' && item === path;

export const uploadMedia = createUploadEpic('MEDIA_UPLOAD_REQUESTED', {
  loading: ({ path, mimeType, name }) => mediaUploadLoading(path, mimeType, name),
  send: (api, { path, mimeType, name, component, group_id }, threadId) =>
    api.uploadFXPlatformMedia(path, mimeType, name, component, group_id, threadId),
  // Adds the size measured on the device to the site's record.
  success: ({ path, mimeType, name, dimensions }, record) =>
    mediaUploadSuccess(path, mimeType, name, { ...record, local_dimensions: dimensions }),
  // The whole action goes along as the request, which the slice keeps for another try.
  failure: (action, message) =>
    mediaUploadFailure(action.path, action.mimeType, action.name, message, action),
  // Removing a photo that the site has doesn't stop anything: only a local item with this very
  // path does.
  isStop: (other, { path }) =>
    isExit(other) || (isAction(other, 'MEDIA_REMOVED_REQUESTED') && isLocalItem(other, path)),
});

const progressPause = 150; // ms between two figures of one video

export const uploadVideos = createUploadEpic('VIDEO_UPLOAD_REQUESTED', {
  loading: ({ path, mimeType, name }) => videoUploadLoading(path, mimeType, name),
  send: (api, { path, mimeType, name, preview, component, group_id }, threadId, onUpload) =>
    api.uploadFXPlatformVideo(path, mimeType, name, preview, onUpload, component, group_id, threadId),
  // Repeats go first, then throttleTime lets a figure through and drops those of the next 150 ms.
  // With 10 at 0 ms, 10 at 50, 12 at 100 and 15 at 160, only 10 and 15 are reported. A dropped
  // last figure does no harm, as success deletes the progress entry.
  progress: (percents, { path }) =>
    percents.pipe(
      distinctUntilChanged(),
      throttleTime(progressPause),
      map(percent => videoUploadProgress(percent, path)),
    ),
  // The preview made before the upload serves as the thumb, in place of one in the record.
  success: ({ path, mimeType, name, preview }, record) =>
    videoUploadSuccess(path, mimeType, name, { ...record, upload_thumb: preview }),
  failure: (action, message) =>
    videoUploadFailure(action.path, action.mimeType, action.name, message, action),
  isStop: (other, { path }) =>
    isExit(other) || (isAction(other, 'VIDEO_REMOVE_REQUESTED') && isLocalItem(other, path)),
});

/**
 * The same file can be picked for the profile and for a group, so the path alone isn't enough. A
 * missing, null or 0 group becomes an empty string on both sides, so these count as the same.
 */
const isCancelled = (other: AnyAction, path: string, groupId?: Id | null) =>
  isAction(other, 'FEATURED_IMAGE_UPLOAD_CANCELLED') &&
  other.path === path &&
  isSameId(other.group_id || '', groupId || '');

export const uploadFeaturedImage = createUploadEpic('FEATURED_IMAGE_UPLOAD_REQUESTED', {
  loading: ({ path, mimeType, name, group_id }) => featuredImageUploadLoading(path, mimeType, name, group_id),
  send: (api, { path, mimeType, name, group_id }, _threadId, onUpload) =>
    api.uploadFeaturedImage(path, mimeType, name, group_id, onUpload),
  // Each figure is passed on, without the pause that videos have, and with group_id so that it
  // reaches the right slot.
  progress: (percents, { path, mimeType, name, group_id }) =>
    percents.pipe(map(percent => featuredImageUploadProgress(path, mimeType, name, percent, group_id))),
  success: ({ path, mimeType, name, dimensions, group_id }, record) =>
    featuredImageUploadSuccess(path, mimeType, name, { ...record, local_dimensions: dimensions }, group_id),
  failure: ({ path, mimeType, name, group_id }, message) =>
    featuredImageUploadFailure(path, mimeType, name, message, group_id),
  isStop: (other, { path, group_id }) => isExit(other) || isCancelled(other, path, group_id),
});

export const uploadDocument = createUploadEpic('FILE_UPLOAD_REQUESTED', {
  loading: ({ document }) => documentUploadLoading(document),
  send: (api, { document, component, group_id }, threadId) =>
    api.uploadDocument(document, component, group_id, threadId),
  success: ({ document }, record) => documentUploadSuccess(document, record),
  failure: (action, message) => documentUploadFailure(action.document, message, action),
  // The removal may carry another object for the same file, so the uri is compared and not the
  // reference.
  isStop: (other, { document }) =>
    isDocumentExit(other) ||
    (isAction(other, 'FILE_REMOVE_REQUESTED') && other.document.uri === document.uri),
});
