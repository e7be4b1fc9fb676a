/**
 * @jest-environment ./site/testing/environment.ts
 */

import { getExternalCodeSetup } from '@/hooks/registry';
import type { ForumRecord, ReplyRecord, TopicRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import { Settings } from '@/store/platformSettingNames';
import type { RootState } from '@/store/state';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { newTopic } from './forum/newTopicActions';
import {
  forumsLoadRequest,
  singleForumLoadingSuccess,
  subscribeForum,
  unsubscribeForum,
} from './lists/forumActions';
import { getForumsMap } from './lists/forumsCache';
import { withPageSize } from './lists/listQuery';
import { topicsLoadRequest } from './lists/topicActions';
import { getTopicsMap } from './lists/topicCache';
import { profileRepliesRequested, profileTopicsRequested } from './profile/profileForumActions';
import { register } from './register';
import { dropdownTopicsRequested, mergeTopic, moveReply, splitReply } from './regroup/regroupActions';
import { onReply, onTopic } from './topic/operations';
import { getRepliesCache } from './topic/repliesCache';
import { getReplyIds, isLoadingAllowed } from './topic/singleTopic';
import {
  newReply,
  newReplyExit,
  repliesExit,
  repliesRequested,
  repliesRequestedWithPendingReply,
  replyRefresh,
} from './topic/singleTopicActions';
import { groupOf } from './writing/groupOf';

const { forumsHooksApi } = getExternalCodeSetup();
// Has to run before register() and before forumLists is loaded, as that module asks for the
// customer's lists while loading. Added any later, 'old' would have no list of its own in the
// state.
forumsHooksApi.setForumsFiltersFilter(lists => [...lists, 'old']);
register();

/**
 * Ids of rows in the sample site: the first two are discussions, boats and elsewhere are forums.
 * The expected counts below depend on these rows.
 */
const [ropes, varnish, boats, elsewhere] = [800_001, 800_002, 700_001, 700_002];
/**
 * A group, its forum and a discussion in that forum.
 */
const [harbour, ofHarbour, meeting] = [100_001, 700_003, 800_009];
/**
 * The cache has text keys, hence String(id). The cast hides that a discussion may be absent: the
 * result is then undefined, which the tests of trashing and merging check for.
 */
const topicOf = ({ store }: MemberStore, id: number) =>
  getTopicsMap(store.getState()).get(String(id)) as TopicRecord;
/**
 * Forum 0 means the list of the whole site, kept in the state under '0'. The promise settles on
 * the named action, so what the list holds can be read right after the await.
 */
const loadTopics = (member: MemberStore, forumId = 0, search = '') =>
  member.ask(topicsLoadRequest('all', null, true, search, forumId), 'TOPICS_LOADING_SUCCESS');
/**
 * Whatever stands in more wins over the defaults, so a test can turn the same reply into a change
 * or give it tags.
 */
const reply = (topicId: number, content: string, more = {}) =>
  newReply({ topicId, replyTo: 0, content, subscribe: true, ...more });

test('discussions load for the site, for a forum and for a search, each list on its own', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await loadTopics(maya);
  await loadTopics(maya, boats);
  // The lists are keyed by owner as text; one that was never loaded reads as empty instead of
  // throwing.
  const ids = (owner: number) => maya.store.getState().topics.all.ids.get(String(owner))?.toArray() ?? [];
  // 15 is one full page by the app's own default, not the number of all discussions.
  expect(ids(0)).toHaveLength(15);
  expect(ids(boats).length).toBeLessThan(15);
  expect(ids(boats).every(id => topicOf(maya, id).forum_id === boats)).toBe(true);
  // The search uses the same key '0' as the first load, so its answer must replace that list. If
  // it were appended instead, varnish would still be found.
  await loadTopics(maya, 0, 'mooring');
  expect(ids(0)).toContain(ropes);
  expect(ids(0)).not.toContain(varnish);
});

test("a customer's list of forums stands beside the usual one", async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  // Queries of other lists pass through unchanged. Only with that does 'all' stay unsearched, and
  // the two sizes below can differ.
  forumsHooksApi.setFetchParamsFilter((query, { filter }) =>
    filter === 'old' ? { ...query, search: 'Regatta' } : query,
  );
  for (const list of ['all', 'old'])
    await maya.ask(forumsLoadRequest(list, null, true), 'FORUMS_LOADING_SUCCESS');
  const { getForumIds } = await import('./lists/forumLists'); // which asks the customer's code when it loads
  const [all, old] = ['all', 'old'].map(list => getForumIds(maya.store.getState(), list).size);
  // One forum matches 'Regatta', so a size of 1 shows that the customer's search reached the site
  // and that the answer went into the list 'old'.
  expect(old).toBe(1);
  expect(all).toBeGreaterThan(1);
  // The second answer began its list anew; open forums of the first one stay at hand.
  expect(getForumsMap(maya.store.getState()).size).toBe(all);
});

test.each([
  ['the site', '20', 30, 20],
  ['a customer', undefined, '30', 30],
  ['the app', undefined, undefined, 15],
])('%s decides how much a page holds', (_who, ofSite, per_page, expected) => {
  // The site's setting comes as text and the customer's may too, yet the result must be a number,
  // as toBe tells '20' from 20. In the first row the site's '20' beats the 30 that was passed in;
  // in the second, with no setting, '30' becomes 30; with neither, 15 remains.
  const platform = { [Settings.FORUMS_PER_PAGE]: ofSite };
  // Holds just the branch of the state that the platform settings are read from; the cast stands
  // in for the rest.
  const state = { settings: {}, config: { settings: { platform } } } as unknown as RootState;
  expect(withPageSize(state, 'FORUMS_PER_PAGE', { per_page }).per_page).toBe(expected);
});

test('who has joined a group has other rights in its forum', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  await ask(forumsLoadRequest('all', null, true), 'FORUMS_LOADING_SUCCESS');
  const forum = getForumsMap(store.getState()).get(String(boats)) as ForumRecord;
  const group = [{ id: 1, name: 'Crew', create_media: true }] as unknown as GroupRecord[];
  // The order matters: the forum comes first with its group and then without. The second answer
  // must not wipe out what the first one told about the member's rights. toBe compares by
  // identity, so the very same array has to survive.
  store.dispatch(singleForumLoadingSuccess({ ...forum, _embedded: { group } }));
  store.dispatch(singleForumLoadingSuccess({ ...forum, _embedded: undefined }));
  expect(getForumsMap(store.getState()).get(String(boats))?._embedded?.group).toBe(group);
});

test('replies load page by page, at a linked reply, and never under another discussion', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const slice = () => maya.store.getState().singleTopic;
  const shown = () => getReplyIds(maya.store.getState());
  await loadTopics(maya);
  const topic = topicOf(maya, ropes);
  // The same request each time brings the next page, as the slice remembers how far it got. With
  // 15 to a page, the 50 replies take four: 15 + 15 + 15 + 5. After the fourth, nothing more may
  // be asked for at the bottom.
  for (let page = 1; page <= 4; page++) await maya.ask(repliesRequested(topic), 'REPLIES_LOADING_SUCCESS');
  expect(shown()).toHaveLength(50);
  expect(isLoadingAllowed(slice(), 'bottom')).toBe(false);

  // Waits for the loading of replies, not for the sending: a sent reply is followed by a load of
  // the page that holds it, and that answer names it as pendingReplyId.
  const sent = await maya.ask(reply(ropes, 'Thank you all!'), 'REPLIES_LOADING_SUCCESS');
  expect(shown().at(-1)).toBe(sent.pendingReplyId);

  const last = shown().at(-1) ?? 0;
  maya.store.dispatch(repliesExit());
  // After the exit the slice starts afresh, and the linked reply decides the page. It is number
  // 51, so page 4 is loaded alone and is both the first and the last page at hand.
  await maya.ask(repliesRequestedWithPendingReply(topic, last), 'REPLIES_LOADING_SUCCESS');
  expect(slice()).toMatchObject({
    lastLoadedReplyPage: 4,
    topLastLoadedReplyPage: 4,
    resultForPendingId: last,
  });
  // Loading upwards from page 4 fetches page 3. Page 4 now holds 51 - 45 = 6 replies, and 6 + 15
  // gives 21.
  await maya.ask(repliesRequested(topic, 'top'), 'REPLIES_LOADING_SUCCESS');
  expect(shown()).toHaveLength(21);

  maya.store.dispatch(replyRefresh(topic)); // its answer comes too late
  await maya.ask(repliesRequested({ id: varnish }), 'REPLIES_LOADING_SUCCESS');
  // Looks at the parent of every reply shown. A single late one from ropes would put a second id
  // into the set and fail the comparison.
  const parents = shown().map(id => getRepliesCache(maya.store.getState()).get(String(id))?.parent);
  expect(new Set(parents)).toEqual(new Set([varnish]));
});

test('an answer is kept, counted and changed; leaving the composer gives it up', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await loadTopics(maya);
  // The count is text in the record, so it is made a number for adding and put back into text for
  // comparing.
  const count = Number(topicOf(maya, varnish).total_reply_count);
  const sent = await maya.ask(reply(varnish, 'Oil.', { tags: 'oil,boats' }), 'NEW_REPLY_SUCCESS');
  const { id } = sent.reply as ReplyRecord;
  expect(topicOf(maya, varnish)).toMatchObject({
    total_reply_count: `${count + 1}`,
    topic_tags: 'oil,boats',
  });

  const phone = site.control.as('maya'); // her other one
  await phone.post(`fenwix/v1/topics/action/${varnish}`, { action: 'subscribe', value: false });
  // subscribe is true both before and now, so the member changed nothing there, and the phone's
  // unsubscribing has to stand. Of the tags only 'nets' is new compared with 'oil'; added to the
  // 'oil,boats' that the discussion already has, that gives 'oil,boats,nets'.
  const more = reply(varnish, 'Nets, too.', { tags: 'oil,nets', tagsBefore: 'oil', subscribeBefore: true });
  await maya.ask(more, 'NEW_REPLY_SUCCESS');
  expect(await phone.get(`fenwix/v1/topics/${varnish}`)).toMatchObject({
    action_states: { subscribed: false },
  });
  expect(topicOf(maya, varnish).topic_tags).toBe('oil,boats,nets'); // others had added one

  // A change carries no tags and is not a new reply: the tags must stay as they are, and the count
  // stays at the two replies sent so far.
  const change = reply(varnish, 'Oil, twice a year.', { edit: true, edit_reply_id: id });
  await maya.ask(change, 'NEW_REPLY_SUCCESS');
  expect(topicOf(maya, varnish)).toMatchObject({
    total_reply_count: `${count + 2}`,
    topic_tags: 'oil,boats,nets',
  });
  // Loads the page with the changed reply, so the text is checked on what the site kept and not
  // just on what was sent.
  await maya.ask(repliesRequestedWithPendingReply({ id: varnish }, id), 'REPLIES_LOADING_SUCCESS');
  const kept = getRepliesCache(maya.store.getState()).get(String(id));
  expect(kept?.content?.raw).toBe('Oil, twice a year.');

  await site.control.as('tomas').patch(`fenwix/v1/reply/${id}`, { content: 'Oil.', topic_id: varnish });
  // The spread brings the old text along, so content is set to undefined to say that it wasn't
  // touched. The moderator's 'Oil.' must then survive; sending the old text again would undo it.
  const tagged = { ...change.args, content: undefined, tags: 'oil,nets', tagsBefore: 'oil' };
  await maya.ask(newReply(tagged), 'NEW_REPLY_SUCCESS');
  await maya.ask(repliesRequestedWithPendingReply({ id: varnish }, id), 'REPLIES_LOADING_SUCCESS');
  expect(getRepliesCache(maya.store.getState()).get(String(id))?.content?.raw).toBe('Oil.');

  const tomas = site.control.as('tomas');
  await tomas.post(`fenwix/v1/reply/action/${id}`, { action: 'trash', value: true });
  await maya.ask(change, 'NEW_REPLY_FAILURE'); // the site takes it, and shows it to nobody

  await maya.ask(reply(varnish, ''), 'NEW_REPLY_FAILURE');
  // Not awaited yet, because the exit has to come while the reply is still under way. Both endings
  // are named, so a reply that went through after all fails the check on the type instead of
  // leaving the test waiting.
  const stopped = maya.ask(reply(varnish, 'Never mind.'), 'NEW_REPLY_LOADING_STOPPED', 'NEW_REPLY_SUCCESS');
  maya.store.dispatch(newReplyExit());
  expect((await stopped).type).toBe('NEW_REPLY_LOADING_STOPPED');
  expect(maya.store.getState().singleTopic.newReplyLoading).toBe(false);
});

test('what a member turns on shows at once, stays, and goes back when the site refuses', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await loadTopics(maya);
  const states = () => topicOf(maya, ropes).action_states;
  // A copy from before any change. It is used again for the second operation, so that one starts
  // from a record that knows nothing of the first.
  const before = topicOf(maya, ropes);
  // Waits for the start of the operation alone: the new state has to be visible before the site
  // has answered.
  await maya.ask(onTopic('favourite', before), 'TOPIC_FAVOURITE_IN_PROGRESS');
  expect(states()?.favorited).toBe(true);
  await maya.ask(onTopic('unsubscribe', before), 'TOPIC_UNSUBSCRIBE_SUCCESS');
  // Loads the list again to see that the site's own records agree, and that merging them into the
  // cache neither loses the author nor doubles the entry.
  await loadTopics(maya);
  expect(states()).toMatchObject({ favorited: true, subscribed: false });
  expect(topicOf(maya, ropes)._embedded?.user).toHaveLength(1);

  // No discussion has the id 1, so the site refuses. The operation must end as a failure and not
  // stay loading.
  const gone = { ...before, id: 1 };
  await maya.ask(onTopic('subscribe', gone), 'TOPIC_SUBSCRIBE_FAILURE');
  expect(maya.store.getState().topics.subscribe).toMatchObject({ loading: false });

  await maya.ask(forumsLoadRequest('all', null, true), 'FORUMS_LOADING_SUCCESS');
  const forum = () => getForumsMap(maya.store.getState()).get(String(boats)) as ForumRecord;
  const wasSubscribed = forum().action_states?.subscribed;
  // Whether the member follows the forum depends on the sample data, so the test picks the
  // opposite action and accepts either success.
  const turn = wasSubscribed ? unsubscribeForum : subscribeForum;
  await maya.ask(turn(forum()), 'FORUM_SUBSCRIBE_SUCCESS', 'FORUM_UNSUBSCRIBE_SUCCESS');
  await maya.ask(forumsLoadRequest('all', null, true), 'FORUMS_LOADING_SUCCESS');
  expect(forum().action_states?.subscribed).toBe(!wasSubscribed);

  await site.control.as('maya').post(`fenwix/v1/forums/subscribe/${boats}`, {}); // turned back on another device
  // The post before this names no wanted state; it turns over whatever stands, so the site is
  // already where the app now wants to go. Merely turning over once more would end in the wrong
  // state. The reload must show wasSubscribed again.
  const turnBack = wasSubscribed ? subscribeForum : unsubscribeForum;
  await maya.ask(turnBack(forum()), 'FORUM_SUBSCRIBE_SUCCESS', 'FORUM_UNSUBSCRIBE_SUCCESS');
  await maya.ask(forumsLoadRequest('all', null, true), 'FORUMS_LOADING_SUCCESS');
  expect(forum().action_states?.subscribed).toBe(wasSubscribed);
});

test('a forum counts its discussions anew when their list does', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const count = () => Number(getForumsMap(maya.store.getState()).get(String(boats))?.total_topic_count);
  await maya.ask(forumsLoadRequest('all', null, true), 'FORUMS_LOADING_SUCCESS');
  const before = count();
  // Found and trashed through the site directly, so the app's store knows nothing of it and its
  // cached count is out of date.
  const [first] = (await site.control.as('tomas').get(`fenwix/v1/topics?parent=${boats}`)) as TopicRecord[];
  const trash = { action: 'trash', value: true };
  await site.control.as('tomas').post(`fenwix/v1/topics/action/${first?.id}`, trash);
  // Asks for the forum's discussions but waits for the forum itself: loading the list from the
  // start also loads its forum anew, and that brings the lower count.
  await maya.ask(topicsLoadRequest('all', null, true, '', boats), 'SINGLE_FORUM_LOADING_SUCCESS');
  expect(count()).toBe(before - 1);
});

test('moderators close and clear up; a restored reply counts again', async () => {
  const site = await startSite();
  const tomas = await createMemberStore(site.url, 'tomas');
  await loadTopics(tomas);
  await tomas.ask(onTopic('close', topicOf(tomas, ropes)), 'TOPIC_CLOSE_SUCCESS');
  // Closing shows in two fields, is_closed and action_states.open, and both have to change
  // together.
  expect(topicOf(tomas, ropes)).toMatchObject({ is_closed: true, action_states: { open: false } });
  await tomas.ask(onTopic('open', topicOf(tomas, ropes)), 'TOPIC_OPEN_SUCCESS');
  expect(topicOf(tomas, ropes).is_closed).toBe(false);

  await tomas.ask(repliesRequested(topicOf(tomas, ropes)), 'REPLIES_LOADING_SUCCESS');
  const [first = 0] = getReplyIds(tomas.store.getState());
  // Read anew at every call, because the operation goes by the state of the record. A record kept
  // from before the first round would ask for trashing twice.
  const record = () => getRepliesCache(tomas.store.getState()).get(String(first)) as ReplyRecord;
  const counts: unknown[] = [];
  // The same operation runs twice: the first round trashes the reply, 50 to 49, and the second
  // finds it in the trash and restores it, back to 50.
  for (let time = 0; time < 2; time++) {
    await tomas.ask(onReply('trashReply', record()), 'REPLY_TRASH_SUCCESS');
    counts.push(topicOf(tomas, ropes).total_reply_count);
  }
  expect(counts).toEqual(['49', '50']);

  await tomas.ask(onTopic('trashTopic', topicOf(tomas, ropes)), 'TOPIC_TRASH_SUCCESS');
  expect(topicOf(tomas, ropes)).toBeUndefined();
  // The id has to leave the list as well as the cache, or the list would point to a record that is
  // gone.
  expect(tomas.store.getState().topics.all.ids.get('0')?.includes(ropes)).toBe(false);
});

test('a new discussion stands in its forum', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  // Id 0 makes it a new discussion. "as const" keeps 'unstick' as that literal, which the type of
  // topicType demands; a plain string would not fit.
  const written = {
    id: 0,
    action: 'newForum',
    title: 'Who has a spare oar?',
    content: '<p>Mine is in two halves.</p>',
    forumId: boats,
    topicType: 'unstick',
    topicStatus: 'publish',
    subscribe: true,
    topic_tags: 'oars,help',
  } as const;
  const { topic } = await maya.ask(newTopic(written), 'NEW_TOPIC_SUCCESS');
  const { id } = topic as TopicRecord;
  await loadTopics(maya, boats);
  // The tags went out as 'oars,help' and come back with a space after the comma. The edit below
  // has to cope with both spellings.
  expect(topicOf(maya, id)).toMatchObject({
    title: { raw: written.title },
    topic_tags: 'oars, help',
    action_states: { subscribed: true, open: true },
  });

  // Its author adds a tag, with the form open since before the moderators came by.
  const moderator = site.control.as('tomas');
  const { title, subscribe } = written;
  // Meanwhile the moderator rewrites the text, moves the discussion to another forum and removes
  // the tag 'help'.
  const cleaned = { title, subscribe, content: 'Mine is broken.', parent: elsewhere, topic_tags: 'oars' };
  await moderator.patch(`fenwix/v1/topics/${id}`, cleaned);
  // Sends nothing but tags, so text and forum stay as the moderator left them. Compared with
  // tagsBefore, 'wood' alone is new; put onto the site's 'oars' it gives 'oars, wood'. 'help' is
  // in both lists, so it counts as unchanged and must not come back.
  const tagged = { id, action: 'edit', topic_tags: 'oars,help,wood', tagsBefore: 'oars, help' };
  await maya.ask(newTopic(tagged), 'NEW_TOPIC_SUCCESS');
  expect(await moderator.get(`fenwix/v1/topics/${id}`)).toMatchObject({
    content: { raw: 'Mine is broken.' },
    forum_id: elsewhere,
    topic_tags: 'oars, wood',
  });
});

test('a group says what may be attached in its forum, also where a record comes without it', async () => {
  const site = await startSite();
  // With posting left to admins, an ordinary member may attach nothing here, which gives the false
  // expected below.
  await site.control.row({ table: 'groups', id: harbour, change: { posting: 'admins' } });
  const maya = await createMemberStore(site.url, 'maya');
  const ofFeed = { id: meeting, forum_id: ofHarbour, title: { rendered: '' } };
  // Undefined means that no group is known and false that the group forbids it; the checks keep
  // the two apart.
  const mayAttach = (topic: TopicRecord) => groupOf(maya.store.getState(), { topic })?.create_media;
  expect(mayAttach(ofFeed)).toBeUndefined();
  await loadTopics(maya, ofHarbour);
  const topic = topicOf(maya, meeting);
  expect(topic._embedded?.forum?.[0]?._embedded).toBeUndefined(); // as WordPress embeds
  // Neither record carries the group itself. Loading the forum's discussions has made it known, so
  // now even the bare record from the feed finds it through its forum_id.
  expect([mayAttach(topic), mayAttach(ofFeed)]).toEqual([false, false]);
  expect(mayAttach({ ...ofFeed, forum_id: boats })).toBeUndefined(); // moved since
});

test('moderators split, move and merge; each time the discussion that took things in is at hand', async () => {
  const site = await startSite();
  const tomas = await createMemberStore(site.url, 'tomas');
  await loadTopics(tomas);
  const state = () => tomas.store.getState();
  await tomas.ask(repliesRequested({ id: ropes }), 'REPLIES_LOADING_SUCCESS');
  const [first = 0, second = 0] = getReplyIds(state());
  const kept = { subscribersValue: true, favoritesValue: true, tagsValue: true };
  // Destination 0 together with a title asks for a new discussion instead of naming an existing
  // one.
  const fresh = { destinationTopicId: 0, destinationTopicTitle: 'Knots & splices' };

  expect(state().topics.all.lastLoadedPage.get('0')).toBe(1);
  await tomas.ask(moveReply({ sourceReplyId: first, ...fresh }), 'TOPIC_MOVE_SUCCESS');
  expect(state().topics.all.lastLoadedPage.size).toBe(0); // lists ask again, for the new one
  // The moved reply becomes the opening of the new discussion, so that one starts with no replies.
  expect(state().move.moveResult).toMatchObject({ title: { raw: 'Knots & splices' }, reply_count: 0 });

  const split = { ...fresh, ...kept, topicId: ropes, sourceReplyId: second, splitOption: 'reply' } as const;
  await tomas.ask(dropdownTopicsRequested(ropes), 'DROPDOWN_TOPICS_SUCCESS'); // as the screen does it
  // Split is split, also when the discussion that came of it can't be read at once.
  const match = { method: 'GET', path: 'fenwix/v1/topics/:id' };
  // The fault applies once, so just the first reading of the result fails. That attempt has to
  // report a failure, and the same request made again has to succeed.
  await site.control.fault({ match, times: 1, answer: { status: 500 } });
  await tomas.ask(splitReply(split), 'TOPIC_SPLIT_FAILURE');
  await tomas.ask(splitReply(split), 'TOPIC_SPLIT_SUCCESS');
  expect(topicOf(tomas, ropes)).toBeDefined();
  const taken = state().split.splitResult;
  // toBe, not toEqual: the result and the cache must share one record, so a screen opened from the
  // result needs no loading.
  expect(topicOf(tomas, taken?.id ?? 0)).toBe(taken);

  const destinationTopicId = state().split.splitResult?.id ?? 0;
  // Not awaited, so two lists are under way at once. The offer must belong to ropes: it includes
  // the other discussion and leaves out ropes itself, which can't be merged into itself.
  tomas.store.dispatch(dropdownTopicsRequested(destinationTopicId)); // left while its list was loading
  await tomas.ask(dropdownTopicsRequested(ropes), 'DROPDOWN_TOPICS_SUCCESS');
  const offered = state().topicDropdown.dropdownTopicsResult?.map(({ ID }) => ID);
  expect(offered).toContain(destinationTopicId);
  expect(offered).not.toContain(ropes);
  // Any other discussion on offer. It is trashed behind the app's back, so the list on screen
  // still has it.
  const gone = offered?.find(id => id !== destinationTopicId) ?? 0;
  const moderator = site.control.as('tomas');
  await moderator.post(`fenwix/v1/topics/action/${gone}`, { action: 'trash', value: true });
  const intoGone = mergeTopic({ topicId: ropes, destinationTopicId: gone, ...kept });
  // A merge into a discussion that is gone makes the app fetch the offer again, and the missing
  // one has to drop out of it.
  await tomas.ask(intoGone, 'DROPDOWN_TOPICS_SUCCESS');
  expect(state().topicDropdown.dropdownTopicsResult?.map(({ ID }) => ID)).not.toContain(gone);
  await tomas.ask(mergeTopic({ topicId: ropes, destinationTopicId, ...kept }), 'TOPIC_MERGE_SUCCESS');
  expect(topicOf(tomas, ropes)).toBeUndefined();
  // Of the 50 replies one was moved and one split off, which leaves 48. Merging turns the opening
  // of ropes into a reply too: 48 + 1 = 49.
  expect(topicOf(tomas, destinationTopicId).total_reply_count).toBe('49');

  // ropes no longer exists after the merge, so repeating it has to fail, with loading ended and an
  // error code for the screen.
  await tomas.ask(mergeTopic({ topicId: ropes, destinationTopicId, ...kept }), 'TOPIC_MERGE_FAILURE');
  expect(state().merge).toMatchObject({ mergeLoading: false, mergeErrorMessageCode: expect.any(String) });
});

test("a member's discussions and replies are that member's alone", async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await loadTopics(maya);
  const state = () => maya.store.getState();
  // Takes the member's id from the author of ropes, a discussion that maya wrote, so the test
  // needs no fixed number.
  const userId = topicOf(maya, ropes)._embedded?.user?.[0]?.id ?? 0;
  const topics = (filter: string) => profileTopicsRequested(filter, null, true, '', userId);
  await maya.ask(topics('myTopics'), 'PROFILE_TOPICS_REQUEST_SUCCESS');
  const begun = state().profileTopics.myTopics.ids.get(String(userId))?.toArray() ?? [];
  expect(begun).toContain(ropes);
  // Every author goes into a set, which must come down to this one id. A record without an author
  // would add undefined and fail as well.
  expect(new Set(begun.map(id => topicOf(maya, id)._embedded?.user?.[0]?.id))).toEqual(new Set([userId]));

  const replies = profileRepliesRequested('allProfileReplies', null, true, '', userId);
  await maya.ask(replies, 'PROFILE_REPLIES_REQUEST_SUCCESS');
  const written = state().profileReplies.allProfileReplies.ids.get(String(userId))?.toArray() ?? [];
  expect(written.length).toBeGreaterThan(0);
  const authors = written.map(id => getRepliesCache(state()).get(String(id))?._embedded?.user[0]?.id);
  expect(new Set(authors)).toEqual(new Set([userId]));
});
