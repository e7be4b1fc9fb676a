import { registerEpics } from '@/store/epicMap';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

import { auth, authTransform } from './authSlice';
import { googleLogin } from './googleSignIn';
import { clearCookiesOnLogout, resetStateOnLogout } from './logoutEpics';
import { socialLogin } from './socialSignIn';
import { validateToken } from './tokenCheck';
import { user, userTransform } from './userSlice';

export function register() {
  registerReducers({ auth, user });
  registerPersistorTransforms({ auth: authTransform, user: userTransform });
  registerEpics({ validateToken, resetStateOnLogout, clearCookiesOnLogout, googleLogin, socialLogin });
}
