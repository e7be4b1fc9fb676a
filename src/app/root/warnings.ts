import { LogBox } from 'react-native';

import { isTestApp } from '@/config/build/predicates';
import { silenceConsole } from '@/platform/console';

/** Known warnings of libraries about harmless habits of the app. */
export const IGNORED_LOGS = [
  'Reading from `value` during component render',
  'Writing to `value` during component render',
  'returned a different result when called with the same parameters',
  'An input selector returned a different result when passed same arguments',
  'VirtualizedLists should never be nested inside plain ScrollViews with the same orientation',
];

/** No yellow boxes over the app, also in development; test builds, which pass through many hands, log nothing. */
export function silenceWarnings() {
  if (isTestApp()) silenceConsole();
  Object.assign(globalThis, { IGNORED_LOGS });
  LogBox.ignoreLogs(IGNORED_LOGS);
  LogBox.ignoreAllLogs();
}
