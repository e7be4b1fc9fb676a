/*
 * Drives the app through its courses: finding, starting and buying one, then the resources, grades
 * and groups of one under way, and last what an administrator can open. Each test signs in for
 * itself and goes in from the More tab. The steps within a test hang together, since each begins
 * on the page that the one before has left open. Faults are set through the site's control before
 * the page whose requests they are to meet is opened.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test.use({ siteOptions: { preset: 'memberpress' } });

test('a member finds a course, starts it, and buys another', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByPlaceholder('Search').last().fill('knots');
  const knots = page.getByRole('button', { name: 'Knots That Hold' });
  // Waiting until the other course is gone shows that the search has taken effect, so the click
  // below falls on the filtered list and not on one about to change.
  await expect(page.getByRole('button', { name: 'Night Sailing' })).toHaveCount(0);
  await knots.click();

  await test.step('start, and come back', async () => {
    await page.getByRole('button', { name: 'Start course' }).click();
    await expect(page.getByText('Bowline').last()).toBeVisible();
    await page.getByRole('button', { name: 'Three for Every Day' }).last().click();
    await expect(page.getByRole('button', { name: 'Continue', exact: true })).toBeVisible();
    await page.getByRole('tab', { name: 'Curriculum' }).click();
    await expect(page.getByRole('button', { name: 'Start next lesson' })).toBeVisible();
    // The next step needs the search field of the list, so this one has to leave the course again.
    await page.getByRole('button', { name: 'Back' }).last().click();
  });

  await test.step('buy the way into a locked one', async () => {
    await page.getByPlaceholder('Search').last().fill('sail trim');
    await page.getByRole('button', { name: 'Sail Trim for Two' }).click();
    await page.getByRole('button', { name: 'Buy now' }).click();
    await page.getByRole('button', { name: 'Make a test purchase' }).click();
    await page.getByRole('button', { name: 'Yes' }).click();
    await page.getByRole('button', { name: 'OK' }).click();
    // Start course in the place of Buy now is the proof that the purchase has opened the course.
    await expect(page.getByRole('button', { name: 'Start course' })).toBeVisible();
  });
});

test('resources, grades and groups of a course that is under way', async ({ page, site }) => {
  await site.control.fault({ match: { path: 'mp/v1/courses/settings' }, delay: 4000 }); // they tell of grades
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  const sections = { path: 'mp/v1/courses/:id' };
  // Used up by a single request, so the progress expected below has to appear in spite of one
  // failure.
  await site.control.fault({
    match: sections,
    times: 1,
    answer: { status: 500, code: 'x', message: 'Down' },
  });
  await page.getByText('My Library').click();
  await page.getByRole('button', { name: 'First Aid Afloat' }).click();
  await expect(page.getByText('3 of 9').first()).toBeVisible();

  await page.getByRole('button', { name: 'What Would You Do?, Locked' }).click();
  await expect(page.getByText('Please complete what comes before')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();

  await page.getByRole('tab', { name: 'Resources' }).click();
  await expect(page.getByText('180 KB PDF')).toBeVisible();
  await page.getByRole('tab', { name: 'Grades' }).click();
  await page.getByRole('button', { name: 'Feedback' }).click();
  await expect(page.getByText('A good list!')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();

  await page.getByRole('tab', { name: 'Overview' }).click();
  await page.getByRole('button', { name: 'See all' }).click();
  await page.getByRole('button', { name: 'Join group' }).last().click();
  await expect(page.getByRole('button', { name: 'Join group' })).toHaveCount(0);
});

test('administrators read what is still locked for members', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'admin');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByRole('button', { name: 'First Aid Afloat' }).click();
  await page.getByRole('tab', { name: 'Curriculum' }).click();
  await page.getByRole('button', { name: 'Who Knows What on Board, Locked' }).click();
  // The lesson's text lies in an iframe, which locators of the page itself don't look into.
  await expect(page.frameLocator('iframe').last().getByText('Ask before you leave the quay')).toBeVisible();
  // Checked only after the text is there: a count of zero would also pass on a page that has yet
  // to show anything.
  await expect(page.getByText('Please complete what comes before')).toHaveCount(0);
});
