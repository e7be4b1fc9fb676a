import { getApi, setCustomHeaders } from '@/api/getApi';
import { headersSelector } from '@/api/headers';
import { buildConfig } from '@/config/build/buildConfig';
import { staticConfig } from '@/config/build/staticConfig';
import { initLanguage, t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getNavigationService } from '@/navigation/service';
import { purchases } from '@/platform/purchases';
import { loadLaterTypes } from '@/records/readRecord';
import type { AnyAction } from '@/store/actions';
import { type AppStore, configureStore } from '@/store/configureStore';
import { transformState } from '@/store/hash';
import { loadLateReducers } from '@/store/lateReducers';
import { loadLazyEpics } from '@/store/lazyEpics';

/** The app's store with the side effects of the registered features, at a site; `tell` hears of each handled action. */
export async function createTestStore(
  serverUrl: string,
  tell: (action: AnyAction) => void = () => undefined,
): Promise<AppStore> {
  await Promise.all([initLanguage(), loadLateReducers(), loadLaterTypes()]);
  const registry = getExternalCodeSetup();
  registry.reduxApi.newMiddlewares = [
    () => next => action => {
      const result = next(action);
      tell(action as AnyAction);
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
    isDeviceOffline: async () => false,
  });
  const followSignIn = () => setCustomHeaders(headersSelector(store.getState(), 'Test phone'), serverUrl);
  followSignIn();
  store.subscribe(followSignIn);
  await loadLazyEpics();
  return store;
}
