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
import type { AppDispatch } from '@/store/epic';
import { transformState } from '@/store/hash';
import { loadLateReducers } from '@/store/lateReducers';
import { loadLazyEpics } from '@/store/lazyEpics';

/** Sets the headers of one store. The process has one set of them, and a test may have several members. */
type Sign = () => void;
let signing: Sign | undefined;

function signWith(sign: Sign | undefined) {
  signing = sign;
  sign?.();
}

/**
 * Requests carry the sign-in of the store that the test has made or used last. What another store's side effects do
 * meanwhile carries that one's for the time of the action only.
 */
function withOwnSignIn(store: AppStore, serverUrl: string): AppStore {
  const sign = () => setCustomHeaders(headersSelector(store.getState(), 'Test phone'), serverUrl);
  signWith(sign);
  store.subscribe(() => signing === sign && sign());
  const { dispatch } = store;
  store.dispatch = ((action: AnyAction) => {
    const before = signing;
    signWith(sign);
    try {
      return dispatch(action);
    } finally {
      signWith(before);
    }
  }) as AppDispatch;
  const byTest = (action: AnyAction) => {
    signWith(sign);
    return dispatch(action);
  };
  return { ...store, dispatch: byTest as AppDispatch };
}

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
  const signed = withOwnSignIn(store, serverUrl);
  await loadLazyEpics();
  return signed;
}
