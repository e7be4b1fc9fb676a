/*
 * Reports a post, blocks its author and lifts the block again, all as one member. The three steps
 * need their order: the feed is checked while the block stands, and the settings can only offer to
 * lift a block that was made before.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member reports a post, blocks its author, and lets them back in', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'nia');
  const ben = page.getByText('Ben Okafor').filter({ visible: true });
  // Takes a pattern as well as a string, because the button that lifts a block carries more than a
  // fixed word in its name; exact has no effect on a pattern.
  const press = (name: string | RegExp) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();

  await test.step('a reason that needs words asks for them', async () => {
    await page.getByRole('button', { name: 'Options' }).filter({ visible: true }).nth(1).click();
    await press('Report');
    await page.getByRole('radio', { name: /^Other/ }).click();
    // Sent without words on purpose: the alert has to come up and leave the form open to be filled
    // in.
    await press('Submit');
    await expect(page.getByRole('alert').filter({ hasText: 'Please tell us what is wrong.' })).toBeVisible();
    await page.getByRole('textbox', { name: 'What is wrong?' }).fill('The same advert every day');
    await press('Submit');
    await expect(page.getByText('Post reported. Thank you')).toBeVisible();
  });

  await test.step('the blocked author is listed, and gone from the feed', async () => {
    await ben.first().click();
    await press('Block');
    await press('Confirm');
    await expect(page.getByRole('heading', { name: 'Blocked members' })).toBeVisible();
    await expect(ben.last()).toBeVisible();
    await page.keyboard.press('Escape');
    await page.keyboard.press('Escape');
    await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
    // Another author's post is awaited first. On a feed still loading, the count of zero for Ben
    // would pass without proving anything.
    await expect(page.getByRole('article', { name: /^Greta-Annelie/ }).first()).toBeVisible();
    await expect(page.getByRole('article', { name: /^Ben Okafor/ })).toHaveCount(0);
  });

  await test.step('the settings lead to the list, where the block is lifted', async () => {
    await page.getByRole('tab', { name: 'More' }).click();
    await press('Settings');
    await press('Blocked members');
    await press(/^Unblock, /);
    await expect(page.getByText('You haven’t blocked anybody')).toBeVisible();
  });
});
