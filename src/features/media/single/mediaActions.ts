/*
 * Creates the actions for single media: the post behind one, uploads and moves, the hosted lists,
 * changes, removals and the album tree. A request action starts an epic, and the loading, success
 * and failure actions report back on it. Activities and hosted media are normalised on the way
 * into their success actions, so the reducers receive ids apart from records. The payload types
 * are derived from these functions, so a changed argument shows up wherever the action is used.
 */
import type { Id } from '@/common/records';
import type { TreeQuery } from '@/kits/files/folderTree';
import { type MediaUpdates, normalizeMedia } from '@/kits/files/mediaRecords';
import { normalizeActivities } from '@/kits/posts/normalized';
import type { ActivityRecord } from '@/records/activity';
import type { Audience } from '@/records/common';
import type { AlbumRecord, MediaRecord } from '@/records/media';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './mediaActions';

/**
 * The module imports its own type, so every creator exported here adds its payload to the store's
 * map without a second list to maintain. The import is type-only and makes no cycle at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** What is posted or moved, and where to. */
export interface NewMediaParams {
  uploadIds: readonly Id[]; // of a move: ids of the media
  /**
   * Here and in the optional fields sent with it, null means the same as undefined: the request
   * body leaves both out. An empty `content` is kept.
   */
  activityId?: Id | null;
  groupId?: Id | null;
  albumId?: Id | null;
  content?: string | null;
  privacy?: Audience | null;
  userId?: Id; // for a customer's code: the site knows whose they are
}
type MediaType = 'photo' | 'video';

// The post behind a photo or video, with its comments

export const photoActivityFetchRequest = (activityId: number, photoId: number) =>
  make('PHOTO_ACTIVITY_FETCH_REQUESTED', { activityId, photoId });
export const photoActivityFetchLoading = (photoId: number) =>
  make('PHOTO_ACTIVITY_FETCH_LOADING', { photoId });
/**
 * The normaliser takes a list, hence the array around one activity. `photoId` goes along to tell
 * which photo the post was fetched for.
 */
export const photoActivityFetchSuccess = (activityId: number, photoId: number, activity: ActivityRecord) =>
  make('PHOTO_ACTIVITY_FETCH_SUCCESS', { activityId, photoId, response: normalizeActivities([activity]) });
export const photoActivityFetchError = (activityId: number, photoId: number, error: string) =>
  make('PHOTO_ACTIVITY_FETCH_FAILURE', { activityId, photoId, error });

// New media, and media that go into an album

const newMedia = (mediaType: MediaType, params: NewMediaParams) =>
  make('PHOTO_NEW_REQUESTED', { mediaType, params });
/**
 * Takes the same parameters as new media but has a type of its own, because the ids then name
 * media that exist already. Both requests are answered by the same `PHOTO_NEW` actions below.
 */
const moveMedia = (mediaType: MediaType, params: NewMediaParams) =>
  make('PHOTO_SELECT_REQUESTED', { mediaType, params });
export const newPhotosRequest = (params: NewMediaParams) => newMedia('photo', params);
export const newVideosRequest = (params: NewMediaParams) => newMedia('video', params);
export const movePhotosRequest = (params: NewMediaParams) => moveMedia('photo', params);
export const moveVideosRequest = (params: NewMediaParams) => moveMedia('video', params);
/**
 * These answers carry neither the kind of media nor the ids, so a listener can't tell from them
 * which request has ended.
 */
export const newPhotosLoading = () => make('PHOTO_NEW_LOADING', {});
export const newPhotosSuccess = (response: object) => make('PHOTO_NEW_SUCCESS', { response });
export const newPhotosFail = (error: string) => make('PHOTO_NEW_FAIL', { error });
export const photoCreationExit = () => make('PHOTO_CREATION_EXIT', {});

// The member's own media outside albums

type Filters = Readonly<Record<string, unknown>> | null;
/**
 * Gives names to the positional arguments. The photo and the video creator both take their
 * parameters from this function, so an argument added here reaches both.
 */
const request = (
  filter: string,
  subfilters?: Filters,
  refresh?: boolean,
  searchTerm?: string,
  userId?: Id,
  groupId?: Id,
) => ({ filter, subfilters, refresh, searchTerm, userId, groupId });
/**
 * Shapes the success payload for both kinds. `isLastPage` is the caller's decision and isn't
 * worked out from the records.
 */
const page = (
  records: readonly MediaRecord[],
  filter: string,
  number: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  searchTerm?: string,
) => ({
  response: normalizeMedia(records),
  filter,
  page: number,
  isLastPage,
  refresh,
  count,
  searchTerm,
});

export const fetchHostedPhotos = (...asked: Parameters<typeof request>) =>
  make('HOSTED_PHOTOS_FETCH_REQUESTED', request(...asked));
export const fetchHostedPhotosLoading = (filter: string, refresh?: boolean) =>
  make('HOSTED_PHOTOS_FETCH_LOADING', { filter, refresh });
export const fetchHostedPhotosSuccess = (...answered: Parameters<typeof page>) =>
  make('HOSTED_PHOTOS_FETCH_SUCCESS', page(...answered));
export const fetchHostedPhotosFailure = (errorMessage: string, filter: string) =>
  make('HOSTED_PHOTOS_FETCH_FAILURE', { errorMessage, filter });
/**
 * Also sent after photos were moved into an album, since the hosted list holds those outside
 * albums.
 */
export const resetHostedPhotos = () => make('HOSTED_PHOTOS_RESET', {});

export const fetchHostedVideos = (...asked: Parameters<typeof request>) =>
  make('HOSTED_VIDEOS_FETCH_REQUESTED', request(...asked));
export const fetchHostedVideosLoading = (filter: string, refresh?: boolean) =>
  make('HOSTED_VIDEOS_FETCH_LOADING', { filter, refresh });
export const fetchHostedVideosSuccess = (...answered: Parameters<typeof page>) =>
  make('HOSTED_VIDEOS_FETCH_SUCCESS', page(...answered));
export const fetchHostedVideosFailure = (errorMessage: string, filter: string) =>
  make('HOSTED_VIDEOS_FETCH_FAILURE', { errorMessage, filter });
export const resetHostedVideos = () => make('HOSTED_VIDEOS_RESET', {});

// Changes and removals

export const deletePhotos = (photoIds: readonly Id[], parentActivityId?: Id) =>
  make('PHOTOS_DELETE_REQUEST', { photoIds, parentActivityId });
export const deletePhotosLoading = () => make('PHOTOS_DELETE_LOADING', {});
/**
 * Names the posts along with the photos. It also follows an update that finds its photo gone, so
 * it doesn't always answer a delete request.
 */
export const deletePhotosSuccess = (
  photoIds: readonly Id[],
  activityIds: readonly Id[],
  parentActivityId?: Id,
) => make('PHOTOS_DELETE_SUCCESS', { photoIds, activityIds, parentActivityId });
export const deletePhotosFailure = (errorMessage: string) => make('PHOTOS_DELETE_FAILURE', { errorMessage });

/**
 * The whole record is passed and not only its id, because its `type` decides between the calls for
 * a photo and a video.
 */
export const mediaUpdateRequest = (photo: MediaRecord, updates: MediaUpdates) =>
  make('MEDIA_UPDATE_REQUEST', { photo, updates });
export const mediaUpdateLoading = (photo: MediaRecord, updates: MediaUpdates) =>
  make('MEDIA_UPDATE_LOADING', { photo, updates });
/** `updates` tells which of several changes to the same photo has ended. */
export const mediaUpdateRequestSuccess = (photo: MediaRecord, updates?: MediaUpdates) =>
  make('MEDIA_UPDATE_SUCCESS', { photo, updates });
export const mediaUpdateFailure = (error: string, photo: MediaRecord, updates?: MediaUpdates) =>
  make('MEDIA_UPDATE_FAILURE', { error, photo, updates });

export const albumTreeRequest = (params: TreeQuery) => make('ALBUMS_TREE_REQUEST', { params });
/**
 * Passes the albums on as they came, without normalising them.
 */
export const albumTreeSuccess = (response: readonly AlbumRecord[]) =>
  make('ALBUMS_TREE_SUCCESS', { response });
export const albumTreeFail = (errorMessage: string) => make('ALBUMS_TREE_FAIL', { errorMessage });
