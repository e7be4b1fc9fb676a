import { catchError, concat, defer, EMPTY, filter, from, map, mergeMap, type Observable, of } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import type { TokenRenewal } from '@/api/decorators/headers';
import { getApi } from '@/api/getApi';
import { getSiteStatus, isFinalRefusal } from '@/common/errors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { validateTokenFailure } from '@/kits/session/sessionActions';
import { decodeToken, isTokenValid } from '@/kits/session/tokens';
import { type AnyAction, isAction } from '@/store/actions';
import type { Emission, Epic, StoreAccess } from '@/store/epic';
import { validateTokenLoading, validateTokenSuccess } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import type { RunningRequest } from './signIn';
import { logout } from './signOut';

type Tokens = { access_token: string; refresh_token: string };

let running: { refreshToken: string; answer: Promise<Tokens> } | undefined;

/** New by the site's clock and yet run out by the phone's: of such a token only the site can say when it ends. */
let bornLate: string | undefined;

/**
 * Some proxies and plugins answer in the site's place, with the status of success, or with what it said long ago. A phone's
 * clock may be weeks ahead: there, too, new tokens last longer than those before.
 */
function checked(tokens: Tokens, former: string): Tokens {
  const { exp = 0 } = decodeToken(tokens.refresh_token);
  const isNews = exp > 0 && exp >= (decodeToken(former).exp ?? 0);
  if (!isNews && !isTokenValid({ exp })) throw new Error('These tokens have run out.');
  if (!isTokenValid(decodeToken(tokens.access_token))) bornLate = tokens.access_token;
  return tokens;
}

/** Sites that renew the refresh token accept it once: whoever asks again gets the answer under way. */
function renew(api: AxiosApi, refreshToken: string): Promise<Tokens> {
  if (running?.refreshToken === refreshToken) return running.answer;
  const answer = api.resetToken(refreshToken).promise.then(tokens => checked(tokens, refreshToken));
  const own = { refreshToken, answer };
  running = own;
  const end = () => {
    if (running === own) running = undefined;
  };
  answer.then(end, end);
  return answer;
}

/** Only the site itself can end a session, in a record of its own: a lost or spoilt answer says nothing about it. */
const endsSession = (error: unknown): boolean =>
  typeof (error as { code?: unknown } | null)?.code === 'string' && [401, 403].includes(getSiteStatus(error));

/** A demonstration site has no session of its own until it has been made. */
function isSandboxWaiting(state: RootState): boolean {
  const { sandbox } = state as { sandbox?: { sessionId?: string; creating?: boolean } };
  return (
    getExternalCodeSetup().appInitialisationApi.sandboxEnabled &&
    (!sandbox?.sessionId || Boolean(sandbox.creating))
  );
}

/** Renews the session's tokens; one that the site doesn't renew any more ends. */
export const checkForTokenValidation = (api: AxiosApi, store: StoreAccess): Observable<Emission> =>
  defer((): Observable<Emission> => {
    const state = store.getState();
    const { isLoggedIn, token, refreshToken } = state.auth;
    if (isSandboxWaiting(state) || !isLoggedIn) return EMPTY;
    const isAccessValid = isTokenValid(decodeToken(token));
    // When both have, the site has the last word: it may be the phone's clock that is wrong.
    const isRefreshValid = isTokenValid(decodeToken(refreshToken));
    if (!isRefreshValid && isAccessValid) return EMPTY;
    // Tokens that arrive after a sign-out must neither bring the session back nor replace the next one's.
    const isSameSession = () => {
      const { auth } = store.getState();
      return auth.isLoggedIn && auth.refreshToken === refreshToken;
    };
    const answer = defer(() => renew(api, refreshToken ?? '')).pipe(
      filter(isSameSession),
      map(tokens => validateTokenSuccess(tokens)),
      catchError((error: unknown) => {
        if (!isSameSession()) return EMPTY;
        const isOver = endsSession(error) || (!isRefreshValid && isFinalRefusal(error));
        return of(isOver ? logout(true) : validateTokenFailure(error));
      }),
    );
    return concat(of(validateTokenLoading()), answer);
  }).pipe(catchError(() => from([logout(true)])));

/** The site has said that it no longer accepts the session. */
export const validateToken: Epic = (actions, store) =>
  actions.pipe(
    filter(action => isAction(action, 'VALIDATE_TOKEN') && !store.getState().auth.refreshingToken),
    mergeMap(() => checkForTokenValidation(getApi(store.getState().config), store)),
  );

function hasRunOut({ auth }: RootState): boolean {
  if (!auth.isLoggedIn || auth.token === bornLate) return false;
  try {
    return !isTokenValid(decodeToken(auth.token)) && isTokenValid(decodeToken(auth.refreshToken));
  } catch {
    return false; // The next check ends such a session.
  }
}

let renewal: Promise<void> | undefined;

/**
 * What requests of a member wait for. `due` gives nothing while the access token is good; else it resolves with a new
 * one in the store, and rejects without: the site would take whoever asks with the old one for a guest.
 */
export const tokenRenewal = ({ getState, dispatch }: StoreAccess): TokenRenewal => ({
  due() {
    if (!hasRunOut(getState())) return undefined;
    const renewNow = async () => {
      let outcome: unknown;
      const check = checkForTokenValidation(getApi(getState().config), { getState, dispatch });
      await check.forEach(emission => {
        outcome = dispatch(emission as AnyAction);
      });
      if (isAction(outcome, 'VALIDATE_TOKEN_FAILURE')) throw outcome.error;
      await (outcome as Partial<RunningRequest> | undefined)?.request; // of the sign-out, when the session is over
    };
    renewal ??= renewNow().finally(() => {
      renewal = undefined;
    });
    return renewal;
  },
  underWay: () => running?.answer,
});
