import type { Id } from '@/common/records';
import type { ErrorRecord } from '@/records/common';
import type { MemberRecord } from '@/records/members';
import { makeAction } from '@/store/actions';

type Nothing = Record<never, never>;
type Member = Partial<MemberRecord>;

/** Pictures of the new profile photo, or the new cover with what the site thinks of it. */
type UploadedImage = MemberRecord['avatar_urls'] & { image?: string; warning?: string };
interface ImageChange {
  userId?: Id; // whose picture it is
  action?: string; // "cover"; anything else is the profile photo
  media?: UploadedImage;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    GET_USER_IN_PROCESS: Nothing;
    GET_USER_SUCCESS: { user: Member; siteIsGoingToChange?: boolean };
    GET_USER_FAILURE: { errorCode: string };
    GET_USER_EXIT: Nothing;
    VIEW_AS_CONFIRMED: Nothing;
    VIEW_AS_SWITCH_REQUEST: { user: Member };
    VIEW_AS_SWITCH_LOADING: Nothing;
    VIEW_AS_SWITCH_SUCCESS: { user: Member };
    VIEW_AS_SWITCH_FAILURE: { error: ErrorRecord['code'] };
    VIEW_AS_RESTORE_REQUEST: Nothing;
    VIEW_AS_RESTORE_LOADING: Nothing;
    VIEW_AS_RESTORE_SUCCESS: Nothing;
    VIEW_AS_RESTORE_FAILURE: { error: ErrorRecord['code'] };
    UPDATE_VIEW_AS_SESSION: { userId: string };
    UPDATE_VIEW_AS_SESSION_LOADING: { presses?: number }; // that the member had made by then
    UPDATE_VIEW_AS_SESSION_FAILURE: { error: ErrorRecord['code'] };
    PROFILE_IMAGE_UPLOAD_SUCCESS: ImageChange;
    PROFILE_IMAGE_UPLOAD_FAILURE: { errorCode: string };
    DELETE_PROFILE_PHOTO_SUCCESS: ImageChange;
    DELETE_PROFILE_PHOTO_FAILURE: { errorCode: string };
  }
}

export const getUserSuccess = (user: Member) => makeAction('GET_USER_SUCCESS', { user });
export const getUserFailure = (errorCode: string) => makeAction('GET_USER_FAILURE', { errorCode });
