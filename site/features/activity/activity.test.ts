/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { ActivityCommentsRecord, ActivityRecord, PollRecord } from '@/records/activity';

import type { RunningSite } from '../../server';
import { request } from '../../testing/request';
import { groups } from '../groups/names';
import { posts } from './names';
import { reactions } from './reactions';

const path = 'fenwix/v1/activity';
/**
 * One server serves all tests here; what separates them is the reset before each.
 */
let site: RunningSite;
beforeAll(async () => {
  site = await startSite();
});
// Tests pin, post, vote and react, while others expect the seeded state, such as `posts.pinned`
// standing first. Without the reset the result would depend on their order.
beforeEach(() => site.control.reset());

const as = (login: string) => site.control.as(login);
/**
 * The large page keeps a missing post from being a mere matter of paging.
 */
const feed = async (login: string, query = '') =>
  (await as(login).get(`${path}?per_page=100${query}`)) as ActivityRecord[];
const post = async (login: string, id: number) => (await as(login).get(`${path}/${id}`)) as ActivityRecord;

test('who sees which post', async () => {
  const shown: Record<string, (keyof typeof posts)[]> = {};
  const names = ['friendsOnly', 'onlyMe', 'privateGroup', 'scheduled1', 'suspendedAuthor'] as const;
  for (const login of ['maya', 'nia', 'ben', 'tomas']) {
    const ids = (await feed(login)).map(({ id }) => id);
    // Filtering `names` by the ids, not the other way round, gives the order of `names`, so the
    // expected lists do not depend on how the feed is sorted.
    shown[login] = names.filter(name => ids.includes(posts[name]));
  }
  // `scheduled1` is in no list, not even for ben, who finds it further down by asking for
  // scheduled posts.
  expect(shown).toEqual({
    maya: ['friendsOnly', 'onlyMe', 'privateGroup', 'suspendedAuthor'],
    nia: ['suspendedAuthor'],
    ben: ['friendsOnly', 'privateGroup', 'suspendedAuthor'],
    tomas: ['friendsOnly', 'privateGroup', 'suspendedAuthor'],
  });
  // Without a login the post counts as not found, rather than forbidden, so the answer does not
  // tell that it exists.
  const guest = await request(`${site.url}/wp-json/${path}/${posts.privateGroup}`);
  expect(guest.status).toBe(404);
  // An array given to `toMatchObject` must have the same length and order, so ben has exactly
  // these three, earliest first.
  expect(await feed('ben', '&activity_status=scheduled&order=asc')).toMatchObject(
    [posts.scheduled1, posts.scheduled2, posts.scheduled3].map(id => ({ id, activity_status: 'scheduled' })),
  );
});

test.each([
  // who, whose post, [comment, edit, delete, pin, close comments]
  ['rosa', 'short', [false, false, false, false, false]],
  ['maya', 'edited', [true, true, true, false, false]],
  ['maya', 'short', [true, false, false, false, false]],
  ['maya', 'closed', [false, false, false, false, false]],
  ['ben', 'privateGroup', [true, true, true, true, true]],
  ['tomas', 'short', [true, true, true, true, true]],
] as const)('what %s may do with "%s"', async (login, name, rights) => {
  const record = await post(login, posts[name]);
  const { can_comment, can_edit, can_delete, can_pin, can_close_comment } = record;
  expect([can_comment, can_edit, can_delete, can_pin, can_close_comment]).toEqual(rights);
});

// The flags in a record merely tell the app what to offer. The routes have to refuse by
// themselves, whatever the app sends.
test('a refused right is refused by the route too', async () => {
  const rosa = as('rosa');
  await expect(rosa.post(path, { content: 'Hello' })).rejects.toMatchObject({ status: 403 });
  await expect(rosa.post(`${path}/${posts.short}/pin`, {})).rejects.toMatchObject({ status: 403 });
  await expect(as('maya').delete(`${path}/${posts.short}`)).rejects.toMatchObject({ status: 403 });
  // The date lies far ahead so that the post still counts as scheduled whenever the test runs.
  const date = '2099-01-01 10:00:00';
  const scheduled = { content: 'Later', activity_status: 'scheduled', date };
  await expect(as('maya').post(path, scheduled)).rejects.toMatchObject({ status: 403 });
  expect(await as('ben').post(path, scheduled)).toMatchObject({ activity_status: 'scheduled' });
});

test('the pinned post stands first on page one; pinning another lets it go', async () => {
  const first = async () => (await feed('maya'))[0]?.id;
  expect(await first()).toBe(posts.pinned);
  // Pinning lets go of a former post with the same `group` value, so both posts used here must
  // share it.
  await as('tomas').post(`${path}/${posts.short}/pin`, { remove_pin: false });
  expect(await first()).toBe(posts.short);
  expect(await post('maya', posts.pinned)).toMatchObject({ is_pinned: false });
});

test('reactions are set, replaced and taken back, and everybody sees them', async () => {
  const react = (body: object) => as('maya').post(`${path}/${posts.photos1}/favorite`, body);
  // The count is a text in the record, hence the conversions. Maya must not have reacted to this
  // post in the seed, or her first reaction would replace one and the count would not rise.
  const before = Number((await post('maya', posts.photos1)).favorite_count);
  await react({ reaction_id: reactions.wow });
  // Two calls raise the count by one, because love takes the place of wow.
  expect(await react({ reaction_id: reactions.love })).toMatchObject({
    favorite_count: String(before + 1),
    reacted_id: reactions.love,
  });
  expect(
    await as('ben').get(`fenwix/v1/user-reactions?item_id=${posts.photos1}&per_page=100`),
  ).toContainEqual(
    expect.objectContaining({
      reaction_id: reactions.love,
      _embedded: { user: [expect.objectContaining({ id: 3 })] },
    }),
  );
  // An empty body takes the reaction back since there is one; without one it would set a like.
  expect(await react({})).toMatchObject({ favorite_count: String(before), reacted_id: null });
});

test('comments come ten at a time, replies by their own request, and after a reply the whole tree', async () => {
  const maya = as('maya');
  type Dated = ActivityRecord & { date_gmt?: string };
  // The place to go on from is the date and id of the last comment received. Without a last
  // comment neither is sent, and the first page comes.
  const read = async (id: number, last?: Dated) => {
    const after = last ? `&last_comment_timestamp=${last.date_gmt}&last_comment_id=${last.id}` : '';
    return (await maya.get(`${path}/${id}/comment?apply_limit=1${after}`)) as ActivityCommentsRecord;
  };
  const sizes: number[] = [];
  const seen = new Set<number>();
  let last: ActivityRecord | undefined;
  // An empty page has no last comment, which ends the loop; that is the 0 at the end of the sizes.
  // The total stays 25 on each page, and the set shows that no comment came twice.
  do {
    const page = await read(posts.comments25, last);
    expect(page.level_comment_count).toBe(25);
    for (const { id } of page.comments) seen.add(id);
    sizes.push(page.comments.length);
    last = page.comments.at(-1);
  } while (last);
  expect(sizes).toEqual([10, 10, 5, 0]);
  expect(seen.size).toBe(25);

  let depth = 0;
  // Goes down by the first reply of each comment. The post itself counts as a step too: seven
  // rounds, less one, are six comments below each other.
  for (let id: number | undefined = posts.deepComments; id; depth++) id = (await read(id)).comments[0]?.id;
  expect(depth - 1).toBe(6);

  const { comments } = await read(posts.deepComments);
  const answer = (await maya.post(`${path}/${posts.deepComments}/comment`, {
    parent_id: comments[0]?.id,
    content: 'A second answer',
  })) as ActivityCommentsRecord;
  // Five replies already hang below the first comment, each inside the one before, and the new one
  // makes six. The count therefore covers all depths, not just direct replies.
  expect(answer).toMatchObject({ created: true, comments: [{ comment_count: 6 }] });
  expect(answer.comments[0]?.comments?.at(-1)?.content?.raw).toBe('A second answer');
  const empty = maya.post(`${path}/${posts.deepComments}/comment`, { content: ' ' });
  await expect(empty).rejects.toMatchObject({ status: 400 });
  // Exactly one new notification: the refused empty reply must not have caused another.
  expect(await as('ben').get('fenwix-app/v1/notifications?is_new=1')).toMatchObject([
    { description: { rendered: '<strong>Maya Lindqvist</strong> replied to your comment' } },
  ]);
});

test('a photo is uploaded first and belongs to one post of its sender', async () => {
  // The upload sends a form through `request` directly, so it needs the token that `as` otherwise
  // takes care of.
  const { access_token: accessToken } = (await as('ben').post('fenwix-app/auth/v2/jwt/login', {
    username: 'ben',
    password: 'ben-pw',
  })) as { access_token: string };
  const send = (file: Blob) => {
    const form = new FormData();
    form.append('file', file, 'image.jpg');
    return request(`${site.url}/wp-json/fenwix/v1/media/upload/`, {
      method: 'POST',
      headers: { accessToken },
      body: form,
    });
  };
  // The file is named image.jpg both times; this one is refused for its contents.
  expect(await send(new Blob(['no picture']))).toMatchObject({
    status: 400,
    body: { code: 'rest_upload_invalid_type' },
  });
  // The 40 and the 30 among these bytes are what the post must later report as width and height,
  // so they have to change together.
  const png = Uint8Array.from([
    0x89, 0x50, 0x4e, 0x47, 13, 10, 26, 10, 0, 0, 0, 13, 0, 0, 0, 0, 0, 0, 0, 40, 0, 0, 0, 30, 8,
  ]);
  const { upload_id, upload } = (await send(new Blob([png]))).body as { upload_id: number; upload: string };
  const body = { content: 'New paint', bp_media_ids: [upload_id] };
  // The refused attempt must not use the upload up, as ben sends the same body next and succeeds.
  // His second try fails because the photo then belongs to a post.
  await expect(as('lea').post(path, body)).rejects.toMatchObject({ status: 403 });
  expect(await as('ben').post(path, body)).toMatchObject({
    bp_media_ids: [{ url: upload, attachment_data: { meta: { width: 40, height: 30 } } }],
  });
  await expect(as('ben').post(path, body)).rejects.toMatchObject({ status: 400 });
});

test('a poll waits for its post; one answer replaces the other, and an ended one takes none', async () => {
  const [ben, maya] = [as('ben'), as('maya')];
  const options = ['Red', 'Blue'].map((option_title, option_order) => ({ option_title, option_order }));
  const poll = (await ben.post('fenwix/v1/poll', {
    question: 'Colour?',
    options,
    settings_duration: 1,
  })) as PollRecord;
  expect(poll).toMatchObject({
    status: 'draft',
    options: [{ option_title: 'Red' }, { option_title: 'Blue' }],
  });
  // The text may be empty here because the post carries a poll. Sending the post is also what
  // turns the poll from draft to published.
  const record = (await ben.post(path, { content: '', fx_poll_id: poll.id })) as ActivityRecord;
  const vote = (index: number) =>
    maya.post(`fenwix/v1/poll/${poll.id}/options/${poll.options[index]?.id}/vote`);
  // The votes are awaited one by one, since the second has to find the first in order to replace
  // it. One vote in total, on Blue, is what remains.
  await vote(0);
  await vote(1);
  expect(await post('maya', record.id)).toMatchObject({
    fx_poll: [
      { status: 'published', total_votes: 1, options: [{ is_selected: false }, { is_selected: true }] },
    ],
  });
  const [ended] = (await post('maya', posts.pollClosed)).fx_poll ?? [];
  const late = maya.post(`fenwix/v1/poll/${ended?.id}/options/${ended?.options[0]?.id}/vote`);
  await expect(late).rejects.toMatchObject({ status: 403 });
});

test('posts of a group stand in its feed, and only members may write there', async () => {
  const body = { content: 'Key found', component: 'groups', primary_item_id: groups.boatShed };
  await expect(as('nia').post(path, body)).rejects.toMatchObject({ status: 403 });
  const { id } = (await as('maya').post(path, body)) as ActivityRecord;
  const found = await feed('ben', `&component=groups&primary_id=${groups.boatShed}`);
  // Newest first, and nothing else in the group's feed: the comparison is exact.
  expect(found.map(each => each.id)).toEqual([id, posts.privateGroup]);
});

test('what members write loses its scripts; mentions and addresses become links', async () => {
  const content = 'Ask @ben <img src="x" onerror="alert(1)"><script>alert(2)</script> https://example.org/a';
  const { content: shown } = (await as('maya').post(path, { content })) as ActivityRecord;
  expect(shown?.rendered).toContain(`<a class="bp-suggestions-mention" href="${site.url}/members/ben/"`);
  expect(shown?.rendered).toContain('<a href="https://example.org/a" rel="nofollow">');
  // The word stands both in the attribute and inside the script, so this fails if either of them
  // is left in.
  expect(shown?.rendered).not.toMatch(/alert/);
});
