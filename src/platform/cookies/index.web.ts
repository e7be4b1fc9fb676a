import { observe } from '../testing/observe';
import type { Cookies } from './types';

export const cookies: Cookies = observe(
  'cookies',
  {
    async clearAll() {
      for (const cookie of document.cookie.split(';')) {
        const name = cookie.split('=')[0]?.trim();
        if (name) document.cookie = `${name}=; expires=Thu, 01 Jan 1970 00:00:00 GMT; path=/`;
      }
    },
  },
  { clearAll: true },
);
