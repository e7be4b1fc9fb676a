/**
 * @jest-environment ./site/testing/environment.ts
 */

import { Map } from 'immutable';

import { t } from '@/config/languages/i18n';
import { getBlogCache } from '@/kits/blog/blogCache';
import { addNewBookmark, deleteBookmark, fetchBookmarkedItems } from '@/kits/blog/bookmarkActions';
import { getBookmarkPosts } from '@/kits/blog/bookmarksSlice';
import {
  blogDetailsRequested,
  blogRequested,
  blogSearchClose,
  blogSearchOpen,
  blogSingleRelatedPostsRequested,
  normalizePosts,
} from '@/kits/blog/postActions';
import {
  blogComment,
  blogSingleCommentsRequested,
  type CachedComment,
  deleteBlogComment,
} from '@/kits/comments/commentActions';
import { getBlogSingleComments, thread } from '@/kits/comments/commentLists';
import { platformTest } from '@/platform/testing/observe';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { changeLocalBookmarks, readLocalBookmarks } from './bookmarks/localBookmarks';
import { getBlogs, getBlogSubFilters } from './posts/postSelectors';
import { register } from './register';

register();

const [lighthouse, minutes, ferry] = [1_300_001, 1_300_002, 1_300_003];
const shown = ({ store }: MemberStore) => getBlogs(store.getState(), 'all', 'none').map(({ id }) => id);
/**
 * The cache is keyed by strings, so a numeric id has to be converted or nothing is found.
 */
const postOf = ({ store }: MemberStore, id: number) => getBlogCache(store.getState()).get(String(id));

test('the list loads page by page, is searched and filtered, and comes back as it was', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  // With true the list starts over; the call after it, without true, brings the next page.
  // Together they give the 20 posts expected below.
  await maya.ask(blogRequested('all', {}, true), 'BLOG_REQUEST_SUCCESS');
  await maya.ask(blogRequested('all', {}), 'BLOG_REQUEST_SUCCESS');
  const before = shown(maya);
  // Equal length and set size show that no post came on both pages. The ferry article must stand
  // first.
  expect([before.length, new Set(before).size, before[0]]).toEqual([20, 20, ferry]);

  // The ids on show are handed over on opening and again on closing, which puts the old list back
  // at once, without waiting for an answer.
  maya.store.dispatch(blogSearchOpen(before));
  await maya.ask(blogRequested('all', {}, true, 'LIGHTHOUSE', undefined, true), 'BLOG_REQUEST_SUCCESS');
  expect(shown(maya)).toEqual([lighthouse]);
  maya.store.dispatch(blogSearchClose(before, 'all'));
  expect(shown(maya)).toEqual(before);

  await maya.ask(blogDetailsRequested(), 'BLOG_DETAILS_REQUEST_SUCCESS');
  const { categories = [], year = [] } = getBlogSubFilters(maya.store.getState());
  // The label must hold a plain ampersand, not an HTML entity, since it is shown as text.
  expect(categories.map(({ label }) => label)).toContain('Garden & Kitchen');
  const boats = categories.find(({ label }) => label === 'Boats')?.value;
  const filter = { categories: boats, year: year[2]?.value };
  await maya.ask(blogRequested('all', filter, true), 'BLOG_REQUEST_SUCCESS');
  const found = shown(maya).map(id => postOf(maya, id));
  // Without this check an empty result would pass, as the loop below would have nothing to look
  // at.
  expect(found.length).toBeGreaterThan(0);
  for (const post of found) {
    expect(post?.categories).toContain(boats);
    // A date starts with its year: '2024-05-01' gives '2024', which must equal the chosen filter
    // value.
    expect(post?.date?.slice(0, 4)).toBe(filter.year);
  }

  // Two full pages and nothing after them: WordPress refuses the third.
  const newest = { after: postOf(maya, before[19] ?? 0)?.date };
  await maya.ask(blogRequested('all', newest, true), 'BLOG_REQUEST_SUCCESS');
  await maya.ask(blogRequested('all', newest), 'BLOG_REQUEST_SUCCESS');
  // Both endings are named because the page past the last is refused. What counts is the report:
  // page 3, the last one, with the 20 posts still there.
  const end = await maya.ask(blogRequested('all', newest), 'BLOG_REQUEST_SUCCESS', 'BLOG_REQUEST_FAILURE');
  expect(end).toMatchObject({ page: 3, isLastPage: true, count: 20 });
  expect(shown(maya)).toEqual(before);
});

test('comments come in threads; what one writes takes its place there and is counted', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const threads = () => getBlogSingleComments(maya.store.getState());
  const count = () => Number(postOf(maya, lighthouse)?.comments_count);
  await maya.ask(blogRequested('all', {}, true), 'BLOG_REQUEST_SUCCESS');
  // Not awaited yet, so that the request for more comes while the first page is still loading. The
  // two must not get in each other's way.
  const loaded = maya.ask(blogSingleCommentsRequested(lighthouse, true), 'BLOG_SINGLE_COMMENTS_SUCCESS');
  maya.store.dispatch(blogSingleCommentsRequested(lighthouse)); // the end of the list came into sight meanwhile
  await loaded;
  const [first] = threads();
  const before = count();
  // A parent of 0 makes a comment of its own at the top level; any other id makes an answer
  // beneath that comment.
  const say = (content: string, parent: number) =>
    maya.ask(
      blogComment({ content, parent, post: lighthouse }),
      'BLOG_COMMENT_SUCCESS',
      'BLOG_COMMENT_FAILURE',
    );
  await say('What a view', 0);
  await say('So it was', first?.id ?? 0);
  // The new comment must be the last thread, and the answer the last child of the first one.
  expect(threads().at(-1)?.content.rendered).toContain('What a view');
  expect(threads()[0]?.children?.at(-1)?.content.rendered).toContain('So it was');
  expect(count()).toBe(before + 2);
  // WordPress refuses the same words from the same author as a duplicate, so this one must fail.
  expect(await say('What a view', 0)).toMatchObject({ type: 'BLOG_COMMENT_FAILURE' });

  const match = { method: 'POST', path: 'wp/v2/comments' };
  // Only the next comment is held for moderation; the toast then has to tell its author so.
  await site.control.fault({ match, times: 1, change: { status: 'hold' } });
  await say('My first words', 0);
  expect(platformTest.calls('dialogs', 'toast').at(-1)?.args).toEqual([t('blog:commentHeld')]);
  await maya.ask(deleteBlogComment(threads().at(-1)?.id ?? 0), 'BLOG_COMMENT_DELETE_SUCCESS');

  // With the held comment gone, the last thread is 'What a view'. Of the three comments written
  // only the answer 'So it was' remains, hence one more than before.
  await maya.ask(deleteBlogComment(threads().at(-1)?.id ?? 0), 'BLOG_COMMENT_DELETE_SUCCESS');
  expect(count()).toBe(before + 1);
  // Loads the comments afresh, to show that the comment is gone from the site and not just from
  // the store.
  await maya.ask(blogSingleCommentsRequested(lighthouse, true), 'BLOG_SINGLE_COMMENTS_SUCCESS');
  expect(
    threads()
      .map(({ content }) => content.rendered)
      .join(),
  ).not.toContain('What a view');

  const gone = threads()[0]?.id ?? 0;
  // The comment is removed without the app knowing, so its list still offers it to be answered.
  // Instead of a new comment, the test then waits for the list to be loaded again without it.
  await site.control.as('admin').delete(`wp/v2/comments/${gone}`);
  const answer = blogComment({ content: 'Still there?', parent: gone, post: lighthouse });
  await maya.ask(answer, 'BLOG_SINGLE_COMMENTS_SUCCESS');
  expect(threads().map(({ id }) => id)).not.toContain(gone);
});

test('with further pages the others come in their order, and what one has written stays last', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const read = (refresh?: boolean) =>
    maya.ask(blogSingleCommentsRequested(ferry, refresh), 'BLOG_SINGLE_COMMENTS_SUCCESS');
  await read(true);
  // Written after the first read, while further comments of others are still to come, so it has to
  // make way for them and remain at the end.
  await maya.ask(blogComment({ content: 'What a ship', parent: 0, post: ferry }), 'BLOG_COMMENT_SUCCESS');
  // After the second read there are 20 comments of others and one's own, after the third 25 and
  // one's own.
  for (const count of [21, 26]) {
    await read();
    const shown = getBlogSingleComments(maya.store.getState()).map(({ id }) => id);
    // Ids rise with time, so sorted order keeps the newest, one's own, at the end. The set makes
    // sure that it isn't listed twice should a page bring it again.
    expect(shown).toEqual([...new Set(shown)].sort((one, other) => one - other));
    expect(shown).toHaveLength(count);
  }
});

test('a comment that is an answer to itself shows once', () => {
  const comment = { id: 1, post: lighthouse, content: { rendered: 'Round' } } as CachedComment;
  // Comment 1 has 2 as a child, and 2 names both 1 and itself. Starting from 1, the thread must
  // stop at 2 with no children; following the ids blindly would never end.
  const byId = Map([
    ['1', { ...comment, children: [2] }],
    ['2', { ...comment, id: 2, children: [1, 2] }],
  ]);
  expect(thread(1, byId)).toMatchObject([{ id: 1, children: [{ id: 2, children: [] }] }]);
});

test('a bookmark shows at once, is kept on the phone, and reaches the site', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  const saved = () => getBookmarkPosts(ben.store.getState(), 'post').map(({ id }) => id);
  const isMarked = () => postOf(ben, ferry)?.app_bookmark?.is_bookmarked;
  await ben.ask(blogRequested('all', {}, true), 'BLOG_REQUEST_SUCCESS');
  // The promise is kept for later, so that the next line sees the mark and the saved list before
  // the answer has come.
  const added = ben.ask(addNewBookmark('post', ferry), 'NOTHING');
  expect([isMarked(), saved()]).toEqual([true, [ferry]]);
  await added;
  expect((await readLocalBookmarks())[ferry]).toMatchObject({ synced: true });
  await ben.ask(fetchBookmarkedItems('post', true), 'BOOKMARKED_ITEMS_SUCCESS');
  expect(saved()).toEqual([ferry]);

  await ben.ask(deleteBookmark('post', ferry), 'NOTHING');
  expect([isMarked(), saved()]).toEqual([false, []]);
  // A removed bookmark stays on the phone as a record with `is_deleted`, rather than vanishing
  // from the map.
  expect((await readLocalBookmarks())[ferry]).toMatchObject({ synced: true, is_deleted: true });
  await ben.ask(fetchBookmarkedItems('post', true), 'BOOKMARKED_ITEMS_SUCCESS');
  expect(saved()).toEqual([]);

  // Two quick presses on a slow line: the last one counts.
  const match = { path: 'fenwix/v1/bookmarks' };
  // The first request is slowed by 300 ms, so the second press falls while it is still on its way.
  await site.control.fault({ match: { ...match, method: 'POST' }, times: 1, delay: 300 });
  ben.store.dispatch(addNewBookmark('post', ferry));
  ben.store.dispatch(deleteBookmark('post', ferry));
  const sent = await site.control.wait({ match, count: 4 });
  // The removal must go out after the mark. In the other order the site would end up with a
  // bookmark that the member has taken back.
  expect(sent.slice(-2).map(({ method }) => method)).toEqual(['POST', 'DELETE']);
});

test('the saved posts are those of the phone, also when the site has missed some', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  const saved = () => getBookmarkPosts(ben.store.getState(), 'post').map(({ id }) => id);
  await ben.ask(blogRequested('all', {}, true), 'BLOG_REQUEST_SUCCESS');
  await ben.ask(addNewBookmark('post', minutes), 'NOTHING');
  const match = { path: 'fenwix/v1/bookmarks' };
  // Two errors cover the next two calls: the mark for the ferry and the removal for the minutes.
  // The site now holds exactly the wrong one, and the phone's records have to win.
  await site.control.fault({ match, times: 2, answer: { status: 500 } });
  await ben.ask(addNewBookmark('post', ferry), 'NOTHING');
  await ben.ask(deleteBookmark('post', minutes), 'NOTHING');
  await ben.ask(fetchBookmarkedItems('post', true), 'BOOKMARKED_ITEMS_SUCCESS');
  expect(saved()).toEqual([ferry]);

  const upload = { path: 'fenwix/v1/bookmarks/batch' };
  await site.control.fault({ match, times: 1, answer: { status: 500 } });
  // The batch upload fails as well, so the site can't catch up before its list is fetched.
  await site.control.fault({ match: upload, times: 1, answer: { status: 500 } });
  await ben.ask(deleteBookmark('post', ferry), 'NOTHING');
  await ben.ask(fetchBookmarkedItems('post', true), 'BOOKMARKED_ITEMS_SUCCESS');
  expect(saved()).toEqual([]); // the site still has it
});

test('what the site has not heard of goes up after a start', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  // One record waits to be added and one to be removed. The third belongs to member 3, so Ben's
  // upload must leave it alone.
  const kept = { type: 'post', item_id: lighthouse, synced: false };
  const dropped = { type: 'post', item_id: ferry, synced: false, is_deleted: true as const };
  const ofMaya = { type: 'post', item_id: minutes, synced: false, member: 3 }; // she had this phone before
  await changeLocalBookmarks(() => ({ [lighthouse]: kept, [ferry]: dropped, [minutes]: ofMaya }));

  // Timers outside this list, `setInterval` among them, are faked, so that the delay after a start
  // can be skipped. `setTimeout` and the date stay real, which the pause of 300 ms below needs.
  jest.useFakeTimers({
    doNotFake: ['setTimeout', 'clearTimeout', 'setImmediate', 'nextTick', 'queueMicrotask', 'Date'],
  });
  const uploaded = ben.ask({ type: 'APP_INITIALISATION_FINISHED' }, 'BOOKMARKS_BATCH_UPDATE_SUCCESS');
  await new Promise(resolve => setTimeout(resolve, 300)); // the map is read by then
  jest.advanceTimersByTime(5000);
  jest.useRealTimers();
  // One bookmark in each list: the lighthouse goes up and the ferry is removed, while the minutes
  // remain unsynced.
  expect(await uploaded).toMatchObject({ newBookmarks: [{}], deletedBookmarks: [{}] });
  expect(await readLocalBookmarks()).toMatchObject({
    [lighthouse]: { synced: true },
    [ferry]: { synced: true },
    [minutes]: { synced: false },
  });
  await ben.ask(fetchBookmarkedItems('post', true), 'BOOKMARKED_ITEMS_SUCCESS');
  expect(getBookmarkPosts(ben.store.getState(), 'post').map(({ id }) => id)).toEqual([lighthouse]);
});

test('two members of a phone mark the same article while the site is away: each mark waits for its own', async () => {
  const site = await startSite();
  // Empties the map first, because bookmarks on the phone outlast the store of a single test.
  await changeLocalBookmarks(() => ({}));
  // No `times` is given, so the refusal is meant to cover both members' attempts.
  await site.control.fault({ match: { path: 'fenwix/v1/bookmarks' }, answer: { status: 503 } });
  for (const name of ['maya', 'ben']) {
    const member = await createMemberStore(site.url, name);
    await member.ask(addNewBookmark('post', ferry), 'BOOKMARK_NEW_SUCCESS');
  }
  const waiting = Object.values(await readLocalBookmarks());
  // Both marks are for the same post and differ only in the member, 3 and 4. Keyed by the post
  // alone, the second would have replaced the first.
  expect(waiting.map(({ item_id, member, synced }) => [item_id, member, synced])).toEqual([
    [ferry, 3, false],
    [ferry, 4, false],
  ]);
});

test('what only the phone knows of shows wherever the post comes from, and a full phone keeps no bookmark from the site', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  // Stored directly, so the site knows nothing of this bookmark and can't send it along with the
  // post.
  const kept = { [ferry]: { type: 'post', item_id: ferry, synced: false } };
  await changeLocalBookmarks(() => kept);
  await ben.ask(blogSingleRelatedPostsRequested(lighthouse), 'BLOG_SINGLE_RELATED_POSTS_SUCCESS');
  // The post arrives here with nothing but its id, so the mark can come only from the phone's own
  // map.
  const ofPage = { block: { type: 'fxapp/posts' }, response: normalizePosts([{ id: ferry }]) };
  ben.store.dispatch({ type: 'BLOCK_CONTENT_DATA_SUCCESS', ...ofPage });
  expect(postOf(ben, ferry)?.app_bookmark?.is_bookmarked).toBe(true);

  // From here the phone has no room for writing. The new bookmark must still be sent to the site
  // and be found beside the old one when the map is read.
  window.sessionStorage.setItem('platform-room', 'none');
  await ben.ask(addNewBookmark('post', lighthouse), 'BOOKMARK_NEW_SUCCESS');
  await site.control.wait({ match: { method: 'POST', path: 'fenwix/v1/bookmarks' } });
  expect(await readLocalBookmarks()).toMatchObject({ ...kept, [lighthouse]: { item_id: lighthouse } });
  // Clears the setting, which would otherwise carry over into the next test.
  window.sessionStorage.removeItem('platform-room');
});

test('of many bookmarks a full phone keeps the newest, and those from before', async () => {
  const phone = (room: string) => window.sessionStorage.setItem('platform-room', room);
  // The changes are started without waiting for one another. Each gets the map as the one before
  // left it, so none may be lost.
  const add = (from: number, to: number) => {
    for (let id = from; id < to; id++)
      void changeLocalBookmarks(all => ({ ...all, [id]: { type: 'post', item_id: id, synced: false } }));
  };
  await changeLocalBookmarks(() => ({}));
  add(100, 200);
  // Waits until the first hundred have gone through before the phone runs full.
  await readLocalBookmarks();
  phone('none');
  add(200, 300);
  // Leaves out key 100 and keeps the rest: 200 bookmarks less one makes the 199 expected below.
  void changeLocalBookmarks(({ 100: _first, ...others }) => others);
  expect(Object.keys(await readLocalBookmarks())).toHaveLength(199);

  let restarted = readLocalBookmarks;
  // A fresh copy of the module has none of the old one's memory, as after a restart of the app, so
  // it finds only what was really stored.
  jest.isolateModules(() => {
    restarted = (require('./bookmarks/localBookmarks') as { readLocalBookmarks: typeof restarted })
      .readLocalBookmarks;
  });
  const found = Object.keys(await restarted());
  // 101 and 199 were stored while there was room, 280 and 299 are among the newest. Nothing is
  // asked of those between, such as 200, since not all of them need to fit.
  expect(found).toEqual(expect.arrayContaining(['101', '199', '280', '299']));
  // The removal came when the phone was already full, and it must hold after the restart too.
  expect(found).not.toContain('100');
  phone('some');
});
