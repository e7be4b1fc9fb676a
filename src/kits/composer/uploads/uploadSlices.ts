/*
 * Holds what a composer has picked: photos, videos, documents and link previews, each in a slice
 * of its own. A file moves from loading to result or failed, keyed by its path or document, and an
 * upload on the site passes through removing before it goes. The slices never call the site; they
 * follow the actions of the upload, removal, poster and preview epics. Each reducer is wrapped by
 * emptiedBy, which puts back the initial state on logout and on the actions listed for it.
 */
import { Map, Set } from 'immutable';

import { type AnyAction, isAction } from '@/store/actions';

import type { DocumentUploads, LinkPreviews, MediaUploads, VideoUploads } from '../types';
import type { ItemKind, RemovedItem } from './uploadActions';

declare module '@/store/state' {
  interface RootState {
    media: MediaUploads;
    videos: VideoUploads;
    files: DocumentUploads;
    preview: LinkPreviews;
  }
}

/** These actions end a composer's work: nothing of it stays. */
function emptiedBy<S>(initial: S, types: readonly string[], reducer: (state: S, action: AnyAction) => S) {
  // Set is immutable's in this module, so the built-in one is reached through globalThis.
  const all = new globalThis.Set(['LOGOUT_SUCCESS', ...types]);
  // The ending actions are checked first, so the inner reducer never sees them. It also never gets
  // undefined, as the first call falls back to the initial state.
  return (state: S | undefined, action: AnyAction): S =>
    all.has(action.type) ? initial : reducer(state ?? initial, action);
}

/**
 * uploadOrder lists paths as they were picked, because uploads may finish in another order.
 */
const initialMedia: MediaUploads = {
  activePlayer: null,
  mediaLoading: Set(),
  mediaRemoving: Set(),
  mediaResult: Set(),
  mediaErrorMessageCode: null,
  mediaFailed: Map(),
  uploadOrder: [],
};

/**
 * Covers the failure actions of photos and videos alike, where code and request may both be
 * missing.
 */
type Failure = { path: string; errorCode?: string; request?: AnyAction };

/** The member keeps what was picked, to send it again or to let it go. */
const afterFailure = <S extends MediaUploads | VideoUploads>(
  state: S,
  { path, errorCode = '', request }: Failure,
): S => ({
  ...state,
  mediaLoading: state.mediaLoading.delete(path),
  mediaFailed: request ? state.mediaFailed.set(path, request) : state.mediaFailed,
  mediaErrorMessageCode: { path, errorCode },
});

type Removal = { item: RemovedItem; itemType: ItemKind };

/** Also after a refusal: the composer lets the item go, whatever the site did. */
function withoutItem<S extends MediaUploads | VideoUploads>(state: S, { item, itemType }: Removal): S {
  // A local item has no id yet, so its path is taken out of both the running and the failed
  // uploads. Results stay as they are.
  if (typeof item === 'string' || itemType !== 'media')
    return {
      ...state,
      mediaLoading: state.mediaLoading.delete(String(item)),
      mediaFailed: state.mediaFailed.delete(String(item)),
    };
  // Without an id 0 is used, and a result that has no media is kept, since undefined differs from
  // 0.
  const { upload_id: id = 0 } = item;
  // Photo and video results differ in type; this view keeps the one field that the filter needs.
  const results = state.mediaResult as Set<{ path: string; media?: { upload_id: number } }>;
  return {
    ...state,
    mediaRemoving: state.mediaRemoving.delete(id),
    mediaResult: results.filter(({ media }) => media?.upload_id !== id),
  };
}

/**
 * ACTIVITY_POST_EXIT isn't listed, because the exit epic reads the results on that action to
 * delete them from the site. It then sends MEDIA_RESET itself.
 */
export const media = emptiedBy(
  initialMedia,
  [
    'NEW_TOPIC_EXIT',
    'NEW_REPLY_EXIT',
    'PHOTO_CREATION_EXIT',
    'ACTIVITY_NEW_SUCCESS',
    'MESSAGE_NEW_LOADING',
    'MEDIA_RESET',
  ],
  (state, action) => {
    if (isAction(action, 'MEDIA_UPDATE_ACTIVE')) return { ...state, activePlayer: action.id };
    // Both actions come for one upload, so the path is added to the order only if it isn't there.
    // A photo sent again after a failure keeps its place: in a, b, c a second try of b still has
    // index 1.
    if (isAction(action, 'MEDIA_UPLOAD_REQUESTED', 'MEDIA_UPLOADING')) {
      const { uploadOrder } = state;
      return {
        ...state,
        mediaLoading: state.mediaLoading.add(action.path),
        mediaFailed: state.mediaFailed.delete(action.path),
        uploadOrder: uploadOrder.includes(action.path) ? uploadOrder : [...uploadOrder, action.path],
        mediaErrorMessageCode: null,
      };
    }
    if (isAction(action, 'MEDIA_UPLOAD_SUCCESS')) {
      const { path } = action;
      // The order is the index of picking: if c of a, b, c arrives first, it gets 2. A path that
      // isn't in the list gets -1.
      return {
        ...state,
        mediaLoading: state.mediaLoading.delete(path),
        mediaResult: state.mediaResult.add({
          path,
          media: action.media,
          order: state.uploadOrder.indexOf(path),
        }),
        mediaErrorMessageCode: null,
      };
    }
    if (isAction(action, 'MEDIA_UPLOAD_FAILURE')) return afterFailure(state, action);
    if (isAction(action, 'MEDIA_REMOVE_LOADING')) {
      // A string item has no upload on the site, so there is nothing to mark as being removed.
      const id = typeof action.item === 'string' ? undefined : action.item.upload_id;
      return id === undefined ? state : { ...state, mediaRemoving: state.mediaRemoving.add(id) };
    }
    // A refusal is handled like a success, and its error code isn't stored.
    if (isAction(action, 'MEDIA_REMOVE_SUCCESS', 'MEDIA_REMOVE_FAILURE')) return withoutItem(state, action);
    return state;
  },
);

/**
 * The three poster fields describe one change at a time, not one per video.
 */
const initialVideos: VideoUploads = {
  progress: Map(),
  mediaLoading: Set(),
  mediaRemoving: Set(),
  mediaResult: Set(),
  mediaErrorMessageCode: null,
  mediaFailed: Map(),
  updatingPoster: false,
  updatingPosterSuccess: false,
  updatingPosterError: null,
};

/** The still that is shown before the video plays. */
function reducePoster(state: VideoUploads, action: AnyAction): VideoUploads {
  // Clears the last outcome, so that an old success or error isn't shown during the new change.
  if (isAction(action, 'VIDEO_THUMB_REPLACE_LOADING', 'VIDEO_THUMB_DELETE_LOADING'))
    return { ...state, updatingPoster: true, updatingPosterSuccess: false, updatingPosterError: null };
  // Only a replacement counts as success here; a deletion ends with false. The error was already
  // cleared on loading.
  if (isAction(action, 'VIDEO_THUMB_REPLACE_SUCCESS', 'VIDEO_THUMB_DELETE_SUCCESS'))
    return {
      ...state,
      updatingPoster: false,
      updatingPosterSuccess: isAction(action, 'VIDEO_THUMB_REPLACE_SUCCESS'),
    };
  if (isAction(action, 'VIDEO_THUMB_REPLACE_FAILURE', 'VIDEO_THUMB_DELETE_FAILURE'))
    return {
      ...state,
      updatingPoster: false,
      updatingPosterSuccess: false,
      updatingPosterError: action.errorCode,
    };
  return state;
}

/**
 * As with photos, leaving the activity composer is handled by the exit epic, which sends
 * VIDEO_RESET after reading the results.
 */
export const videos = emptiedBy(
  initialVideos,
  [
    'ACTIVITY_NEW_SUCCESS',
    'PHOTO_CREATION_EXIT',
    'NEW_REPLY_SUCCESS',
    'NEW_TOPIC_SUCCESS',
    'NEW_TOPIC_EXIT',
    'NEW_REPLY_EXIT',
    'MESSAGE_NEW_LOADING',
    'CLOSE_COMMENTS',
    'VIDEO_RESET',
  ],
  (state, action) => {
    // Older messages may load while a video is on its way into the next one.
    if (isAction(action, 'THREAD_SUCCESS')) return state.mediaLoading.isEmpty() ? initialVideos : state;
    // A video counts as running from this action, not from the request. Progress starts at 0,
    // which also replaces a figure left by a failed try.
    if (isAction(action, 'VIDEO_UPLOADING'))
      return {
        ...state,
        progress: state.progress.set(action.path, 0),
        mediaLoading: state.mediaLoading.add(action.path),
        mediaFailed: state.mediaFailed.delete(action.path),
        mediaErrorMessageCode: null,
      };
    if (isAction(action, 'VIDEO_UPLOAD_PROGRESS'))
      return { ...state, progress: state.progress.set(action.path, action.progress) };
    if (isAction(action, 'VIDEO_UPLOAD_SUCCESS')) {
      const { path, media: uploaded } = action;
      // The progress entry goes together with the loading entry, as a finished video is known by
      // its result alone.
      return {
        ...state,
        progress: state.progress.delete(path),
        mediaLoading: state.mediaLoading.delete(path),
        mediaResult: state.mediaResult.add({ path, media: uploaded }),
        mediaErrorMessageCode: null,
      };
    }
    if (isAction(action, 'VIDEO_UPLOAD_FAILURE')) return afterFailure(state, action);
    if (isAction(action, 'VIDEO_REMOVE_LOADING'))
      return { ...state, mediaRemoving: state.mediaRemoving.add(action.id) };
    // Removing a video on its way takes its path from the loading and failed entries; one on the
    // site is found by upload_id.
    if (isAction(action, 'VIDEO_REMOVE_SUCCESS', 'VIDEO_REMOVE_FAILURE')) return withoutItem(state, action);
    // The poster actions come last, and the state returns unchanged if they don't match either.
    return reducePoster(state, action);
  },
);

/**
 * Documents are held as whole objects in loading and failed, where photos and videos have just
 * their paths.
 */
const initialFiles: DocumentUploads = {
  documentLoading: Set(),
  documentResult: Set(),
  documentRemoving: Set(),
  documentErrorMessageCode: null,
  documentFailed: Map(),
};

/**
 * Without a uri nothing is taken out. The filter compares uris because the given document needn't
 * be the same object as the stored one.
 */
const withoutUri = (state: DocumentUploads, uri: string | undefined) =>
  uri ? state.documentLoading.filter(document => document.uri !== uri) : state.documentLoading;

/**
 * Here too the exit epic needs the results at ACTIVITY_POST_EXIT, and empties the slice with
 * FILE_RESET.
 */
export const files = emptiedBy(
  initialFiles,
  [
    'ACTIVITY_NEW_SUCCESS',
    'NEW_TOPIC_EXIT',
    'NEW_REPLY_EXIT',
    'MESSAGE_NEW_LOADING',
    'DOCUMENT_POST_EXIT',
    'FILE_RESET',
  ],
  (state, action) => {
    // A document sent again is the same object that its failure was filed under, so deleting by
    // reference finds it.
    if (isAction(action, 'FILE_UPLOADING'))
      return {
        ...state,
        documentLoading: state.documentLoading.add(action.document),
        documentFailed: state.documentFailed.delete(action.document),
        documentErrorMessageCode: null,
      };
    if (isAction(action, 'FILE_UPLOAD_SUCCESS')) {
      const { origDocument, document } = action;
      // The result keeps the picked uri as path, apart from the uri that the site's record may
      // have.
      return {
        ...state,
        documentLoading: withoutUri(state, origDocument.uri),
        documentResult: state.documentResult.add({ path: origDocument.uri, document }),
        documentErrorMessageCode: null,
      };
    }
    if (isAction(action, 'FILE_UPLOAD_FAILURE')) {
      const { origDocument, errorCode, request } = action;
      // Only the code is kept as the error, without a path as photos and videos have it.
      return {
        ...state,
        documentLoading: withoutUri(state, origDocument.uri),
        documentFailed: request ? state.documentFailed.set(origDocument, request) : state.documentFailed,
        documentErrorMessageCode: errorCode,
      };
    }
    if (isAction(action, 'FILE_REMOVE_LOADING'))
      return { ...state, documentRemoving: state.documentRemoving.add(action.id) };
    if (isAction(action, 'FILE_REMOVE_SUCCESS', 'FILE_REMOVE_FAILURE')) {
      // With a uri, the document is looked for in loading, failed and results. With just an id,
      // such as 31, loading stays whole and the result with id 31 goes. The removing mark is
      // cleared by id in both cases.
      const { id = 0, uri } = action.document;
      return {
        ...state,
        documentLoading: withoutUri(state, uri),
        documentRemoving: state.documentRemoving.delete(id),
        documentFailed: state.documentFailed.filter((_request, document) => document.uri !== uri),
        // Some sites leave the address out: then the id tells which one it was.
        documentResult: state.documentResult.filter(({ document }) =>
          uri ? document.uri !== uri : document.id !== id,
        ),
      };
    }
    return state;
  },
);

const initialPreview: LinkPreviews = {
  previewLoading: Set(),
  previewResult: Map(),
  previewErrorMessageCode: null,
};

/**
 * Leaving the composer can empty this slice directly, since a preview has no file on the site to
 * delete first.
 */
export const preview = emptiedBy(initialPreview, ['ACTIVITY_POST_EXIT'], (state, action) => {
  // Loading begins with the request, as the loading action doesn't say which url it is for.
  if (isAction(action, 'PREVIEW_DATA_REQUESTED'))
    return {
      ...state,
      previewLoading: state.previewLoading.add(action.url),
      previewErrorMessageCode: null,
    };
  // All three fields are set, so the old state needn't be spread.
  if (isAction(action, 'PREVIEW_DATA_SUCCESS'))
    return {
      previewLoading: state.previewLoading.delete(action.url),
      previewResult: state.previewResult.set(action.url, action.response),
      previewErrorMessageCode: null,
    };
  // A preview already found for this url stays; only its loading ends.
  if (isAction(action, 'PREVIEW_DATA_FAILURE'))
    return {
      ...state,
      previewLoading: state.previewLoading.delete(action.url),
      previewErrorMessageCode: action.error,
    };
  // Drops the url whether its preview has arrived or is still loading.
  if (isAction(action, 'PREVIEW_DATA_REMOVED'))
    return {
      ...state,
      previewLoading: state.previewLoading.delete(action.url),
      previewResult: state.previewResult.delete(action.url),
    };
  return state;
});
