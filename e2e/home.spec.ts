import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('the home page leads into the site, and is there at once the next time', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const home = page.getByRole('tab', { name: 'Home' });
  const title = page.getByRole('heading', { name: 'Good to see you at the harbour' });
  await home.click();
  await expect(title).toBeVisible();

  await test.step('a card opens its group', async () => {
    await page.getByRole('button', { name: 'Tide Choir, Hidden / Club' }).last().click();
    await expect(page.getByRole('button', { name: /^Member/ }).last()).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('a button of the page opens what the site says', async () => {
    await page.getByRole('link', { name: 'See who is around' }).click();
    await expect(page.getByRole('button', { name: /^Luis Engel/ }).last()).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await page.route('**/app_pages/**', route => route.abort());
  await page.reload();
  await home.click();
  await expect(title).toBeVisible();
  await expect(page.getByRole('button', { name: 'Tide Choir, Hidden / Club' }).last()).toBeVisible();
});
