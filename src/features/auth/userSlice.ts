/*
 * Keeps the record of the member shown as signed in, and swaps it while a moderator looks through
 * another member's eyes. During such a look the moderator's own record waits in `restoreUser`, and
 * answers about the signed-in member are ignored so that they can't replace the viewed one.
 * Changing eyes also clears the flags and errors of requests. Of all this, only the two records
 * and the viewed id are written to the phone.
 */
import { isSameId, isEqual } from '@/common/records';
import type { MemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { updateUserAvatars, updateUserCover } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

type Member = Partial<MemberRecord>;

/** The member that the app shows as signed in, and a moderator's look through another member's eyes. */
export interface UserState {
  userObject: Member | null; // during such a look, the viewed member
  isFetching: boolean;
  errorCode: string | null;
  restoredState: boolean;
  uploadingImage: boolean;
  uploadingImageErrorCode: string | null;
  coverWarning: string | null; // the site's words about an uploaded cover
  restoreUser: Member | null; // the moderator's own record
  isViewingAsUserId: number | null;
  viewAsLoading: boolean; // until the app has started anew
  viewAsError?: string | null;
  followedAfter?: number; // presses, when the app last followed the site into another view by itself
  deleteAccountLoading: boolean;
  deleteAccountError: string | null;
}

declare module '@/store/state' {
  interface RootState {
    user: UserState;
  }
}

/** With the change of eyes nobody hears any more what became of a request. */
const nothingUnderWay = {
  isFetching: false,
  errorCode: null,
  uploadingImage: false,
  uploadingImageErrorCode: null,
  coverWarning: null,
  deleteAccountLoading: false,
  deleteAccountError: null,
} satisfies Partial<UserState>;

const initialState: UserState = {
  ...nothingUnderWay,
  userObject: null,
  restoredState: false,
  restoreUser: null,
  isViewingAsUserId: null,
  viewAsLoading: false,
};

/**
 * Without a look `restoreUser` is null and the shown member is already one's own, so the fallback
 * leaves that record in place.
 */
const ownAgain = ({ userObject, restoreUser }: UserState) => ({
  userObject: restoreUser ?? userObject,
  restoreUser: null,
  isViewingAsUserId: null,
});

type ImageAction = ActionOf<'PROFILE_IMAGE_UPLOAD_SUCCESS' | 'DELETE_PROFILE_PHOTO_SUCCESS'>;

/**
 * Applies an uploaded or deleted picture to the shown member. An action without a `userId` is
 * taken as meant for that member; one with another id only ends the upload.
 */
function withImage(state: UserState, { type, userId, action, media }: ImageAction): UserState {
  const isDefault = type === 'DELETE_PROFILE_PHOTO_SUCCESS';
  // A moderator can have changed eyes since the picture was sent.
  if (userId !== undefined && !isSameId(userId, state.userObject?.id))
    return { ...state, uploadingImage: false };
  const member = state.userObject ?? {};
  // Any `action` other than 'cover' changes the avatars. Deleting a cover passes no image and true
  // for the default, which removes `cover_url` and sets `cover_is_default`.
  return {
    ...state,
    uploadingImage: false,
    coverWarning: isDefault ? null : (media?.warning ?? null),
    userObject:
      action === 'cover'
        ? updateUserCover(member, isDefault ? undefined : media?.image, isDefault)
        : updateUserAvatars(member, { ...media, is_default: isDefault }),
  };
}

export function user(state: UserState = initialState, action: AnyAction): UserState {
  if (isAction(action, 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS', 'GET_USER_SUCCESS')) {
    // During a look `userObject` is the viewed member, so a repeated sign-in or a late answer
    // about the moderator must not overwrite it.
    if (action.siteIsGoingToChange || state.isViewingAsUserId) return state;
    const { user: member = null } = action;
    // Every start asks for the member again: another record would draw all rows anew.
    const userObject = isEqual(member, state.userObject) ? state.userObject : member;
    return { ...state, userObject, errorCode: null, isFetching: false, restoredState: false };
  }
  if (isAction(action, 'GET_USER_FAILURE'))
    return { ...state, errorCode: action.errorCode, isFetching: false };
  // `restoreUser` is filled only by the first switch: from Maya to 7 and on to 9 it still holds
  // Maya. `viewAsLoading` is left as it is, for the app has yet to start anew with the other eyes.
  if (isAction(action, 'VIEW_AS_SWITCH_SUCCESS'))
    return {
      ...state,
      ...nothingUnderWay,
      userObject: { ...action.user, can_report: false },
      restoreUser: state.restoreUser ?? state.userObject,
      isViewingAsUserId: action.user.id ?? null,
    };
  // With this one code there is no look left on the site, so the own record returns, even after a
  // failed switch. Any other error leaves the look as it was and is kept for showing.
  if (isAction(action, 'VIEW_AS_SWITCH_FAILURE', 'VIEW_AS_RESTORE_FAILURE'))
    return action.error === 'rest_fxapp_not_switched'
      ? { ...state, ...ownAgain(state), viewAsLoading: false }
      : { ...state, viewAsError: action.error, viewAsLoading: false };
  if (isAction(action, 'PROFILE_IMAGE_UPLOAD_FAILURE', 'DELETE_PROFILE_PHOTO_FAILURE'))
    return { ...state, uploadingImageErrorCode: action.errorCode, uploadingImage: false };
  if (isAction(action, 'PROFILE_IMAGE_UPLOAD_SUCCESS', 'DELETE_PROFILE_PHOTO_SUCCESS'))
    return withImage(state, action);
  // The count of presses is stored when the app follows the site by itself; a switch or restore
  // that begins later clears it again.
  if (isAction(action, 'UPDATE_VIEW_AS_SESSION_LOADING'))
    return { ...state, viewAsLoading: true, viewAsError: null, followedAfter: action.presses };
  if (isAction(action, 'GET_USER_IN_PROCESS')) return { ...state, isFetching: true };
  // Everything goes, including a look and the record for the way back, so nothing of one member
  // reaches the next session or another site.
  if (isAction(action, 'LOGOUT_SUCCESS', 'CHANGE_URL', 'GET_USER_EXIT')) return initialState;
  if (isAction(action, 'VIEW_AS_SWITCH_LOADING', 'VIEW_AS_RESTORE_LOADING'))
    return { ...state, viewAsLoading: true, viewAsError: null, followedAfter: undefined };
  // Returns the same object when there is no error to clear, so that nothing that reads this state
  // sees a change.
  if (isAction(action, 'VIEW_AS_CONFIRMED'))
    return state.viewAsError ? { ...state, viewAsError: null } : state;
  if (isAction(action, 'VIEW_AS_RESTORE_SUCCESS'))
    return { ...state, ...nothingUnderWay, ...ownAgain(state) };
  // Any of these ends the wait for the new start. A failure counts too, or `viewAsLoading` would
  // stay true.
  if (
    isAction(
      action,
      'UPDATE_VIEW_AS_SESSION_FAILURE',
      'APP_INITIALISATION_FINISHED',
      'APP_FEEDBACK_REQUEST_FAILURE',
    )
  )
    return state.viewAsLoading ? { ...state, viewAsLoading: false } : state;
  // Clears what the last attempt left behind; `uploadingImage` is set by a separate action once
  // the transfer itself begins.
  if (isAction(action, 'PROFILE_IMAGE_UPLOAD_REQUESTED', 'DELETE_PROFILE_PHOTO_REQUESTED'))
    return { ...state, coverWarning: null, uploadingImageErrorCode: null };
  if (isAction(action, 'PROFILE_IMAGE_UPLOADING', 'DELETE_PROFILE_PHOTO_LOADING'))
    return { ...state, uploadingImage: true };
  return state;
}

type Kept = Pick<UserState, 'userObject' | 'isViewingAsUserId' | 'restoreUser'>;

export const userTransform = {
  beforeWrite: ({ userObject, isViewingAsUserId, restoreUser }: UserState): Kept => ({
    userObject,
    isViewingAsUserId,
    restoreUser,
  }),
  // Fields that aren't stored take their initial values, so no request seems to be running after a
  // restart. `restoredState` stays true until a fresh answer about the member is taken over.
  afterRead: (stored: Kept): UserState => ({ ...initialState, ...stored, restoredState: true }),
};

export const isViewingAsUserIdSelector = (state: RootState) => state.user.isViewingAsUserId;
