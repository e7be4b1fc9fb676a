import { applyCustomCode } from 'custom/applyCustomCode';

import { appCodeVersion } from '@/config/codeVersion';
import { dialogs } from '@/platform/dialogs';

import { createAuthApi } from './apis/authApi';
import {
  createAxiosApi,
  createCssApi,
  createInappProductsApi,
  createModalApi,
  createPushNotificationApi,
  createSqliteApi,
  createTrackPlayerApi,
  createTranslationApi,
} from './apis/deviceApis';
import { createNavigationApi } from './apis/navigationApi';
import { createReduxApi } from './apis/reduxApi';
import {
  createAppInitialisationApi,
  createConfigApi,
  createDeeplinksApi,
  createIndexJsApi,
  createShakeManagerApi,
} from './apis/startApis';
import { developmentSession } from './developmentSession';

function createRegistry() {
  const translationApi = createTranslationApi();
  return {
    shakeManagerApi: createShakeManagerApi(),
    pushNotificationApi: createPushNotificationApi(),
    sqliteApi: createSqliteApi(),
    deeplinksApi: createDeeplinksApi(),
    tranlsationApi: translationApi, // the same object under an earlier spelling
    trackPlayerApi: createTrackPlayerApi(),
    reduxApi: createReduxApi(),
    navigationApi: createNavigationApi(),
    authApi: createAuthApi(),
    indexJsApi: createIndexJsApi(),
    cssApi: createCssApi(),
    translationApi,
    appVersion: appCodeVersion.version,
    axiosApi: createAxiosApi(),
    configApi: createConfigApi(),
    appInitialisationApi: createAppInitialisationApi(),
    inappProductsHooksApi: createInappProductsApi(),
    modalApi: createModalApi(),
  };
}

/** Everything that a customer's own code may change in the app. */
export type ExternalCodeSetup = ReturnType<typeof createRegistry>;

let registry: ExternalCodeSetup | undefined;

/** The one registry; its first reader runs the customer's code, once for the life of the script. */
export function getExternalCodeSetup(): ExternalCodeSetup {
  if (registry) return registry;
  registry = createRegistry();
  try {
    applyCustomCode(registry);
  } catch (error) {
    dialogs.alert('Error Occurred', (error as Error).message, [
      { text: 'Reload Bundle', onPress: () => developmentSession.reload() },
      { text: 'End Session', onPress: () => developmentSession.end() },
    ]);
  }
  return registry;
}

/** Hooks of whichever screen draws a shared component; nothing for an unknown name. */
export const getHookApiByName = (name?: string | null): object | undefined => {
  const hooks = name ? getExternalCodeSetup()[name as keyof ExternalCodeSetup] : undefined;
  return typeof hooks === 'object' ? hooks : undefined;
};
