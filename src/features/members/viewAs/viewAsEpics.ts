import { type Cancelable, toCancelable } from '@/api/cancelable';
import type { MemberRecord } from '@/api/records/members';
import { getErrorCode } from '@/common/errors';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { type ActionOf, type AnyAction, isAction, makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { createEpic } from '@/store/createEpic';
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

export const viewAsSwitch = createEpic({
  trigger: (action: ActionOf<'VIEW_AS_SWITCH_REQUEST'>, state: RootState) =>
    isSwitch(action) && !isOwnRecord(action, state) && !state.user.viewAsLoading,
  loadingActionBuilder: ({ user }) => viewAsSwitchLoading(user),
  requestPromiseBuilder: ({ user }, _state, api, _token, appId) =>
    api.viewAsSwitch({ switch_user_id: String(user.id), action: 'switch', app_id: appId }),
  successActionBuilder: ({ user }) => viewAsSwitchSuccess(user),
  errorActionBuilder: error => viewAsSwitchFailure(getErrorCode(error)),
});

const notSwitched = 'rest_fxapp_not_switched'; // the site has ended the session already

export const viewAsRestore = createEpic<AnyAction, unknown>({
  trigger: (action: AnyAction, state: RootState) =>
    (action.type === ActionTypes.VIEW_AS_RESTORE_REQUEST || isOwnRecord(action, state)) &&
    !state.user.viewAsLoading,
  loadingActionBuilder: viewAsRestoreLoading,
  requestPromiseBuilder: (_action, _state, api, _token, appId) =>
    api.viewAsSwitch({ action: 'restore', app_id: appId }),
  successActionBuilder: viewAsRestoreSuccess,
  errorActionBuilder(error) {
    const code = getErrorCode(error);
    return code === notSwitched ? viewAsRestoreSuccess() : viewAsRestoreFailure(code);
  },
});

const known = (member: MemberRecord): Cancelable<MemberRecord> =>
  toCancelable(() => undefined, Promise.resolve(member));

/** The site says that it answers as another member: the app follows. */
export const updateViewAsSession = createEpic({
  trigger: (action: ActionOf<'UPDATE_VIEW_AS_SESSION'>, { user }: RootState) =>
    isAction(action, 'UPDATE_VIEW_AS_SESSION') && !user.viewAsLoading,
  loadingActionBuilder: () => makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_LOADING, {}),
  requestPromiseBuilder({ userId }, state, api, token, appId, appVersion) {
    const member = getUsersMap(state).get(userId);
    return member ? known(member) : api.getMember(userId, appId, appVersion, token);
  },
  successActionBuilder: (_action, member) => viewAsSwitchSuccess(member),
  errorActionBuilder: error =>
    makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_FAILURE, { error: getErrorCode(error) }),
});
