/*
 * Takes members through courses of the default site: reading, waiting out a timer, handing in a
 * file, commenting and watching a video. What comes later depends on what was done before, since a
 * lesson opens its next step only after the time or the video has run out. Where a request or a
 * file dialog matters, the test starts listening before the press that causes it.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member studies a topic, completes its lesson, hands in a file and asks about it', async ({
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'lea');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('Bread from the Harbour Oven').first().click();
  // Without `exact` a name matches as a part and in either case: 'OK' would also find a button
  // with 'Look' in its name. `last()` prefers the page opened on top, which comes later in the
  // document.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();

  await press('Kneading');
  await press('By Waiting');
  await expect(page.getByRole('heading', { name: 'By Waiting' })).toBeVisible();
  await test.step('time has to be spent first', async () => {
    await press('Mark Complete');
    await expect(page.getByText('A little more time')).toBeVisible();
    await press('OK');
    // The second press counts only once the countdown is gone, so the wait has up to 10 seconds
    // for it.
    await expect(page.getByRole('timer')).toHaveCount(0, { timeout: 10_000 });
    await press('Mark Complete');
  });
  await press('Complete lesson');
  await expect(page.getByRole('button', { name: 'Completed', exact: true })).toBeVisible();
  // Waiting for each heading keeps the next press from landing on the page before.
  for (const step of ['By Hand', 'By Waiting', 'Lighting the Oven']) {
    await press('Next');
    await expect(page.getByRole('heading', { name: step })).toBeVisible();
  }

  await test.step('hand in a file', async () => {
    const browse = page.getByText('Browse', { exact: true });
    await press('Hand in a file');
    // Not awaited yet: the dialog opens during the click, and a listener set up after it would
    // miss the event.
    const chooser = page.waitForEvent('filechooser');
    await browse.click();
    await (await chooser).setFiles({ name: 'oven.png', mimeType: 'image/png', buffer: Buffer.from('png') });
    await expect(page.getByText('Waiting for review')).toHaveCSS('color', 'rgb(255, 255, 255)'); // on its pill
  });
  await press('Comments');
  await page.getByPlaceholder('Write a comment').fill('How hot is hot?');
  await press('Back'); // what is unsent waits on the card
  await press('Comments');
  await expect(page.getByPlaceholder('Write a comment')).toHaveValue('How hot is hot?');
  await press('Send');
  await expect(page.getByText('How hot is hot?').first()).toBeVisible();
});

test('a video opens what follows it', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('Seven Knots for Every Boat').first().click();
  await page.getByRole('button', { name: 'The Bowline', exact: true }).last().click();
  await page.getByRole('button', { name: 'Play' }).last().click();
  // Shows that the topic is closed to begin with; otherwise finding it after the video would prove
  // nothing.
  await expect(page.getByText('With Both Hands')).toHaveCount(0);
  await page.locator('video').evaluate((video: HTMLVideoElement) => {
    // Leaves the last 0.2 seconds to play, so the video reaches its end by itself.
    video.currentTime = video.duration - 0.2;
  });
  await expect(page.getByText('With Both Hands')).toBeVisible();

  await test.step('the site hears where a quiz hangs', async () => {
    await page.getByRole('button', { name: 'Two Ropes Become One', exact: true }).last().click();
    const asked = page.waitForRequest(/\/quiz\/\d+\?/);
    await page.getByRole('button', { name: 'Which Bend Was That?', exact: true }).last().click();
    // The three ids must stand side by side in this order: `course_id=1&lesson_id=2&topic_id=3`
    // passes, and without the topic it fails.
    expect((await asked).url()).toMatch(/course_id=\d+&lesson_id=\d+&topic_id=\d+/);
  });
  await test.step('a link to a lesson that is still closed says why', async () => {
    const link = `${site.url}/courses/seven-knots/lessons/cleats-and-bollards/`;
    await page.evaluate(url => window.platformTest?.raise('url', url), link);
    await expect(page.getByText('Please go back and complete what comes before.')).toBeVisible();
  });
});
