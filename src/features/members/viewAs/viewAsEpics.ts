import type { AxiosApi } from '@/api/AxiosApi';
import { errorToAction, getErrorCode } from '@/common/errors';
import { type ActionOf, type AnyAction, isAction, makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { createEpic } from '@/store/createEpic';
import { isRefusal } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import {
  viewAsRestoreFailure,
  viewAsRestoreLoading,
  viewAsRestoreSuccess,
  viewAsSwitchFailure,
  viewAsSwitchLoading,
  viewAsSwitchSuccess,
} from './viewAsActions';

const isSwitch = (action: unknown) => isAction(action, 'VIEW_AS_SWITCH_REQUEST');

/** Choosing oneself in another member's eyes means to go back. */
const isOwnRecord = (action: unknown, { user }: RootState) =>
  isAction(action, 'VIEW_AS_SWITCH_REQUEST') && action.user.id === user.restoreUser?.id;

/** Gives the member whom the site then answers as. A lost answer doesn't tell whether the site has changed that. */
function change(
  api: AxiosApi,
  body: Parameters<AxiosApi['viewAsSwitch']>[0],
  wanted: number | undefined,
  ...signed: [appId: string, appVersion: string, token: string | null | undefined]
) {
  let loss: unknown;
  return api
    .viewAsSwitch(body)
    .catch((error: unknown) => {
      if (isRefusal(error)) throw error;
      loss = error;
    })
    .then(() => api.getMember('me', ...signed).promise)
    .then(member => {
      if (String(member.id) !== String(wanted)) throw loss;
      return member;
    });
}

export const viewAsSwitch = createEpic({
  trigger: (action: ActionOf<'VIEW_AS_SWITCH_REQUEST'>, state: RootState) =>
    isSwitch(action) && !isOwnRecord(action, state) && !state.user.viewAsLoading,
  loadingActionBuilder: ({ user }) => viewAsSwitchLoading(user),
  // The record that the moderator saw tells of the moderator's rights.
  requestPromiseBuilder: ({ user }, _state, api, token, appId, appVersion) =>
    change(
      api,
      { switch_user_id: String(user.id), action: 'switch', app_id: appId },
      user.id,
      appId,
      appVersion,
      token,
    ),
  successActionBuilder: (_action, member) => viewAsSwitchSuccess(member),
  errorActionBuilder: error => errorToAction(error, viewAsSwitchFailure),
});

const notSwitched = 'rest_fxapp_not_switched'; // the site has ended the session already

export const viewAsRestore = createEpic<AnyAction, unknown>({
  trigger: (action: AnyAction, state: RootState) =>
    (isAction(action, 'VIEW_AS_RESTORE_REQUEST') || isOwnRecord(action, state)) && !state.user.viewAsLoading,
  loadingActionBuilder: viewAsRestoreLoading,
  requestPromiseBuilder: (_action, { user }, api, token, appId, appVersion) =>
    change(
      api,
      { action: 'restore', app_id: appId },
      (user.restoreUser ?? user.userObject)?.id,
      appId,
      appVersion,
      token,
    ),
  successActionBuilder: viewAsRestoreSuccess,
  errorActionBuilder(error) {
    const code = getErrorCode(error);
    return code === notSwitched ? viewAsRestoreSuccess() : viewAsRestoreFailure(code);
  },
});

/** The site says that it answers as another member: the app follows. */
export const updateViewAsSession = createEpic({
  trigger: (action: ActionOf<'UPDATE_VIEW_AS_SESSION'>, { user }: RootState) =>
    isAction(action, 'UPDATE_VIEW_AS_SESSION') && !user.viewAsLoading,
  loadingActionBuilder: () => makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_LOADING, {}),
  requestPromiseBuilder: ({ userId }, _state, api, token, appId, appVersion) =>
    api.getMember(userId, appId, appVersion, token),
  successActionBuilder: (_action, member) => viewAsSwitchSuccess(member),
  errorActionBuilder: error =>
    makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_FAILURE, { error: getErrorCode(error) }),
});
