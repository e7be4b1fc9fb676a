import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member takes files of a web page home', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('About the Harbour', { exact: true }).click();
  const about = page.frameLocator('iframe').first();

  await test.step('a file that no page shows leaves nothing behind', async () => {
    await about.getByText('season plan').click();
    await expect(page.getByText('Would you like to download Season Plan.docx?')).toBeVisible();
    const saved = page.waitForEvent('download');
    await page.getByRole('button', { name: 'Download', exact: true }).click();
    expect((await saved).suggestedFilename()).toBe('Season Plan.docx');
    await expect(page.locator('iframe')).toHaveCount(1);
  });

  await test.step('a document is shown first, and can be shared', async () => {
    await about.getByText('map of the harbour').click();
    await expect(page.getByText('Would you like to download Harbour Map.pdf?')).toBeVisible();
    await page.getByRole('button', { name: 'Cancel', exact: true }).click();
    await expect(page.getByRole('button', { name: 'Share', exact: true })).toBeVisible();
  });
});

test.describe('where a page stands in place of the app', () => {
  test.use({ siteOptions: { preset: 'page' } });

  test('its links lead to pages of the site, and back', async ({ page }) => {
    await page.goto('/');
    await signIn(page, 'maya');
    for (const [link, title] of [
      ['read who we are', 'About the Harbour'],
      ['Knots', 'Seven Knots for Every Boat'], // has a screen in an open app
    ] as const) {
      await page.getByText(link, { exact: true }).click();
      await expect(page.frameLocator('iframe').getByRole('heading', { name: title })).toBeVisible();
      await page.getByRole('button', { name: 'Back', exact: true }).click();
    }
  });
});
