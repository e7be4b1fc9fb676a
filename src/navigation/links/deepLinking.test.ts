import { getExternalCodeSetup } from '@/hooks/registry';
import { platformTest } from '@/platform/testing/observe';
import type { DeepLinkRecord } from '@/records/common';

import { deepLinking } from './deepLinking';

type Opened = readonly [name: string, params?: object, key?: string];
type Link = Partial<Record<keyof DeepLinkRecord, unknown>>;

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** Presses a link on a screen, and tells what has opened of it. */
async function press(link: Link, { on = 'BlogScreen', isMember = true, hasFeature = true } = {}) {
  const opened: Opened[] = [];
  const profiles: unknown[][] = [];
  const askToSignIn = jest.fn();
  const answer = deepLinking(
    { url: 'https://site.test/x/', namespace: '', ...link } as DeepLinkRecord,
    (...profile) => profiles.push(profile),
    {
      dispatch({ payload }) {
        const { name, params, key } = payload as { name: string; params?: object; key?: string };
        opened.push(key === undefined ? (params ? [name, params] : [name]) : [name, params, key]);
      },
      push: (name, params) => opened.push([`${name}, pushed`, params]),
      getState: () => ({ index: 0, routes: [{ name: on, key: 'a' }] }),
    },
    () => hasFeature,
    true,
    'Title',
    askToSignIn,
    isMember,
  );
  await jest.advanceTimersByTimeAsync(3000);
  return { answer, opened, profiles, isAsked: askToSignIn.mock.calls.length > 0 };
}

const lesson = { id: 5, course: 3 };
const quiz = { id: 9, course: 3, lesson: 5, topic: 7 };
const group = { id: 4, name: 'Rowers' };
const course: Opened = ['CoursesSingleScreen', { id: 3 }, '3'];
const fx_access = { can_access: true };
const page = (url: string): Link => ({ action: 'open_topic', url, _embedded: { topic: [{ id: 7 }] } });

test.each<[string, Link, ...Opened[]]>([
  [
    'a lesson lies over its course',
    { action: 'open_sfwd-lessons', url: 'https://site.test/l/#comment-3', _embedded: { lesson: [lesson] } },
    course,
    ['LessonSingleScreen', { courseId: 3, lessonId: 5, lesson, openComments: true }],
  ],
  [
    'a quiz lies over all that holds it',
    { action: 'open_sfwd-quiz', _embedded: { quiz: [quiz] } },
    course,
    [
      'LessonSingleScreen',
      { courseId: 3, lessonId: 5, lesson: { id: 5, _embedded: { quizzes: [quiz] } }, openComments: false },
    ],
    ['LearnTopicSingleScreen', { id: 7, lessonId: 5, courseId: 3, openComments: false }],
    ['QuizSingleScreen', { courseId: 3, parent: 'topic', parentId: 7, quizId: 9, quiz }],
  ],
  [
    'a quiz without a course is a page',
    { action: 'open_sfwd-quiz', _embedded: { quiz: [{ id: 9, course: 0 }] } },
    ['PageScreen', { url: 'https://site.test/x/' }, 'https://site.test/x/'],
  ],
  [
    'a course of MemberPress, on its tab',
    { action: 'open_mpcs-course', item_id: 3, url: 'https://site.test/c/?action=notes' },
    ['CoursesSingleScreen', { id: 3, selectedTab: 'notes' }, '3notes'],
  ],
  ['a discussion', page('https://site.test/t/'), ['TopicsSingleScreen', { topic: { id: 7 } }]],
  [
    'a page of its replies, whatever its title',
    page('https://site.test/t/landing-page/page/2/'),
    ['TopicsSingleScreen', { topic: { id: 7 }, replyPageNumber: '2' }],
  ],
  [
    'requests to join a group',
    {
      action: 'open_groups',
      item_id: 4,
      tab: 'admin',
      sub_tab: 'membership-requests',
      _embedded: { group: [group] },
    },
    [
      'GroupRequests',
      {
        group,
        topic: { topic_id: '', name: '' },
        isDeeplinkNavigation: true,
        groupId: 4,
        screenSubtitle: 'Rowers',
        screenTitle: '',
        originTitle: 'Requests',
      },
      'GroupTab-4',
    ],
  ],
  [
    'a year of the blog',
    { action: 'open_archive', post_type: 'post', year: 2025, fx_access },
    ['BlogScreen', { item: { fx_access }, filter: { year: { label: 2025, value: 2025 } } }],
  ],
  [
    'a message yet to be written',
    {
      action: 'open_member_messages_thread',
      tab: 'compose',
      _embedded: { recipients: [[{ id: 1 }, { id: 2 }]] },
    },
    ['MessagesCreatePostScreen', { isNewMessage: true, initialUsers: [{ id: 1 }] }],
  ],
  [
    'an unknown entry of the settings',
    { action: 'open_settings', namespace: 'core', item_id: 'x' },
    ['SettingsScreen'],
  ],
  ['an unknown entry of the menu', { action: 'open_screen', namespace: 'core', item_id: 'x' }],
  [
    'an activity that has gone',
    { action: 'open_activity', item_id: 4, _embedded: { activity: [{}] } },
    ['ContentUnavailableScreen'],
  ],
  [
    'a discussion that has gone',
    {
      action: 'open_topic',
      _embedded: { topic: [{ code: 'invalid_id', message: 'This is no longer here.' }] },
    },
    ['ContentUnavailableScreen'],
  ],
])('%s', async (_name, link, ...screens) => {
  const { answer, opened } = await press(link);
  expect([answer, opened]).toEqual([true, screens]);
});

test.each<[string, Link]>([
  ['without its record', { action: 'open_topic' }],
  ['with an empty list of records', { action: 'open_post', _embedded: { posts: [] } }],
  ['of another origin', { action: 'open_settings', namespace: 'other', item_id: 'about' }],
  [
    'to an unknown tab of a group',
    { action: 'open_groups', item_id: 4, tab: 'x', _embedded: { group: [group] } },
  ],
  ['of a kind nobody knows', { action: 'open_moon' }],
])('a link %s is left to the caller', async (_name, link) => {
  expect(await press(link)).toMatchObject({ answer: false, opened: [], profiles: [] });
});

test('closed posts ask guests to sign in, and show members why', async () => {
  const blog = { id: 2, fx_access: { can_access: false } };
  const link = { action: 'open_post', _embedded: { posts: [blog] } };
  expect(await press(link, { isMember: false })).toMatchObject({ answer: true, opened: [], isAsked: true });
  const { opened, isAsked } = await press(link);
  expect([opened, isAsked]).toEqual([[['BlogSingleDeeplink, pushed', { blog, openComments: false }]], false]);
});

test('a page opens over every screen but that of another page, which loads it by itself', async () => {
  const link = { action: 'open_page', _embedded: { pages: [{ id: 2 }] } };
  expect((await press(link)).opened).toHaveLength(1);
  expect(await press(link, { on: 'PageScreen' })).toMatchObject({ answer: false, opened: [] });
});

test('profiles open on the tab that the link names', async () => {
  const member = { id: 3, display_name: 'Maya' };
  const tabOf = async (link: Link, hasFeature?: boolean) =>
    (await press({ _embedded: { member: [member] }, ...link }, { hasFeature })).profiles[0]?.slice(0, 2);
  expect(await tabOf({ action: 'open_member_front' })).toEqual([undefined, member]);
  expect(await tabOf({ action: 'open_member_courses', tab: 'certificates' })).toEqual([
    'certificates',
    member,
  ]);
  expect(await tabOf({ action: 'open_member_points' }, false)).toEqual(['badgeos_points', member]);
  const mentions = { action: 'open_member_activity', tab: 'mentions', _embedded: { member: [member] } };
  expect((await press(mentions)).profiles[0]).toEqual([
    'activities',
    member,
    expect.objectContaining({ tab: 'mentions' }),
  ]);
  const own = { action: 'open_profile', namespace: 'core', item_id: 'view' };
  expect(await tabOf(own)).toEqual(['xprofile', member]);
  expect(await tabOf({ ...own, _embedded: undefined, user_id: 8 })).toEqual(['xprofile', { id: 8 }]);
});

test('a lesson that belongs to no course says so', async () => {
  const alerts = platformTest.calls('dialogs', 'alert').length;
  expect(
    await press({ action: 'open_sfwd-lessons', _embedded: { lesson: [{ id: 5, course: 0 }] } }),
  ).toMatchObject({
    answer: true,
    opened: [],
  });
  expect(platformTest.calls('dialogs', 'alert')).toHaveLength(alerts + 1);
});

test('a customer’s code comes first, and is asked about what the app doesn’t know', async () => {
  const { deeplinksApi } = getExternalCodeSetup();
  jest.spyOn(deeplinksApi, 'deeplinksReturnValueFilter').mockReturnValue('taken');
  expect((await press({ action: 'open_moon' })).answer).toBe('taken');
  jest.spyOn(deeplinksApi, 'deeplinksWithoutEmbeddedReturnValueFilter').mockReturnValue(undefined);
  expect(await press({ action: 'open_member_settings' })).toMatchObject({ answer: undefined, opened: [] });
});
