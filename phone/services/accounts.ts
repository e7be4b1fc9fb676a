import { NativeError, type Scope, taken } from '../engine';
import type { Inside, Native } from '../inside';

/** Services that know the member under an account of their own. */
export function accounts(inside: Inside) {
  const listening = { addListener() {}, removeListeners() {} };
  const modules: Record<string, Native> = {
    FBAccessToken: { ...listening, getCurrentAccessToken: async () => null },
    FBAuthenticationToken: { getAuthenticationTokenIOS: async () => null },
    FBLoginManager: { logInWithPermissions: async () => ({ isCancelled: true }), logOut() {} },
    FBSettings: { setAppID() {}, initializeSDK() {} },
    RNAppleAuthModule: { isSupported: true, isSignUpButtonSupported: true, ...listening },
    IntercomModule: {
      sendTokenToIntercom: async (token: string) => {
        // Apple's half reads the digits of Apple's own token, and takes anything else for none.
        const isRead = inside.system === 'android' || /^[\da-f]+$/i.test(token);
        inside.note('Intercom gets the token', isRead ? token : '');
        return true;
      },
      loginUserWithUserAttributes: async (user: Scope) => {
        inside.note('Intercom signs in', taken(user));
        return true;
      },
      updateUser: async () => true,
      logout: async () => {
        inside.note('Intercom signs out');
        return true;
      },
      presentMessageComposer: async () => true,
    },
    IntercomEventEmitter: {
      UNREAD_COUNT_CHANGE_NOTIFICATION: 'unread',
      getConstants: () => ({ UNREAD_COUNT_CHANGE_NOTIFICATION: 'unread' }),
      addListener() {},
      removeListeners() {},
      startEventListener() {},
    },
    RNGoogleSignin: {
      getConstants: () => ({
        BUTTON_SIZE_ICON: 2,
        BUTTON_SIZE_STANDARD: 0,
        BUTTON_SIZE_WIDE: 1,
        SIGN_IN_CANCELLED: '-5',
        IN_PROGRESS: 'ASYNC_OP_IN_PROGRESS',
        PLAY_SERVICES_NOT_AVAILABLE: 'PLAY_SERVICES_NOT_AVAILABLE',
        SIGN_IN_REQUIRED: '-4',
        SCOPES_ALREADY_GRANTED: 'granted',
      }),
      configure: async () => {},
      playServicesAvailable: async () => true,
      hasPreviousSignIn: () => false,
      getCurrentUser: async () => null,
      signIn: async () => {
        throw new NativeError('-5', 'The member closed the sheet');
      },
      signOut: async () => null,
    },
  };
  return { modules, expo: {} as Record<string, Native> };
}
