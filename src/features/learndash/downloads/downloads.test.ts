/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { getApi } from '@/api/getApi';
import { findFile } from '@/content/files/keptFiles';
import { files } from '@/platform/files';
import { platformTest } from '@/platform/testing/observe';
import type { CourseTreeRecord } from '@/records/learndash';
import { setGlobalStore } from '@/store/rebuild';
import { changeNetworkStatus } from '@/store/site/network';
import { createMemberStore } from '@/testing/memberStore';

import {
  lessonCompleteRequested,
  singleCourseRequested,
  singleLessonRequested,
} from '../courses/data/courseActions';
import { getLearnDashCourse } from '../courses/data/courseSelectors';
import { getAllLessonIdsFromCourse } from '../courses/data/courseTree';
import { requestSingleTopic, topicCompleteRequested } from '../courses/data/topicActions';
import { register } from '../register';
import { contentsOfCourse, getUrlsFromContent } from './files/contents';
import { deleteDownloads } from './files/deleteDownload';
import { assetName } from './files/paths';
import { noteDownloads } from './hasDownloads';
import { loadOffline } from './loadOffline';
import { DownloadRecords } from './manager/DownloadRecords';
import { QueuedRequestManager } from './manager/QueuedRequestManager';
import { startTransfer } from './manager/transfer';
import type { StoreValues } from './storeValues';
import { connect } from './tables/connection';
import { makeLateChanges } from './tables/lateChanges';
import { MigrationManager } from './tables/MigrationManager';
import { calculateCourseProgression, completeCourseDetailsLesson } from './tables/progress';
import { getSqliteQuery } from './tables/SqliteQuery';
import { type DownloadRecord, isOnPhone, shownStatus } from './types';

register();
afterAll(() => setGlobalStore(null));

const songs = 1700014;
const bareDownload = {
  id: '1-3-42',
  type: 'course',
  postId: 42,
  siteId: 1,
  userId: 3,
  dateAdded: 0,
} as const;
const maya = 3;

test('a stored course is read and continued without a connection; the site hears of it later', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  setGlobalStore(member.store);
  const connection = (type: string) => member.store.dispatch(changeNetworkStatus(type !== 'none', type));
  connection('cellular');
  const { query, downloads } = await loadOffline();
  platformTest.answer('dialogs', 'alert', (_title, _message, buttons) => buttons?.[0]?.onPress?.()); // no
  await downloads.queueParentDownload(songs);
  expect(platformTest.calls('dialogs', 'alert')[0]?.args[0]).toBe('Download using mobile data?');
  const wanted: DownloadRecord[] = [];
  downloads.subscribeDownloadStateListener(({ parentDownloads }) =>
    wanted.push(...parentDownloads.values()),
  )();
  expect(wanted.map(({ status }) => status)).toEqual(['Pending']);
  await Promise.all(wanted.map(download => downloads.cancel(download)));

  connection('wifi');
  const api = getApi(member.store.getState().config);
  await query.saveCourse(1, maya, await api.getSingleCourse(songs, { _embed: true }));
  await query.saveCourseDetails(1, maya, songs, await api.getCourseDetails(songs, ''));
  for (const lesson of await api.getLessonsOfCourse(songs)) await query.saveLesson(1, maya, lesson);

  connection('none');
  const { course } = (await member.ask(
    singleCourseRequested({ id: songs }),
    'SINGLE_COURSE_LOAD_SUCCESS',
  )) as unknown as { course: Parameters<typeof getAllLessonIdsFromCourse>[0] };
  const before = getLearnDashCourse(member.store.getState(), songs)?.progression;
  const next = getAllLessonIdsFromCourse(course)[0]!;
  await member.ask(singleLessonRequested({ id: next }, songs), 'SINGLE_LESSON_LOAD_SUCCESS');
  await member.ask(lessonCompleteRequested('complete', next, songs), 'SINGLE_COURSE_DETAILS_SUCCESS');
  expect(await query.fetchQueuedRequests()).toMatchObject([{ api: 'completeLesson', status: 'Pending' }]);
  expect((await query.getSingleCourse(1, maya, songs))?.progression).toBeGreaterThan(Number(before));

  // A sign-in that has lapsed and the page of a café's network say nothing of the lesson: it waits, however often.
  const path = `fenwix-app/learndash/v1/lessons/${next}/complete`;
  const lapsed = { times: 1, answer: { status: 401, code: 'rest_forbidden' } };
  for (const fault of [lapsed, { answer: { html: true } } as const]) {
    await site.control.fault({ match: { path }, ...fault });
    connection('wifi');
    await waitFor(async () => expect(await site.control.unused()).toEqual([]));
    const kept = [{ status: 'Pending', attempts: 0 }];
    await waitFor(async () => expect(await query.fetchQueuedRequests()).toMatchObject(kept), {
      timeout: 5000,
    });
    connection('none');
    await site.control.clear();
  }

  connection('wifi');
  await waitFor(async () => expect(await query.fetchQueuedRequests()).toEqual([]), { timeout: 2000 });
  const lesson = await member.ask(singleLessonRequested({ id: next }, songs), 'SINGLE_LESSON_LOAD_SUCCESS');
  expect(lesson).toMatchObject({ lesson: { id: next, completed: true } });
});

const [bread, kneading, waiting] = [1700002, 1800202, 1900202];

/** Lea has a lesson on the phone, with a topic that is completed after some time. */
async function startStudy() {
  const lea = 10;
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'lea');
  setGlobalStore(store);
  const { query } = await loadOffline();
  const api = getApi(store.getState().config);
  await query.saveLesson(1, lea, await api.getLesson(kneading, { _embed: true }));
  await query.saveTopic(1, lea, await api.getSingleTopic(waiting));
  return { site, store, ask, query, api };
}

test('the time spent with a topic counts, also when the site hears of it later', async () => {
  const { store, ask, query, api } = await startStudy();
  store.dispatch(changeNetworkStatus(false, 'none'));
  await ask(requestSingleTopic({ id: waiting, lesson: kneading }, bread), 'SINGLE_TOPIC_LOAD_SUCCESS');
  await ask(topicCompleteRequested('complete', waiting, kneading, bread), 'SINGLE_TOPIC_COMPLETE_SUCCESS');
  store.dispatch(changeNetworkStatus(true, 'wifi'));
  await waitFor(async () => expect(await query.fetchQueuedRequests()).toEqual([]));
  expect(await api.getSingleTopic(waiting)).toMatchObject({ completed: true });
});

test('a topic that the site doesn’t take for completed is shown as open again, also where it is open', async () => {
  const { site, store, ask } = await startStudy();
  await ask(singleLessonRequested({ id: kneading }, bread), 'SINGLE_LESSON_LOAD_SUCCESS');
  store.dispatch(changeNetworkStatus(false, 'none'));
  await ask(requestSingleTopic({ id: waiting, lesson: kneading }, bread), 'SINGLE_TOPIC_LOAD_SUCCESS');
  await ask(topicCompleteRequested('complete', waiting, kneading, bread), 'SINGLE_TOPIC_COMPLETE_SUCCESS');
  const shown = () => {
    const { singleLearnTopic, singleLesson } = store.getState();
    const listed = singleLesson?.topicsCache.get(String(kneading))?.find(({ id }) => id === waiting);
    return [singleLearnTopic?.topic?.completed, listed?.completed];
  };
  expect(shown()).toEqual([true, true]);

  const match = { path: `fenwix-app/learndash/v1/topics/${waiting}/complete` };
  await site.control.fault({ match, times: 3, answer: { status: 403, code: 'learndash_json_topic_denied' } });
  store.dispatch(changeNetworkStatus(true, 'wifi'));
  await waitFor(() => expect(shown()).toEqual([false, false]), { timeout: 8000 });
});

test('what a moderator has completed in a member’s name is never sent by the member', async () => {
  const site = await startSite();
  const lea = { id: 10, name: 'Léa' };
  const { query } = await loadOffline();
  const complete = { path: 'fenwix-app/learndash/v1/topics/:id/complete' };
  const view = async () => {
    const moderator = await createMemberStore(site.url, 'admin');
    setGlobalStore(moderator.store);
    moderator.store.dispatch({ type: 'VIEW_AS_SWITCH_SUCCESS', user: lea });
    return moderator;
  };
  const { store, ask } = await view();
  const api = getApi(store.getState().config);
  await query.saveLesson(1, lea.id, await api.getLesson(kneading, { _embed: true }));
  await query.saveTopic(1, lea.id, await api.getSingleTopic(waiting));
  store.dispatch(changeNetworkStatus(false, 'none'));
  await ask(requestSingleTopic({ id: waiting, lesson: kneading }, bread), 'SINGLE_TOPIC_LOAD_SUCCESS');
  await ask(topicCompleteRequested('complete', waiting, kneading, bread), 'SINGLE_TOPIC_COMPLETE_SUCCESS');

  const member = await createMemberStore(site.url, 'lea');
  setGlobalStore(member.store);
  member.store.dispatch(changeNetworkStatus(true, 'wifi'));
  await new Promise(resolve => setTimeout(resolve, 250));
  expect(await site.control.log({ match: complete })).toEqual([]);
  (await view()).store.dispatch(changeNetworkStatus(true, 'wifi'));
  await waitFor(async () => expect(await query.fetchQueuedRequests()).toEqual([]));
  expect(await site.control.log({ match: complete })).toHaveLength(1);
});

test('on a line that carries nothing the phone’s copy is read and completed, and the site hears of it', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'lea');
  setGlobalStore(store);
  store.dispatch(changeNetworkStatus(true, 'wifi'));
  const [lea, bread, kneading, waiting] = [10, 1700002, 1800202, 1900202];
  const { query } = await loadOffline();
  const api = getApi(store.getState().config);
  await query.saveCourse(1, lea, await api.getSingleCourse(bread, { _embed: true }));
  await query.saveLesson(1, lea, await api.getLesson(kneading, { _embed: true }));
  await query.saveTopic(1, lea, await api.getSingleTopic(waiting));
  noteDownloads();
  await site.control.fault({
    match: { path: 'fenwix-app/learndash/v1/*' },
    answer: { html: true }, // a café’s network
  });
  await ask(singleLessonRequested({ id: kneading }, bread), 'SINGLE_LESSON_LOAD_SUCCESS');
  // While the site is known to be out of reach, two seconds of silence do.
  await site.control.fault({ match: { path: `fenwix-app/learndash/v1/topics/${waiting}` }, hold: 'silence' });
  await ask(requestSingleTopic({ id: waiting, lesson: kneading }, bread), 'SINGLE_TOPIC_LOAD_SUCCESS');
  await ask(topicCompleteRequested('complete', waiting, kneading, bread), 'SINGLE_TOPIC_COMPLETE_SUCCESS');
  expect(await query.fetchQueuedRequests()).toHaveLength(1);
  // What the phone doesn't hold isn't said to be completed, and isn't sent later.
  await ask(lessonCompleteRequested('complete', 1801401, songs), 'LESSON_COMPLETE_REQUEST_FAILURE');
  expect(await query.fetchQueuedRequests()).toHaveLength(1);

  await site.control.clear();
  await ask(singleLessonRequested({ id: kneading }, bread), 'SINGLE_LESSON_LOAD_SUCCESS');
  await waitFor(async () => expect(await query.fetchQueuedRequests()).toEqual([]), { timeout: 5000 });
  expect(await api.getSingleTopic(waiting)).toMatchObject({ completed: true });
});

test('on a full phone a completion reaches the site once, and counts in the copy when there is room', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  setGlobalStore(store);
  store.dispatch(changeNetworkStatus(true, 'wifi'));
  const { query, queue } = await loadOffline();
  const api = getApi(store.getState().config);
  const course = await api.getSingleCourse(songs, { _embed: true });
  const [first = 0, second = 0] = getAllLessonIdsFromCourse(course);
  for (const id of [first, second]) await query.saveLesson(1, maya, await api.getLesson(id));
  await queue.queue(songs, 'completeLesson', [first, songs, 'complete']);
  window.sessionStorage.setItem('platform-room', 'none');
  const log = jest.spyOn(console, 'error').mockReturnValue(undefined);
  queue.wake();
  await waitFor(async () => expect(await api.getLesson(first)).toMatchObject({ completed: true }));
  await waitFor(() => expect(queue.isWaiting(songs)).toBe(false));
  const next = new QueuedRequestManager(); // of the next start
  await next.init();
  expect(next.isWaiting(songs)).toBe(false);

  await ask(singleLessonRequested({ id: second }, songs), 'SINGLE_LESSON_LOAD_SUCCESS');
  await ask(lessonCompleteRequested('complete', second, songs), 'LESSON_COMPLETE_REQUEST_SUCCESS');
  const isDone = async () => (await query.getLesson(1, maya, second)).completed;
  expect(await isDone()).toBe(false);
  store.dispatch(changeNetworkStatus(false, 'none'));
  const offline = await ask(singleLessonRequested({ id: second }, songs), 'SINGLE_LESSON_LOAD_SUCCESS');
  expect(offline).toMatchObject({ lesson: { completed: true } });
  expect(await isDone()).toBe(false);
  window.sessionStorage.setItem('platform-room', 'some');
  await makeLateChanges(query);
  expect(await isDone()).toBe(true);
  expect(await query.fetchQueuedRequests()).toEqual([]);
  log.mockRestore();
});

test('a stored record reads back as it came; another member’s visit changes nothing', async () => {
  const query = getSqliteQuery();
  const course = {
    id: 42,
    title: { rendered: 'Knots; DROP TABLE Course' },
    completed: false,
    error_message: { code: 'closed', message: 'Later' },
    content_native: [{ type: 'core/image', data: { src: 'a' } }],
  };
  await query.saveCourse(1, 7, course);
  await query.updateCourse(2, 7, { ...course, title: { rendered: 'Other' } });
  expect(await query.getSingleCourse(1, 7, 42)).toEqual({ ...course, siteId: 1, userId: 7 });
  expect(await query.getSingleCourse(1, 8, 42)).toBeNull();
  await expect(query.getLesson(1, 7, 1)).rejects.toThrow('no_connection');
});

test('a lesson with open topics stays open, and nothing changes', async () => {
  const query = getSqliteQuery();
  await query.saveLesson(1, 7, { id: 5, title: { rendered: '' }, course: 42 });
  await query.saveTopic(1, 7, { id: 6, title: { rendered: '' }, lesson: 5, completed: false });
  await expect(query.completeLesson(1, 7, 5, 42, 'complete')).rejects.toThrow('topics_not_completed');
  await query.completeTopic(1, 7, 6, 5, 42, 'complete');
  expect(await query.completeLesson(1, 7, 5, 42, 'complete')).toMatchObject({ completed: true });
});

test('the last lesson opens the course’s quiz; progress counts lessons, topics and course quizzes', () => {
  const details: CourseTreeRecord = {
    lessons: [{ id: 1, title: '', completed: false, quiz: [{ id: 8, title: '' }] }],
    quiz: [{ id: 9, title: '', has_content_access: false }],
    prenext: [
      { id: 1, type: 'lesson', parent: 42, completed: false },
      { id: 9, type: 'quiz', parent: 42, completed: false },
    ],
  };
  completeCourseDetailsLesson(details, { id: 42, title: { rendered: '' } }, '1', true);
  expect(details.quiz?.[0]?.has_content_access).toBe(true);
  expect(calculateCourseProgression(details)).toBe(50);
  expect(calculateCourseProgression({})).toBe(0);
});

test('a damaged file of courses gives way to a new one, a full disk deletes nothing', () =>
  jest.isolateModulesAsync(async () => {
    jest.spyOn(console, 'error').mockReturnValueOnce(undefined);
    const { platformTest } = await import('@/platform/testing/observe');
    const tables = await import('./tables/connection');
    platformTest.fail('databases', 'open', 'disk_full', 'database or disk is full');
    await expect(tables.connect()).rejects.toMatchObject({ code: 'disk_full' });
    platformTest.answer('databases', 'open', () => {
      platformTest.reset();
      throw new Error('Error code 26: file is not a database');
    });
    await (await tables.connect()).query('SELECT * FROM Course');
    expect(platformTest.calls('databases', 'remove')).toHaveLength(1);
  }));

test('a failed migration changes nothing, and those before it never run twice', async () => {
  const database = await connect();
  const add = (name: string) => (inside: typeof database) => inside.query(`CREATE TABLE ${name} (id)`);
  const broken = async (inside: typeof database) => {
    await add('Half')(inside);
    throw new Error('no');
  };
  const first = new MigrationManager();
  first.saveDatabaseVersion('1');
  const steps = [add('Never'), add('One')];
  await expect(new MigrationManager('3', [...steps, broken]).run()).rejects.toThrow('migration_failure');
  await new MigrationManager('3', [...steps, add('Half')]).run();
  expect(await first.fetchDatabaseVersion()).toBe('3');
  expect(
    await database.query("SELECT name FROM sqlite_master WHERE name IN ('Never', 'One', 'Half')"),
  ).toHaveLength(2);
});

test('phones with the tables of earlier versions learn who has completed something', async () => {
  const database = await connect();
  await database.query('ALTER TABLE QueuedRequest DROP COLUMN moderatorId');
  const migrations = new MigrationManager();
  for (const _start of [1, 2]) {
    migrations.saveDatabaseVersion('0');
    await migrations.run();
  }
  expect(
    await database.query("SELECT name FROM pragma_table_info('QueuedRequest') WHERE name = 'moderatorId'"),
  ).toHaveLength(1);
});

test.each([
  ['Started', undefined, 'Started'],
  ['Paused', undefined, 'Paused'],
  ['Started', 1, 'Update'],
  ['Paused', 1, 'Complete'],
  ['Failed', 1, 'Failed'],
] as const)('a course that is %s, complete since %s, looks %s', (status, lastModified, shown) => {
  const parent: DownloadRecord = { ...bareDownload, status, lastModified };
  expect([shownStatus(parent), isOnPhone(parent)]).toEqual([shown, lastModified !== undefined]);
});

test.each([
  ['https://a.org/photo.jpg?w=300&h=200', undefined, 'photo.jpg'],
  ['https://a.org/Song%20Book.pdf', undefined, 'Song Book.pdf'],
  ['https://vimeo.com/12', undefined, '12.mp4'],
  ['https://a.org/x', '../mmkv', 'mmkv'],
  ['https://a.org/files/', undefined, ''],
  ['https://a.org/..', undefined, ''],
])('the copy of %s, to be named %s, is named "%s"', (url, path, name) =>
  expect(assetName({ url, path })).toBe(name),
);

test('files of an earlier version are found in the folder to which the phone has moved the app', async () => {
  const url = 'https://a.org/1.png';
  const id = '/var/mobile/Containers/Data/Application/A1/Documents/1.png';
  const stored = { ...bareDownload, id, parentId: bareDownload.id, type: 'asset', url, path: id } as const;
  await getSqliteQuery().saveDownloads([bareDownload, stored].map(row => ({ ...row, status: 'Complete' })));
  await files.writeBase64(`${files.documents}/1.png`, 'AAAA');
  const records = new DownloadRecords();
  await records.load();
  expect(await findFile(url, { member: 3 })).toBe(`${files.documents}/1.png`);
  await deleteDownloads(records.children(bareDownload.id));
  expect(await files.exists(`${files.documents}/1.png`)).toBe(false);
  expect((await getSqliteQuery().fetchDownloads()).map(row => row.id)).toEqual([bareDownload.id]);
});

test('a transfer to which nothing comes for a minute ends, but not on a lost line', async () => {
  jest.useFakeTimers();
  let live = () => {};
  let isLost = true;
  platformTest.answer('downloads', 'start', ({ onLife }) => {
    live = () => onLife?.(true);
    const stop = new AbortController();
    const done = new Promise<never>((_, reject) => {
      stop.signal.addEventListener('abort', () => reject(new Error('canceled')));
    });
    return { done, cancel: () => stop.abort() };
  });
  const part: DownloadRecord = { ...bareDownload, status: 'Started' };
  const values = { serverUrl: 'https://a.org' } as StoreValues;
  const end = jest.fn();
  startTransfer('https://a.org/film.mp4', part, values, async () => isLost, jest.fn()).done.catch(end);
  await jest.advanceTimersByTimeAsync(300_000);
  isLost = false;
  for (let minute = 0; minute < 5; minute++) {
    live();
    await jest.advanceTimersByTimeAsync(60_000);
  }
  expect(end).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(end).toHaveBeenCalledWith(expect.objectContaining({ code: 'timeout' }));
  jest.useRealTimers();
  platformTest.reset();
});

test('a course needs its plan, its lessons and the files in its texts and blocks', () => {
  const contents = contentsOfCourse({
    id: 42,
    title: { rendered: '' },
    lessons: [{ lessons_list: [5] }],
    materials: '<a href="https://a.org/card.pdf">card</a> (see https://a.org/card.pdf), www.a.org/b(1).pdf',
    certificate: { link: 'https://a.org/c?id=1', filename: 'c.pdf' },
    content_native: [
      { type: 'core/columns', data: [[{ type: 'core/image', data: { src: 'https://a.org/1.png' } }]] },
      { type: 'core/gallery', data: { url: ['', 'https://a.org/2.png'] } },
      { type: 'core/embed', data: { src: 'https://youtu.be/abcdefghijk' } },
    ],
  });
  expect(contents.map(({ type, postId, url }) => url ?? `${type} ${postId}`)).toEqual([
    'courseDetails 42',
    'lesson 5',
    'https://a.org/card.pdf',
    'https://www.a.org/b(1).pdf',
    'https://a.org/c?id=1',
    'https://a.org/1.png',
    'https://a.org/2.png',
  ]);
  expect(getUrlsFromContent('At http://a.org/x(1), or ftp://b.org!')).toEqual([
    'http://a.org/x(1)',
    'ftp://b.org',
  ]);
});
