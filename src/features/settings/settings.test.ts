/**
 * @jest-environment ./site/testing/environment.ts
 */

import { createMemberStore } from '@/testing/memberStore';

import { viewAsSwitchRequest } from '../members/viewAs/viewAsActions';
import { register as registerNotifications } from '../notifications/register';
import {
  deleteAccountRequest,
  requestLoginInfo,
  requestPrivacySettings,
  updateLoginInfo,
  updatePrivacySettings,
} from './account/accountActions';
import { accountSettingsTabsFetchRequest } from './account/accountSettingsActions';
import { canDeleteAccount } from './account/canDeleteAccount';
import { loginInfoErrors, toFields } from './form/loginInfoForm';
import { knownValue, privacyGroups } from './form/privacyGroups';
import { type Offer, settingsEntries } from './list/settingsEntries';
import { choicesOf } from './notifications/push/pushChoices';
import {
  requestNotificationSubscriptions,
  updateNotificationSubscriptions,
} from './notifications/push/pushSettingsActions';
import { register } from './register';

// Run once for the file, ahead of the tests, so that the stores they create find the reducers and
// epics of both features.
registerNotifications();
register();

// Goes through a wrong password, the right one, and a form that has gone stale, all against one
// site, so the steps depend on their order.
test('a new address needs the right password; the site keeps it', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  // A function, so that each expectation reads the state of that moment and not the one before the
  // request.
  const form = () => store.getState().accountSettings.loginInfo;
  // Names both outcomes, as the first call is meant to fail and the second to succeed.
  const save = (password: string) =>
    ask(
      updateLoginInfo({ fields: { account_email: 'maya@quay.example', current_password: password } }),
      'LOGIN_INFO_UPDATE_SUCCESS',
      'LOGIN_INFO_UPDATE_FAILURE',
    );
  await ask(requestLoginInfo(), 'LOGIN_INFO_FETCH_SUCCESS');
  // Fixes the address at the start; without it the later match wouldn't prove a change.
  expect(form().data).toContainEqual(expect.objectContaining({ value: 'maya@harbour.example' }));
  await save('wrong');
  expect(form()).toMatchObject({ updateInProgress: false, updateError: expect.stringMatching(/password/) });
  await save('maya-pw');
  expect(form()).toMatchObject({ updateError: null, updateSuccessMessage: expect.stringMatching(/saved/) });
  // Asks the site again, so the new address is shown to be stored there and not just in the form.
  await ask(requestLoginInfo(), 'LOGIN_INFO_FETCH_SUCCESS');
  expect(form().data).toContainEqual(expect.objectContaining({ value: 'maya@quay.example' }));

  // A new password, from a form that was opened before the address changed.
  const fields = {
    account_email: 'maya@harbour.example',
    current_password: 'maya-pw',
    pass1: 'a',
    pass2: 'a',
  };
  // The second argument names the fields that weren't touched. The form still holds the harbour
  // address, and sending it along would undo the change to the quay one.
  await ask(updateLoginInfo({ fields }, ['account_email']), 'LOGIN_INFO_UPDATE_SUCCESS');
  expect(form().data).toContainEqual(expect.objectContaining({ value: 'maya@quay.example' }));
});

// Plays two phones: the choices are sent from an outdated copy in which just one was really
// changed.
test('another push message leaves alone what the member’s other phone has chosen', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const choices = () => choicesOf(store.getState().notificationSubscriptions.data ?? []);
  await ask(requestNotificationSubscriptions(), 'NOTIFICATION_SUBSCRIPTIONS_LOADED');
  const before = choices();
  // The first choice is the one the member changes; the rest are reported as untouched.
  const [changed = '', ...untouched] = Object.keys(before);
  // Turns each choice round to get a copy that is wrong throughout: `{ a: true, b: false }`
  // becomes `{ a: false, b: true }`. With `b` untouched the result has to be `{ a: false, b: false
  // }`.
  const old = Object.fromEntries(Object.entries(before).map(([key, isOn]) => [key, !isOn]));
  await ask(updateNotificationSubscriptions(old, untouched), 'NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS');
  expect(choices()).toEqual({ ...before, [changed]: !before[changed] });
});

test('the audience of a part of the profile is kept', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  await ask(requestPrivacySettings(), 'PRIVACY_SETTINGS_FETCH_SUCCESS');
  // Found by its label, because the name of the field is given by the site and is needed as the
  // key for saving.
  const birthday = () =>
    store.getState().accountSettings.privacySettings.data?.find(({ label }) => label === 'Birthday');
  const fields = { [birthday()?.name ?? '']: 'adminsonly' };
  await ask(updatePrivacySettings({ fields }), 'PRIVACY_SETTINGS_UPDATE_SUCCESS');
  // Fetched again after saving, so the value compared is the site's.
  await ask(requestPrivacySettings(), 'PRIVACY_SETTINGS_FETCH_SUCCESS');
  expect(birthday()?.value).toBe('adminsonly');
});

test('a deleted account signs out; one that the site keeps stays signed in', async () => {
  const site = await startSite();
  const admin = await createMemberStore(site.url, 'admin');
  const adminId = admin.store.getState().user.userObject?.id ?? 0;
  // The site refuses this deletion. The state must then show an error, no request still running,
  // and a member who is signed in as before.
  await admin.ask(deleteAccountRequest(adminId), 'DELETE_ACCOUNT_FAILURE');
  expect(admin.store.getState()).toMatchObject({
    auth: { isLoggedIn: true },
    accountSettings: { deleteAccount: { loading: false, error: expect.any(String) } },
  });

  const nia = await createMemberStore(site.url, 'nia');
  const id = nia.store.getState().user.userObject?.id ?? 0;
  // Waits for the sign-out instead of a success of the deletion, since the one has to bring about
  // the other.
  await nia.ask(deleteAccountRequest(id), 'LOGOUT_SUCCESS');
  expect(nia.store.getState().auth.isLoggedIn).toBe(false);
  // Signing in once more with the same name must fail, which shows that the account is gone and
  // not merely the session.
  const again = await createMemberStore(site.url, 'nia');
  expect(again.store.getState().auth.isLoggedIn).toBe(false);
});

test('an administrator who sees the site as a member isn’t offered to delete that account', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'admin');
  // Fetches the tabs before each check, because `canDeleteAccount` judges by the state and that
  // has to belong to the member now seen.
  const isOffered = async () => {
    await ask(accountSettingsTabsFetchRequest(), 'ACCOUNT_SETTINGS_TABS_FETCH_SUCCESS');
    return canDeleteAccount(store.getState());
  };
  // The offer has to be there at first, or its absence after the switch would prove nothing.
  expect(await isOffered()).toBe(true);
  await ask(viewAsSwitchRequest({ id: 7 }), 'VIEW_AS_SWITCH_SUCCESS');
  expect(await isOffered()).toBe(false);
});

/**
 * The starting point for the cases below, each of which overrides a few of its values.
 */
const offer: Offer = {
  tabs: { general: 'Login', notifications: 'Notifications', export: '' },
  hasSites: false,
  hasPush: true,
  hasCommunity: true,
  hasNotifications: true,
  keepsLegacyEmails: false,
  asksWhereLinksOpen: false,
  takesFeedback: false,
  takesBugReports: false,
  isRated: false,
};

// Each case gives a name, what differs from `offer`, and the keys expected in order. Without the
// community plugin `web + push + email` shrinks to `push only`; a guest has no tabs, so login and
// notifications both go, and `isRated` adds the rating.
test.each<[string, Partial<Offer>, string[]]>([
  ['only what the site names', {}, ['login', 'web + push + email', 'about']],
  ['without the community plugin', { hasCommunity: false }, ['login', 'push only', 'about']],
  ['with the older emails', { keepsLegacyEmails: true }, ['login', 'email only', 'push only', 'about']],
  ['to a guest', { tabs: {}, isRated: true }, ['about', 'rating']],
])('settings offered: %s', (_case, change, keys) => {
  const actions = { open: () => undefined, rate: () => undefined, outside: null };
  const entries = settingsEntries({ ...offer, ...change }, actions);
  // Entries that aren't offered are still in the result with `shouldRender` false, so they are
  // filtered out before comparing.
  expect(entries.filter(({ shouldRender }) => shouldRender).map(({ key }) => key)).toEqual(keys);
});

// Values, the fields touched, and the fields that must show an error. An error waits until its
// field was touched: `a` against an empty repetition passes while only `pass1` was touched, but
// `a` against `b` fails on `pass2` once that one was.
test.each([
  ['nothing was changed', { account_email: 'x' }, {}, []],
  ['an address that is none', { account_email: 'x' }, { account_email: true }, ['account_email']],
  ['the password was cleared', { current_password: '' }, { current_password: true }, ['current_password']],
  ['a new password, not yet repeated', { pass1: 'a', pass2: '' }, { pass1: true }, []],
  ['repeated otherwise', { pass1: 'a', pass2: 'b' }, { pass2: true }, ['pass2']],
])('login information: %s', (_case, values, touched, fields) => {
  expect(Object.keys(loginInfoErrors(values, touched))).toEqual(fields);
});

test('empty fields are not sent', () => {
  // The empty password is left out, and so is `terms`, whose value isn't text.
  expect(toFields({ account_email: 'a@b.example', pass1: '', terms: true })).toEqual({
    account_email: 'a@b.example',
  });
});

test('privacy: groups by headline, and either name for what only the member sees', () => {
  const [early, name, town] = [{ name: 'early' }, { name: 'name' }, { name: 'town' }];
  // `early` stands before the first headline and so belongs to no group, and `A` comes twice. The
  // result lists `A` once, in its first place and without fields.
  const form = [early, { headline: 'A' }, name, { headline: 'B' }, town, { headline: 'A' }];
  expect(privacyGroups(form)).toEqual([
    { headline: 'A', fields: [] },
    { headline: 'B', fields: [town] },
  ]);
  // The same audience goes by two names, and the one the field offers is chosen: `adminsonly`
  // becomes `onlyme` where just that is on offer.
  expect(knownValue({ onlyme: 'Only me' }, 'adminsonly')).toBe('onlyme');
  expect(knownValue({ adminsonly: 'Only me' }, 'adminsonly')).toBe('adminsonly');
  // A value with no match among the options comes back unchanged.
  expect(knownValue({}, 'friends')).toBe('friends');
});
