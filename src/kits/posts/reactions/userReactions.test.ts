/**
 * @jest-environment ./site/testing/environment.ts
 */

import { createMemberStore } from '@/testing/memberStore';

import { posts } from '../../../../site/features/activity/names';
import { reactions } from '../../../../site/features/activity/reactions';
import { getUserRactionsListState, userReactionsRequest } from './userReactions';

// The post has 25 reactions and a page holds 20, so the second page ends the list.
test('who reacted comes by the page, all together or by reaction', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  const item = posts.reactions25;
  // Reaction 0 stands for the list of all reactions.
  const list = (reaction = 0) => getUserRactionsListState(ben.store.getState().userReactions, item, reaction);
  const request = (refresh: boolean, reaction = 0) =>
    userReactionsRequest(refresh, item, 'activity', reaction);
  const done = 'USER_REACTION_SUCCESS';

  await ben.ask(request(false), done);
  expect(list()).toMatchObject({ lastLoadedPage: 1, isLastPage: false, loadingState: 'idle' });
  const first = list().reactions.map(({ id }) => id);
  // Not awaited yet, so that the next request arrives while this one is still loading.
  const more = ben.ask(request(false), done);
  ben.store.dispatch(request(false)); // the page is on its way already
  await more;
  // The second page brings 5 records, fewer than 20, and so counts as the last.
  expect(list()).toMatchObject({ lastLoadedPage: 2, isLastPage: true });
  // The set drops repeated ids: 25 means that the two pages don't overlap.
  expect(new Set(list().reactions.map(({ id }) => id)).size).toBe(25);
  // The selector must give the same object for an unchanged state, not merely an equal one.
  expect(list()).toBe(list());

  await ben.ask(request(true), done);
  // The refresh has put the first page in place of both.
  expect(list().reactions.map(({ id }) => id)).toEqual(first);
  await ben.ask(request(false, reactions.love), done);
  expect(new Set(list(reactions.love).reactions.map(each => each.reaction_id))).toEqual(
    new Set([reactions.love]),
  );
  const sent = await site.control.log({ match: { path: 'fenwix/v1/user-reactions' } });
  // Page one, page two, the refresh and the list of one reaction; the doubled request was never
  // sent.
  expect(sent).toHaveLength(4);

  await site.control.fault({
    match: { path: 'fenwix/v1/user-reactions' },
    times: 1,
    answer: { status: 500, code: 'rest_broken', message: 'Out of order' },
  });
  await ben.ask(request(true), 'USER_REACTION_FAILURE');
  expect(list()).toMatchObject({ errorMessage: 'Out of order', loadingState: 'idle' });
  // A failed refresh leaves the 20 records of the last good one in place.
  expect(list().reactions).toHaveLength(20);
});
