/*
 * Describes the requests for signing in, accounts and push devices as rows, each turning its
 * arguments into a `Sent` and naming the check for its answer. Rows that return `as` bring token,
 * app id and version themselves and go out through `requestPost` instead of the client's general
 * `request`. Registering a device yields the `uuid` and `secret_key` that updating and deleting it
 * send back. `deleteAccount` replaces both method and path when the community is off, and then
 * gives no ids, so nothing is filled into the path.
 */
import type { Id } from '@/common/records';
import type { FormBody } from '@/platform/http/types';
import type { AccountTabRecord } from '@/records/account';
import type {
  DeviceRecord,
  SignInAnswerRecord,
  SignupAnswerRecord,
  SignupFieldRecord,
  TokenRecord,
} from '@/records/auth';
import type { ErrorRecord, FormAnswerRecord, FormFieldRecord } from '@/records/common';
import type { MemberPermissionsRecord } from '@/records/members';

import { type Token, app, community, site } from '../endpoint';
import { formText } from '../formText';

/**
 * What each registration needs. `registerPushToken` and `registerDevice` ask for no more than
 * this; `updateDevice` also needs the `KnownDevice` pair.
 */
interface PushRegistration {
  /**
   * Null, 0 and an empty string all become undefined in `registration`, so none of them is passed
   * on as a member's id.
   */
  userId?: Id | null;
  pushToken: string;
}

/**
 * The two values go together: `updateDevice` puts `uuid` into the path and `secretKey` into the
 * body, while `deleteDevice` sends both in the body.
 */
interface KnownDevice {
  uuid: string;
  secretKey: string;
}

/**
 * Switching can't be written without a member, and restoring names none. The path this body goes
 * to ends in `/jwt/switch`, which `isAboutView` recognises: under another ending, the view check
 * could run before the very request that changes the view.
 */
type ViewAsBody = { app_id: string } & ({ action: 'switch'; switch_user_id: string } | { action: 'restore' });

/**
 * Shared by three rows, of which only `updateDevice` has a colon in its path: there a `uuid` of
 * `ab-1` gives `auth/v2/app-device/ab-1`. In the other two `fillIn` finds no colon and the id is
 * ignored, so it may be undefined. The type argument given in each row decides whether callers
 * must supply `uuid` and `secretKey`. Token, app id and version travel in `as`, so a device can be
 * registered before the store knows of the sign-in.
 */
const registration = <D extends PushRegistration & Partial<KnownDevice>>(
  accessToken: Token,
  device: D,
  appId: string,
  appVersion: string,
  deviceId: string,
  deviceModel: string,
) => ({
  ids: [device.uuid],
  data: formText({
    user_id: device.userId || undefined,
    device_token: device.pushToken,
    secret_key: device.secretKey,
    app_id: appId,
    device_id: deviceId,
    device_model: deviceModel,
  }),
  as: { accessToken, appId, appVersion },
});

/** Signing in, out and up, the member's account, and the device that gets the pushes. */
export const account = {
  login: app
    .post('auth/v2/jwt/login')
    .with((credentials: { username: string; password: string }, appId: string, appVersion: string) => ({
      data: credentials,
      as: { appId, appVersion },
    }))
    .recordFull<SignInAnswerRecord>('access_token', 'token'),
  // The provider's tokens stay out of the address, which servers write into their logs.
  socialLogin: site
    .post('fx-social-login/v1/:/get_user')
    .with((result: { service: string }, _appId?: string, _appVersion?: string) => ({
      ids: [result.service],
      data: formText({ access_token: JSON.stringify(result) }),
    }))
    .recordFull<SignInAnswerRecord>('access_token', 'token', 'response'),
  register: app
    .post('v1/signup')
    .with((signup: FormBody | object, appId: string, appVersion: string) => ({
      data: signup,
      as: { appId, appVersion },
    }))
    .recordFull<SignupAnswerRecord | ErrorRecord>(),
  verifySignup: app
    .post<[signup: FormBody | object]>('v1/signup/verify')
    .record<SignupAnswerRecord | ErrorRecord>(),
  verifyCode: app
    .post<[body: { code: string; email?: string; username?: string }]>('auth/v2/verify')
    .record<SignInAnswerRecord>('access_token', 'token'),
  forgotPassword: app
    .post('auth/v1/forgot')
    .with((member: { email: string }, appId: string, appVersion: string) => ({
      data: { user_login: member.email },
      as: { appId, appVersion },
    }))
    .doneFull<unknown>(),
  resetPasswordPassword: app
    .post<[body: { password: string; confirm_password: string; key?: string; login?: string }]>(
      'auth/v1/reset-password',
    )
    .record<object>(),
  resetToken: app
    .post('auth/v2/jwt/access-token')
    .with((refreshToken: string) => ({ data: { refresh_token: refreshToken } }))
    .record<Pick<TokenRecord, 'access_token' | 'refresh_token'>>('access_token'),
  logout: app
    .post<[body: { refresh_token?: Token; secret_key?: string | null; uuid?: string | null }]>(
      'auth/v2/jwt/logout',
    )
    .anyFull<unknown>(),
  viewAsSwitch: app.post<[body: ViewAsBody]>('auth/v1/jwt/switch').done<unknown>(),
  getSignupFields: app.get('v1/signup/form').list<SignupFieldRecord>(),
  getMemberPermissions: community.get('members/me/permissions').record<MemberPermissionsRecord>(),
  getAccountSettingsTabs: app.get('v1/account-settings').list<AccountTabRecord>(),
  getAccountSettings: app.get<[tab: string]>('v1/account-settings/:').list<FormFieldRecord>(),
  updateAccountSettings: app
    .post<[tab: string, values: object]>('v1/account-settings/:')
    .record<FormAnswerRecord>('data', 'success', 'notices', 'error'),
  // Without the community plugin the app's own plugin deletes the account.
  deleteAccount: site
    .delete('fenwix/v1/members/:')
    .with((isCommunityOff: boolean, memberId: Id, userName: string, email: string) =>
      isCommunityOff
        ? {
            method: 'post',
            path: 'fenwix-app/core/v1/delete-account',
            data: { username: userName, user_email: email },
          }
        : { ids: [memberId] },
    )
    .record<object>(),
  registerPushToken: app
    .post('core/v1/device_token')
    .with(registration<PushRegistration>)
    .doneFull<unknown>(),
  registerDevice: app
    .post('auth/v2/app-device')
    .with(registration<PushRegistration>)
    .record<DeviceRecord>('uuid'),
  updateDevice: app
    .post('auth/v2/app-device/:')
    .with(registration<PushRegistration & KnownDevice>)
    .record<DeviceRecord>('uuid', 'secret_key'),
  deleteDevice: app
    .post('auth/v2/delete-app-device')
    .with((accessToken: Token, { uuid, secretKey }: KnownDevice, appId: string, appVersion: string) => ({
      data: formText({ uuid, secret_key: secretKey, app_id: appId }),
      as: { accessToken, appId, appVersion },
    }))
    .any<unknown>(),
};
