/*
 * Runs against a site with the `tutor` preset and follows a member from the list of courses into a
 * course: joining, reviewing, asking, and trying again after a failure. The tests share no state,
 * so each signs in and finds its course anew. Failures are arranged before the page is opened, so
 * that they are in place when the first request comes.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test.use({ siteOptions: { preset: 'tutor' } });

test('a member finds a course, joins it and begins', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByRole('button', { name: 'Categories' }).click();
  await page.getByRole('checkbox', { name: 'Boats' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
  // The check repeats until the filter has worked, so the click below meets the shortened list.
  await expect(page.getByRole('button', { name: 'Soup for Forty' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Build a Dinghy in Ten Evenings' }).click();
  await page.getByRole('button', { name: 'Join now' }).click();
  // Pressed too early on purpose: with lessons still open the course must refuse. The message has
  // to be closed before learning can start.
  await page.getByRole('button', { name: 'Complete course' }).click();
  await expect(page.getByText('Please complete all lessons first.')).toBeVisible();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await page.getByRole('button', { name: 'Start learning' }).click();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(page.getByRole('button', { name: 'Reading the Plans' })).toBeVisible();
});

test('reviews and questions of a course that is under way', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByRole('button', { name: 'Mending Sails by Hand' }).click();
  await page.getByRole('tab', { name: 'Reviews' }).click();
  await page.getByRole('button', { name: 'Write a review' }).click();
  await page.getByRole('radio', { name: '4 stars' }).click();
  await page.getByPlaceholder('What should others know?').fill('Bring a thimble');
  await page.getByRole('button', { name: 'Submit' }).click();
  // The form must be gone first, so that the words looked for next are those of the review in the
  // list.
  await expect(page.getByPlaceholder('What should others know?')).toHaveCount(0);
  await expect(page.getByText('Bring a thimble').filter({ visible: true })).toBeVisible();
  await expect(page.getByText('Pending')).toBeVisible();

  await page.getByRole('tab', { name: 'Q&A' }).click();
  // The editor is an editable element in a frame of its own, not a text field, so it is reached
  // through the frame; `fill` works on it as well.
  const editor = page.frameLocator('iframe').first().locator('[contenteditable]');
  await editor.fill('Which wax is best?');
  await page.getByRole('button', { name: 'Ask a question' }).click();
  await expect(page.getByText('Which wax is best?')).toBeVisible();
});

test('content and answers that did not load can be asked for again', async ({ page, site }) => {
  // With `times: 1` just the first request of a kind fails and the next gets through, which is
  // what lets "Try again" succeed. Spread into both faults, it gives each path one failure of its
  // own.
  const down = { times: 1, answer: { status: 500, code: 'x', message: 'Down' } };
  const courses = 'fenwix-app/tutor/v1/courses/:id';
  await site.control.fault({ ...down, match: { path: `${courses}/content` } });
  await site.control.fault({ ...down, match: { path: `${courses}/questions/:question/answers` } });
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByRole('button', { name: 'Mending Sails by Hand' }).click();
  // A locator looks for its element anew at each use, so this one serves the content here and the
  // answers further down.
  const again = page.getByRole('button', { name: 'Try again' });
  await again.click();
  await expect(page.getByRole('button', { name: 'Waxing the Thread' })).toBeVisible();

  await page.getByRole('tab', { name: 'Q&A' }).click();
  await page.getByRole('button', { name: 'Reply (2)' }).click();
  await again.click();
  await expect(page.getByText('Only if you want nobody to see your good work.')).toBeVisible();
});
