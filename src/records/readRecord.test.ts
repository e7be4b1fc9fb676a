import { loadLaterTypes, readAnswer, readExactly } from './readRecord';

beforeAll(loadLaterTypes);

const post = {
  id: 7,
  user_id: 1,
  component: 'activity',
  type: 'activity_update',
  date: '2026-01-01T00:00:00',
};
const accents = (count: number) => '\u0301'.repeat(count);
const feed = (record: object) => readAnswer('fetchActivitiesFull', [{ ...post, ...record }]);

test.each<[what: string, given: object, expected: object]>([
  ['a number for a text', { title: 5 }, { title: '5' }],
  ['a record for a text', { title: {}, date: {} }, { date: '' }],
  ['a text for a number', { user_id: '12', comment_count: '3' }, { user_id: 12, comment_count: '3' }],
  ['a plain text for HTML', { content: 'Hi' }, { content: { rendered: 'Hi' } }],
  ['HTML without its text', { content: { rendered: [] } }, { content: { rendered: '' } }],
  [
    'a list with a gap',
    { fx_poll: { 0: null, 2: { id: 1 } } },
    { fx_poll: [expect.objectContaining({ id: 1 })] },
  ],
  [
    'half an emoji',
    { name: 'Ben \ud83d', title: '\ud83d\ude00' },
    { name: 'Ben \ufffd', title: '\ud83d\ude00' },
  ],
  [
    'a name that turns the words after it around',
    { name: 'neB\u202e', title: 'A' },
    { name: 'neB', title: 'A' },
  ],
  ['thousands of accents on one letter', { title: `e${accents(5000)}` }, { title: `e${accents(30)}` }],
  [
    'the site’s own time beside UTC',
    { date: '2025-12-31T19:00:00', date_gmt: post.date },
    { date: post.date, date_gmt: post.date },
  ],
  ['what no type knows', { extra: { any: [5] } }, { extra: { any: [5] } }],
  ['an empty record, as PHP sends it', { fx_topic: [] }, { fx_topic: [] }],
])('%s', (_what, given, expected) => expect(feed(given)).toEqual([{ ...post, ...expected }]));

test('what can’t be kept is left out alone, and a developer hears of it', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  expect(feed({ user: ['x'], user_avatar: null })).toEqual([post]);
  expect(warn.mock.calls).toEqual([[expect.stringMatching(/^ActivityRecord.user is left out/)]]);
  const broken = [null, 'x', { ...post, id: '__proto__' }, { ...post, id: {} }, {}];
  expect(readAnswer('fetchActivitiesFull', { 0: post, 3: broken[0], 4: broken[3] })).toEqual([post]);
  expect(readAnswer('fetchActivitiesFull', [...broken, post])).toEqual([post]);
  expect(readAnswer('fetchActivityFull', { ...post, id: 'constructor' })).toBeUndefined();
});

test.each([
  ['socialLogin', { token: 'header.payload.signature', user_id: 1 }],
  ['socialLogin', { token: { access_token: 'a', refresh_token: 'r', user_id: 1 } }],
  ['updateAccountSettings', { error: 'You have asked already.' }],
  ['updateAccountSettings', { error: { email: 'That isn’t one.' } }],
])('%s may answer %j', (endpoint, answer) => expect(readAnswer(endpoint, { ...answer })).toEqual(answer));

test('the signs of plain texts are signs, those of HTML stay', () => {
  const site = {
    blog_id: 1,
    siteurl: 'https://a.example/?a=1&amp;b',
    blogname: 'Sea &amp; Shore&#039;s &amp;lt;',
  };
  expect(readAnswer('getSites', [site])).toEqual([{ ...site, blogname: "Sea & Shore's &lt;" }]);
});

test('titles are plain, as WordPress lets authors mark words in them', () => {
  const title = 'H<sub>2</sub>O &amp; <em class="x">Tides</em><br />5 < 10<sup>2</sup> &lt;b&gt;';
  const plain = 'H2O &amp; Tides 5 < 10² &lt;b&gt;';
  const answer = [
    { id: 1, title: { rendered: title } },
    { id: 2, title },
  ];
  expect(readAnswer('getBlogs', answer)).toMatchObject([
    { title: { rendered: plain } },
    { title: { rendered: plain } },
  ]);
});

test('an answer that isn’t what was asked for is none', () => {
  expect(readAnswer('socialGroupTabRequest', {})).toBeUndefined();
  expect(readAnswer('getSingleCourse', { code: 'gone', message: 'Gone' })).toBeUndefined();
  expect(readAnswer('createGroup', [{ id: 1, name: 'Sea' }], false)).toEqual({ id: 1, name: 'Sea' });
});

test('of what other phones say only known fields stay', () => {
  const gif = { preview_url: 'a', evil: {} };
  expect(readExactly('LiveMessageRecord', { id: 1, content: 5, gif, media: [null], params: {} })).toEqual({
    id: 1,
    content: '5',
    gif: { preview_url: 'a' },
    media: [],
  });
});
