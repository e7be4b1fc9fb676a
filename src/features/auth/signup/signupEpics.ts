/*
 * Loads the sign-up form and carries a filled-in one to an account. Without a purchase,
 * SIGNUP_REQUESTED goes straight to signup, which registers the member or signs in a provider's
 * account. With one, signupVerification first has the data checked and stores the result as
 * signupData; PURCHASE_SUCCESS later makes signup take it up again. The workers catch their own
 * failures and return actions, so the epics just pass these on. Leaving the form cuts off a
 * running sign-up.
 */
import { concat, defer, EMPTY, filter, map, merge, mergeMap, of } from 'rxjs';

import { errorToAction, messageToShow, messageToStore, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { loadProductsForRegisterProductScreen } from '@/kits/purchases/data/purchaseActions';
import { readyProductRoute } from '@/kits/purchases/data/readyProductRoute';
import type { SocialLoginResult } from '@/kits/session/sessionActions';
import * as actions from '@/kits/session/sessionActions';
import { type SignInAnswer, toTokenRecord } from '@/kits/session/tokens';
import { dialogs } from '@/platform/dialogs';
import type { FormBody } from '@/platform/http/types';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { on, unlessLeft } from '@/store/requests';
import { isCodeVerificationEnabled, REGISTER_FLOW } from '@/store/site/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';

import { type Follow, runRequests } from '../abandonable';
import { keepPassword } from '../heldPassword';
import { getRequests, loginProcess, socialLoginRequiredProcess } from '../signIn';
import { readPart, withParts } from './getFormData';
import type { SignupAnswer, SignupState } from './signupSlice';

/** The site's form. It may differ for whoever signs up next. */
export const loadSignupFields = createEpic({
  // An explicit request is followed as it is; a sign-out asks for the form again unless the
  // sandbox is on.
  trigger: (action: AnyAction) =>
    isAction(action, 'SIGNUP_FIELDS_FETCH_REQUEST') ||
    (isAction(action, 'LOGOUT_SUCCESS') && !getExternalCodeSetup().appInitialisationApi.sandboxEnabled),
  loadingActionBuilder: actions.signupFieldsFetchLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getSignupFields(),
  successActionBuilder: (_action, fields) => actions.signupFieldsFetchSuccess(fields),
  errorActionBuilder: error => errorToAction(error, actions.signupFieldsFetchFail),
});

/** A form to send, or one that the site has checked and whose product is bought. */
type Request = Omit<ActionOf<'SIGNUP_REQUESTED'>, 'type'> & { fromPurchase?: boolean };
/**
 * Does the requests of one sign-up and resolves to the actions for the store. An empty list means
 * that the worker has already dispatched what was needed.
 */
type Work = (
  request: Request,
  store: StoreAccess,
  dependencies: Dependencies,
  follow: Follow,
) => Promise<AnyAction[]>;

const refusedFields = 'bp_rest_register_errors'; // comes with the status of success

/**
 * One text for all refused fields, with a blank line between them and a line break in front. The
 * names of the fields are lost here, so code that needs them has to look at the message before.
 */
const refusalOf = ({ message }: SignupAnswer) =>
  `\n${Object.values(message ?? {})
    .map(text => messageToStore({ message: text }))
    .join('\n\n')}`;

/**
 * Reads the configuration at the time of the call, so each request uses the one then in the store.
 */
const callsOf = (store: StoreAccess, { getApi }: Dependencies) => {
  const { config } = store.getState();
  return { api: getApi(config), appId: config.app_id ?? '', version: config.app_version ?? '' };
};

/** An account made with a provider's is signed in at once. */
const signUpAndIn: Work = async ({ data, isSocial, fromPurchase }, store, dependencies, follow) => {
  const { api, appId, version } = callsOf(store, dependencies);
  const { settings } = store.getState();
  try {
    // A function, so that nothing is sent until it is called. A provider's login goes to
    // socialLogin; a form that completes such an account goes to register.
    const ask = () =>
      isSocial
        ? follow(api.socialLogin(data as SocialLoginResult, appId, version))
        : follow(api.register(data as FormBody, appId, version));
    // After a purchase the data is no form: the check has already stored the site's answer, with
    // its tokens, as signupData. Asking again would repeat a registration that is done.
    const answer: SignInAnswer = fromPurchase ? (data as SignInAnswer) : await ask();
    if (!answer.data) throw new Error('Invalid authData');
    const tokens = toTokenRecord(answer.data);
    if (!tokens.access_token) throw answer.data; // its words say why
    const requests = getRequests(tokens, appId);
    // The session is fetched with the new token before loginProcess runs. If the member leaves in
    // between, nobody has been signed in yet.
    const session = await follow(api.batchRequest({ requests }, tokens.access_token));
    loginProcess({ auth: answer, data: session }, store.dispatch, settings);
    return [actions.signupSuccess(answer)];
  } catch (error) {
    // A provider's account that lacks fields is no failure: the store is told what to ask for, and
    // the form goes on from there.
    if (socialLoginRequiredProcess(error, store.dispatch)) return [];
    return [errorToAction(error, actions.signupFailure)];
  }
};

/** Says that the account is there, and leads on to its activation or to the sign-in. */
function congratulate(
  account: { email: string; password: string; fromPurchase?: boolean },
  store: StoreAccess,
  { navigationService, t }: Dependencies,
) {
  const { email, password, fromPurchase } = account;
  const state = store.getState();
  // Just a plain false leads to the code screen; any other answer sends the member to the sign-in,
  // with the texts that end in WP.
  const needsCode = isCodeVerificationEnabled(state) && isPlatformDisabled(state.settings.settings) === false;
  const kind = needsCode ? '' : 'WP';
  const goOn = () => {
    // Kept before navigating, so that it is there when the code screen opens, and kept apart from
    // the route's params. The way to the sign-in screen needs none.
    if (needsCode) keepPassword(password);
    // With initial set to false the stack keeps its first screen underneath, so there is something
    // to go back to.
    const next = needsCode
      ? { screen: 'CodeVerificationScreen', params: { code: '', email, fromPurchase } }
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

/**
 * Makes an account from the form but signs nobody in. A refusal can arrive in an answer that
 * succeeded, so the body has to be read before the outcome is known.
 */
const signUp: Work = async ({ data, fromPurchase }, store, dependencies, follow) => {
  const { api, appId, version } = callsOf(store, dependencies);
  const form = data as FormBody;
  try {
    const answer = await follow(api.register(form, appId, version));
    const body = answer.data as SignupAnswer;
    // After a purchase the raw message goes on, because keepPaid looks for signup_email in it.
    // Otherwise it is turned into text at once.
    if (body.code === refusedFields)
      return [actions.signupFailure(fromPurchase ? body.message : refusalOf(body))];
    // Someone who has paid isn't at the form, where such a refusal would be shown, so it is thrown
    // and becomes a failure for keepPaid to explain.
    if (fromPurchase && body.code && !body.success) throw body as Error;
    // Another code is a refusal too; the form tells of it.
    if (body.success || !body.code) {
      // The address is the one the site stored; the password comes from the form that was sent.
      const email = body.data?.user_email ?? '';
      congratulate({ email, password: readPart(form, 'signup_password'), fromPurchase }, store, dependencies);
    }
    return [actions.signupSuccess(answer)];
  } catch (error) {
    return [errorToAction(error, actions.signupFailure)];
  }
};

/** The purchase that belongs to a sign-up is made: now the account is. Nothing is left of the form after a restart. */
function boughtRequest({ purchase }: ActionOf<'PURCHASE_SUCCESS'>, store: StoreAccess): Request | undefined {
  const { signupData, isSocial } = store.getState().signup;
  if (!signupData) return undefined;
  // A form gets the order's id as one more part, which ties the purchase to the account. A
  // provider's answer has no form and goes on unchanged.
  const data = 'form' in signupData ? withParts(signupData, { iap_order_id: purchase.order_id }) : signupData;
  return { data, isSocial, isSocialLoginWithRequiredFields: false, fromPurchase: true };
}

/**
 * Whoever has paid reads what went wrong on the page of the product, far from the form, and tries again there: what the
 * site has checked stays.
 */
function keepPaid(
  outgoing: AnyAction[],
  { signupData, signupEmail, isSocial }: SignupState,
  { t }: Dependencies,
): AnyAction[] {
  // Without a failure the actions pass through untouched, and no alert is shown.
  const failure = outgoing.find(action => isAction(action, 'SIGNUP_FAILURE'));
  if (!failure) return outgoing;
  const { errorCode } = failure;
  const message = errorCode as SignupAnswer['message'];
  // A refusal of fields arrives as an object keyed by field, other errors as something else. With
  // { signup_email: … } the advice is the one about the address; with another field it is the
  // general one.
  const isRefused = typeof message === 'object';
  const reasonOf = () => {
    // A lost connection doesn't tell whether the site got the request, so the text says that the
    // account may exist.
    if (errorCode === NO_INTERNET_ERROR_CODE) return t('signup:mayBeMade');
    return (isRefused ? refusalOf({ message }) : messageToShow(errorCode, t)).trim();
  };
  // An earlier try may have made the account, whose answer got lost.
  const wayOn = isRefused && message.signup_email ? 'signup:paidAddressMessage' : 'signup:paidMessage';
  dialogs.alert(t('signup:failModalTitle'), `${reasonOf()}\n\n${t(wayOn)}`);
  // Put after the failure, so that the store ends up with the checked data again and the next try
  // finds it.
  const kept = actions.signupVerificationSuccess(signupData, signupEmail ?? undefined, isSocial, false, true);
  return [...outgoing, kept];
}

/**
 * Takes requests from two sources, a form sent directly and a purchase made together with a
 * sign-up, and treats them alike from then on.
 */
export const signup: Epic = (all, store, dependencies) =>
  merge(
    all.pipe(filter(on('SIGNUP_REQUESTED'))),
    all.pipe(
      filter(on('PURCHASE_SUCCESS', ({ withSignup }) => withSignup)),
      map(action => boughtRequest(action, store)),
    ),
  ).pipe(
    mergeMap(request => {
      // A purchase for which no form is left can't make an account, and is reported as a failure.
      if (!request) return of(actions.signupFailure());
      // Offline nothing is dispatched, so a form that was checked earlier stays in the store for
      // another try.
      if (!store.getState().network.online) {
        dialogs.alert(dependencies.t('login:offlineTitle'), dependencies.t('signup:offlineMessage'));
        return EMPTY;
      }
      const work = request.isSocial || request.isSocialLoginWithRequiredFields ? signUpAndIn : signUp;
      // Read before signupInProcess goes out, so keepPaid gets the checked form as it was when
      // this try began.
      const { signup: checked } = store.getState();
      // Deferred, so that the first request starts after signupInProcess has reached the store and
      // not while the stream is being put together.
      const outcome = defer(() => runRequests(follow => work(request, store, dependencies, follow))).pipe(
        map(outgoing => (request.fromPurchase ? keepPaid(outgoing, checked, dependencies) : outgoing)),
      );
      // SIGNUP_EXIT ends the work, and so does a LOGIN_REQUEST: a late answer must not sign in
      // someone who has left or is signing in another way.
      return unlessLeft(
        actions.signupExit,
        'SIGNUP_EXIT',
        'LOGIN_REQUEST',
      )(concat(of(actions.signupInProcess()), outcome.pipe(mergeMap(outgoing => outgoing))), all);
    }),
  );

type Check = ActionOf<'SIGNUP_VERIFICATION_REQUESTED'>;

/**
 * Resolves to actions like the workers above. A plain form is just looked at by the site, whereas
 * a provider's account is really registered or logged in here.
 */
async function check(request: Check, store: StoreAccess, dependencies: Dependencies): Promise<AnyAction[]> {
  const { data, signupEmail, isSocial, isSocialLoginWithRequiredFields: completes } = request;
  const { api, appId, version } = callsOf(store, dependencies);
  try {
    let checked = data;
    if (isSocial) {
      const answer = completes
        ? await api.register(data as FormBody, appId, version).promise
        : await api.socialLogin(data as SocialLoginResult, appId, version).promise;
      const { login_type: type } = (answer.data ?? {}) as { login_type?: string };
      // Called for its error, not its result: a refusal has to surface with its own words before
      // the login type is judged.
      toTokenRecord(answer.data); // a refusal says why
      // A provider's account that already existed answers with another type. It is stopped here,
      // before a membership is bought for a sign-up that isn't one.
      if (type !== 'register') throw new Error(dependencies.t('signup:loginTypeRegistered'));
      // The answer takes the place of the data, and signUpAndIn later reads the tokens from it
      // instead of asking again.
      checked = answer;
    } else {
      const answer = (await api.verifySignup(data as FormBody).promise) as SignupAnswer;
      if (answer.code === refusedFields) return [actions.signupFailure(refusalOf(answer))];
      // A code alone is no refusal: an answer that has one but also reports success goes on.
      if (answer.code && !answer.success) throw answer as Error;
    }
    // When buying comes after the form, the products are asked for first and the checked data is
    // stored second.
    const isAfter = request.whenToBuyOnRegister === REGISTER_FLOW.AFTER;
    return [
      ...(isAfter ? [loadProductsForRegisterProductScreen()] : []),
      actions.signupVerificationSuccess(checked, signupEmail, isSocial, false, true),
    ];
  } catch (error) {
    if (socialLoginRequiredProcess(error, store.dispatch)) return [];
    return [errorToAction(error, actions.signupFailure)];
  }
}

/** Before a membership is bought the site looks at the form, without making the account. */
export const signupVerification: Epic = (all, store, dependencies) =>
  all.pipe(
    filter(on('SIGNUP_VERIFICATION_REQUESTED')),
    mergeMap(request =>
      concat(
        of(actions.signupVerificationInProcess()),
        defer(() => check(request, store, dependencies)).pipe(mergeMap(outgoing => outgoing)),
        defer(() => {
          // Runs after the check's own actions have gone out. Read any earlier, the state wouldn't
          // hold the signupData that this check has just stored.
          const { signup: checked, inAppPurchases } = store.getState();
          const ready = inAppPurchases.purchasing.readyForPurchasing;
          const isAfter = request.whenToBuyOnRegister === REGISTER_FLOW.AFTER;
          // A product that was chosen beforehand leads straight to its page. When buying comes
          // after, it is chosen later, so this step doesn't navigate.
          if (checked.signupData && ready && !isAfter)
            dependencies.navigationService.navigate(readyProductRoute(ready));
          return EMPTY;
        }),
      ),
    ),
  );
