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

test('a new menu closes nothing that a member has open', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Settings', { exact: true }).click();
  await page.getByText('Send feedback', { exact: true }).click();
  const text = page.getByLabel('Your message');
  await text.fill('The tide tables are');

  const channel = 'private-fx-pro-global';
  const listeners = async () =>
    (await site.control.sockets()).filter(({ channels }) => channels.includes(channel));
  await expect.poll(async () => (await listeners()).length).toBe(1);
  await site.control.settings({ menu: { more: [] } });
  await site.control.live({ channel, event: 'client-fx-pro-active-components', data: {} });
  await site.control.wait({ match: { path: 'fenwix-app/core/v1/menu/*' }, count: 2 });
  await text.pressSequentially(' an hour late', { delay: 60 });
  await expect(text).toHaveValue('The tide tables are an hour late');

  const back = page.getByRole('button', { name: 'Back', exact: true }).filter({ visible: true });
  await back.click();
  await page.getByText('Yes', { exact: true }).click();
  await back.click();
  await expect(page.getByText('Nothing to show yet')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'More' })).toHaveAttribute('aria-selected', 'true');
});
