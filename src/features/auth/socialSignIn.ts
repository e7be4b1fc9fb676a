/*
 * Turns a request to sign in with a provider's result into calls to the site and the actions that
 * report their outcome. The epic lets a request through while no sign-in is being fetched and the
 * phone is online, announces the start, then emits what the run resolves with. That is either the
 * settings followed by the success, or a single failure. The tokens from the first answer open the
 * calls for the user and the member.
 */
import { concat, defer, EMPTY, filter, mergeMap, of } from 'rxjs';

import {
  socialLoginExit,
  socialLoginFailure,
  socialLoginInProcess,
  type SocialLoginResult,
  socialLoginSuccess,
} from '@/kits/session/sessionActions';
import { toTokenRecord } from '@/kits/session/tokens';
import { type AnyAction, isAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { unlessLeft } from '@/store/requests';
import { settingsLoadingSuccess } from '@/store/site/settings';
import { shouldSettingsResetState } from '@/store/site/settingsChange';

import { type Follow, runRequests } from './abandonable';
import { sayOffline } from './signIn';

type SiteError = { code?: string; message?: string; data?: object } | null;

/**
 * The code and message are passed on only when `data` has at least one key. With `{ code: 'x',
 * data: {} }`, as with null, the failure goes out without arguments.
 */
const refusedByPlugin = (error: SiteError) =>
  error?.data && Object.keys(error.data).length > 0
    ? socialLoginFailure(error.code, error.message)
    : socialLoginFailure();

/**
 * An Error is reported as 'default' with an empty message even when it has a code, and so is null.
 */
const refusedBySite = (error: SiteError) =>
  error?.code && !(error instanceof Error) // without an answer it is the transport's
    ? socialLoginFailure(error.code, error.message)
    : socialLoginFailure('default', '');

async function signIn(
  args: SocialLoginResult,
  store: StoreAccess,
  { getApi }: Dependencies,
  follow: Follow,
): Promise<AnyAction[]> {
  const { config } = store.getState();
  const [appId, version] = [config.app_id ?? '', config.app_version ?? ''];
  const api = getApi(config);
  let answer;
  let tokens;
  try {
    answer = await follow(api.socialLogin(args, appId, version));
    tokens = toTokenRecord(answer.data);
  } catch (error) {
    return [refusedByPlugin(error as SiteError)];
  }
  // Nothing reaches the store until the user, the member and the settings are all there, so a
  // failure at the last call signs nobody in.
  try {
    const { user_id: id, access_token: token } = tokens;
    const user = await follow(api.getUser(id, appId, version, token));
    const member = await follow(api.getMember(user.id, appId, version, token));
    const settings = await follow(api.loadSettings(appId));
    return [
      settingsLoadingSuccess(
        settings,
        shouldSettingsResetState(store.getState().settings.settings, settings),
      ),
      socialLoginSuccess(answer, { ...user, ...member }, args.service),
    ];
  } catch (error) {
    return [refusedBySite(error as SiteError)];
  }
}

/** Signs in with a provider's result, from the screens that finish such a sign-in. */
export const socialLogin: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(action => isAction(action, 'SOCIALLOGIN_REQUESTED')),
    filter(() => !store.getState().auth.isFetching),
    mergeMap(({ args }) => {
      if (!store.getState().network.online) {
        sayOffline(dependencies.t);
        return EMPTY;
      }
      // Deferred, so that the first call leaves only after `concat` has emitted the action that
      // marks the sign-in as in process.
      const outcome = defer(() => runRequests(follow => signIn(args, store, dependencies, follow)));
      return unlessLeft(
        socialLoginExit,
        'SIGNUP_EXIT',
        'LOGIN_REQUEST',
      )(concat(of(socialLoginInProcess()), outcome.pipe(mergeMap(outgoing => outgoing))), actions);
    }),
  );
