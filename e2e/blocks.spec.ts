import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member finds a trade in a directory, and keeps it', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Who Does What', { exact: true }).click();
  const bakery = page.getByText('Harbour Bakery', { exact: true });
  const loft = page.getByText('Sail Loft', { exact: true });
  await expect(loft).toBeVisible();

  await page.getByText('Trade: all', { exact: true }).click();
  await page.getByText('Food', { exact: true }).last().click();
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(loft).toHaveCount(0);
  await page.getByPlaceholder('Search').last().fill('rye');
  await expect(page.getByText('Oyster Cart', { exact: true })).toHaveCount(0);
  await page.getByRole('button', { name: 'Bookmark, Harbour Bakery' }).click();
  await expect(page.getByRole('button', { name: 'Remove bookmark' })).toBeVisible();

  await bakery.click();
  const web = page.frameLocator('iframe').last();
  await expect(web.getByText('Rye bread from six in the morning.')).toBeVisible();
});

test('blocks of a page open what they stand for', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Building Blocks', { exact: true }).click();

  await test.step('a low cover grows with what stands on it', async () => {
    await page.getByRole('link', { name: 'Who sails' }).click();
    await expect(page.getByRole('heading', { name: 'Groups' }).last()).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('an exercise runs over the page, signed in', async () => {
    await page.getByRole('button', { name: 'Which knot holds?' }).click();
    const exercise = page.getByRole('dialog').frameLocator('iframe');
    await expect(exercise.getByText('Your answers are kept, Maya Lindqvist.')).toBeVisible();
    await page.getByRole('button', { name: 'Close' }).last().click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  await test.step('a file opens outside the page', async () => {
    const opened = page.context().waitForEvent('page');
    await page.getByRole('button', { name: 'Download Tide table' }).click();
    await (await opened).close();
  });

  await test.step('a notification opens with what can be done about it', async () => {
    await page.getByRole('button', { name: /wants to connect with you/ }).click();
    await expect(page.getByRole('dialog').getByText(/wants to connect with you/)).toBeVisible();
  });
});
