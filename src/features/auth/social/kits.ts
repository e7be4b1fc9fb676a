import type { BuildConfig } from '@/config/build/types';
import { device } from '@/platform/device';
import { PlatformError } from '@/platform/errors';
import { random } from '@/platform/random';
import { apple, google } from '@/platform/signIn';
import type { KitRecord } from '@/platform/types';

export type Build = Pick<BuildConfig, 'social_login' | 'server_url' | 'bundleid'>;

export const rejectLoginProcess = (): never => {
  throw new PlatformError('CANCELED', 'User cancelled the login process');
};

const codeOf = (error: unknown) => String((error as { code?: unknown } | null)?.code);

/** Each kit has codes of its own for a member who backs out. */
export async function unlessCancelled<R>(codes: readonly string[], run: () => Promise<R>): Promise<R> {
  try {
    return await run();
  } catch (error) {
    return codes.includes(codeOf(error)) ? rejectLoginProcess() : Promise.reject(error);
  }
}

export const toGoogleScopes = (...names: readonly string[]) =>
  names.map(name => `https://www.googleapis.com/auth/${name}`);

export const leaveGoogle = () => google.signOut().catch(() => undefined);

/**
 * The kit remembers who has signed in, and lets the phone's next member in as them without a question. The site needs only
 * the tokens, and they outlive the sign-out. It comes first, too: earlier versions stayed signed in.
 */
export async function visitGoogle<R>(run: () => Promise<R>): Promise<R> {
  await leaveGoogle();
  try {
    return await run();
  } finally {
    await leaveGoogle();
  }
}

const appleConfigureAndroid = ({ social_login: ids = {} }: Build) =>
  apple.configure({
    clientId: ids.apple_app_service_id ?? '',
    redirectUri: ids.apple_app_callback_url ?? '',
    responseType: 'all',
    scope: 'all',
    nonce: random.uuid(),
    state: random.uuid(),
  });

/** What Apple tells of the member; which fields it has depends on the phone. */
export const askApple = (build: Build) =>
  unlessCancelled(['ERR_CANCELED', '1001', 'EUNSPECIFIED'], async () => {
    if (device.os === 'android') appleConfigureAndroid(build);
    try {
      return await apple.signIn();
    } catch (error) {
      const isCancelled = (error as Error).message === 'E_SIGNIN_CANCELLED_ERROR';
      return isCancelled ? rejectLoginProcess() : Promise.reject(error);
    }
  });

/** iPhones tell the name only at the member's first sign-in. */
export function nameOf({ fullName }: KitRecord) {
  const { givenName, familyName } = (fullName ?? {}) as { givenName?: string; familyName?: string };
  return { firstName: givenName, lastName: familyName };
}
