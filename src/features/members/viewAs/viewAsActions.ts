import type { MemberRecord } from '@/records/members';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';

type Member = Partial<MemberRecord>;

export const viewAsSwitchRequest = (user: Member) => makeAction(ActionTypes.VIEW_AS_SWITCH_REQUEST, { user });
export const viewAsSwitchLoading = (user: Member) => makeAction(ActionTypes.VIEW_AS_SWITCH_LOADING, { user });
export const viewAsSwitchSuccess = (user: Member) => makeAction(ActionTypes.VIEW_AS_SWITCH_SUCCESS, { user });
export const viewAsSwitchFailure = (error: string) =>
  makeAction(ActionTypes.VIEW_AS_SWITCH_FAILURE, { error });

export const viewAsRestoreLoading = () => makeAction(ActionTypes.VIEW_AS_RESTORE_LOADING, {});
export const viewAsRestoreSuccess = () => makeAction(ActionTypes.VIEW_AS_RESTORE_SUCCESS, {});
export const viewAsRestoreFailure = (error: string) =>
  makeAction(ActionTypes.VIEW_AS_RESTORE_FAILURE, { error });
