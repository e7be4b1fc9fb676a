import * as SecureStore from 'expo-secure-store';

import { attempt } from '../kit';
import type { Secrets } from './types';

// A push message may wake the app behind the lock screen. What is sealed here isn't read elsewhere: no backup takes it along.
const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

export const secrets: Secrets = {
  get: key => SecureStore.getItem(key, options),
  set: (key, text) => SecureStore.setItem(key, text, options),
  remove: key => attempt(() => SecureStore.deleteItemAsync(key, options)),
};
