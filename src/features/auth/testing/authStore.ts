/*
 * Builds the app's real store for tests of signing in and out, pointed at a test server. An extra
 * middleware notes the actions that pass, and a subscription renews the request headers from the
 * state. The modules register themselves on import, before a store is made.
 */
import { getApi, setCustomHeaders } from '@/api/getApi';
import { headersSelector } from '@/api/headers';
import { buildConfig } from '@/config/build/buildConfig';
import { staticConfig } from '@/config/build/staticConfig';
import { initLanguage, t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getNavigationService } from '@/navigation/service';
import { purchases } from '@/platform/purchases';
import type { AnyAction } from '@/store/actions';
import { configureStore } from '@/store/configureStore';
import { transformState } from '@/store/hash';
import { register as registerSite } from '@/store/site/register';

import { register as registerAuth } from '../register';

registerSite();
registerAuth();

/** The app's store with the side effects of signing in and out, and what has happened in it. */
export async function createAuthStore(serverUrl: string) {
  await initLanguage();
  const seen: AnyAction[] = [];
  const registry = getExternalCodeSetup();
  registry.reduxApi.newMiddlewares = [
    () => next => action => {
      // The action is noted only after `next` has returned. Whatever is dispatched through here in
      // the meantime therefore stands before it in the list.
      const result = next(action);
      seen.push(action as AnyAction);
      return result;
    },
  ];
  const config = { ...transformState(staticConfig), server_url: serverUrl, app_id: '1' };
  const store = configureStore({ config }, registry, {
    navigationService: getNavigationService(),
    buildConfig,
    inApp: purchases,
    getApi,
    t,
  });
  // Headers depend on the state, so they are set once at the start and again on each notice from
  // the store.
  const follow = () => setCustomHeaders(headersSelector(store.getState(), 'Test phone'), serverUrl);
  follow();
  store.subscribe(follow);
  return {
    ...store,
    /** Types of the actions since the last look. */
    news: () => seen.splice(0).map(({ type }) => type),
    auth: () => store.getState().auth,
  };
}

export type AuthStore = Awaited<ReturnType<typeof createAuthStore>>;
