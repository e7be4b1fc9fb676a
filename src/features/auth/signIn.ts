/*
 * Signs a member in and fills the store for the new session. `login` first gets the tokens, then
 * uses them to fetch member, settings and menu in one batch; in a network of sites it looks up the
 * member's first site in between. `loginProcess` stores the answers and announces the session
 * last. Errors from either path end in `failureProcess`, which leads on to the sign-up or reports
 * a failure.
 */
import { objectValidation } from '@/api/validators';
import { getErrorCode, messageToShow, messageToStore } from '@/common/errors';
import { fromPhp } from '@/common/records';
import type { Translate } from '@/common/text';
import {
  loginFailure,
  loginRequest,
  loginSuccess,
  signupFieldsSocialLogin,
  type SocialLoginResult,
} from '@/kits/session/sessionActions';
import { type SignInAnswer, toTokenRecord } from '@/kits/session/tokens';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import type { SignupFieldRecord } from '@/records/auth';
import type { BatchAnswerRecord, BatchRequestBody } from '@/records/common';
import type { MenuRecord, SettingsRecord } from '@/records/settings';
import type { AppDispatch, Thunk } from '@/store/epic';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { menuSettingsLoadingSuccess } from '@/store/site/menu';
import { settingsLoadingFailure, settingsLoadingSuccess, type SettingsState } from '@/store/site/settings';
import { shouldSettingsResetState } from '@/store/site/settingsChange';
import { sitesLoadingSuccess } from '@/store/site/sites';

import { toSignedInMember, type UserAnswer } from './memberRecord';

/**
 * `isSocial` tells the two kinds apart and picks the API call in `login`. It is optional for a
 * password, so a plain name and password will do.
 */
export type Credentials =
  | { username: string; password: string; isSocial?: false }
  | (SocialLoginResult & { isSocial: true });

export interface RunningRequest<R = unknown> {
  request: Promise<R>;
  cancel(): void;
}

/** For a request that isn't made because its like is running. */
export const noRequest = (): RunningRequest => ({ request: Promise.resolve(), cancel: () => {} });

export const sayOffline = (t: Translate) => dialogs.alert(t('login:offlineTitle'), t('login:offlineMessage'));

/** What a new session needs, in the order in which `loginProcess` takes the answers. */
export const getRequests = (
  member: { user_id: number },
  appId: string | null,
): BatchRequestBody['requests'] => [
  { method: 'GET', path: `/wp/v2/users/${member.user_id}` },
  { method: 'GET', path: `/fenwix-app/core/v1/settings/${appId}?_embed=true` },
  { method: 'GET', path: `/fenwix-app/core/v1/menu/${appId}` },
];

/** Puts the answers into the store; fails with the body of the first request that the site refused. */
export function loginProcess(
  { auth, data }: { auth: SignInAnswer; data: BatchAnswerRecord },
  dispatch: AppDispatch,
  before: SettingsState,
): true {
  // The batch as a whole can succeed while a part is refused. With the statuses 200, 200, 500 the
  // menu's body is thrown, and neither member nor settings reach the store.
  const refused = data.responses.find(({ status }) => status !== 200);
  if (refused) {
    dispatch(settingsLoadingFailure(messageToStore(refused.body)));
    throw refused.body;
  }
  // The order is that of `getRequests`. The cast hides a mismatch from the compiler, so change
  // both together.
  const [user, settings, menu] = data.responses.map(({ body }) => body) as [
    UserAnswer,
    SettingsRecord,
    MenuRecord,
  ];
  dispatch(menuSettingsLoadingSuccess(menu));
  // Compares with the settings held when the sign-in began, to decide whether the new ones reset
  // the state.
  dispatch(settingsLoadingSuccess(settings, shouldSettingsResetState(before.settings, settings)));
  dispatch(loginSuccess(auth, toSignedInMember(user)));
  return true;
}

/**
 * What a thrown value may look like. It can be anything, null included, so each part is optional.
 */
type Refusal = {
  code?: string;
  message?: string;
  response?: unknown;
  required_field?: SignupFieldRecord[];
  prefill_fields?: Record<string, string>;
} | null;

/** Whether the site asks for more about a provider's account; then the sign-up goes on from there. */
export function socialLoginRequiredProcess(error: unknown, dispatch: AppDispatch): boolean {
  const {
    response,
    required_field: fields = [],
    prefill_fields: known,
    message,
  } = (error ?? {}) as NonNullable<Refusal>;
  // Both conditions count: an error without fields to fill in is an ordinary refusal and goes on
  // to `loginFailure`.
  if (response !== 'error' || fields.length === 0) return false;
  dispatch(signupFieldsSocialLogin(fields, fromPhp(known) as Record<string, string>, message));
  return true;
}

function failureProcess(error: unknown, dispatch: AppDispatch, t: Translate): false | undefined {
  // Undefined means that the sign-up takes over, false that the sign-in was refused; callers can
  // tell them apart.
  if (socialLoginRequiredProcess(error, dispatch)) return undefined;
  dispatch(loginFailure(getErrorCode(error), messageToShow(error, t)));
  return false;
}

/** Signs in, loads member, settings and menu with the new token, and only then announces the session. */
export const login =
  (credentials: Credentials): Thunk<RunningRequest | undefined> =>
  (dispatch, getState, { buildConfig, getApi, t }) => {
    // Read once, before `loginRequest`; `loginProcess` later gets these settings as the state
    // before the sign-in.
    const state = getState();
    const { auth, config, network, settings } = state;
    if (!network.online) {
      sayOffline(t);
      return undefined;
    }
    if (auth.isFetching) return noRequest();
    dispatch(loginRequest());
    const api = getApi(config);
    const appId = config.app_id ?? '';
    // The request starts here, ahead of the choice between the two paths, and both wait for this
    // one promise.
    const signIn = credentials.isSocial
      ? api.socialLogin(credentials, appId, buildConfig.app_version)
      : api.login(credentials, appId, buildConfig.app_version);
    const fail = (error: unknown) => failureProcess(error, dispatch, t);

    const onSingleSite = async () => {
      const answer = await signIn.promise;
      const tokens = toTokenRecord(answer.data);
      const data = await api.batchRequest({ requests: getRequests(tokens, appId) }, tokens.access_token);
      return loginProcess({ auth: answer, data }, dispatch, settings);
    };
    /** The member's first site of the network answers for all until one is chosen. */
    const onNetwork = async () => {
      const answer = await signIn.promise;
      const tokens = toTokenRecord(answer.data);
      const { app_version: version } = buildConfig;
      const sites = await api.getFenwixAppSites(tokens.access_token, appId, version, tokens.user_id);
      const [first] = sites;
      // Returns normally instead of throwing, so `fail` doesn't report a second failure.
      if (!first) return void dispatch(loginFailure('no_sites', t('login:no_sites')));
      dispatch(sitesLoadingSuccess(sites));
      // Goes to the chosen site's own address and not to the configured one, hence the full URL
      // and the explicit token.
      const { data } = await api.customRequest<BatchAnswerRecord>(
        `${first.siteurl}/wp-json/fenwix-app/v1/batch`,
        'post',
        { requests: getRequests(tokens, appId) },
        objectValidation,
        { appid: appId, appversion: version, accessToken: tokens.access_token, appplatform: device.os },
        true,
      );
      return loginProcess({ auth: answer, data }, dispatch, settings);
    };

    if (isFeatureEnabled(state)(Features.MULTISITE)) {
      // The caller gets no promise and learns the outcome from the store; `fail` still takes every
      // rejection on the way.
      void onNetwork().catch(fail);
      return undefined;
    }
    // Resolves to true, false or undefined, also on failure. `cancel` belongs to the request for
    // the tokens, not to the batch that follows.
    return { request: onSingleSite().catch(fail), cancel: signIn.cancel };
  };
