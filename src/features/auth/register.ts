import { registerScreens } from '@/navigation/screenRegistry';
import { setSignOut } from '@/navigation/signOut';
import { registerEpics } from '@/store/epicMap';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';
import { setAuthModalContent } from '@/ui/guests/AuthModalHost';

import { AuthModalComponent } from './AuthModalComponent';
import { auth, authTransform } from './authSlice';
import { googleLogin } from './googleSignIn';
import { LoginScreen } from './login/LoginScreen';
import { clearCookiesOnLogout, resetStateOnLogout } from './logoutEpics';
import { logout } from './signOut';
import { socialLogin } from './socialSignIn';
import { validateToken } from './tokenCheck';
import { user, userTransform } from './userSlice';

export function register() {
  registerScreens({ LoginScreen });
  setSignOut(logout);
  setAuthModalContent(AuthModalComponent);
  registerReducers({ auth, user });
  registerPersistorTransforms({ auth: authTransform, user: userTransform });
  registerEpics({ validateToken, resetStateOnLogout, clearCookiesOnLogout, googleLogin, socialLogin });
}
