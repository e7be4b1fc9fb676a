/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { buildConfig } from '@/config/build/buildConfig';
import { login } from '@/features/auth/signIn';
import { logout } from '@/features/auth/signOut';
import { logoutRequest, logoutSuccess } from '@/kits/session/sessionActions';
import { platformTest } from '@/platform/testing/observe';
import type { PushSettingsRecord } from '@/records/notifications';
import { makeAction } from '@/store/actions';
import { bindRebuild } from '@/store/rebuild';
import { Features, featureStatusesChanged } from '@/store/site/features';
import { sitesLoadingSuccess } from '@/store/site/sites';
import { createMemberStore, endStores } from '@/testing/memberStore';

import firebaseSettings from '../../../firebase.json';
import { notificationsRequested } from './list/notificationActions';
import { getNotifications } from './list/notificationsSlice';
import { notificationsCountChange } from './push/pushActions';
import { topicsOf } from './push/topicsOf';
import { register } from './register';

const everywhere = { is_enabled_android: true, is_enabled_ios: true };
// Changes the shared config object in place, so modules that have imported it already see push as
// switched on too. It comes before register(), in case anything there depends on it.
Object.assign(buildConfig, {
  push_notifications: { ...everywhere, provider: 'firebase' },
  firebase: everywhere,
});
register();
afterEach(endStores); // a phone has one

test('a phone registers as its member’s; a message is shown, counted and opened', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const state = () => maya.store.getState();
  await maya.ask(makeAction('APP_INITIALISATION_FINISHED', {}), 'SAVE_DEVICE');
  // The site's record and the store must agree on the uuid, since later requests name the phone by
  // it.
  const row = await site.control.row({ table: 'devices', id: 3_960_002 });
  expect(row).toMatchObject({ member: 3, uuid: state().firebase.uuid, token: 'browser-push-token' });
  const channels = platformTest.calls('notifications', 'createChannel').map(({ args }) => args[0]);
  // Android shows some messages without the app's help, in the channel that firebase.json names.
  // The app must therefore have created a channel with this very id.
  const { messaging_android_notification_channel_id: ofSystem } = firebaseSettings['react-native'];
  expect(channels).toContainEqual(expect.objectContaining({ id: ofSystem, sound: true }));

  await maya.ask(notificationsRequested('unread', true), 'NOTIFICATIONS_LOADING_SUCCESS');
  const [news] = getNotifications(state())('unread');
  if (!news) throw new Error('Nothing is unread.');
  // Every value is a string, as in the data of real Firebase messages, so the app has to convert
  // numbers itself.
  const data = {
    link: news.link_url ?? '',
    notification_id: String(news.id),
    site_id: '1',
    badge_count: '3',
  };
  // The waiting begins before the message is raised, so the action can't be missed. The dispatched
  // type is only a label for the test.
  const seen = maya.ask({ type: 'A_MESSAGE_COMES' }, 'NOTIFICATIONS_LOADING_SUCCESS');
  platformTest.raise('message', {
    how: 'foreground',
    message: { notification: { title: 'Harbour', body: 'You are mentioned' }, data },
  });
  await seen;
  // The count is kept by site: site_id "1" and badge_count "3" become the number 3 under key 1.
  expect(state().firebase.badgeNumbers[1]).toEqual({ value: 3 });
  const [posted] = platformTest.calls('notifications', 'post');
  const shown = posted?.args[0] as { message: string; userInfo: object };
  // While the app is in the foreground it posts the message itself, in a channel for local
  // notifications.
  expect(shown).toMatchObject({ message: 'You are mentioned', channel: 'local_notifications' });

  const marked = maya.ask({ type: 'IT_IS_TAPPED' }, 'NOTIFICATION_MARK_SUCCESS');
  // The tap gives back what the app put into userInfo when posting, so this also proves that the
  // link and the id survived the way there and back.
  platformTest.raise('notificationTap', { message: shown.message, data: { ...shown.userInfo } });
  await marked;
  expect(state().urls.byUrl.has(data.link)).toBe(true);
  expect(getNotifications(state())('unread').map(({ id }) => id)).not.toContain(news.id);

  // Of another site of the network: the app goes there first.
  const changeMultiSiteSite = jest.fn();
  // The spies take the place of the real change of site, which would rebuild the app in the middle
  // of the test.
  bindRebuild({ changeSite: jest.fn(), changeMultiSiteSite });
  const island = { blog_id: 7, siteurl: 'https://island.example', blogname: 'Island' };
  maya.store.dispatch(featureStatusesChanged([[Features.MULTISITE, true]]));
  maya.store.dispatch(sitesLoadingSuccess([island]));
  // site_id "7" has to be matched with blog_id 7 of the island, which works only with the
  // multisite feature on and the site in the loaded list.
  platformTest.raise('notificationTap', { message: 'Hi', data: { ...shown.userInfo, site_id: '7' } });
  expect(changeMultiSiteSite).toHaveBeenCalledWith(expect.objectContaining({ selectedSite: island }));
});

test('in another member’s eyes the phone stays the moderator’s, and a sign-out ends the news for members', async () => {
  const site = await startSite();
  const moderator = await createMemberStore(site.url, 'admin');
  // Builds one section whose main switch is on, with a single topic that is on as well, so that
  // the topic alone tells whose settings were applied.
  const settings = (topic: string) => {
    const common = { label: '', enabled: true, available: true };
    return {
      data: [{ label: '', settings: { global: common, [topic]: { ...common, is_topic: true, topic } } }],
    };
  };
  const topics = (name: 'subscribeTopic' | 'unsubscribeTopic') =>
    platformTest.calls('messaging', name).map(({ args }) => args[0]);
  const { store, ask } = moderator;
  store.dispatch({ type: 'VIEW_AS_SWITCH_SUCCESS', user: { id: 3 } }); // as restored at a start
  // Waits for this action and not for SAVE_DEVICE, because no registration may take place while
  // the moderator views the app as member 3.
  await ask({ type: 'APP_INITIALISATION_FINISHED' }, 'FIREBASE_INITIALIZED');
  store.dispatch({ type: 'NOTIFICATION_SUBSCRIPTIONS_LOADED', ...settings('theirs') });
  // The pause outlasts those 2 s. Checked any sooner, an empty log would prove nothing, as a
  // registration could still be on its way.
  await new Promise(resolve => setTimeout(resolve, 2500)); // the phone's token takes 2 s
  // Arrives while nothing may be registered. It must not be lost: the registration at the end has
  // to carry it.
  platformTest.raise('pushToken', 'newer-token');
  expect(await site.control.log({ match: { path: 'fenwix-app/auth/v2/app-device' } })).toEqual([]);

  const badges = () => platformTest.calls('notifications', 'setBadge').map(({ args }) => args[0]);
  const count = (value: number) => store.dispatch(notificationsCountChange(value, site.url, '1'));
  // Compared with the calls so far, so that badges set earlier don't matter; the 8 must add no
  // further call.
  const before = badges();
  count(8);
  expect(badges()).toEqual(before);
  // Belongs to the moderator, member 1, and not to member 3, whose view is on.
  const notice = { member: 1, from: 3, component: 'activity', text: 'waves', link: '/', isNew: true };
  const { id } = await site.control.row({
    table: 'notifications',
    change: { ...notice, date: '2026-01-01T10:00:00' },
  });
  const data = { link: `${site.url}/groups/choir/`, notification_id: String(id), localNotification: true };
  const opened = ask({ type: 'IT_IS_TAPPED' }, 'ON_LOAD_NOTIFICATION_AFTER_CLICK');
  platformTest.raise('notificationTap', { message: 'Ben waves', data });
  await opened;
  const marks = { method: 'POST', path: 'fenwix-app/v1/notifications/:id' };
  // The notification opens at once, but marking it as read must wait until the moderator's own
  // view is back; the restore below sends the one request that was held back.
  expect(await site.control.log({ match: marks })).toEqual([]);

  await ask({ type: 'VIEW_AS_RESTORE_SUCCESS' }, 'NOTIFICATION_MARK_SUCCESS');
  expect(await site.control.log({ match: marks })).toMatchObject([{ status: 200 }]);
  await ask({ type: 'APP_INITIALISATION_FINISHED' }, 'SAVE_DEVICE');
  count(4);
  expect(badges().at(-1)).toBe(4);
  const registered = await site.control.log({ match: { path: 'fenwix-app/auth/v2/app-device' } });
  // The list must match in length too, so there is exactly one registration in the whole test, the
  // one after the restore.
  expect(registered).toMatchObject([{ body: { device_token: 'newer-token' } }]);
  store.dispatch({ type: 'NOTIFICATION_SUBSCRIPTIONS_LOADED', ...settings('own') });
  // The complete list of calls is compared: "theirs", loaded during the other member's view, was
  // never subscribed to.
  await waitFor(() => expect(topics('subscribeTopic')).toEqual(['own']));
  store.dispatch(logoutSuccess());
  await waitFor(() => expect(topics('unsubscribeTopic')).toEqual(['own']));
});

// The second value goes to logoutRequest. In both cases the member's tokens are revoked
// beforehand, and the site must still accept the phone's removal with status 200.
test.each([
  ['whom the site has signed out', true],
  ['who signs out of a session that was over', false],
])('%s gets no messages on this phone any more', async (_who, isOver) => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await maya.ask(makeAction('APP_INITIALISATION_FINISHED', {}), 'SAVE_DEVICE');
  await site.control.tokens({ member: 'maya', revoke: true });
  maya.store.dispatch(logoutRequest(isOver));
  // The wait is for the end of the device's removal, not for the sign-out itself, which is over at
  // once.
  await maya.ask(logoutSuccess(), 'DELETE_DEVICE');
  const match = { path: 'fenwix-app/auth/v2/delete-app-device' };
  expect(await site.control.log({ match })).toMatchObject([{ status: 200 }]);
});

test('the next member gets messages, though the word of the former one’s sign-out was late', async () => {
  const site = await startSite();
  const phone = await createMemberStore(site.url, 'maya');
  await phone.ask(makeAction('APP_INITIALISATION_FINISHED', {}), 'SAVE_DEVICE');
  const match = { path: 'fenwix-app/auth/v2/delete-app-device' };
  // The first removal is cut off and not carried out. A new try comes only after 1.5 s, so the
  // sign-in below falls into the time when the former member's sign-out is still unfinished.
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: false });
  phone.store.dispatch(logoutSuccess());
  // Makes sure the removal has reached the site before the next member signs in; otherwise the
  // order under test would be left to chance.
  await site.control.wait({ match });
  await phone.store.dispatch(login({ username: 'nia', password: 'nia-pw' }))?.request;
  await phone.ask(makeAction('APP_INITIALISATION_FINISHED', {}), 'SAVE_DEVICE');
  const registered = await site.control.log({ match: { path: 'fenwix-app/auth/v2/app-device' } });
  // One registration for each member, in this order, and the later one names the new member's id.
  expect(registered).toMatchObject([{ member: 'maya' }, { member: 'nia', body: { user_id: '7' } }]);
});

test('the site forgets the phone of whoever signs out, and the token with which it could still write to them', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await maya.ask(makeAction('APP_INITIALISATION_FINISHED', {}), 'SAVE_DEVICE');
  const device = () => site.control.row({ table: 'devices', id: 3_960_002 });
  expect(await device()).toMatchObject({ member: 3 });
  // Set before the sign-out, so that the token asked for afterwards differs from the one the site
  // already knows.
  platformTest.answer('messaging', 'token', 'next-token');
  await maya.store.dispatch(logout())?.request;
  // The lookup rejects because the row is gone; an unchanged or merely emptied row would fail
  // here.
  await expect(device()).rejects.toThrow('no longer here');
  const registrations = () => site.control.log({ match: { path: 'fenwix-app/auth/v2/app-device' } });
  // A new token can take longer than the second that waitFor allows by default, hence the longer
  // limit.
  await waitFor(async () => expect(await registrations()).toHaveLength(2), { timeout: 10_000 });
  expect(await registrations()).toMatchObject([{ member: 'maya' }, { body: { device_token: 'next-token' } }]);
});

test('a press on a notification of its own that has started the app opens it', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const pressed = { message: 'You are mentioned', data: { localNotification: true, notification_id: '7' } };
  // Has to be in place before the action below, since the app asks at its start what it was opened
  // with.
  platformTest.answer('notifications', 'initial', pressed);
  const opened = await maya.ask(
    { type: 'APP_INITIALISATION_DATA_LOADED_FROM_CACHE' },
    'ON_LOAD_NOTIFICATION_AFTER_CLICK',
  );
  expect(opened).toMatchObject({ notification: { data: pressed.data } });

  const cleared = () => platformTest.calls('notifications', 'clearAll').length;
  // Clearing may have happened during the start already, so only the difference is checked.
  const before = cleared();
  maya.store.dispatch({ type: 'LOGOUT_SUCCESS' });
  expect(platformTest.calls('notifications', 'setBadge').at(-1)?.args).toEqual([0]); // else the next member sees it
  expect(cleared()).toBe(before + 1); // and reads what others wrote
});

test('topics follow the main switch of the first section that has one, and the later of equal settings', () => {
  // Without a topic the result has neither is_topic nor topic, like a main switch.
  const setting = (enabled: boolean, topic?: string) => ({
    label: '',
    enabled,
    available: true,
    ...(topic && { is_topic: true, topic }),
  });
  // The first section has an empty array for its settings and so no main switch; it must be passed
  // over without an error.
  const sections: PushSettingsRecord[] = [
    { label: 'None', settings: [] },
    { label: 'A', settings: { global: setting(true), tides: setting(true, 'tides') } },
    {
      label: 'B',
      settings: { global: setting(false), tides: setting(false, 'tides'), news: setting(true, 'news') },
    },
  ];
  // A has the first main switch, which is on, so the off in B changes nothing. The topic tides is
  // on in A and off in B: the later value wins, but it is listed once and keeps its place before
  // news.
  expect(topicsOf(sections)).toEqual({
    isOn: true,
    topics: [
      ['tides', false],
      ['news', true],
    ],
  });
});
