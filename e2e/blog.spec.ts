import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member finds an article, reads it, answers, and keeps it', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('News', { exact: true }).click();
  const article = page.getByRole('button', { name: /^How the old ferry came home,/ });
  const other = page.getByRole('button', { name: /^Minutes of the spring meeting,/ });
  await expect(other).toBeVisible();
  await page.getByPlaceholder('Search').last().fill('tractor');
  await expect(other).toHaveCount(0);
  await article.click();

  await expect(page.getByText('Pull when I say pull.')).toBeVisible();
  await test.step('answer', async () => {
    await page.getByRole('button', { name: 'Comments: 36' }).last().click();
    await page
      .getByRole('button', { name: /^Reply, / })
      .first()
      .click();
    await page.getByPlaceholder('Write a comment…').fill('I brought the coffee');
    await page.getByRole('button', { name: 'Back' }).last().click(); // what is unsent waits on the card
    await page.getByRole('button', { name: 'Comments: 36' }).last().click();
    await expect(page.getByPlaceholder('Write a comment…')).toHaveValue('I brought the coffee');
    await page.getByRole('button', { name: 'Send' }).click();
    await expect(page.getByText('I brought the coffee', { exact: true })).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).last().click();
    await expect(page.getByRole('button', { name: 'Comments: 37' }).last()).toBeVisible();
  });

  await page.getByRole('button', { name: 'Bookmark', exact: true }).last().click();
  await expect(page.getByRole('button', { name: 'Remove bookmark' })).not.toHaveCount(0);
  await page.reload();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Bookmarks', { exact: true }).click();
  await expect(article).toBeVisible();
  await page.getByRole('button', { name: 'Remove bookmark' }).click();
  await expect(page.getByText('No bookmarks found')).toBeVisible();
});
