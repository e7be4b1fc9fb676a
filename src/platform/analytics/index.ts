/*
 * Passes events, user ids and user properties to Firebase Analytics. The methods work through
 * kit.tell, whose callback gets the functions of the module that the loader requires.
 */
import type * as AnalyticsKit from '@react-native-firebase/analytics';

import { optionalKit } from '../kit';
import type { Analytics } from './types';

const kit = optionalKit(
  'Analytics',
  () => require('@react-native-firebase/analytics') as typeof AnalyticsKit,
  'getAnalytics',
);

export const analytics: Analytics = {
  // A getter, so that each read asks the kit again.
  get available() {
    return kit.available;
  },
  log: (event, values) =>
    kit.tell(({ getAnalytics, logEvent }) => logEvent(getAnalytics(), event, { ...values })),
  setUser: id => kit.tell(({ getAnalytics, setUserId }) => setUserId(getAnalytics(), id)),
  setProperties: values =>
    kit.tell(({ getAnalytics, setUserProperties }) => setUserProperties(getAnalytics(), { ...values })),
};
