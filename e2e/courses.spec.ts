/*
 * Takes a member through the courses: finding one, joining it, and returning to one already begun
 * whose next lessons are locked. Screens pile up on the way, so last() picks the match on the
 * newest one. The final step counts requests in the site's log to show that loading comes to an
 * end.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member finds a course, joins it, and comes back to where it goes on', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByPlaceholder('Search').last().fill('bread');
  await page.getByRole('button', { name: 'Bread from the Harbour Oven' }).click();

  await page.getByRole('button', { name: 'Take this Course' }).click();
  // The button changes once the member has joined.
  await expect(page.getByRole('button', { name: 'Start Course' })).toBeVisible();
  await test.step('open what a lesson holds', async () => {
    await page.getByRole('button', { name: 'Show what Kneading holds' }).click();
    await expect(page.getByText('By Waiting')).toBeVisible();
    await page.getByText('Expand all').click();
    await page.getByText('Collapse all').click();
    // "Collapse all" also closes the lesson that was opened by hand.
    await expect(page.getByText('By Waiting')).toHaveCount(0);
  });
  await page.getByRole('button', { name: 'Back' }).last().click();
  // Waits until the course's screen has gone. Otherwise the next Back could land on the one that
  // is just closing.
  await expect(page.getByRole('button', { name: 'Start Course', exact: true })).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).last().click();

  await page.getByText('My Library', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Bread from the Harbour Oven' }).last()).toBeVisible();
  // The button's name goes on after the title, so the pattern fixes its beginning alone.
  await page
    .getByRole('button', { name: /^Seven Knots/ })
    .last()
    .click();
  await expect(page.getByText('25%')).toBeVisible();
  await page.getByRole('button', { name: 'The Reef Knot' }).click();
  await expect(page.getByText('Please go back and complete what comes before.')).toBeVisible();
  await page.getByRole('button', { name: 'OK', exact: true }).click();

  await test.step('a course whose plan and record never agree is asked for once more, not again and again', async () => {
    await page.getByRole('button', { name: 'Back' }).last().click();
    // As above, the closing screen has to be gone before Back is pressed again.
    await expect(page.getByRole('button', { name: 'The Reef Knot' })).toHaveCount(0);
    await page.getByRole('button', { name: 'Back' }).last().click();
    await page.getByText('Courses', { exact: true }).click();
    await page.getByPlaceholder('Search').last().fill('empty');
    await page.getByRole('button', { name: 'The Empty Shed' }).click();
    await expect(page.getByRole('button', { name: 'Take this Course' })).toBeVisible();
    // Gives repeated requests a second to pile up. Up to three are accepted; an app that kept
    // asking would soon pass that.
    await page.waitForTimeout(1000);
    const asked = await site.control.log({ match: { path: 'fenwix-app/learndash/v1/courses/1700012' } });
    expect(asked.length).toBeLessThan(4);
  });
});
