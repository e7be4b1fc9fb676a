/*
 * Stands in for crash reporting in a browser: reports go to the test record, and window events
 * supply the script errors. `start` hands out one shared client and ignores its options.
 */
import { observe, onRaised, record } from '../testing/observe';
import type { CrashClient, Crashes } from './types';

const client: CrashClient = {
  notify(error, addTo) {
    // Filled while `addTo` runs, so the record below already holds every section; a repeated
    // section replaces the earlier one.
    const metadata: Record<string, object> = {};
    addTo?.({
      addMetadata: (section, values) => (metadata[section] = values),
      markUnhandled: () => (metadata.unhandled = {}),
    });
    record('crashes', 'notify', [error, metadata]);
  },
};

/** Reports are written down; errors that nobody catches count as fatal, as on phones. */
export const crashes: Crashes = observe(
  'crashes',
  {
    available: true,
    start: () => client,
    onScriptError(handler) {
      // One abort takes both listeners away.
      const ends = new AbortController();
      const { signal } = ends;
      window.addEventListener('error', event => handler(event.error ?? new Error(event.message), true), {
        signal,
      });
      window.addEventListener('unhandledrejection', event => handler(event.reason, false), { signal });
      return () => ends.abort();
    },
    onNativeError: handler => onRaised('nativeError', handler),
  },
  {},
);
