/*
 * Does the server's part of the media actions: a request comes in, the API is called, and the
 * outcome goes back as actions. `createEpic` gets each step as a function, while the album tree is
 * written out in RxJS. Sending new media is the intricate case, since an earlier try may have got
 * through although it seemed to fail. Some outcomes reach beyond their own request: an update can
 * remove a photo that is gone, and a move resets the hosted list.
 */
import { filter, map, mergeMap, of, switchMap } from 'rxjs';

import { toCancelable } from '@/api/cancelable';
import type { ApiResponse } from '@/api/request';
import { errorToAction, isGoneError, messageToShow } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { MediaRecord } from '@/records/media';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { getOwnId } from '@/store/ownId';
import { on, unheardOnceNewer } from '@/store/requests';
import { filesIn } from '@/store/sending/matching';
import { changeOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { offerWords } from '@/ui/offerWords';
import { tell } from '@/ui/toasts/tell';

import { getMediaMap } from '../cache/mediaCache';
import { getPhotoParamFactory } from '../mediaQuery';
import {
  albumTreeFail,
  albumTreeSuccess,
  deletePhotosFailure,
  deletePhotosLoading,
  deletePhotosSuccess,
  fetchHostedPhotosFailure,
  fetchHostedPhotosLoading,
  fetchHostedPhotosSuccess,
  fetchHostedVideosFailure,
  fetchHostedVideosLoading,
  fetchHostedVideosSuccess,
  mediaUpdateFailure,
  mediaUpdateLoading,
  mediaUpdateRequestSuccess,
  type NewMediaParams,
  newPhotosFail,
  newPhotosLoading,
  newPhotosSuccess,
  photoActivityFetchError,
  photoActivityFetchLoading,
  photoActivityFetchSuccess,
  resetHostedPhotos,
  resetHostedVideos,
} from './mediaActions';
import { deleteOrGone, outcomeOf } from './refusal';

/**
 * A shorter page is taken for the last: 39 records end the list, while 40 leave it open. A list of
 * exactly 80 thus takes a third, empty page to end.
 */
const hostedPerPage = 40;

export const updatePhoto = createEpic({
  trigger: on('MEDIA_UPDATE_REQUEST'),
  loadingActionBuilder: ({ photo, updates }) => mediaUpdateLoading(photo, updates),
  // Photos and videos have separate calls; any type other than `video` goes as a photo.
  requestPromiseBuilder: ({ photo, updates }, _state, api) =>
    photo.type === 'video' ? api.updateVideo(photo.id, updates) : api.updateMedia(photo.id, updates),
  successActionBuilder: ({ updates }, photo) => mediaUpdateRequestSuccess(photo, updates),
  // Gives a thunk and not one action, because a photo that is gone needs a removal after the
  // failure.
  errorActionBuilder:
    (error, _state, { photo, updates }) =>
    dispatch => {
      dispatch(errorToAction(error, message => mediaUpdateFailure(message, photo, updates)));
      // Deleted on another device: it leaves the lists here, too.
      if (!isGoneError(error)) return;
      // The photo is about to leave, so the text written for it is handed over first.
      offerWords(updates.content);
      // `flat` gives a clean list either way: a post id of 7 becomes [7], and a missing one
      // becomes [] and not [undefined].
      dispatch(deletePhotosSuccess([photo.id], [photo.activity_id ?? []].flat()));
    },
});

/**
 * An id of 0 starts nothing, not even the loading state. `Number` makes the string "0" count as
 * well.
 */
export const fetchPhotoActivity = createEpic({
  trigger: on('PHOTO_ACTIVITY_FETCH_REQUESTED', ({ activityId }) => Number(activityId) !== 0),
  loadingActionBuilder: ({ photoId }) => photoActivityFetchLoading(photoId),
  requestPromiseBuilder: ({ activityId }, _state, api) =>
    api.fetchActivityFull(activityId, { display_comments: 'threaded' }),
  successActionBuilder: ({ activityId, photoId }, { data }) =>
    photoActivityFetchSuccess(activityId, photoId, data),
  errorActionBuilder: (error, _state, { activityId, photoId }) =>
    errorToAction(error, message => photoActivityFetchError(activityId, photoId, message)),
});

/** An empty description is one; what isn't given isn't sent. */
const bodyOf = ({ activityId, groupId, albumId, content, privacy }: NewMediaParams) => ({
  activity_id: activityId ?? undefined,
  group_id: groupId ?? undefined,
  album_id: albumId ?? undefined,
  content: content ?? undefined,
  privacy: privacy ?? undefined,
});

type NewMedia = ActionOf<'PHOTO_NEW_REQUESTED'> | ActionOf<'PHOTO_SELECT_REQUESTED'>;
const isMove = (action: NewMedia) => isAction(action, 'PHOTO_SELECT_REQUESTED');

/**
 * Uploads and moves share one epic because they share their answers. A move is a single call. An
 * upload goes through `changeOnce`, which is told how to send, how to look for the result of an
 * earlier try and how to adapt what it finds.
 */
export const createNewPhotos = createEpic<NewMedia, ApiResponse<MediaRecord[]>>({
  trigger: (action: AnyAction): action is NewMedia & AnyAction =>
    isAction(action, 'PHOTO_NEW_REQUESTED', 'PHOTO_SELECT_REQUESTED'),
  loadingActionBuilder: newPhotosLoading,
  requestPromiseBuilder(action, state, api) {
    const { uploadIds, groupId, albumId } = action.params;
    if (isMove(action)) return api.moveMedia({ media_ids: uploadIds, ...bodyOf(action.params) });
    const body = { upload_ids: uploadIds, ...bodyOf(action.params) };
    const isPhoto = action.mediaType === 'photo';
    // The look-up must search where the upload would have landed: in the group, or among the
    // member's own media.
    const owner = groupId ? { groupId } : { userId: getOwnId(state) };
    // Asks for a first page just as long as the upload: three files give `per_page` 3, and `look`
    // can then compare the counts directly.
    const query = getPhotoParamFactory({ ...owner, albumId, page: 1, per_page: uploadIds.length });
    const { privacy } = body;
    // After a try that seemed to fail members may have chosen other viewers.
    const readdressed = async (item: MediaRecord) => {
      // Only a real difference costs a call. Nothing is changed when no privacy was asked for, in
      // a group, or when the item doesn't tell its own.
      if (!privacy || groupId || !item.privacy || privacy === item.privacy) return item;
      return isPhoto ? api.updateMedia(item.id, { privacy }) : api.updateVideo(item.id, { privacy });
    };
    // With an attachment id the file itself is compared. Without one, an item counts as just sent
    // if the cache didn't hold it when the request began.
    const isSent = ({ id, attachment_id: file }: MediaRecord) =>
      file === undefined ? !getMediaMap(state).has(String(id)) : filesIn(uploadIds).includes(String(file));
    // `wanted` joins the ids into one text, so [4, 5] becomes "4,5"; other files or another order
    // give another text.
    return changeOnce({
      state,
      kind: action.mediaType,
      files: uploadIds,
      wanted: uploadIds.join(),
      send: () => (isPhoto ? api.createPhotos(body) : api.createVideos(body)),
      // All or nothing: if two of three files are found, the result is undefined, the same as for
      // none.
      look: () =>
        (isPhoto ? api.getPhotos(query) : api.getVideos(query)).then(newest =>
          newest.data.length === uploadIds.length && newest.data.every(isSent) ? newest : undefined,
        ),
      // The changes run side by side, and one that fails rejects the whole. The rest of the answer
      // is kept as it came.
      adapt: newest =>
        toCancelable(
          () => undefined,
          Promise.all(newest.data.map(readdressed)).then(data => ({ ...newest, data })),
        ),
      // The date of the last record in the answer; an empty answer has none and gives undefined.
      dateOf: ({ data }) => data.at(-1)?.date_created,
    });
  },
  successActionBuilder: (_action, response) => newPhotosSuccess(response),
  errorActionBuilder(error) {
    // Said here: whoever sent them may have left the form.
    tell(messageToShow(error, t), 'error');
    // The message alone isn't enough: the store needs the failure too, to end the loading state.
    return errorToAction(error, newPhotosFail);
  },
  // After a successful move the hosted list of that kind is reset, as its media now lie in an
  // album. The success goes out first, then the reset; new media pass through without one. The
  // reset hangs on what `unheardOnceNewer` lets through, so a success held back there resets
  // nothing.
  afterModifications: (output, actions, _store, action) =>
    unheardOnceNewer('PHOTO_NEW_REQUESTED', 'PHOTO_SELECT_REQUESTED')(output, actions).pipe(
      mergeMap(emitted =>
        isMove(action) && isAction(emitted, 'PHOTO_NEW_SUCCESS')
          ? of(emitted, action.mediaType === 'photo' ? resetHostedPhotos() : resetHostedVideos())
          : of(emitted),
      ),
    ),
});

type HostedRequest = ActionOf<'HOSTED_PHOTOS_FETCH_REQUESTED'> | ActionOf<'HOSTED_VIDEOS_FETCH_REQUESTED'>;

/**
 * All that differs between the two loaders. `as const` keeps the method names literal, so
 * `api[kind.get]` is checked by the compiler.
 */
const hostedOf = {
  hostedPhotos: {
    type: 'HOSTED_PHOTOS_FETCH_REQUESTED',
    get: 'getPhotos',
    loading: fetchHostedPhotosLoading,
    success: fetchHostedPhotosSuccess,
    failure: fetchHostedPhotosFailure,
  },
  hostedVideos: {
    type: 'HOSTED_VIDEOS_FETCH_REQUESTED',
    get: 'getVideos',
    loading: fetchHostedVideosLoading,
    success: fetchHostedVideosSuccess,
    failure: fetchHostedVideosFailure,
  },
} as const;

const loadHosted = (slice: keyof typeof hostedOf): Epic => {
  const kind = hostedOf[slice];
  return createEpic<HostedRequest, ApiResponse<MediaRecord[]> & { page: number }>({
    // The type is tested first, so the list's state is consulted only for requests of this slice.
    trigger: (action: AnyAction, state: RootState): action is HostedRequest & AnyAction =>
      isAction(action, kind.type) && listRequestFilter(() => state, slice, action),
    loadingActionBuilder: ({ filter: name, refresh }) => kind.loading(name, refresh),
    requestPromiseBuilder({ filter: name, refresh, userId, groupId }, state, api) {
      // A refresh starts again at page 1; otherwise the page follows from what the store holds
      // when the request comes.
      const page = refresh ? 1 : getNextPage(state, slice)(name);
      // With a group the scope is `groups`; without one the filter's own name, `personal`, serves
      // as the scope.
      const query = getPhotoParamFactory({
        page,
        per_page: hostedPerPage,
        albumId: 0,
        userId,
        groupId,
        scope: groupId ? 'groups' : name,
        _embed: false,
      });
      // The page number travels with the answer, because the success action needs it and the
      // request action doesn't carry it.
      return api[kind.get](query).then(answer => ({ ...answer, page }));
    },
    successActionBuilder: ({ filter: name, refresh, searchTerm }, { data, headers, page }) =>
      kind.success(
        data,
        name,
        page,
        data.length < hostedPerPage,
        refresh,
        getCountFromHeaders(headers),
        searchTerm,
      ),
    errorActionBuilder: (error, _state, { filter: name }) =>
      errorToAction(error, message => kind.failure(message, name)),
    newestOf: ({ filter: name }) => name,
  });
};

export const loadHostedPhotos = loadHosted('hostedPhotos');
export const loadHostedVideos = loadHosted('hostedVideos');

export const deletePhotos = createEpic({
  trigger: on('PHOTOS_DELETE_REQUEST'),
  loadingActionBuilder: deletePhotosLoading,
  requestPromiseBuilder: ({ photoIds }, state, api) => deleteOrGone(api, photoIds, state),
  // A call that went through can still be a refusal, so a failure may come from here as well as
  // from the error builder.
  successActionBuilder({ photoIds, parentActivityId }, answer) {
    const { refusal } = outcomeOf(answer, photoIds);
    if (refusal) return deletePhotosFailure(refusal);
    // Records without a post are left out: post ids 7, none and 9 give [7, 9]. An answer without
    // `previous` gives an empty list.
    const activityIds = (answer.previous ?? []).flatMap(({ activity_id: id }) => id ?? []);
    return deletePhotosSuccess(photoIds, activityIds, parentActivityId);
  },
  errorActionBuilder: error => errorToAction(error, deletePhotosFailure),
});

/** The tree's state is loading from the request on: no action says so. */
export const albumsTree: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'ALBUMS_TREE_REQUEST')),
    switchMap(({ params }) =>
      asObservable(getApi(store.getState().config).getAlbums(params)).pipe(
        map(albumTreeSuccess),
        orFailure(albumTreeFail),
      ),
    ),
  );
