/**
 * @jest-environment ./site/testing/environment.ts
 */

import { register as registerMessages } from '@/features/messages/register';
import { blockUser } from '@/kits/people/blockActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { activitiesRequested } from '@/kits/posts/actions';
import { getActivityById, getActivityIds } from '@/kits/posts/selectors';
import type { ReportBody } from '@/records/moderation';
import { createMemberStore } from '@/testing/memberStore';

import { register } from './register';
import { fetchCategories, reportContent, reportUser } from './report/reportActions';
import { categoriesFor, reportBody } from './report/reportForm';

// Both are registered: the test goes on to wait for MESSAGES_FETCH_REQUESTED, an action of the
// messages, after a report of a member.
registerMessages();
register();

const ben = 4;

test('a member reports a post and its author once, and blocks the author, whose posts then leave the feed', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'nia');
  const get = store.getState;
  await ask(fetchCategories(), 'REPORT_CONTENT_CATEGORIES_SUCCESS');
  const [category] = categoriesFor(get().reportContentCategories.categories ?? [], 'activity');
  const bodyOf = (itemType: 'activity' | 'member', itemId: number): ReportBody =>
    reportBody({ itemType, itemId }, category?.value ?? '', '');

  await ask(activitiesRequested('all', undefined, true), 'ACTIVITIES_FETCH_SUCCESS');
  // A function, because each call has to read the store anew: the same question is asked before
  // the block and after it.
  const postsOfBen = () =>
    getActivityIds(get(), 'all').filter(id => getActivityById(get())(String(id))?.user_id === ben);
  // The 0 is what first gives back for an empty list, so post is a number even then.
  const post = postsOfBen().first(0);
  const isReported = () => getActivityById(get())(String(post))?.reported;
  expect(isReported()).toBe(false);
  await ask(reportContent(bodyOf('activity', post)), 'REPORT_CONTENT_SUCCESS');
  expect(isReported()).toBe(true);
  // The second report of the same post has to end in failure, and its message has to reach the
  // reducer's state.
  await ask(reportContent(bodyOf('activity', post)), 'REPORT_CONTENT_FAILURE');
  expect(get().reportContentRequest.errorMessage).toBe('You have reported this already.');

  // The wait is for the request that follows the report, so the test also fails if the messages
  // aren't asked for anew.
  await ask(reportUser(bodyOf('member', ben)), 'MESSAGES_FETCH_REQUESTED');
  // A report of the member sets user_reported alone; reported stays false.
  expect(getUsersMap(get()).get(String(ben))).toMatchObject({ user_reported: true, reported: false });

  await ask(blockUser({ item_id: ben, type: 'user' }), 'BLOCK_USER_SUCCESS');
  expect(postsOfBen().size).toBe(0);
});
