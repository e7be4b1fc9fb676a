import { propsOf } from '../view';
import { expect, test } from './fixture';

test.describe('Tutor LMS', () => {
  test.use({ preset: 'tutor' });

  test('a quiz is answered with a finger, outlives the app, and leads past itself', async ({
    start,
    site,
    system,
  }) => {
    const { phone, member } = await start();
    await member.signIn('maya');
    const course = `${site.url}/study/mending-sails-by-hand/`;
    phone.links.arrive(course);
    await member.press('What Do You Know by Now?');
    await member.press('Start Quiz');

    await test.step('a question that opens above the keyboard takes the first press', async () => {
      await member.press('Question 5');
      await member.type('Write your answer here', 'Luff');
      await member.press('back_button');
      await member.press('Stay');
      await member.gone('Leave this quiz?');
    });
    await test.step('every place takes an answer', async () => {
      await member.press('Question 7');
      const place = 'Drag an answer here';
      for (const left of [2, 1, 0]) {
        const { box } = await member.until('a free place', () => member.find(place));
        const chip = await member.until('the answer', () => member.find('Flat stitch: seams'));
        await member.drag('Flat stitch: seams', { x: 0, y: box.y - chip.box.y }, { held: 400 });
        const isTaken = () => member.texts().filter(text => text === place).length === left;
        await member.until(`${left} free places`, isTaken);
      }
    });

    const later = await start({ url: course });
    await later.member.press('What Do You Know by Now?');
    await later.member.press('Start Quiz');
    await later.member.press('Question 5');
    await later.member.read('Luff');
    await later.member.press('Question 7');
    await later.member.press('Question 10');
    await later.member.press('Hand in');
    await later.member.read('Your marks');
    if (system === 'ios') {
      await later.member.drag('Your marks', { x: 300, y: 0 });
      expect(later.member.texts(), 'the finished quiz below').not.toContain('Hand in');
    }

    await test.step('what another phone has handed in is over for whoever comes back to it', async () => {
      await later.member.press('Start Quiz');
      await later.member.press('Question 5');
      const ended = '2026-01-01T10:00:00';
      await site.control.row({ table: 'tutorAttempts', id: 2_570_004, change: { ended } });
      later.phone.device.go('back');
      later.phone.device.go('front');
      await later.member.read('Handed in already');
      await later.member.press('OK');
      await later.member.read('Your marks');
    });
  });

  test('a file that is handed in keeps its name; small phones show what is written in a sheet', async ({
    start,
    site,
  }) => {
    const before = await start();
    await before.member.signIn('maya');
    const course = `${site.url}/study/mending-sails-by-hand/`;
    before.phone.links.arrive(course);
    await before.member.press('02. The First Patch');
    await before.member.press('Sew a Patch');
    await before.member.write('The corners were hardest.');
    await before.member.press('Choose a file');
    await before.member.read('Plan B.pdf');

    const { member } = await start({ url: course }); // text and file are there again
    await member.press('02. The First Patch');
    await member.press('Sew a Patch');
    await member.read('Plan B.pdf');
    await member.press('Start the assignment');
    await member.press('Hand in');
    const sent = () =>
      site.control.log({ match: { path: 'fenwix-app/tutor/v1/assignments/:id/submit/:submission' } });
    await expect
      .poll(async () => (await sent()).flatMap(({ files = [] }) => files))
      .toMatchObject([{ name: 'Plan B.pdf' }]);

    const small = await start({ url: course, screen: { width: 320, height: 568 } });
    await small.member.press('Reviews');
    await small.member.press('Write a review');
    const field = 'What should others know?';
    await small.member.type(field, 'Warm light, good tea');
    await small.member.until('the text, and the button above the keyboard', () => {
      const button = small.member.find('Submit')?.box;
      const keyboardTop = 568 - small.phone.keyboard.height;
      const isWhole = Number(small.member.find(field)?.box.height) > 40;
      return isWhole && button && button.y + button.height < keyboardTop;
    });
  });
});

test.describe('MemberPress', () => {
  test.use({ preset: 'memberpress' });

  test('a photo is handed in as a kind that the site takes, however the phone keeps it', async ({
    start,
    site,
  }) => {
    const { phone, member } = await start();
    await member.signIn('maya');
    phone.links.arrive(`${site.url}/classes/cooking-in-a-galley/`);
    await member.press('Start course');
    member.back();
    await member.press('Curriculum');
    await member.press('Doing');
    await member.press('Show Your Work');
    await member.press('Start');
    await member.press('Select a file');
    await member.press('Choose from gallery');
    await member.until('the photo', () => member.find(/^Remove /));
    await member.press('Complete');
    await member.read('Pending');
    const [photo] = (await site.control.log()).flatMap(({ files = [] }) => files);
    expect(photo?.type).toBe('image/jpeg');
  });

  test('the library has the course just begun', async ({ start, site }) => {
    const { phone, member } = await start();
    await member.signIn('maya');
    await member.open('MyLibraryScreen');
    await member.read('First Aid Afloat');
    expect(member.texts()).not.toContain('Knots That Hold');
    await site.control.fault({ match: { path: 'mp/v1/courses/:id/sections' }, hold: 'lessons' });
    phone.links.arrive(`${site.url}/classes/knots-that-hold/`);
    await member.press('Start course');
    await site.control.wait({ match: { path: 'mp/v1/courses/:id/start' } });
    await member.settled();
    await site.control.clear();
    await member.read('Bowline'); // its first lesson, though the member was quicker than the list of them
    member.back();
    await member.read('Curriculum');
    member.back();
    await member.read('First Aid Afloat');
    await member.read('Knots That Hold');

    await test.step('also at the next start, whose member record is slow to come', async () => {
      await phone.close();
      await site.control.fault({ match: { path: 'wp/v2/users/:id' }, hold: 'member' });
      const next = await start();
      await next.member.read('Groups');
      await next.member.open('MyLibraryScreen');
      await next.member.read('First Aid Afloat');
      expect(next.member.texts()).not.toContain('Knots That Hold');
      await site.control.clear();
      await next.member.read('Knots That Hold');
    });
  });

  test('a link to a course’s grades opens them, though the site’s settings come last', async ({
    start,
    site,
  }) => {
    await site.control.fault({ match: { path: 'mp/v1/courses/settings' }, hold: 'settings' });
    const { phone, member } = await start();
    await member.signIn('maya');
    phone.links.arrive(`${site.url}/classes/reading-the-weather/?action=gradebook`);
    await member.read('Curriculum');
    await site.control.clear();
    await member.read('1/2  (50)%');
  });

  test('result and grades show the quiz just taken, also to whoever comes back', async ({ start, site }) => {
    const { phone, member } = await start();
    await member.signIn('maya');
    phone.links.arrive(`${site.url}/classes/reading-the-weather/`);
    await member.press('Grades');
    await member.read('1/2  (50)%');
    await member.press('Try again');
    await member.press('A gale');
    await member.press('Next');
    await member.press('True');
    await member.press('Submit');
    await member.press('Continue');
    await member.press('Previous');
    await member.read('A gale');
    member.back();
    await member.read('A Week of Notes');
    member.back();
    await member.read('A gale');
    const chosen = member.see().flatMap(({ view }) => {
      const { accessibilityState: state, accessibilityLabel: label } = propsOf(view);
      return (state as { checked?: boolean } | undefined)?.checked ? [label] : [];
    });
    expect(chosen).toContain('A gale');
    member.back();
    await member.read('2/2  (100)%');
  });
});
