/*
 * Table of the account calls: login, sign-up, password, tokens and devices. Each key is a client
 * method, with the arguments it is given beside the request they must turn into and the way its
 * answer is checked and handed back. The satisfies clause ties keys and arguments to
 * ClientMethods, so a renamed method or an incompatible parameter stops compiling here.
 */
import { type Calls, signed } from '../call';

/**
 * The & and # put the escaping to the test: the record becomes JSON, then percent-encoded form
 * text, so a&b#c has to arrive as a%26b%23c. Left raw, the & would end the access_token field
 * early.
 */
const google = { service: 'google', idToken: 'a&b#c' };

/**
 * Where an argument ends up differs: updateDevice has uuid u1 in the address, deleteDevice has it
 * in the body, and forgotPassword sends the email as user_login. The signed headers go with the
 * calls whose first argument is the token.
 */
export const accountCalls = {
  login: {
    args: [{ username: 'maya', password: 'pw' }, '42', '1.0'],
    sends: 'POST fenwix-app/auth/v2/jwt/login',
    body: { username: 'maya', password: 'pw', app_id: '42' },
    headers: { appid: '42', appversion: '1.0' },
    checks: 'record',
    gives: 'response',
  },
  socialLogin: {
    args: [google, '42', '1.0'],
    sends: 'POST fx-social-login/v1/google/get_user',
    body: 'access_token=%7B%22service%22%3A%22google%22%2C%22idToken%22%3A%22a%26b%23c%22%7D',
    checks: 'record',
    gives: 'response',
  },
  register: {
    args: [{ form: [{ name: 'signup_email', value: 'maya@example.org' }] }, '42', '1.0'],
    sends: 'POST fenwix-app/v1/signup',
    body: ['signup_email=maya@example.org'],
    headers: { appid: '42', appversion: '1.0' },
    checks: 'record',
    gives: 'response',
  },
  forgotPassword: {
    args: [{ email: 'maya@example.org' }, '42', '1.0'],
    sends: 'POST fenwix-app/auth/v1/forgot',
    body: { user_login: 'maya@example.org', app_id: '42' },
    headers: { appid: '42', appversion: '1.0' },
    gives: 'response',
  },
  resetToken: {
    args: ['refresh'],
    sends: 'POST fenwix-app/auth/v2/jwt/access-token',
    body: { refresh_token: 'refresh' },
    checks: 'record',
  },
  deleteAccount: {
    args: [false, 5, 'maya', 'maya@example.org'],
    sends: 'DELETE fenwix/v1/members/5',
    checks: 'record',
  },
  registerPushToken: {
    args: ['token', { userId: 5, pushToken: 'p:1' }, '42', '1.0', 'device', 'Pixel 9'],
    sends: 'POST fenwix-app/core/v1/device_token',
    body: 'user_id=5&device_token=p%3A1&app_id=42&device_id=device&device_model=Pixel%209',
    headers: signed,
    gives: 'response',
  },
  registerDevice: {
    args: ['token', { pushToken: 'p:1' }, '42', '1.0', 'device', 'Pixel 9'],
    sends: 'POST fenwix-app/auth/v2/app-device',
    body: 'device_token=p%3A1&app_id=42&device_id=device&device_model=Pixel%209',
    headers: signed,
  },
  updateDevice: {
    args: [
      'token',
      { userId: 5, pushToken: 'p', uuid: 'u1', secretKey: 's' },
      '42',
      '1.0',
      'device',
      'Pixel',
    ],
    sends: 'POST fenwix-app/auth/v2/app-device/u1',
    body: 'user_id=5&device_token=p&secret_key=s&app_id=42&device_id=device&device_model=Pixel',
    headers: signed,
  },
  deleteDevice: {
    args: ['token', { uuid: 'u1', secretKey: 's' }, '42', '1.0'],
    sends: 'POST fenwix-app/auth/v2/delete-app-device',
    body: 'uuid=u1&secret_key=s&app_id=42',
    headers: signed,
  },
} satisfies Calls;
