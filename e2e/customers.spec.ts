import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test.describe('a build without the community', () => {
  test.use({ siteOptions: { preset: 'noCommunity' } });

  test('offers what it can open, and the rest as pages of the site', async ({ page, site }) => {
    await page.goto('/');
    await signIn(page, 'maya');
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Settings', { exact: true }).click();
    await expect(page.getByText('Login information')).toBeVisible();
    for (const name of ['Privacy', 'Blocked members', 'Group invites'])
      await expect(page.getByText(name, { exact: true })).toHaveCount(0);
    await page.getByTestId('back_button').filter({ visible: true }).last().click();

    await page.getByText('Courses', { exact: true }).filter({ visible: true }).click();
    await page.getByText('Seven Knots for Every Boat').first().click();
    await expect(page.getByText('Ben Okafor').last()).toBeVisible();
    await expect(page.getByRole('button', { name: 'Ben Okafor' })).toHaveCount(0);

    await page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}/groups/boat-shed/`);
    await expect(page.frameLocator('iframe').last().getByText('Boat Shed').first()).toBeVisible();
  });
});

test.describe('a build without courses', () => {
  test.use({ siteOptions: { preset: 'noCourses' } });

  test('opens a course of the site as a page', async ({ page, site }) => {
    await page.goto('/');
    await signIn(page, 'maya');
    await page.getByRole('tab', { name: 'More' }).click();
    await expect(page.getByText('Members', { exact: true })).toBeVisible();
    await expect(page.getByText('Courses', { exact: true })).toHaveCount(0);
    await page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}/courses/seven-knots/`);
    await expect(page.frameLocator('iframe').last().getByText('Seven Knots').first()).toBeVisible();
  });
});
