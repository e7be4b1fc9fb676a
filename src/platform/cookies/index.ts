import CookieManager from '@preeternal/react-native-cookie-manager';

import { attempt } from '../kit';
import type { Cookies } from './types';

export const cookies: Cookies = {
  // On iOS web views keep a store of their own.
  clearAll: () =>
    attempt(async () => {
      await CookieManager.clearAllStores();
    }),
};
