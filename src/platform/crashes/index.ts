import Constants from 'expo-constants';

import { notAvailable } from '../errors';
import { maskSecrets } from '../mask';
import { phoneModule } from '../phoneModule';
import type { Crashes } from './types';

const apiKey = (Constants.expoConfig?.extra as { bugsnag?: { apiKey?: string } } | undefined)?.bugsnag
  ?.apiKey;

type ErrorHandler = (error: unknown, isFatal?: boolean) => void;
interface ErrorUtils {
  getGlobalHandler(): ErrorHandler;
  setGlobalHandler(handler: ErrorHandler): void;
}
const errorUtils = (globalThis as { ErrorUtils?: ErrorUtils }).ErrorUtils;

export const crashes: Crashes = {
  available: Boolean(apiKey),
  start({ user, metadata, codeBundleId }) {
    if (!apiKey) throw notAvailable('Crash reporting');
    // oxlint-disable-next-line typescript/no-require-imports -- builds without a key leave the kit out
    const kit = (require('@bugsnag/expo') as typeof import('@bugsnag/expo')).default;
    const client = kit.start({ apiKey, user, metadata, codeBundleId });
    return {
      notify(error, addTo) {
        client.notify(error as Error, report => {
          addTo?.({
            addMetadata: (section, values) =>
              report.addMetadata(section, maskSecrets(values) as Record<string, unknown>),
          });
        });
      },
    };
  },
  onScriptError(handler) {
    const before = errorUtils?.getGlobalHandler();
    errorUtils?.setGlobalHandler((error, isFatal) => handler(error, isFatal ?? false));
    return () => {
      if (before) errorUtils?.setGlobalHandler(before);
    };
  },
  onNativeError(handler) {
    let isListening = true;
    phoneModule?.takeLastCrash().then(
      message => message && isListening && handler(message),
      () => undefined,
    );
    return () => {
      isListening = false;
    };
  },
};
