/*
 * Claims to be available, yet each call does nothing and `logIn` resolves at once.
 */
import { observe } from '../testing/observe';
import type { Intercom } from './types';

export const intercom: Intercom = observe(
  'intercom',
  {
    available: true,
    logIn: async () => {},
    update() {},
    logOut() {},
    openComposer() {},
    sendToken() {},
  },
  { logIn: true },
);
