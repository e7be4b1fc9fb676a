/**
 * @jest-environment ./site/testing/environment.ts
 */

import { getApi } from '@/api/getApi';
import { endSession } from '@/api/session';
import { t } from '@/config/languages/i18n';
import { viewAsSwitchRequest } from '@/features/members/viewAs/viewAsActions';
import { membersRequested } from '@/kits/people/memberActions';
import { activitiesRequested, activityFavoriteRequest, newActivityRequest } from '@/kits/posts/actions';
import { platformTest } from '@/platform/testing/observe';
import { makeAction } from '@/store/actions';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { posts } from '../../site/features/activity/names';
import { request } from '../../site/testing/request';
import { connectStore, disconnectStore } from './root/connectStore';

/**
 * Ids of the two members who are viewed. Every test begins in nia's view; lea is the one to change
 * to.
 */
const [nia, lea] = [7, 10];
/**
 * The tests dispatch this themselves once a switch has succeeded, before they go on to write in
 * the new name.
 */
const started = makeAction('APP_INITIALISATION_FINISHED', {});
const restore = makeAction('VIEW_AS_RESTORE_REQUEST', {});
/**
 * Going into a view and coming back use the same address, so a fault or a count on it covers both
 * directions.
 */
const switching = { method: 'POST', path: 'fenwix-app/auth/v1/jwt/switch' };
/**
 * The question by which the app finds out who it is for the site. Its number in the log tells how
 * often the app was in doubt.
 */
const asking = { path: 'fenwix/v1/members/:id' };

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let moderator: MemberStore;
beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined); // jsdom reports lost connections itself
  site = await startSite();
});
beforeEach(async () => {
  await site.control.reset();
  // A new store for each test, so that no view or doubt is carried over from the one before.
  moderator = await createMemberStore(site.url, 'admin');
  connectStore(moderator.store, 'Test phone');
  await view(nia);
});
afterEach(disconnectStore);

/**
 * Long enough for a request to set out if nothing holds it; several tests check after it that none
 * did.
 */
const pause = () => new Promise(resolve => setTimeout(resolve, 250));
/**
 * Reads the state anew at each call; null means that the moderator acts in their own name.
 */
const viewed = () => moderator.store.getState().user.isViewingAsUserId;

async function view(id: number) {
  await moderator.ask(viewAsSwitchRequest({ id }), 'VIEW_AS_SWITCH_SUCCESS');
  moderator.store.dispatch(started);
}

/** The same session, in a browser. */
const elsewhere = (body: object) =>
  request(`${site.url}/wp-json/${switching.path}`, {
    method: 'POST',
    headers: { accessToken: moderator.store.getState().auth.token ?? '' },
    body,
  });

/**
 * Cuts the connection so that the app gets no answer. With done the site has carried the request
 * out all the same, without it nothing has happened there.
 */
const lose = (match: object, done: boolean, times = 1) =>
  site.control.fault({ match, times, answer: { cut: 'before' }, done });

test.each<[how: string, change: () => Promise<unknown>, now: number | null]>([
  ['was ended elsewhere', () => elsewhere({ action: 'restore' }), null],
  ['was changed elsewhere', () => elsewhere({ action: 'switch', switch_user_id: String(lea) }), lea],
])('nothing is written in another name when the view %s', async (_how, change, now) => {
  await change();
  const write = newActivityRequest({ content: 'Hello' });
  // The write doesn't succeed at this first attempt: what comes of it is that the app takes over
  // the view the site really has.
  await moderator.ask(write, now ? 'VIEW_AS_SWITCH_SUCCESS' : 'VIEW_AS_RESTORE_SUCCESS');
  expect(viewed()).toBe(now);
  moderator.store.dispatch(started);
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  // The refused attempt must not have reached the site, not even in the right name, since it was
  // pressed under another one.
  expect(await site.control.log({ match })).toEqual([]);
  // The same action goes through once the view is right, now as lea or as the moderator.
  await moderator.ask(write, 'ACTIVITY_NEW_SUCCESS');
  expect(await site.control.log({ match })).toMatchObject([{ member: now ? 'lea' : 'admin' }]);
});

test('nobody is told live of a message that is never sent', async () => {
  await elsewhere({ action: 'restore' });
  const { getState } = moderator.store;
  const tellOthers = jest.fn();
  // The app still believes in nia's view here, so this message is held back, and the others
  // mustn't hear of it.
  void getApi(getState().config).newMessage({ message: 'Hello' }, tellOthers);
  // Waits until the app has noticed that the view is over; the second message is then sent in the
  // moderator's own name.
  while (viewed()) await new Promise(resolve => setTimeout(resolve, 10));
  void getApi(getState().config)
    .newMessage({ message: 'Hello' }, tellOthers)
    .catch(() => undefined);
  await site.control.wait({ match: { method: 'POST', path: 'fenwix/v1/messages' } });
  // One call in all, from the second message. Two would mean that the unsent one had been
  // announced.
  expect(tellOthers).toHaveBeenCalledTimes(1);
});

test('what is on its way arrives in the name in which it was pressed, and nothing sets out during a switch', async () => {
  const match = { path: 'fenwix/v1/activity/:id/favorite' };
  await site.control.fault({ match, times: 1, hold: 'like' });
  // Set after the view has begun, so the one hold is left for the way back.
  await site.control.fault({ match: switching, times: 1, hold: 'switch' });
  const like = (id: number) => moderator.store.dispatch(activityFavoriteRequest(id, 'favorite'));
  like(posts.short);
  await pause();
  // Not awaited yet: the switch has to wait for the like that is held, and awaiting it here would
  // block the test for good.
  const back = moderator.ask(restore, 'VIEW_AS_RESTORE_SUCCESS');
  await pause();
  expect(await site.control.log({ match: switching })).toHaveLength(1); // into the view
  // Pressed while the switch is waiting. It must neither go out as nia nor slip through later
  // under the other name.
  like(posts.long);
  await site.control.release({ name: 'like' });
  await pause();
  await site.control.release({ name: 'switch' });
  await back;
  await pause();
  // The list has to match in length as well: the first like arrived as nia, the second never set
  // out.
  expect(await site.control.log({ match })).toMatchObject([{ member: 'nia', status: 200 }]);
});

test('what is on its way when a session ends holds nobody up in the next one', async () => {
  const match = { path: 'fenwix/v1/activity/:id/favorite' };
  await site.control.fault({ match, times: 1, hold: 'like' });
  moderator.store.dispatch(activityFavoriteRequest(posts.short, 'favorite'));
  await pause();
  // The like is still held at this point. Ending the session must make the app forget it, or the
  // switch below would wait for it without end.
  endSession();
  await pause();
  await moderator.ask(restore, 'VIEW_AS_RESTORE_SUCCESS');
  await site.control.release({ name: 'like' });
});

test.each([
  ['back', () => restore, 'VIEW_AS_RESTORE_SUCCESS', null],
  ['to somebody else', () => viewAsSwitchRequest({ id: lea }), 'VIEW_AS_SWITCH_SUCCESS', lea],
])('a switch %s whose answer was lost has happened all the same', async (_where, change, success, now) => {
  // The site has switched but its answer is lost, so the app has to ask who it is before it can
  // report success.
  await lose(switching, true);
  await moderator.ask(change(), success);
  expect(viewed()).toBe(now);
});

test('a switch that got no answer at all is doubted before the next thing is written', async () => {
  await moderator.ask(restore, 'VIEW_AS_RESTORE_SUCCESS');
  moderator.store.dispatch(started);
  await lose(switching, true);
  // Two lost questions: the first leaves the switch unresolved, the second the like that follows
  // it.
  await lose(asking, false, 2);
  await moderator.ask(viewAsSwitchRequest({ id: lea }), 'VIEW_AS_SWITCH_FAILURE');
  const like = activityFavoriteRequest(posts.short, 'favorite');
  await moderator.ask(like, 'ACTIVITY_FAVORITE_FAIL'); // nobody can say in whose name
  // Now the question is answered, and the app learns that it has been lea all along. This like
  // isn't sent either, as it was pressed before that was known.
  await moderator.ask(like, 'VIEW_AS_SWITCH_SUCCESS');
  expect(viewed()).toBe(lea);
  expect(await site.control.log({ match: { path: 'fenwix/v1/activity/:id/favorite' } })).toEqual([]);
});

test('what was read in another name isn’t shown as the viewed member’s', async () => {
  await elsewhere({ action: 'restore' });
  const list = membersRequested('all', null, true);
  await moderator.ask(list, 'VIEW_AS_RESTORE_SUCCESS');
  expect(viewed()).toBeNull();
  // The list was answered for the moderator, so it is dropped instead of being stored under nia.
  expect(moderator.store.getState().members.all.ids.size).toBe(0);
});

test('a site that doesn’t say who somebody is lets moderators view, write and come back', async () => {
  const me = { path: 'fenwix/v1/members/me' };
  // Lasts for the whole test, so the app has to manage with what the switches themselves tell it.
  await site.control.fault({ match: me, answer: { status: 404, code: 'rest_no_route' } });
  await moderator.ask(viewAsSwitchRequest({ id: lea }), 'VIEW_AS_SWITCH_SUCCESS');
  moderator.store.dispatch(started);
  expect(viewed()).toBe(lea);
  await moderator.ask(activityFavoriteRequest(posts.short, 'favorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  await moderator.ask(restore, 'VIEW_AS_RESTORE_SUCCESS');
  expect(viewed()).toBeNull();
});

test('a refused switch is doubted once', async () => {
  await moderator.ask(restore, 'VIEW_AS_RESTORE_SUCCESS');
  moderator.store.dispatch(started);
  await site.control.fault({ match: switching, times: 1, answer: { status: 403 } });
  await moderator.ask(viewAsSwitchRequest({ id: lea }), 'VIEW_AS_SWITCH_FAILURE');
  const count = async () => (await site.control.log({ match: asking })).length;
  // Counted after the failure, so that questions asked during the switch itself don't matter.
  const before = await count();
  for (const value of ['favorite', 'unfavorite'] as const)
    await moderator.ask(activityFavoriteRequest(posts.short, value), 'ACTIVITY_FAVORITE_SUCCESS');
  // Two writes, one question: the first settles the doubt and the second relies on it.
  expect(await count()).toBe(before + 1);
});

test('what a site answers to a change counts more than an old answer about the member', async () => {
  const old = moderator.store.getState().user.userObject;
  // From here on the site keeps naming nia when asked about the member, although the view ends in
  // the next step.
  await site.control.fault({ match: { path: 'fenwix/v1/members/me' }, answer: { body: old } });
  await elsewhere({ action: 'restore' });
  await moderator.ask(activityFavoriteRequest(posts.short, 'favorite'), 'VIEW_AS_RESTORE_SUCCESS');
  // The name is read after the change, so the toast has to name the member in whose name the app
  // now acts.
  expect(platformTest.calls('dialogs', 'toast').at(-1)?.args).toEqual([
    t('viewAs:changedLate', { name: moderator.store.getState().user.userObject?.name }),
  ]);
  moderator.store.dispatch(started);
  // Nia’s old answer stays wrong: the app doesn’t follow it back.
  await moderator.ask(membersRequested('all', null, true), 'MEMBERS_FETCH_SUCCESS');
  expect(viewed()).toBeNull();
});

test('an answer without word of the view ends nothing, and is doubted once', async () => {
  const match = { path: 'fenwix/v1/activity' };
  await site.control.fault({ match, headers: { 'fxapp-switched-user': '' } });
  const before = (await site.control.log({ match: asking })).length;
  // Read twice, one after the other: the first answer raises the doubt and the second must not
  // raise it again.
  for (const _time of [1, 2])
    await moderator.ask(activitiesRequested('all', undefined, true), 'ACTIVITIES_FETCH_SUCCESS');
  expect(viewed()).toBe(nia);
  expect(await site.control.log({ match: asking })).toHaveLength(before + 1);
});
