import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member settles who sees what, where links open, and deletes the account', async ({ page, site }) => {
  await site.control.settings({ settings: { compatibility: { open_link_in: 'ask_member' } } });
  await page.goto('/');
  await signIn(page, 'nia');
  await page.getByRole('tab', { name: 'More' }).click();
  const open = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const back = () => page.getByRole('button', { name: 'Back' }).last().click();

  await test.step('settings that don’t load can be asked for again', async () => {
    await site.control.fault({
      match: { path: 'fenwix-app/v1/account-settings' },
      answer: { status: 500 },
      times: 1,
    });
    await page.getByText('Settings', { exact: true }).click();
    await expect(page.getByText('Privacy', { exact: true })).toHaveCount(0);
    await open('Try again');
  });

  await test.step('privacy: the site keeps the choice', async () => {
    await open('Privacy');
    await open('Birthday, Public');
    await page.getByRole('radio', { name: 'My Connections' }).click();
    const match = { path: 'fenwix-app/v1/account-settings/profile', method: 'POST' };
    await site.control.fault({ match, delay: 1000, answer: { status: 500 }, times: 1 });
    await open('Save');
    await back();
    await expect(page.getByText('Something went wrong on the site.')).toBeVisible();
    await open('No'); // leaving would lose the choice
    await open('Save');
    await expect(page.getByText('Successfully updated')).toBeVisible();
    await back();
  });

  await test.step('a message to the team doesn’t go by one press', async () => {
    await open('Send feedback');
    await page.getByRole('textbox', { name: 'Your message' }).fill('More boats');
    await back();
    await open('No');
    await page.reload(); // phones end apps in the background
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Settings', { exact: true }).click();
    await open('Send feedback');
    await expect(page.getByRole('textbox', { name: 'Your message' })).toHaveValue('More boats');
    await open('Send');
    await expect(page.getByText('Your message is on its way')).toBeVisible();
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
  });

  await test.step('a copy of what the member has written', async () => {
    await open('Export data');
    await open('Request Data Export');
    await expect(page.getByText('Done. Please check your email')).toBeVisible();
    await back();
  });

  await test.step('links', async () => {
    await open('Open links');
    await open('In the browser');
    await back();
    await open('Open links');
    await expect(page.getByRole('button', { name: 'In the browser selected' })).toBeVisible();
    await back();
  });

  await test.step('the account goes after two questions', async () => {
    await open('Delete account');
    await open('OK');
    await open('Yes, delete my account');
    await expect(page.getByPlaceholder('Username')).toBeVisible();
  });
});
