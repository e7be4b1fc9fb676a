/*
 * Turns the requests to send or delete a picture into API calls and their answers into success or
 * failure actions. In both epics the request's action chooses between cover and photo. An upload
 * can be ended early by a removal action with the same path.
 */
import { filter, takeUntil } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { errorToAction } from '@/common/errors';
import { orStored } from '@/kits/people/pictures/orStored';
import { thenAsk } from '@/kits/people/pictures/thenAsk';
import type { AvatarAnswerRecord } from '@/records/members';
import { type ActionOf, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import {
  deleteProfilePhotoFailure,
  deleteProfilePhotoLoading,
  deleteProfilePhotoSuccess,
  profileImageFailure,
  profileImageLoading,
  profileImageSuccess,
} from './pictureActions';

type Media = AvatarAnswerRecord & { image?: string };

export const uploadProfileImage = createEpic<
  ActionOf<'PROFILE_IMAGE_UPLOAD_REQUESTED'>,
  Media & { userId: number }
>({
  trigger: on('PROFILE_IMAGE_UPLOAD_REQUESTED'),
  loadingActionBuilder: ({ path }) => profileImageLoading(path),
  requestPromiseBuilder({ path, action }, { user }, api, token) {
    // The id is read once, when the request starts, and travels with the answer. The success
    // action thus names the account the picture was sent for.
    const userId = user.userObject?.id ?? 0;
    // The second function reads the member's record for its cover address and returns it in the
    // form of an upload's answer.
    const sendCover = () =>
      orStored(api.uploadProfileCover(token ?? '', userId, path), () =>
        api.fetchMembers({ include: [userId] }).then(([member]) => ({ image: member?.cover_url })),
      );
    const upload: Cancelable<Media> =
      action === 'cover' ? sendCover() : api.uploadProfileImage(token ?? '', userId, path);
    return upload.then(media => ({ ...media, userId }));
  },
  successActionBuilder: ({ path, action }, { userId, ...media }) =>
    profileImageSuccess(path, media, userId, action),
  errorActionBuilder: (error, _state, { path }) =>
    errorToAction(error, message => profileImageFailure(path, message)),
  // The path must match, so removing one picture leaves the sending of another running. Once it
  // matches, no later action of this upload comes out.
  afterModifications: (output, actions, _store, { path }) =>
    output.pipe(
      takeUntil(
        actions.pipe(
          filter(
            action =>
              isAction(action, 'PROFILE_IMAGE_REMOVED') &&
              action.item === path &&
              ['file', 'uri'].includes(action.mediaType),
          ),
        ),
      ),
    ),
});

export const deleteUserPhoto = createEpic<ActionOf<'DELETE_PROFILE_PHOTO_REQUESTED'>, Media>({
  trigger: on('DELETE_PROFILE_PHOTO_REQUESTED'),
  loadingActionBuilder: deleteProfilePhotoLoading,
  // A deleted cover yields empty media. After a photo the profile photo is asked for, since the
  // success action needs the addresses that now apply.
  requestPromiseBuilder: ({ userId, action }, _state, api) =>
    action === 'cover'
      ? api.deleteProfileCover(userId).then(() => ({}))
      : thenAsk(api.deleteProfilePhoto(userId), () => api.getProfilePhoto(userId)),
  successActionBuilder: ({ userId, action }, media) => deleteProfilePhotoSuccess(userId, media, action),
  errorActionBuilder: error => errorToAction(error, deleteProfilePhotoFailure),
});
