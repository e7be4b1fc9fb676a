import { messageToShow } from '@/common/errors';
import type { BuildConfig } from '@/config/build/types';
import { t } from '@/config/languages/i18n';
import { logoutFailure, logoutRequest, logoutSuccess } from '@/kits/session/sessionActions';
import { facebook, google } from '@/platform/signIn';
import type { Thunk } from '@/store/epic';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import { noRequest, type RunningRequest } from './signIn';

/** What the site knows this phone by, once it has registered for push messages. */
const deviceOf = (state: RootState) =>
  (state as { firebase?: { secretKey?: string | null; uuid?: string | null } }).firebase;

/** After a restart of the app the kits don't know it yet. */
async function leaveProvider(service: string, { social_login: ids }: BuildConfig): Promise<void> {
  try {
    if (service === 'facebook') {
      facebook.initialise(ids?.facebook_id ?? '');
      facebook.logOut();
    }
    if (service === 'google' && (await google.isSignedIn())) {
      google.configure({ offlineAccess: false, iosClientId: ids?.google_ios_id });
      await google.signOut();
    }
  } catch {
    // The session on the site has ended; the provider's own is a matter between it and the member.
  }
}

/** A session that is over ends here, whatever the site answers; else a refused sign-out leaves the member signed in. */
export const logout =
  (isOver = false): Thunk<RunningRequest> =>
  (dispatch, getState, { getApi, buildConfig }) => {
    const state = getState();
    const { auth, config } = state;
    if (auth.isLoggingOut) return noRequest();
    dispatch(logoutRequest(isOver));
    const device = deviceOf(state);
    const { promise, cancel } = getApi(config).logout({
      refresh_token: auth.refreshToken,
      secret_key: device?.secretKey,
      uuid: device?.uuid,
    });
    const end = async (isHeard: boolean) => {
      await leaveProvider(auth.service, buildConfig);
      dispatch(logoutSuccess(isHeard));
      return true;
    };
    const request = promise.then(
      () => end(!isOver),
      async (error: { code?: string; message?: string } | null) => {
        const { code, message } = error ?? {};
        if (isOver || code === 'rest_not_logged_in') return end(false);
        // Such a session is over, too: the next member on the phone must find nothing of it.
        const hasEnded = code === 'invalid_auth_token' && (await end(false));
        dispatch(code ? logoutFailure(code, message) : logoutFailure());
        if (!hasEnded) tell(messageToShow(error, t), 'error'); // else the phone is handed on signed in
        return hasEnded;
      },
    );
    return { request, cancel };
  };
