import { getApi } from '@/api/getApi';
import { buildConfig } from '@/config/build/buildConfig';
import { initLanguage, t } from '@/config/languages/i18n';
import { register as registerAuth } from '@/features/auth/register';
import { login } from '@/features/auth/signIn';
import { register as registerPolls } from '@/features/polls/register';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getNavigationService } from '@/navigation/service';
import { purchases } from '@/platform/purchases';
import { platformTest } from '@/platform/testing/observe';
import type { AnyAction } from '@/store/actions';
import type { AppStore } from '@/store/configureStore';
import type { Dependencies } from '@/store/epic';
import { appInitialisationRequested } from '@/store/site/appInitialisation';
import { register as registerSite } from '@/store/site/register';

import { disconnectStore } from '../root/connectStore';
import { type ChosenSite, createAppStore } from '../root/createAppStore';
import { register as registerStart } from '../start/register';

for (const register of [registerSite, registerStart, registerAuth, registerPolls]) register();

platformTest.answer('pictures', 'preload', async () => undefined); // The test's window loads none.

let seen: AnyAction[] = [];
let tell = () => {};
getExternalCodeSetup().reduxApi.addMiddleware(() => next => action => {
  const result = next(action);
  seen.push(action as AnyAction);
  tell();
  return result;
});

const running: { store: AppStore; persistor?: { pause(): void } }[] = [];

/** Like the phone's system: nothing of a closed app runs on. */
export function endApps() {
  for (const { store, persistor } of running.splice(0)) {
    persistor?.pause();
    store.end();
  }
  disconnectStore();
}

/** As when the member leaves the app: its state is kept for the next start. */
export function writeState() {
  for (const event of ['pagehide', 'pageshow']) window.dispatchEvent(new Event(event));
}

export const seenTypes = () => seen.map(({ type }) => type);

/** Steps of the start since the request for it, without what features do by the way. */
export const startActions = () => {
  const types = seenTypes();
  return types
    .slice(types.indexOf('APP_INITIALISATION_REQUESTED'))
    .filter(type => /^(APP_INIT|SETTINGS_|MENU_|CHANGE_CONFIG|FEATURES_|LOGOUT)/.test(type));
};

/** Resolves with the action when it has been seen so many times since the last start. */
export const until = (type: string, times = 1) =>
  new Promise<AnyAction>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(`${type} has not come: ${startActions()}`)), 20_000);
    tell = () => {
      const found = seen.filter(action => action.type === type);
      if (found.length < times) return;
      clearTimeout(timer);
      tell = () => {};
      resolve(found[times - 1] as AnyAction);
    };
    tell();
  });

/** The app as far as it goes without a screen: its store for the site, and the request to start. */
export async function startApp(
  serverUrl: string,
  { site = {}, isOffline = false }: { site?: ChosenSite; isOffline?: boolean } = {},
): Promise<AppStore> {
  endApps();
  seen = [];
  Object.assign(buildConfig, { server_url: serverUrl });
  await initLanguage();
  const dependencies: Dependencies = {
    navigationService: getNavigationService(),
    buildConfig,
    inApp: purchases,
    getApi,
    t,
    isDeviceOffline: async () => isOffline,
  };
  const created = await createAppStore(site, dependencies, 'Test phone');
  running.push(created);
  created.store.dispatch(appInitialisationRequested());
  return created.store;
}

export async function signIn({ dispatch }: AppStore, name: string) {
  await dispatch(login({ username: name, password: `${name}-pw` }))?.request;
}
