/*
 * Answers the requests about a photo's post by calling the API and turning the result into the
 * actions that reducers read. Loading, adding, answering and deleting all end in the same success
 * action with a complete list of comments, so a reducer needs just one way to store them. Changes
 * run to their end even when a newer one of the same type begins, but the older one's output is
 * then dropped. Errors are reduced to a code and a message, or to less, before they are
 * dispatched.
 */
import { catchError, filter, map, of, switchMap } from 'rxjs';

import { getErrorCode, messageToStore } from '@/common/errors';
import type { Id } from '@/common/records';
import type { ActivityBody, ActivityCommentsRecord } from '@/records/activity';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on, unheardOnceNewer } from '@/store/requests';
import type { RootState } from '@/store/state';

import {
  deletePhotoActivityFail,
  deletePhotoActivityLoading,
  loadPhotoActivityFailure,
  loadPhotoActivityItemFailure,
  loadPhotoActivityItemSuccessful,
  loadPhotoActivitySuccessful,
  photoActivityFavoriteFailure,
  photoActivityFavoriteLoading,
  photoActivityFavoriteSuccess,
  photoActivityLoading,
} from './photoPostActions';
import { type Comments, withoutComment } from './withoutComment';

/** The client's own error also holds the member's token. */
const told = (error: unknown) => ({ code: getErrorCode(error), message: messageToStore(error) });

export const loadPhotoActivity = createEpic({
  trigger: on('PHOTO_ACTIVITY_LOAD_REQUESTED'),
  loadingActionBuilder: ({ photoId }) => photoActivityLoading(photoId),
  requestPromiseBuilder: ({ activityId }, _state, api) => api.fetchActivityComments(activityId),
  // A post without comments may come without the field, so it is read as an empty list and still
  // counts as a success.
  successActionBuilder: ({ photoId }, { data }) =>
    loadPhotoActivitySuccessful((data as Partial<ActivityCommentsRecord>).comments ?? [], photoId),
  errorActionBuilder: (error, _state, { photoId }) => loadPhotoActivityFailure(told(error), photoId),
  // The key is the same for whichever photo was asked about, so requests for different photos
  // share it.
  newestOf: () => 'comments',
});

/** What ends the waiting when a comment didn't arrive. */
const notAdded: AnyAction = { type: 'PROFILE_PHOTO_ALBUM_LOADING', loading: false };

/**
 * Builds the epic for both ways of writing a comment. They differ only in the action that starts
 * them and in the body that is sent: an answer adds `parent_id`, a new comment has `content`
 * alone.
 */
const addComment = <T extends 'PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED' | 'PHOTO_ACTIVITY_REPLY_REQUESTED'>(
  type: T,
  bodyOf: (action: ActionOf<T>) => ActivityBody,
) =>
  createEpic<ActionOf<T> & { id: Id }, ActivityCommentsRecord>({
    trigger: ({ type: given }: ActionOf<T> & { type?: string }) => given === type,
    // The same loading action as for reading comments, so a screen that waits for the list waits
    // for the new comment too.
    loadingActionBuilder: ({ id }) => photoActivityLoading(id),
    requestPromiseBuilder: (action, _state, api) => api.replyToActivity(action.id, bodyOf(action)),
    // The answer brings the whole list, which replaces the old one. An empty list still counts as
    // an answer; only a missing one leads to `notAdded`, as there would be nothing to show.
    successActionBuilder: ({ id }, { comments }: Partial<ActivityCommentsRecord>) =>
      comments ? loadPhotoActivitySuccessful(comments, id) : notAdded,
    // The reason is dropped here: the action only ends the waiting and carries no message.
    errorActionBuilder: () => notAdded,
    afterModifications: unheardOnceNewer(type),
  });

export const addPhotoComment = addComment('PHOTO_ACTIVITY_ADD_COMMENT_REQUESTED', ({ content }) => ({
  content,
}));
export const replyToPhotoComment = addComment('PHOTO_ACTIVITY_REPLY_REQUESTED', ({ content, parent_id }) => ({
  content,
  parent_id,
}));

/**
 * A newer request makes `switchMap` let go of the older one, so a late answer can't overwrite the
 * record asked for last. The error is caught inside the inner stream; caught outside, the first
 * failure would end the epic and later requests would go unheard.
 */
export const loadPhotoActivityItem: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'PHOTO_ACTIVITY_ITEM_LOAD_REQUESTED')),
    switchMap(({ activityId }) =>
      asObservable(getApi(store.getState().config).fetchActivityFull(activityId)).pipe(
        map(({ data }) => loadPhotoActivityItemSuccessful(data)),
        catchError((error: unknown) => of(loadPhotoActivityItemFailure(told(error)))),
      ),
    ),
  );

export const photoFavoriteActivity = createEpic({
  trigger: on('PHOTO_ACTIVITY_FAVORITE_REQUESTED'),
  loadingActionBuilder: ({ photoId }) => photoActivityFavoriteLoading(photoId),
  requestPromiseBuilder: ({ activityId }, _state, api) => api.favoriteActivity(activityId),
  successActionBuilder: ({ photoId }, answer) => photoActivityFavoriteSuccess(photoId, answer),
  errorActionBuilder: (error, _state, { photoId }) => photoActivityFavoriteFailure(photoId, told(error)),
  afterModifications: unheardOnceNewer('PHOTO_ACTIVITY_FAVORITE_REQUESTED'),
});

/** Only a customer's own reducer keeps the comments of photos. */
const keptComments = (state: RootState): Comments =>
  (state as { photosComments?: { data?: Comments } }).photosComments?.data ?? [];

export const deletePhotoActivity = createEpic({
  trigger: on('PHOTO_ACTIVITY_DELETE_REQUESTED'),
  loadingActionBuilder: () => deletePhotoActivityLoading(true),
  requestPromiseBuilder: ({ id }, _state, api) => api.deleteActivity(id),
  // The answer of the site isn't read. The new list is worked out from the comments in the store,
  // and where no reducer keeps them it comes out empty.
  successActionBuilder: ({ id, parentId }, _answer, state) =>
    loadPhotoActivitySuccessful(withoutComment(keptComments(state), id, parentId), id),
  errorActionBuilder: error => deletePhotoActivityFail(messageToStore(error)),
  afterModifications: unheardOnceNewer('PHOTO_ACTIVITY_DELETE_REQUESTED'),
});
