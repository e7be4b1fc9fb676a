/*
 * Plain action creators for what happens to the post behind a photo: loading its comments, adding,
 * answering and deleting them, favoriting, and loading the whole record. Each operation begins
 * with a `…_REQUESTED` action that an epic answers with loading, success or failure. The module
 * imports its own types, so the payload of each creator is merged into the store's action map, and
 * changing an argument here changes what reducers and epics may read.
 */
import type { Id } from '@/common/records';
import type { ActivityRecord, ReactionAnswerRecord } from '@/records/activity';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './photoPostActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

type Comments = readonly ActivityRecord[];
/**
 * The code and message that the epics draw from a caught error, so the raw error never enters the
 * store this way.
 */
type Failure = { code: string; message: string };

/** What a customer's screens ask about the post behind a photo. The app's own viewer reads the post itself. */
export const loadPhotoActivity = (activityId: Id, photoId: Id) =>
  make('PHOTO_ACTIVITY_LOAD_REQUESTED', { activityId, photoId });
export const photoActivityLoading = (photoId: Id) => make('PHOTO_ACTIVITY_LOADING', { photoId });
export const loadPhotoActivitySuccessful = (response: Comments, photoId: Id) =>
  make('PHOTO_ACTIVITY_LOAD_SUCCESSFUL', { photoId, response });
export const loadPhotoActivityFailure = (error: Failure, photoId: Id) =>
  make('PHOTO_ACTIVITY_LOAD_FAILURE', { photoId, error });

/**
 * `id` does two jobs in the epic: it is the activity that the API is asked to answer, and the key
 * under which loading and the new comments are reported.
 */
export const addPhotoComment = (id: Id, content: string) =>
  make('PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED', { id, content });
export const replyToPhotoComment = (id: Id, parent_id: number, content: string) =>
  make('PHOTO_ACTIVITY_REPLY_REQUESTED', { id, parent_id, content });

/**
 * No photo id travels with this one, so the success can only be told apart by the record itself,
 * and the failure doesn't say which activity it was.
 */
export const loadPhotoActivityItem = (activityId: Id) =>
  make('PHOTO_ACTIVITY_ITEM_LOAD_REQUESTED', { activityId });
export const loadPhotoActivityItemSuccessful = (response: ActivityRecord) =>
  make('PHOTO_ACTIVITY_ITEM_LOAD_SUCCESSFUL', { response });
export const loadPhotoActivityItemFailure = (error: Failure) =>
  make('PHOTO_ACTIVITY_ITEM_LOAD_FAILURE', { error });

export const photoActivityFavoriteRequest = (activityId: Id, photoId: Id, action?: string) =>
  make('PHOTO_ACTIVITY_FAVORITE_REQUESTED', { activityId, photoId, action });
export const photoActivityFavoriteLoading = (photoId: Id) =>
  make('PHOTO_ACTIVITY_FAVORITE_LOADING', { photoId });
export const photoActivityFavoriteSuccess = (photoId: Id, response: ReactionAnswerRecord) =>
  make('PHOTO_ACTIVITY_FAVORITE_SUCCESS', { photoId, response });
export const photoActivityFavoriteFailure = (photoId: Id, error: Failure) =>
  make('PHOTO_ACTIVITY_FAVORITE_FAILURE', { photoId, error });

/** `id` is the comment's, `parentId` that of what it answers. */
export const photoActivityDeleteRequest = (id: Id, parentId: Id) =>
  make('PHOTO_ACTIVITY_DELETE_REQUESTED', { id, parentId });
export const deletePhotoActivityLoading = (photoId: true) =>
  make('PHOTO_ACTIVITY_DELETE_LOADING', { photoId });
/**
 * Takes the bare message, where the other failures here take a code and a message.
 */
export const deletePhotoActivityFail = (error: string) => make('PHOTO_ACTIVITY_DELETE_FAILURE', { error });
