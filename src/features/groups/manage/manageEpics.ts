/*
 * Turns requests to create, edit or delete a group, and to set or remove its photo and cover, into
 * API calls and reports their course to the store. Each epic gives createEpic a trigger, a loading
 * action, a request and the actions for either outcome. Creating and updating share one epic that
 * branches on the tab, and the two uploads share a factory whose output ends early once the
 * picture is removed. Where a caller passes onSuccess, told runs it after the outcome has been
 * dispatched.
 */
import { filter, takeUntil } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { errorToAction } from '@/common/errors';
import type { Id } from '@/common/records';
import { socialGroupRequested } from '@/kits/groups/groupActions';
import { orStored } from '@/kits/people/pictures/orStored';
import { thenAsk } from '@/kits/people/pictures/thenAsk';
import type { FormAnswerRecord, FormFieldRecord } from '@/records/common';
import type { GroupRecord } from '@/records/groups';
import type { AvatarAnswerRecord, CoverAnswerRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Dependencies, Epic, Thunk } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { on } from '@/store/requests';
import { sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import {
  deleteGroupCoverFailure,
  deleteGroupCoverLoading,
  deleteGroupCoverSuccess,
  deleteGroupPhotoFailure,
  deleteGroupPhotoLoading,
  deleteGroupPhotoSuccess,
  groupCoverFailure,
  groupCoverLoading,
  groupCoverSuccess,
  groupDeleteFailure,
  groupDeleteLoading,
  groupDeleteSuccess,
  groupEditDetailsFailure,
  groupEditDetailsLoading,
  groupEditDetailsSuccess,
  groupImageFailure,
  groupImageLoading,
  groupImageSuccess,
  groupUpdateFailure,
  groupUpdateLoading,
  groupUpdateSuccess,
} from './manageActions';
import { withAnswer } from './settingsAnswers';

type Api = ReturnType<Dependencies['getApi']>;
type Update = ActionOf<'GROUP_UPDATE_REQUESTED'>;

/**
 * Fits withAnswer to a reduce over Object.entries, whose values are untyped; the cast takes them
 * as valid field values without a check.
 */
const withValue = (fields: readonly FormFieldRecord[], [name, value]: [string, unknown]) =>
  withAnswer(fields, name, value as FormFieldRecord['value']);

/** Whoever has asked hears of it once the store knows. */
const told =
  (actions: readonly AnyAction[], tell: (() => void) | undefined): Thunk =>
  dispatch => {
    for (const action of actions) dispatch(action);
    tell?.();
  };

/**
 * Creating goes through sendOnce, which gets the request, a description of the new group, and
 * look, a way to list groups already on the site in the same terms: author, place and text. There
 * is no place for a group, so it is undefined on both sides.
 */
const createGroup = (api: Api, state: RootState, group: Update['data']) =>
  sendOnce({
    state,
    kind: 'group',
    place: undefined,
    text: String(group.name),
    send: () => api.createGroup({ ...group }),
    // Asks for the ten newest groups of the user with hidden ones included, since a group just
    // created may itself be hidden.
    look: () =>
      api
        .fetchSocialGroups({
          type: 'newest',
          user_id: getOwnId(state),
          show_hidden: true,
          per_page: 10,
        })
        .then(groups =>
          groups.map(record => ({
            author: record.creator_id,
            place: undefined,
            text: record.name,
            date: record.last_activity,
            record,
          })),
        ),
  });

/**
 * The tab decides everything here: 'create' makes a new group, 'edit-details' has loading, success
 * and failure actions of its own because its success carries form fields, and other tabs use the
 * general update actions.
 */
export const groupUpdate = createEpic<Update, GroupRecord | { data?: readonly object[] }>({
  trigger: on('GROUP_UPDATE_REQUESTED'),
  loadingActionBuilder: ({ tab }) =>
    tab === 'edit-details' ? groupEditDetailsLoading() : groupUpdateLoading(),
  requestPromiseBuilder({ tab, data, groupId = 0 }, state, api) {
    // The two calls answer with different shapes and the cast names just one of them, so whoever
    // reads the answer must look at the tab first, as the success builder does.
    const request: Cancelable<unknown> =
      tab === 'create' ? createGroup(api, state, data) : api.updateGroupsSettings(groupId, data, tab);
    return request as Cancelable<GroupRecord>;
  },
  successActionBuilder({ tab, data, groupId = 0, onSuccess }, answer, { singleGroup }) {
    // A new group's id is known only from the answer. Creating a group that the site stores as 12
    // gives 12, while updating group 5 gives 5 whatever the answer holds.
    const id = tab === 'create' ? (answer as GroupRecord).id : groupId;
    const tell = () => onSuccess?.(id);
    if (tab !== 'edit-details') return told([groupUpdateSuccess(tab, answer, id)], tell);
    // Without the form in the answer, what was sent is what the site has now.
    const sent = () => Object.entries(data).reduce(withValue, singleGroup.details.fields);
    const fields = (answer as FormAnswerRecord).data ?? sent();
    // The fields are stored first, then the group itself is requested again; onSuccess follows
    // both dispatches.
    return told([groupEditDetailsSuccess(fields, id), socialGroupRequested(id)], tell);
  },
  errorActionBuilder: (error, _state, { tab }) =>
    errorToAction<AnyAction>(error, tab === 'edit-details' ? groupEditDetailsFailure : groupUpdateFailure),
});

export const deleteGroup = createEpic({
  trigger: on('GROUP_DELETE_REQUESTED'),
  loadingActionBuilder: ({ groupId }) => groupDeleteLoading(groupId),
  requestPromiseBuilder: ({ groupId, forumDelete }, _state, api) => api.deleteGroup(groupId, forumDelete),
  successActionBuilder: ({ groupId, onSuccess }) => told([groupDeleteSuccess(groupId)], onSuccess),
  errorActionBuilder: error => errorToAction(error, groupDeleteFailure),
});

export const deleteGroupCover = createEpic({
  trigger: on('DELETE_COVER_REQUESTED'),
  loadingActionBuilder: deleteGroupCoverLoading,
  requestPromiseBuilder: ({ groupId }, _state, api) => api.deleteGroupCover(groupId),
  successActionBuilder: ({ groupId }) => deleteGroupCoverSuccess(groupId),
  errorActionBuilder: error => errorToAction(error, deleteGroupCoverFailure),
});

/**
 * Deleting the photo is followed by asking for the group's photo, so the success action can carry
 * a picture record, unlike deleting the cover, which reports only the group's id.
 */
export const deleteGroupAvatar = createEpic<ActionOf<'DELETE_PHOTO_REQUESTED'>, AvatarAnswerRecord>({
  trigger: on('DELETE_PHOTO_REQUESTED'),
  loadingActionBuilder: deleteGroupPhotoLoading,
  requestPromiseBuilder: ({ groupId }, _state, api) =>
    thenAsk(api.deleteGroupPhoto(groupId), () => api.getGroupPhoto(groupId)),
  successActionBuilder: ({ groupId }, media) => deleteGroupPhotoSuccess(groupId, media),
  errorActionBuilder: error => errorToAction(error, deleteGroupPhotoFailure),
});

/**
 * The path is both what gets uploaded and the key by which the loading, success, failure and
 * removal actions name this upload.
 */
interface Upload {
  path: string;
  groupId: Id;
}

const createUploadEpic = <M>(
  types: {
    requested: 'GROUP_IMAGE_UPLOAD_REQUESTED' | 'GROUP_COVER_UPLOAD_REQUESTED';
    removed: 'GROUP_IMAGE_REMOVED' | 'GROUP_COVER_REMOVED';
  },
  send: (api: Api, token: string | null, groupId: Id, uri: string) => Cancelable<M>,
  loading: (path: string) => AnyAction,
  success: (path: string, media: M, groupId: Id) => AnyAction,
  failure: (path: string, errorCode?: string) => AnyAction,
): Epic =>
  createEpic<Upload, M>({
    trigger: (action: Upload) => isAction(action, types.requested),
    loadingActionBuilder: ({ path }) => loading(path),
    requestPromiseBuilder: ({ path, groupId }, _state, api, token) => send(api, token ?? null, groupId, path),
    successActionBuilder: ({ path, groupId }, media) => success(path, media, groupId),
    errorActionBuilder: (error, _state, { path }) => errorToAction(error, message => failure(path, message)),
    // Only a removal of the same path, with media type 'file' or 'uri', ends the output, after
    // which no success or failure of this upload gets through. While a.jpg is uploading, removing
    // b.jpg changes nothing for it.
    afterModifications: (output, actions, _store, { path }) =>
      output.pipe(
        takeUntil(
          actions.pipe(
            filter(
              action =>
                isAction(action, types.removed) &&
                action.item === path &&
                ['file', 'uri'].includes(action.mediaType),
            ),
          ),
        ),
      ),
  });

export const uploadGroupImage = createUploadEpic<AvatarAnswerRecord>(
  { requested: 'GROUP_IMAGE_UPLOAD_REQUESTED', removed: 'GROUP_IMAGE_REMOVED' },
  (api, ...picture) => api.uploadGroupImage(...picture),
  groupImageLoading,
  groupImageSuccess,
  groupImageFailure,
);

/**
 * The arguments are named here, not spread as for the photo, because the group's id is needed a
 * second time, to ask for its stored cover.
 */
export const uploadGroupCover = createUploadEpic<CoverAnswerRecord>(
  { requested: 'GROUP_COVER_UPLOAD_REQUESTED', removed: 'GROUP_COVER_REMOVED' },
  (api, token, groupId, uri) =>
    orStored(api.uploadGroupCover(token, groupId, uri), () => api.getGroupCover(groupId)),
  groupCoverLoading,
  groupCoverSuccess,
  groupCoverFailure,
);
