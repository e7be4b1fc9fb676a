import type Bugsnag from '@bugsnag/expo';
import Constants from 'expo-constants';

import { contained, createEmitter } from '../emitter';
import { notAvailable } from '../errors';
import { errorUtils } from '../errorUtils';
import { quietly } from '../kit';
import { maskSecrets, secretName } from '../mask';
import { phoneModule } from '../phoneModule';
import type { Crashes } from './types';

interface BuildFacts {
  bugsnag?: { apiKey?: string };
}
const { apiKey } = (Constants.expoConfig?.extra as BuildFacts | undefined)?.bugsnag ?? {};

const scriptErrors = createEmitter<[error: unknown, isFatal: boolean]>();
let isWatching = false;

/** Takes the place of the usual handler, which ends the app; developers keep its red page. */
function watchScriptErrors() {
  if (isWatching || !errorUtils) return;
  isWatching = true;
  const usual = errorUtils.getGlobalHandler();
  errorUtils.setGlobalHandler((error, isFatal = false) => {
    scriptErrors.emit(error, isFatal);
    if (__DEV__) usual(error, isFatal);
  });
}

/**
 * The kit notes requests, lines of the console and failures that nobody caught by itself, as they are. What members have
 * looked for stands behind the "?" of an address.
 */
const discreet = {
  redactedKeys: [secretName],
  onBreadcrumb(crumb) {
    const { url, ...metadata } = crumb.metadata as { url?: unknown };
    crumb.metadata = {
      ...(maskSecrets(metadata) as object),
      ...(typeof url === 'string' && { url: url.replace(/[?#].*/s, '') }),
    };
  },
  onError(event) {
    for (const error of event.errors) error.errorMessage = String(maskSecrets(error.errorMessage));
  },
} satisfies Parameters<typeof Bugsnag.start>[0];

export const crashes: Crashes = {
  available: Boolean(apiKey),
  start(options) {
    if (!apiKey) throw notAvailable('Crash reporting');
    // Builds without a key leave the kit out.
    const { default: kit } = require('@bugsnag/expo') as { default: typeof Bugsnag };
    const client = kit.start({ apiKey, ...discreet, ...options });
    return {
      notify: (error, addTo) =>
        quietly('Reporting an error', () =>
          client.notify(error as Error, report =>
            addTo?.({
              addMetadata: (section, values) =>
                report.addMetadata(section, { ...(maskSecrets(values) as object) }),
              markUnhandled() {
                report.unhandled = true;
                report.severity = 'error';
              },
            }),
          ),
        ),
    };
  },
  onScriptError(handler) {
    watchScriptErrors();
    return scriptErrors.add(handler);
  },
  onNativeError(handler) {
    let isListening = true;
    const tell = contained(handler);
    quietly('Looking for the last crash', async () => {
      const message = await phoneModule?.takeLastCrash();
      if (message && isListening) tell(message);
    });
    return () => {
      isListening = false;
    };
  },
};
