/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import {
  requestNotificationPreferences,
  updateNotificationPreferences,
} from '@/features/settings/account/accountSettingsActions';
import {
  addNewNotificationSubscription,
  requestNotificationSubscriptionRemove,
  requestNotificationSubscriptionsByType,
  requestNotificationSubscriptionTypes,
} from '@/features/settings/notifications/subscriptions/subscriptionActions';
import {
  getNotificationSubscriptionsTypes,
  getSubscriptionList,
} from '@/features/settings/notifications/subscriptions/subscriptionSelectors';
import { register as registerSettings } from '@/features/settings/register';
import type { NotificationRecord } from '@/records/notifications';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import {
  notificationActionRequest,
  notificationDelete,
  notificationMark,
  notificationsRequested,
} from './list/notificationActions';
import { getIsLastPages, getNotifications } from './list/notificationsSlice';
import { register } from './register';

// The tests read the state of both features, notifications and accountSettings, so both are
// registered here, before any test creates a store.
register();
registerSettings();

/**
 * Reads the store anew at each call, so a list taken before an action stays as it was and can be
 * compared with a later one.
 */
const tab = ({ store }: MemberStore, filter: string) => getNotifications(store.getState())(filter);
const ids = (records: readonly NotificationRecord[]) => records.map(({ id }) => id);
/**
 * Resolves once the success action has come. By default it loads the tab afresh; with refresh set
 * to false it asks for the next page instead, and markAll also turns everything unread into read.
 */
const load = (member: MemberStore, filter: string, refresh = true, markAll = false) =>
  member.ask(notificationsRequested(filter, refresh, markAll), 'NOTIFICATIONS_LOADING_SUCCESS');

test('a notification moves to the other tab once, wherever pages come in between', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await load(maya, 'unread');
  const [first, second] = ids(tab(maya, 'unread'));
  // The fallback to 0 only satisfies the type, since an element taken out of an array may be
  // undefined.
  await maya.ask(notificationMark('unread', first ?? 0, 'read'), 'NOTIFICATION_MARK_SUCCESS');
  expect(ids(tab(maya, 'unread'))[0]).toBe(second);
  // The read tab has not been loaded yet, so the moved notification is all it holds.
  expect(ids(tab(maya, 'read'))).toEqual([first]);

  // The first page holds the moved one too.
  await load(maya, 'read', false);
  // After the second page the tab has 30 different records, the moved one among them and still on
  // top. Were it added again when its page arrives, the set would be smaller than the list.
  await load(maya, 'read', false);
  const read = ids(tab(maya, 'read'));
  expect(read).toHaveLength(30);
  expect(new Set(read).size).toBe(30);
  expect(read[0]).toBe(first);

  // Marking all empties the unread tab and leaves no further page to ask for. The former second
  // notification comes into the read tab after the first, with is_new set to 0.
  await load(maya, 'unread', true, true);
  expect(tab(maya, 'unread')).toEqual([]);
  expect(getIsLastPages(maya.store.getState())('unread')).toBe(true);
  expect(tab(maya, 'read').slice(0, 2)).toMatchObject([{ id: first }, { id: second, is_new: 0 }]);
});

test('whoever marks some and scrolls on meets all the others', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  // A second store of the same member, like another phone. It reads the whole list before anything
  // is marked and so supplies the full set to compare with.
  const other = await createMemberStore(site.url, 'maya');
  const scrollToEnd = async (member: MemberStore) => {
    // Goes on page by page until the state says that the last one is there; how many pages the
    // site has doesn't matter.
    while (!getIsLastPages(member.store.getState())('read')) await load(member, 'read', false);
    return ids(tab(member, 'read'));
  };
  const all = await scrollToEnd(other);
  await load(maya, 'read');
  const marked = ids(tab(maya, 'read')).slice(0, 3);
  // Each mark takes one record out of the site's read list, so the later ones move up by three.
  // Asking simply for the second page would then miss the three that have slipped onto the first.
  for (const id of marked)
    await maya.ask(notificationMark('read', id, 'unread'), 'NOTIFICATION_MARK_SUCCESS');
  const left = all.filter(id => !marked.includes(id));
  // Compared as sets, because only completeness counts here, not the order in which the records
  // came.
  expect(new Set(await scrollToEnd(maya))).toEqual(new Set(left));
});

test('of two that are marked in quick succession both arrive', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await load(maya, 'unread');
  const [first = 0, second = 0] = ids(tab(maya, 'unread'));
  await site.control.as('maya').post(`fenwix-app/v1/notifications/${second}`, { is_new: 0 }); // on another phone
  // Not awaited, so that the second mark is sent while the first is still under way.
  maya.store.dispatch(notificationMark('unread', first, 'read'));
  await maya.ask(notificationMark('unread', second, 'read'), 'NOTIFICATION_MARK_SUCCESS');
  // The success awaited above may belong to either request, hence the waiting for both. The order
  // must be that of the marking, though the site had the second one as read beforehand.
  await waitFor(() => expect(ids(tab(maya, 'read'))).toEqual([first, second]));
});

test('what the site refuses comes back to its place', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await load(maya, 'unread');
  const before = ids(tab(maya, 'unread'));
  const [, second = 0] = before;
  await site.control.fault({
    match: { method: 'DELETE', path: 'fenwix-app/v1/notifications/:id' },
    answer: { status: 500 },
  });
  // The answer is awaited only two lines further down: in between, the record must already be gone
  // from the list, before the site has said anything.
  const answer = maya.ask(notificationDelete('unread', second), 'NOTIFICATION_DELETE_FAILURE');
  expect(ids(tab(maya, 'unread'))).not.toContain(second);
  await answer;
  // Compares the whole list, so the record has to return to second place and not to an end.
  expect(ids(tab(maya, 'unread'))).toEqual(before);
  expect(maya.store.getState().notifications.notificationChangeErrorMessageCode).toBeTruthy();
});

test('a request to connect is answered from its notification', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await load(maya, 'unread');
  // Other notifications may carry no actions at all, or some without a status, so both are checked
  // before one is taken as a request to connect.
  const asked = tab(maya, 'unread').find(({ rest_actions: request }) => request && 'status' in request);
  const request =
    asked?.rest_actions && 'accept' in asked.rest_actions ? asked.rest_actions.accept : undefined;
  if (!asked || !request) throw new Error('Nobody asks to connect.');
  await maya.ask(notificationActionRequest(asked.id, request, 'unread'), 'NOTIFICATION_ACTION_SUCCESS');
  // The answered request stays visible in the unread tab with its new status, while the read tab
  // has it as well.
  const shown = tab(maya, 'unread').find(({ id }) => id === asked.id);
  expect(shown?.rest_actions).toMatchObject({ status: 'Accepted' });
  expect(ids(tab(maya, 'read'))).toEqual([asked.id]);

  // "Decline" may still stand on the member's other phone.
  const otherPhone = await createMemberStore(site.url, 'maya');
  // The same request with another method, sent from a store that knows nothing of the acceptance.
  // It must count as a success and yet leave the friendship confirmed, which is asked of the site
  // itself below.
  const decline = { ...request, method: 'DELETE' };
  await otherPhone.ask(notificationActionRequest(asked.id, decline, 'unread'), 'NOTIFICATION_ACTION_SUCCESS');
  const friends = await site.control.as('maya').get('fenwix/v1/friends?per_page=100');
  expect(friends).toContainEqual(
    expect.objectContaining({ initiator_id: asked.user?.id, is_confirmed: true }),
  );
});

test('preferences and subscriptions are kept by the site', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const fields = { notification_new_mention_web: 'no' };
  await maya.ask(updateNotificationPreferences({ fields }), 'NOTIFICATION_PREFERENCES_UPDATE_SUCCESS');
  // Fetched again after the update, so that the value checked below is what the site returns.
  await maya.ask(requestNotificationPreferences(), 'NOTIFICATION_PREFERENCES_FETCH_SUCCESS');
  const form = maya.store.getState().accountSettings.notificationPreferences.data ?? [];
  const channels = form.flatMap(({ subfields = [] }) => subfields);
  expect(channels.find(({ name }) => name === 'notification_new_mention_web')?.value).toBe('no');

  const list = () => getSubscriptionList(maya.store.getState(), 'group');
  // This number comes with the subscription types, the list with a request of its own; the test
  // checks that both stay in step.
  const count = () => getNotificationSubscriptionsTypes(maya.store.getState()).details.filters.group?.count;
  await maya.ask(requestNotificationSubscriptionTypes(true), 'NOTIFICATION_SUBSCRIPTION_TYPES_SUCCESS');
  await maya.ask(
    requestNotificationSubscriptionsByType(true, 'group'),
    'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_SUCCESS',
  );
  const [first] = list().data;
  if (!first) throw new Error('Nothing is followed.');
  const before = count() ?? 0;
  await maya.ask(
    requestNotificationSubscriptionRemove(first.id, first.title, 'group'),
    'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS',
  );
  // With 4 groups followed, for example, both the number and the list must be at 3 after the
  // removal.
  expect([count(), list().data.length]).toEqual([before - 1, before - 1]);
  expect(list()).toMatchObject({ deleteSuccess: first.title, deleteLoading: null });
  await maya.ask(
    addNewNotificationSubscription('group', first.item_id, first.title),
    'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS',
  );
  // The group followed again is looked for by its item_id at the top of the list, and the number
  // is back where it began.
  expect(list().data[0]).toMatchObject({ item_id: first.item_id });
  expect(count()).toBe(before);
});
