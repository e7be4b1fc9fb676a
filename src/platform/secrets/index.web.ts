import { checkRoom } from '../room';
import { observe } from '../testing/observe';
import type { Secrets } from './types';

/** A browser has no safe place for secrets: plain local storage, for development only. */
const prefix = 'development-secret/';

export const secrets: Secrets = observe(
  'secrets',
  {
    get: key => window.localStorage.getItem(prefix + key),
    set(key, text) {
      checkRoom();
      window.localStorage.setItem(prefix + key, text);
    },
    remove: async key => window.localStorage.removeItem(prefix + key),
  },
  { remove: true },
);
