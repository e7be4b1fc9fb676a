import { concat, defer, EMPTY, filter, mergeMap, of } from 'rxjs';

import { errorToAction, getErrorMessage } from '@/common/errors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import type { FormBody } from '@/platform/http/types';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { isCodeVerificationEnabled } from '@/store/site/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';

import { type Follow, runRequests, unlessLeft } from '../abandonable';
import type { SocialLoginResult } from '../actions';
import * as actions from '../actions';
import { keepPassword } from '../heldPassword';
import { getRequests, loginProcess, socialLoginRequiredProcess } from '../signIn';
import { type SignInAnswer, toTokenRecord } from '../tokens';
import { readPart } from './getFormData';
import type { SignupAnswer } from './signupSlice';

/** The site's form. It may differ for whoever signs up next. */
export const loadSignupFields = createEpic({
  trigger: (action: AnyAction) =>
    isAction(action, 'SIGNUP_FIELDS_FETCH_REQUEST') ||
    (isAction(action, 'LOGOUT_SUCCESS') && !getExternalCodeSetup().appInitialisationApi.sandboxEnabled),
  loadingActionBuilder: actions.signupFieldsFetchLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getSignupFields(),
  successActionBuilder: (_action, fields) => actions.signupFieldsFetchSuccess(fields),
  errorActionBuilder: error => errorToAction(error, actions.signupFieldsFetchFail),
});

type Request = ActionOf<'SIGNUP_REQUESTED'>;
type Work = (
  request: Request,
  store: StoreAccess,
  dependencies: Dependencies,
  follow: Follow,
) => Promise<AnyAction[]>;

const refusedFields = 'bp_rest_register_errors'; // comes with the status of success

const callsOf = (store: StoreAccess, { getApi }: Dependencies) => {
  const { config } = store.getState();
  return { api: getApi(config), appId: config.app_id ?? '', version: config.app_version ?? '' };
};

/** An account made with a provider's is signed in at once. */
const signUpAndIn: Work = async ({ data, isSocial }, store, dependencies, follow) => {
  const { api, appId, version } = callsOf(store, dependencies);
  const { settings } = store.getState();
  try {
    const answer: SignInAnswer = isSocial
      ? await follow(api.socialLogin(data as SocialLoginResult, appId, version))
      : await follow(api.register(data as FormBody, appId, version));
    if (!answer.data) throw new Error('Invalid authData');
    const tokens = toTokenRecord(answer.data);
    if (!tokens.access_token) throw answer.data; // its words say why
    const requests = getRequests(tokens, appId);
    const session = await follow(api.batchRequest({ requests }, tokens.access_token));
    loginProcess({ auth: answer, data: session }, store.dispatch, settings);
    return [actions.signupSuccess(answer)];
  } catch (error) {
    if (socialLoginRequiredProcess(error, store.dispatch)) return [];
    return [errorToAction(error, actions.signupFailure)];
  }
};

/** Says that the account is there, and leads on to its activation or to the sign-in. */
function congratulate(email: string, password: string, store: StoreAccess, dependencies: Dependencies) {
  const { navigationService, t } = dependencies;
  const state = store.getState();
  const needsCode = isCodeVerificationEnabled(state) && isPlatformDisabled(state.settings.settings) === false;
  const kind = needsCode ? '' : 'WP';
  const goOn = () => {
    if (needsCode) keepPassword(password);
    const next = needsCode
      ? { screen: 'CodeVerificationScreen', params: { code: '', email } }
      : { screen: 'LoginScreen' };
    // By way of their stack: guests who signed up in the sheet are in another one.
    navigationService.navigate({ name: 'Auth', params: { ...next, initial: false } });
  };
  // The store hears of it first: a sheet with the form closes then.
  setTimeout(() => {
    dialogs.alert(t(`signup:successModalTitle${kind}`), t(`signup:successModalText${kind}`), [
      { text: t('signup:successModalOk'), onPress: goOn },
    ]);
  }, 10);
}

const signUp: Work = async ({ data }, store, dependencies, follow) => {
  const { api, appId, version } = callsOf(store, dependencies);
  const form = data as FormBody;
  try {
    const answer = await follow(api.register(form, appId, version));
    const body = answer.data as SignupAnswer;
    if (body.code === refusedFields) {
      const texts = Object.values(body.message ?? {}).map(message => getErrorMessage({ message }));
      return [actions.signupFailure(`\n${texts.join('\n\n')}`)];
    }
    // Another code is a refusal too; the form tells of it.
    if (body.success || !body.code)
      congratulate(body.data?.user_email ?? '', readPart(form, 'signup_password'), store, dependencies);
    return [actions.signupSuccess(answer)];
  } catch (error) {
    return [errorToAction(error, actions.signupFailure)];
  }
};

export const signup: Epic = (all, store, dependencies) =>
  all.pipe(
    filter(action => isAction(action, 'SIGNUP_REQUESTED')),
    mergeMap(request => {
      if (!store.getState().network.online) {
        dialogs.alert('No Connection', 'Kindly go online to sign up.');
        return EMPTY;
      }
      const work = request.isSocial || request.isSocialLoginWithRequiredFields ? signUpAndIn : signUp;
      const outcome = defer(() => runRequests(follow => work(request, store, dependencies, follow)));
      return unlessLeft(
        actions.signupExit,
        'SIGNUP_EXIT',
        'LOGIN_REQUEST',
      )(concat(of(actions.signupInProcess()), outcome.pipe(mergeMap(outgoing => outgoing))), all);
    }),
  );
