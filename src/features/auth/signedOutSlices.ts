import type { RootState } from '@/store/state';

import { auth } from './authSlice';
import { user } from './userSlice';

const nothing = { type: '@@signed-out' };

/** For a store that must not take over a kept session. */
export const signedOutSlices = (): Pick<RootState, 'auth' | 'user'> => ({
  auth: auth(undefined, nothing),
  user: user(undefined, nothing),
});
