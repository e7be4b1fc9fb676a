import * as SecureStore from 'expo-secure-store';

import { attempt } from '../kit';
import type { Secrets } from './types';

// A push message may wake the app behind the lock screen.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK };

export const secrets: Secrets = {
  get: key => SecureStore.getItem(key, options),
  set: (key, text) => SecureStore.setItem(key, text, options),
  remove: key => attempt(() => SecureStore.deleteItemAsync(key, options)),
};
