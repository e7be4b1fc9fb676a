/*
 * Answers GOOGLE_LOGIN_REQUESTED with a session: Google gives the account, tokenUrl takes it and
 * returns an access token, and that token fetches the member. The actions leave through emit,
 * which the epic ties to the Observable it builds for each request. Errors up to the token end in
 * fail, while a member who can't be fetched still counts as signed in.
 */
import { filter, from, mergeMap, Observable } from 'rxjs';

import { messageToStore } from '@/common/errors';
import { socialLoginInProcess, socialLoginSuccess } from '@/kits/session/sessionActions';
import { getUserFailure, getUserSuccess } from '@/kits/session/userActions';
import { google } from '@/platform/signIn';
import { type AnyAction, isAction, makeAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';

import { leaveGoogle, toGoogleScopes } from './social/kits';

interface GoogleRequest {
  config?: Parameters<typeof google.configure>[0];
  tokenUrl: string; // of the customer's site: turns a Google account into a session
  errorCallBack?: (error: unknown) => void;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    GOOGLE_LOGIN_REQUESTED: GoogleRequest;
  }
}

/**
 * The cast to this type goes through unknown, so the compiler doesn't compare these fields with
 * the library's own.
 */
interface Account {
  id: string;
  name: string;
  email: string;
  givenName?: string;
  familyName?: string;
  photo?: string;
}

/**
 * Stands in when the request brings no config; a given one replaces it whole, nothing is merged.
 */
const usualConfig = {
  offlineAccess: false,
  scopes: toGoogleScopes('plus.login', 'plus.me', 'userinfo.email'),
};

async function signIn(
  { config: options = usualConfig, tokenUrl, errorCallBack }: GoogleRequest,
  emit: (action: AnyAction) => void,
  store: StoreAccess,
  { getApi }: Dependencies,
) {
  // The failure action goes out even if the callback throws; the throw then rejects signIn and
  // reaches the error branch of the epic.
  const fail = (error: unknown) => {
    try {
      errorCallBack?.(error);
    } finally {
      emit(makeAction('SOCIALLOGIN_FAILURE', {}));
    }
  };
  const { config } = store.getState();
  const api = getApi(config);
  let answer;
  try {
    google.configure(options);
    await google.hasPlayServices(true);
    await leaveGoogle(); // else it takes whoever was here last
    const { data: result } = await google.signIn();
    if (!result) throw new Error('cancelled');
    const account = result.user as unknown as Account;
    emit(socialLoginInProcess());
    answer = await api.customRequest<{ access_token?: string; user_id: number }>(tokenUrl, 'post', {
      username: account.name,
      email: account.email,
      password: account.id,
      first_name: account.givenName,
      last_name: account.familyName,
      avatarUrl: account.photo,
      data: result,
    });
  } catch (error) {
    return fail(error);
  }
  const { status, data } = answer;
  // A 200 without a token fails too, and the callback then gets the whole answer instead of an
  // Error.
  if (status !== 200 || !data.access_token) return fail(answer);
  const [appId, version] = [config.app_id ?? '', config.app_version ?? ''];
  // Both outcomes become an action, so a failed fetch doesn't reject and keep the session from
  // opening.
  const member = await api.getMember(data.user_id, appId, version, data.access_token).then(
    record => getUserSuccess(record),
    (error: unknown) => getUserFailure(messageToStore(error)),
  );
  emit(socialLoginSuccess(answer, { ...data, id: data.user_id }, 'google'));
  emit(member);
  return undefined;
}

/** For customers' code whose site makes sessions of Google accounts by itself. */
export const googleLogin: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(action => isAction(action, 'GOOGLE_LOGIN_REQUESTED')),
    mergeMap(
      request =>
        new Observable<AnyAction>(subscriber => {
          const run = signIn(request, action => subscriber.next(action), store, dependencies);
          const task = from(run).subscribe({
            error: fault => subscriber.error(fault), // the customer's callback threw
            complete: () => subscriber.complete(),
          });
          // The promise itself can't be stopped: signIn runs on, but a closed subscriber passes
          // nothing further.
          return () => task.unsubscribe();
        }),
    ),
  );
