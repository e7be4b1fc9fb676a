import type { ViewCheck } from '@/api/decorators/viewAs';
import { getApi } from '@/api/getApi';
import { oncePerSession } from '@/api/session';
import { t } from '@/config/languages/i18n';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { StoreAccess } from '@/store/epic';
import { tell } from '@/ui/toasts/tell';

import { viewAsRestoreSuccess, viewAsSwitchSuccess } from './viewAsActions';

/** As whom the site takes the member. Where that isn't the one whom the app shows, the app follows. */
export const viewCheck = ({ getState, dispatch }: StoreAccess): ViewCheck => ({
  isDue() {
    const { isViewingAsUserId, viewAsLoading, viewAsError } = getState().user;
    return Boolean(isViewingAsUserId || viewAsLoading || viewAsError);
  },
  run: oncePerSession(async () => {
    const { config, auth } = getState();
    const { app_id: appId, app_version: appVersion } = config;
    const member = await getApi(config).getMember('me', appId ?? '', appVersion ?? '', auth.token).promise;
    const { userObject, restoreUser, viewAsLoading } = getState().user;
    const isMember = (other: typeof userObject) => String(member.id) === String(other?.id);
    if (isMember(userObject)) return;
    dispatch(makeAction(ActionTypes.UPDATE_VIEW_AS_SESSION_LOADING, {}));
    dispatch(isMember(restoreUser) ? viewAsRestoreSuccess() : viewAsSwitchSuccess(member));
    if (!viewAsLoading) tell(t('viewAs:changed', { name: member.name }));
  }),
});
