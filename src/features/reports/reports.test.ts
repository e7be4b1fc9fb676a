/**
 * @jest-environment ./site/testing/environment.ts
 */

import './testing/services';
import { getExternalCodeSetup } from '@/hooks/registry';
import { platformTest } from '@/platform/testing/observe';
import { actionNames } from '@/store/actionNames';
import { type AnyAction, makeAction } from '@/store/actions';
import { loadLateReducers } from '@/store/lateReducers';
import { setGlobalStore } from '@/store/rebuild';
import { createMemberStore } from '@/testing/memberStore';

import { settingsPrivacyChange } from '../settings/privacySlice';
import { register as registerSettings } from '../settings/register';
import { onNavigationStateChange } from './analytics/onNavigationStateChange';
import { searchRequests, searchSuccesses } from './analytics/searches';
import { appFeedbackRequest } from './feedback/feedbackActions';
import * as form from './feedback/feedbackForm';
import { IntercomProvider } from './IntercomProvider';
import { register } from './register';

// Run once for the whole file, before a store is made. The settings are needed too, as one test
// changes a privacy choice.
register();
registerSettings();

/**
 * A fixed device, so that the text of the mail can be compared word for word.
 */
const phone = { os: 'android', appVersion: '2.1.340', systemVersion: '14', model: 'Pixel' } as const;
const names = form.getAppFeedbackParams('android');
/**
 * Gives back the key itself, so the expected errors are keys and don't depend on a language.
 */
const t = (key: string | readonly string[]) => String(key);
/**
 * Flattens each recorded call to its name followed by its arguments. Without a name it gives the
 * calls of the whole analytics service; the cast only satisfies the types.
 */
const sent = (name?: string) =>
  platformTest.calls('analytics', name as 'log').map(({ name: call, args }) => [call, ...args]);

// The record of calls is shared by the tests, and several compare it whole, so calls left from an
// earlier test would fail them.
beforeEach(() => platformTest.reset());

test('a report reaches the team with the address of the account, or the one that was typed', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  // Takes the same path as the screen, from fields to payload to request, but skips
  // feedbackErrors. Both outcomes are named, so a refused report ends the wait as well.
  const send = (isSandbox: boolean, values: Record<string, string>) => {
    const fields = form.getFormFields(t, isSandbox, names, 'appReportBug');
    const body = form.createRequestPayload('bug', undefined, fields, values, names, phone);
    return ask(appFeedbackRequest(body), 'APP_FEEDBACK_REQUEST_SUCCESS', 'APP_FEEDBACK_REQUEST_FAILURE');
  };
  await send(false, { message: 'The tide table is empty' });
  expect(store.getState().appFeedback).toMatchObject({ loading: false, success: true, error: null });
  await send(true, { message: 'Again', [names.email]: 'me@quay.example' });
  // The mailbox may hold other mail, so only the last two are taken, in the order of sending.
  const [first, second] = (await site.control.mail()).slice(-2);
  // The address stands last because the epic appends it to a finished form.
  expect(first).toMatchObject({
    subject: 'Bug report',
    text: [
      'The tide table is empty',
      '',
      'Platform: android',
      'App Version: 2.1.340',
      'Android Version: 14',
      'Device Model: Pixel',
      'Email: maya@harbour.example',
    ].join('\n'),
  });
  // The global match collects each such line, so one entry proves that the account's address
  // wasn't added beside the typed one.
  expect(second?.text?.match(/Email: .*/g)).toEqual(['Email: me@quay.example']);

  // The store now shows another member, yet the next mail must carry the moderator's own address,
  // which emailOf finds because restoreUser is tried first.
  store.dispatch({ type: 'VIEW_AS_SWITCH_SUCCESS', user: { id: 4, user_email: 'ben@harbour.example' } });
  await send(false, { message: 'Seen through other eyes' });
  expect((await site.control.mail()).at(-1)?.text).toContain('Email: maya@harbour.example');

  // Since the form's own check is skipped here, the empty message reaches the site, and the
  // refusal has to come back as an error in the slice.
  await send(false, { message: '' });
  expect(store.getState().appFeedback).toMatchObject({ success: false, error: expect.any(String) });
  store.dispatch(makeAction('LOGOUT_SUCCESS', {}));
  // After logout success is null, meaning no report yet, and not false, which would mean a refused
  // one.
  expect(store.getState().appFeedback).toMatchObject({ success: null, error: null });
});

// Each row gives whether it is a trial, the typed values and the errors expected by field.
test.each([
  ['nothing written', false, {}, { message: 'appFeedback:required' }],
  ['a message', false, { message: 'Hello' }, {}],
  ['no address in a trial', true, { message: 'Hello' }, { [names.email]: 'appFeedback:required' }],
  [
    'a wrong address',
    true,
    { message: 'Hello', [names.email]: 'me@' },
    { [names.email]: 'signup:validationInvalidEmail' },
  ],
])('the form with %s', (_name, isSandbox, values, errors) => {
  // Compared whole, so an error on a field that is in order fails the row too.
  expect(form.feedbackErrors(form.getFormFields(t, isSandbox, names, 'appFeedback'), values, t)).toEqual(
    errors,
  );
});

/**
 * The type serves as both the name and the id of the list.
 */
const item = (type: string, id: string) => ({
  items: [{ item_list_name: type, item_list_id: type, item_id: id }],
});
const view = (name: string) => ['log', 'screen_view', { screen_name: name, screen_class: name }];
/**
 * A tab has a technical route name; the plain one in its params is what should be logged.
 */
const feed = { key: '1', name: 'TabRoute0', params: { name: 'ActivitiesScreen' } };
/**
 * The id sits inside an item, one of several places where _item_id looks. Posts differ in key and
 * id but share the screen name.
 */
const post = (id: number) => ({
  key: `p${id}`,
  name: 'ActivitySingleScreen',
  params: { item: { item_id: id } },
});

// Rows give the route before, the route now and the full list of events, where an empty list means
// that nothing may be logged.
test.each([
  [
    'a post from the feed',
    feed,
    post(42),
    [view('ActivitySingleScreen'), ['log', 'view_item', item('activity_post', '42')]],
  ],
  ['a post from a post', post(42), post(43), []],
  ['back to a tab', post(42), feed, [view('ActivitiesScreen')]],
  [
    'the same thing on another screen',
    { key: 'a', name: 'GroupPhotos', params: { group: { id: 7 } } },
    { key: 'b', name: 'GroupVideos', params: { group: { id: 7 } } },
    [view('GroupVideos')],
  ],
  ['the first screen', null, feed, []],
])('visits: %s', (_name, before, now, events) => {
  onNavigationStateChange(before, now);
  // Asks for calls of any name, so an unexpected event fails the row as well.
  expect(sent()).toEqual(events);
});

test('a member who doesn’t want to be counted isn’t', async () => {
  const { store } = await createMemberStore((await startSite()).url, 'maya');
  // Awaited before the first dispatch, so the slices that load late are in place when the choice
  // changes.
  await loadLateReducers();
  // The visit handler is given no store, so the member's choice has to be reachable through the
  // global one.
  setGlobalStore(store);
  // The record isn't cleared between calls, so the count adds up: 1 at first, still 1 once the
  // member has declined, and 2 after logout.
  const countVisits = () => {
    onNavigationStateChange(post(42), feed);
    return sent('log').filter(([, event]) => event === 'screen_view').length;
  };
  expect(countVisits()).toBe(1);
  store.dispatch(settingsPrivacyChange({ awsAnalytics: false }));
  expect(countVisits()).toBe(1);
  store.dispatch(makeAction('LOGOUT_SUCCESS', {}));
  expect(countVisits()).toBe(2);
  // Taken back so that later tests don't run against this member's store.
  setGlobalStore(null);
});

test('each searched list has a request and an answer that exist', () => {
  const known = new Set<string>(actionNames);
  // Keeps the names that are unknown, so a failure shows which ones they are.
  expect([...searchRequests, ...searchSuccesses].filter(name => !known.has(name))).toEqual([]);
});

test('what members do is counted, whatever an action lacks', async () => {
  const site = await startSite();
  const { store } = await createMemberStore(site.url, 'maya');
  const id = String(store.getState().user.userObject?.id);
  // These come from signing in while the store is made. Other events may stand among them, hence
  // the loose comparison.
  expect(sent()).toEqual(
    expect.arrayContaining([
      ['log', 'login', { method: expect.any(String) }],
      ['setUser', id],
    ]),
  );
  // Clears the record, dispatches and reads at once, so an event counts only if it is logged
  // during the dispatch itself.
  const after = (action: AnyAction) => {
    platformTest.reset();
    store.dispatch(action);
    return sent();
  };
  const list = (type: string, items: object[]) => [
    'log',
    'view_item_list',
    { item_list_name: type, item_list_id: type, items },
  ];
  // One product for each outcome: 7 and 8 are owned and have a subscription type, so both are
  // active subscriptions; 9 is owned without a type and counts as a purchase; 10 isn't owned and
  // appears only in the list. The first also has an id of 0, which must not hide its product_id.
  const products = [
    { id: 0, product_id: 7, has_access: true, android: { store_product_type: 'auto_renewable' } },
    { product_id: 8, has_access: true, android: { store_product_type: 'non_renewable' } },
    { product_id: 9, has_access: true },
    { product_id: 10, has_access: false },
  ];
  // The rows share one store and run in order, so the one after the logout runs with nobody signed
  // in. In the first row the result 0 becomes an empty item and keeps its place between 5 and 9.
  const cases: [AnyAction, unknown[]][] = [
    [
      { type: 'COURSES_REQUEST_SUCCESS', response: { result: [5, 0, 9], entities: {} }, searchTerm: 'oar' },
      [
        list('course', [{ item_id: '5' }, {}, { item_id: '9' }]),
        ['log', 'view_search_results', { search_term: 'oar' }],
      ],
    ],
    [{ type: 'COURSES_REQUEST_SUCCESS', response: { result: [] } }, []],
    [{ type: 'BOOKMARKED_ITEMS_SUCCESS' }, []],
    [{ type: 'GROUP_COURSES_REQUEST', searchTerm: 'knots' }, [['log', 'search', { search_term: 'knots' }]]],
    [{ type: 'GROUP_COURSES_REQUEST', searchTerm: '' }, []],
    [
      { type: 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED', products },
      [
        list(
          'inapp_product',
          ['7', '8', '9', '10'].map(each => ({ item_id: each })),
        ),
        ['setProperties', { activeSubscriptions: '7,8', purchasedIAPs: '9' }],
      ],
    ],
    [
      { type: 'FIREBASE_INITIALIZED', permission: 'denied' },
      [['setProperties', { enabledPushNotifications: 'false' }]],
    ],
    [
      { type: 'GET_USER_SUCCESS', user: { id: 3, registered_date: '2021-05-04' } },
      [['setProperties', { registrationDate: '2021-05-04' }]],
    ],
    [{ type: 'LOGOUT_SUCCESS' }, [['setUser', null]]],
    [{ type: 'FIREBASE_INITIALIZED', permission: 'granted' }, []],
  ];
  // The type stands on both sides only to name the action in a failure.
  for (const [action, events] of cases) expect([action.type, after(action)]).toEqual([action.type, events]);
});

test('Intercom knows one member, until nobody is signed in', async () => {
  // Builds just the part of the props that the test needs; the cast covers the rest.
  const state = (userObject: object | null, restoreUser: object | null = null) =>
    ({ user: { userObject, restoreUser } }) as Parameters<typeof IntercomProvider>[0];
  // The address lies in the embedded record, so this also tries the second place where emailOf
  // looks.
  const maya = { id: 42, name: 'Maya', member_rest: { user_email: 'maya@harbour.example' } };
  const calls = () => platformTest.calls('intercom').map(({ name, args }) => [name, ...args]);
  const viewed = { id: 43 }; // by Maya, who moderates
  // Nobody, then the moderator looking at member 43, then a fresh copy of the moderator's record,
  // then member 43 again. The id that counts is 42 throughout, so one login and one update are
  // expected. The first row has no owner, and the default turns that into null.
  for (const [member, owner] of [[null], [viewed, maya], [{ ...maya }], [viewed, maya]] as const) {
    IntercomProvider(state(member, owner));
    await Promise.resolve();
  }
  // A timer fires after the pending promise callbacks, so a late second login would be seen in the
  // comparison below.
  await new Promise(resolve => setTimeout(resolve));
  expect(calls()).toEqual([
    ['logIn', { id: '42' }],
    ['update', { name: 'Maya', email: 'maya@harbour.example' }],
  ]);
  // The logout is expected at once, without waiting; slice(2) skips the login and the update from
  // before.
  IntercomProvider(state(null));
  expect(calls().slice(2)).toEqual([['logOut']]);

  const registerIntercomUser = jest.fn();
  Object.assign(getExternalCodeSetup().configApi, { registerIntercomUser });
  IntercomProvider(state(maya));
  expect(registerIntercomUser).toHaveBeenCalledWith({ user: maya });
  // With the app's own hook in place the count stays at three, login, update and logout: the hook
  // takes over and the service isn't called again.
  expect(calls()).toHaveLength(3);
});
