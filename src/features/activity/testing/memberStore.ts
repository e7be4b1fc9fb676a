/*
 * Gives tests the app's real store, signed in at a test site. Importing it registers the needed
 * features; createMemberStore then puts in a recording middleware, builds the store, sets the
 * request headers and signs in. The middleware notes every action it passes on in seen and wakes
 * the listeners, which is how ask waits for an answer.
 */
import { getApi, setCustomHeaders } from '@/api/getApi';
import { headersSelector } from '@/api/headers';
import { buildConfig } from '@/config/build/buildConfig';
import { staticConfig } from '@/config/build/staticConfig';
import { initLanguage, t } from '@/config/languages/i18n';
import { register as registerAuth } from '@/features/auth/register';
import { login } from '@/features/auth/signIn';
import { getExternalCodeSetup } from '@/hooks/registry';
import { register as registerLinks } from '@/navigation/links/register';
import { getNavigationService } from '@/navigation/service';
import { purchases } from '@/platform/purchases';
import type { AnyAction } from '@/store/actions';
import { configureStore } from '@/store/configureStore';
import { transformState } from '@/store/hash';
import { register as registerSite } from '@/store/site/register';

import { register as registerActivity } from '../register';

for (const register of [registerSite, registerAuth, registerLinks, registerActivity]) register();

/** The app's store with its side effects, signed in at the site, and a way to wait for what happens in it. */
export async function createMemberStore(serverUrl: string, name: string) {
  await initLanguage();
  const seen: AnyAction[] = [];
  const listeners = new Set<() => void>();
  const registry = getExternalCodeSetup();
  // Has to be set before configureStore, which receives this registry. The assignment replaces the
  // middlewares that were there.
  registry.reduxApi.newMiddlewares = [
    () => next => action => {
      // The action is passed on first, so the reducers have handled it by the time a listener
      // looks.
      const result = next(action);
      seen.push(action as AnyAction);
      for (const listener of listeners) listener();
      return result;
    },
  ];
  // The last keys win: the server under test replaces the address in the static configuration.
  const config = { ...transformState(staticConfig), server_url: serverUrl, app_id: '1' };
  const store = configureStore({ config }, registry, {
    navigationService: getNavigationService(),
    buildConfig,
    inApp: purchases,
    getApi,
    t,
    isDeviceOffline: async () => false,
  });
  // Headers are computed from the state of the moment, so this runs twice: before the login for
  // its own request, and afterwards to take in the signed-in state.
  const followSignIn = () => setCustomHeaders(headersSelector(store.getState(), 'Test phone'), serverUrl);
  followSignIn();
  await store.dispatch(login({ username: name, password: `${name}-pw` }))?.request;
  followSignIn();

  /** Sends the action and resolves with the first of these that follows it. */
  const ask = (action: AnyAction, ...answers: string[]) =>
    new Promise<AnyAction>((resolve, reject) => {
      // Only actions from here on count; an answer of the same type from an earlier step is passed
      // over. The action sent below counts too, if its own type is among the answers.
      const from = seen.length;
      const timer = setTimeout(
        () => reject(new Error(`No ${answers}, only ${seen.slice(from).map(({ type }) => type)}`)),
        3000,
      );
      const look = () => {
        const answer = seen.slice(from).find(({ type }) => answers.includes(type));
        if (!answer) return;
        clearTimeout(timer);
        listeners.delete(look);
        resolve(answer);
      };
      // Listening starts before the dispatch, so that an answer given synchronously is not missed.
      listeners.add(look);
      store.dispatch(action);
    });

  return { store, ask };
}

export type MemberStore = Awaited<ReturnType<typeof createMemberStore>>;
