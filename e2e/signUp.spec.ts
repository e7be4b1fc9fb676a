/*
 * Signs up a guest from start to end: the form is filled in, left and reopened, refused once for
 * its address, corrected, and confirmed with the code that the site has mailed. The values sit in
 * one record under the labels of their fields, which fills the form and later gives back the
 * passwords that leaving has cleared.
 */
import { expect, test } from '../site/testing/fixture';
import { post } from './member';

test('a guest signs up over the screen they are on, enters the code and is in', async ({ page, site }) => {
  await page.goto('/');
  await page.getByText('Look around first').click();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Sign in' }).filter({ visible: true }).click();
  await page.getByText('Create an account').filter({ visible: true }).click();

  // `Email` has no domain on purpose, so the first attempt is refused; it is put right further
  // down to match `Confirm Email`.
  const typed = {
    Email: 'ida',
    'Confirm Email': 'ida@harbour.example',
    Password: 'Sail@2026',
    'Confirm Password': 'Sail@2026',
    'First Name': 'Ida',
    Nickname: 'ida',
  };
  // The sign-in lies below, with a password of its own.
  const field = (name: string) => page.getByLabel(name, { exact: true }).filter({ visible: true });
  for (const [name, value] of Object.entries(typed)) await field(name).fill(value);
  await test.step('who leaves the form finds it again, without the passwords', async () => {
    await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).last().click();
    await expect(field('Nickname')).toHaveCount(0);
    await page.getByText('Create an account').filter({ visible: true }).click();
    await expect(field('Nickname')).toHaveValue('ida');
    await expect(field('Password')).toHaveValue('');
    // `as const` keeps the names as keys of `typed`, so the lookup type-checks.
    for (const name of ['Password', 'Confirm Password'] as const) await field(name).fill(typed[name]);
  });
  await page.getByText('Select Profile Type').click();
  await page.getByRole('radio', { name: 'Boat builder' }).click();
  await page.getByRole('checkbox', { name: 'Terms and privacy' }).click();
  await page.getByRole('button', { name: 'Create account' }).click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  // Visible would not be enough: a message scrolled out of sight counts as visible, too.
  await expect(page.getByRole('alert').filter({ hasText: 'valid email address' })).toBeInViewport();

  await field('Email').fill('ida@harbour.example');
  await page.getByRole('button', { name: 'Create account' }).click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  // Takes the first mail. Without one the code is empty, and the test fails at the posts below.
  const [mail] = await site.control.mail();
  await page.getByTestId('code_input').fill(mail?.code ?? '');
  await expect(post(page, 'Regatta weekend')).toBeVisible();
});
