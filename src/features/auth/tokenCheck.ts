import { catchError, concat, defer, EMPTY, filter, from, map, mergeMap, type Observable, of } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import { getExternalCodeSetup } from '@/hooks/registry';
import { decodeToken, isTokenValid } from '@/kits/session/tokens';
import type { AnyAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { Epic, StoreAccess, Thunk } from '@/store/epic';
import { validateTokenLoading, validateTokenSuccess } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { logout } from './signOut';

type Tokens = { access_token: string; refresh_token: string };
type Emission = AnyAction | Thunk;

let running: { refreshToken: string; answer: Promise<Tokens> } | undefined;

/** Sites that renew the refresh token accept it once: whoever asks again gets the answer under way. */
function renew(api: AxiosApi, refreshToken: string): Promise<Tokens> {
  if (running?.refreshToken === refreshToken) return running.answer;
  const answer = api.resetToken(refreshToken).promise;
  const own = { refreshToken, answer };
  running = own;
  const end = () => {
    if (running === own) running = undefined;
  };
  answer.then(end, end);
  return answer;
}

/** A demonstration site has no session of its own until it has been made. */
function isSandboxWaiting(state: RootState): boolean {
  const { sandbox } = state as { sandbox?: { sessionId?: string; creating?: boolean } };
  return (
    getExternalCodeSetup().appInitialisationApi.sandboxEnabled &&
    (!sandbox?.sessionId || Boolean(sandbox.creating))
  );
}

/** Renews the session's tokens; one that can't be renewed any more ends. */
export const checkForTokenValidation = (api: AxiosApi, store: StoreAccess): Observable<Emission> =>
  defer((): Observable<Emission> => {
    const state = store.getState();
    const { isLoggedIn, token, refreshToken } = state.auth;
    if (isSandboxWaiting(state) || !isLoggedIn) return EMPTY;
    const isAccessValid = isTokenValid(decodeToken(token));
    if (!isTokenValid(decodeToken(refreshToken))) return isAccessValid ? EMPTY : of(logout());
    // Tokens that arrive after a sign-out must neither bring the session back nor replace the next one's.
    const isSameSession = () => {
      const { auth } = store.getState();
      return auth.isLoggedIn && auth.refreshToken === refreshToken;
    };
    const answer = defer(() => renew(api, refreshToken ?? '')).pipe(
      filter(isSameSession),
      map(tokens => validateTokenSuccess(tokens)),
      catchError(() => (isSameSession() ? of(logout()) : EMPTY)),
    );
    return concat(of(validateTokenLoading()), answer);
  }).pipe(catchError(() => from([logout()])));

/** The site has said that it no longer accepts the session. */
export const validateToken: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(({ type }) => type === ActionTypes.VALIDATE_TOKEN && !store.getState().auth.refreshingToken),
    mergeMap(() => checkForTokenValidation(getApi(store.getState().config), store)),
  );
