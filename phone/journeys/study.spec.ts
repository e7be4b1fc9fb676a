import { expect, test } from './fixture';

const course = 'Songs of the Quay';
const firstLesson = 1_801_401;

test('a course taken along opens without a connection, also after an update of the app', async ({
  start,
  site,
  system,
}) => {
  const sound = {
    type: 'core/audio',
    data: { src: `${site.url}/wp-content/uploads/track/bells.mp3` },
    style: [],
  };
  await site.control.row({
    table: 'lessons',
    id: firstLesson,
    change: { blocks: [sound], wantsUpload: true },
  });
  await site.control.fault({ match: {}, before: '\uFEFF' }); // one file of the site was saved with this mark
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.open('MyLibraryScreen');
  await member.press(course);

  await test.step('a photo is handed in as a kind that the site takes, however the phone keeps it', async () => {
    await member.press('Start Course');
    await member.press('Hand in a file');
    await member.press('Choose from gallery');
    await member.read('Waiting for review');
    const [work] = (await site.control.log()).flatMap(({ files = [] }) => files);
    expect([work?.type, work?.name.split('.').pop()]).toEqual(['image/jpeg', 'jpg']);
    member.back();
  });
  await member.press('Download');
  await member.until('the download’s end', () => member.find('Downloaded'), 30_000);
  await member.settled();
  const lessons = await site.control.log({ match: { path: 'fenwix-app/learndash/v1/lessons/:id' } });
  expect(lessons.at(-1)?.headers['cache-control'], 'none that was kept for a guest').toContain('no-cache');
  const label = member.find('Start Course')?.box;
  const { height, insets } = phone.views.size;
  const below = height - insets.bottom - (label ? label.y + label.height : 0);
  expect(below, 'points between the button’s label and the system’s bar').toBeGreaterThan(0);
  expect(below).toBeLessThan(40);
  // Apple refuses apps that fill its backup with what can be fetched again.
  const isLeftOut = phone.notes.some(({ call }) => call === 'left out of the backup');
  expect(isLeftOut).toBe(system === 'ios');

  await phone.close();
  if (system === 'ios') phone.disk.updateApp(); // Android's folder stays
  const later = await start({ isOnline: false });
  await later.member.read('Regatta weekend');
  await later.member.open('DownloadedCoursesScreen');
  await later.member.press(course);
  await later.member.until('no second download', () => later.member.find('Downloaded'));
  const pictures = later.phone.views
    .all()
    .flatMap(({ props }) => [props.source].flat() as ({ uri?: string } | undefined)[])
    .flatMap(source => (source?.uri?.startsWith('file:') ? source.uri : []));
  expect(pictures.length).toBeGreaterThan(0);
  expect(pictures.filter(uri => !uri.includes(phone.disk.app))).toEqual([]);

  await test.step('its button stands right above the system’s bar', async () => {
    const { box } = await later.member.until('the button', () => later.member.find('Start Course'));
    const { height, insets } = later.phone.views.size;
    expect(height - insets.bottom - box.y - box.height).toBeLessThan(40);
  });

  await test.step('its sound ends with the lesson, and so does the player', async () => {
    await later.member.press('Start Course');
    await later.member.press('Play');
    await later.member.until('sound', () => later.phone.players.running.length === 1);
    later.member.back();
    await later.member.until('no player', () => later.phone.players.open.length === 0);
  });
});

test('a download waits for a file that the line has lost, and does without one whose host is gone', async ({
  start,
  site,
}) => {
  const path = '/wp-content/uploads/track/bells.mp3';
  const moved = '/wp-content/uploads/track/gulls.mp3';
  const blocks = [path, moved].map(track => ({
    type: 'core/audio',
    data: { src: site.url + track },
    style: [],
  }));
  await site.control.row({ table: 'lessons', id: firstLesson, change: { blocks } });
  for (const lost of [path, 'fenwix-app/v1/meta/last-changed/course'])
    await site.control.fault({ match: { path: lost }, times: 3, answer: { cut: 'before' } });
  const headers = { location: 'http://127.0.0.1:1/gone.mp3' };
  await site.control.fault({ match: { path: moved }, headers, answer: { status: 302 } });
  const { member } = await start();
  await member.signIn('maya');
  await member.open('MyLibraryScreen');
  await member.press(course);
  await member.press('Download');
  await member.until('the download’s end', () => member.find('Downloaded'), 45_000);
  expect((await site.control.log({ match: { path } })).length).toBeGreaterThan(3);
});

test('a poor line brings a film in many pieces', async ({ start, site }) => {
  const path = '/wp-content/uploads/track/bells.mp3';
  const blocks = [{ type: 'core/audio', data: { src: site.url + path }, style: [] }];
  await site.control.row({ table: 'lessons', id: firstLesson, change: { blocks } });
  // Before each further piece one byte is asked for. Three times the whole film comes instead, and breaks off.
  for (const skip of [0, 2, 4, 6, 7, 8, 9])
    await site.control.fault({ match: { path }, skip, times: 1, answer: { cut: 'within' } });
  const { member } = await start();
  await member.signIn('maya');
  await member.open('MyLibraryScreen');
  await member.press(course);
  await member.press('Download');
  await member.until('the download’s end', () => member.find('Downloaded'), 60_000);
  const pieces = await site.control.log({ match: { path } });
  expect(pieces.at(-1)?.headers.range).toBe('bytes=8-');
});

test('what a course is about stays in its place when the lessons come', async ({ start, site }) => {
  const { phone, member } = await start({ screen: { width: 390, height: 1400 } });
  await member.signIn('maya');
  await site.control.fault({ match: { path: 'fenwix-app/learndash/v1/courses/:id/details' }, delay: 2000 });
  phone.links.arrive(`${site.url}/courses/seven-knots/`);
  const place = async () => (await member.until('its text', () => member.find('About this Course'))).box.y;
  const first = await place();
  expect(member.find('At Sea'), 'the lessons').toBeUndefined();
  await member.until('the lessons', () => member.find('At Sea'));
  expect(Math.abs((await place()) - first)).toBeLessThan(20);
});

test('the button under a quiz’s summary stands clear of the system’s bar', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('lea');
  phone.links.arrive(`${site.url}/courses/bread-from-the-harbour-oven/`);
  await member.press('Is It Done Yet?');
  await member.press('Start Quiz');
  await member.press('Quiz summary');
  const { box } = await member.until('the button', () => member.find('Done'));
  const { height, insets } = phone.views.size;
  expect(box.y + box.height).toBeLessThan(height - insets.bottom);
});

test('a Word document answers an essay', async ({ start, site }) => {
  const match = { path: 'fenwix-app/learndash/v1/quiz/:id', method: 'GET' };
  await site.control.fault({ match, change: { settings: { _showReviewQuestion: true } } });
  const mimeType = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';
  const { phone, member } = await start();
  phone.pickers.pickDocument({ name: 'My knot.docx', mimeType });
  await member.signIn('lea');
  phone.links.arrive(`${site.url}/courses/welcome-to-the-harbour/`);
  await member.press('Do You Find Your Way?');
  await member.press('Start Quiz');
  await member.press(/^Question 8/);
  await member.press('Check');
  await member.press('Upload a file');
  await member.press('Browse');
  await expect
    .poll(async () => (await site.control.log()).flatMap(({ files = [] }) => files))
    .toMatchObject([{ name: 'My knot.docx', type: mimeType }]);
});
