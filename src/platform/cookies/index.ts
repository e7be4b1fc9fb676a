import CookieManager from '@preeternal/react-native-cookie-manager';

import type { Cookies } from './types';

// On iOS web views keep a store of their own.
export const cookies: Cookies = { clearAll: () => CookieManager.clearAllStores().then(() => undefined) };
