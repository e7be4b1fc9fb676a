import type { AxiosApi } from '@/api/AxiosApi';
import { toCancelable } from '@/api/cancelable';
import { changeName } from '@/api/writes';
import { errorToAction, getErrorCode, isRefusal } from '@/common/errors';
import { isSameId, type Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { MemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction, makeAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import {
  mayFollow,
  viewAsFollowing,
  viewAsRestoreFailure,
  viewAsRestoreLoading,
  viewAsRestoreSuccess,
  viewAsSwitchFailure,
  viewAsSwitchLoading,
  viewAsSwitchSuccess,
} from './viewAsActions';

type Signed = readonly [appId: string, appVersion: string, token: string | null | undefined];

const isSwitch = (action: unknown) => isAction(action, 'VIEW_AS_SWITCH_REQUEST');

/** Choosing oneself in another member's eyes means to go back. */
const isOwnRecord = (action: unknown, { user }: RootState) =>
  isAction(action, 'VIEW_AS_SWITCH_REQUEST') && action.user.id === user.restoreUser?.id;

const notSwitched = 'rest_fxapp_not_switched'; // the site has ended the session already

const noticeable = 1000; // ms of waiting for what is still being sent

/** A lost answer doesn't tell whether the site has changed as whom it answers: then it is asked. */
function change(
  api: AxiosApi,
  body: Parameters<AxiosApi['viewAsSwitch']>[0],
  wanted: Id | undefined,
  ...signed: Signed
) {
  const notice = setTimeout(() => tell(t('viewAs:waits')), noticeable);
  const ask = () => {
    clearTimeout(notice);
    return api.viewAsSwitch(body).catch(async (loss: unknown) => {
      if (body.action === 'restore' && getErrorCode(loss) === notSwitched) return;
      if (isRefusal(loss)) throw loss;
      const me = await api.getMember('me', ...signed).promise;
      if (!isSameId(me.id, wanted)) throw loss;
    });
  };
  // Nobody takes it back: it may have reached the site.
  return toCancelable(
    () => {},
    changeName(ask, () => new Error(t('viewAs:stillSending'))),
  );
}

/** The record that the moderator saw tells of the moderator's rights. Not every site says who somebody is. */
async function seenBy(api: AxiosApi, user: Partial<MemberRecord>, ...signed: Signed) {
  const me = await api.getMember('me', ...signed).promise.catch(() => undefined);
  if (me && isSameId(me.id, user.id)) return me;
  return api.getMember(user.id ?? '', ...signed).promise.catch(() => user);
}

export const viewAsSwitch = createEpic({
  trigger: (action: ActionOf<'VIEW_AS_SWITCH_REQUEST'>, state: RootState) =>
    isSwitch(action) && !isOwnRecord(action, state) && !state.user.viewAsLoading,
  loadingActionBuilder: ({ user }) => viewAsSwitchLoading(user),
  requestPromiseBuilder({ user }, _state, api, token, appId, appVersion) {
    const signed = [appId, appVersion, token] as const;
    const body = { switch_user_id: String(user.id), action: 'switch', app_id: appId } as const;
    return change(api, body, user.id, ...signed).then(() => seenBy(api, user, ...signed));
  },
  successActionBuilder: (_action, member) => viewAsSwitchSuccess(member),
  errorActionBuilder: error => errorToAction(error, viewAsSwitchFailure),
});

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
  errorActionBuilder: error => errorToAction(error, viewAsRestoreFailure),
});

/** The site says that it answers as another member: the app follows. */
export const updateViewAsSession = createEpic({
  trigger: (action: ActionOf<'UPDATE_VIEW_AS_SESSION'>, state: RootState) =>
    isAction(action, 'UPDATE_VIEW_AS_SESSION') && !state.user.viewAsLoading && mayFollow(state),
  loadingActionBuilder: viewAsFollowing,
  // What was read may be another day's: the site is asked once more, where it says who somebody is.
  requestPromiseBuilder: ({ userId }, _state, api, token, appId, appVersion) =>
    api
      .getMember('me', appId, appVersion, token)
      .catch((error: unknown) => {
        if (getErrorCode(error) !== 'rest_no_route') throw error;
        return api.getMember(userId, appId, appVersion, token).promise;
      })
      .then(member => {
        if (!isSameId(member.id, userId)) throw new Error();
        return member;
      }),
  successActionBuilder: (_action, member) => viewAsSwitchSuccess(member),
  errorActionBuilder: error => makeAction('UPDATE_VIEW_AS_SESSION_FAILURE', { error: getErrorCode(error) }),
});
