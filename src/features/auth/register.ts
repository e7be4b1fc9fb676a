/*
 * Wires the sign-in feature into the app: one call of `register()` hands its screens, sign-out,
 * modal, reducers, toasts, persistence transforms and epics to the shared registries. Every screen
 * but `LoginScreen` sits behind a dynamic import, as do the epics passed through `lazyEpics`,
 * which pairs the name of each epic with the action types that concern it. Importing the module
 * builds the table of screens, but nothing is registered until `register()` runs.
 */
import { createElement } from 'react';

import { DoorGround } from '@/kits/session/DoorGround';
import { localAuthentication, persistorTransform as lockTransform } from '@/kits/session/lockSlice';
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { setSignOut } from '@/navigation/signOut';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';
import { setAuthModalContent } from '@/ui/guests/AuthModalHost';
import { registerToasts } from '@/ui/toasts/toastTable';

import { AuthModalComponent } from './AuthModalComponent';
import { auth, authTransform } from './authSlice';
import { LoginScreen } from './login/LoginScreen';
import { clearCookiesOnLogout, resetStateOnLogout } from './logoutEpics';
import { forgot, resetPassword } from './password/passwordSlices';
import { logout } from './signOut';
import { signupFields } from './signup/signupFieldsSlice';
import { signup } from './signup/signupSlice';
import { toasts } from './toasts';
import { validateToken } from './tokenCheck';
import { user, userTransform } from './userSlice';

/**
 * Taken from the signature of `lazyScreen`, so both helpers below follow it when its first
 * parameter changes.
 */
type Load = Parameters<typeof lazyScreen>[0];
const door = (load: Load) => lazyScreen(load, DoorGround);
/**
 * `DoorGround` needs a component around it here, since `lazyScreen` is given a component and not
 * an element with props.
 */
const signUpDoor = (load: Load) => lazyScreen(load, () => createElement(DoorGround, { isSignUp: true }));

/**
 * The screen modules export by name, so each loader wraps its screen as `default`.
 */
const screens = {
  LoginScreen,
  SocialLoginScreen: door(async () => ({
    default: (await import('./social/SocialLoginScreen')).SocialLoginScreen,
  })),
  SocialLoginDataInputScreen: door(async () => ({
    default: (await import('./social/SocialLoginDataInputScreen')).SocialLoginDataInputScreen,
  })),
  LinkAccountScreen: door(async () => ({
    default: (await import('./social/LinkAccount')).LinkAccount,
  })),
  SignupScreen: signUpDoor(async () => ({ default: (await import('./signup/SignupScreen')).SignupScreen })),
  CodeVerificationScreen: signUpDoor(async () => ({
    default: (await import('./codes/CodeVerificationScreen')).CodeVerificationScreen,
  })),
  ForgotScreen: door(async () => ({ default: (await import('./password/ForgotScreen')).ForgotScreen })),
  ResetPasswordScreen: door(async () => ({
    default: (await import('./password/ResetPasswordScreen')).ResetPasswordScreen,
  })),
};

export function register() {
  registerScreens(screens);
  setSignOut(logout);
  setAuthModalContent(AuthModalComponent);
  // The lock's slice comes from the session kit but is registered here, together with its
  // transform below under the same key.
  registerReducers({ auth, user, signup, signupFields, forgot, resetPassword, localAuthentication });
  registerToasts(toasts);
  registerPersistorTransforms({
    auth: authTransform,
    user: userTransform,
    localAuthentication: lockTransform,
  });
  // These three are imported statically, so the token check and the clearing up after a sign-out
  // wait for no module.
  registerEpics({ validateToken, resetStateOnLogout, clearCookiesOnLogout });
  registerEpics(lazyEpics(() => import('./socialSignIn'), { socialLogin: 'SOCIALLOGIN_REQUESTED' }));
  registerEpics(lazyEpics(() => import('./googleSignIn'), { googleLogin: 'GOOGLE_LOGIN_REQUESTED' }));
  // An epic may have several types: `loadSignupFields` is tied to a sign-out as well as to its own
  // request.
  registerEpics(
    lazyEpics(() => import('./signup/signupEpics'), {
      signup: ['SIGNUP_REQUESTED', 'PURCHASE_SUCCESS'],
      signupVerification: 'SIGNUP_VERIFICATION_REQUESTED',
      loadSignupFields: ['SIGNUP_FIELDS_FETCH_REQUEST', 'LOGOUT_SUCCESS'],
    }),
  );
  registerEpics(
    lazyEpics(() => import('./password/passwordEpics'), {
      forgot: 'FORGOT_REQUESTED',
      resetPassword: 'RESET_PASSWORD_REQUESTED',
    }),
  );
  // `as const` keeps the literal action types; a plain array would widen them to `string[]`.
  const memberComes = ['APP_INITIALISATION_FINISHED', 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS'] as const;
  registerEpics(
    lazyEpics(() => import('./lock/lockEpics'), {
      checkBiometricSupport: memberComes,
      checkBiometricEnrollmentStatus: memberComes,
    }),
  );
}
