import { expect, test } from '../site/testing/fixture';

test.use({ siteOptions: { preset: 'shop' } });

test('somebody signs up with a membership, and later buys a key', async ({ page, site }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  await page.goto('/');
  await page.getByText('Create an account').click();
  const typed = {
    Email: 'ida@harbour.example',
    'Confirm Email': 'ida@harbour.example',
    Password: 'Sail@2026',
    'Confirm Password': 'Sail@2026',
    'First Name': 'Ida',
    Nickname: 'ida',
  };
  // The sign-in lies below, with a password of its own.
  for (const [name, value] of Object.entries(typed))
    await page.getByLabel(name, { exact: true }).filter({ visible: true }).fill(value);
  await page.getByText('Select Profile Type').click();
  await page.getByRole('radio', { name: 'Boat builder' }).click();
  await page.getByRole('checkbox', { name: 'Terms and privacy' }).click();
  await expect(button('Continue')).toBeDisabled();
  await page.getByRole('radio', { name: 'Harbour Pass, a Whole Year' }).click();
  await button('Continue').click();

  await test.step('the account is made once the membership is paid', async () => {
    await button('Subscribe and create account').click();
    await button('Buy').click();
    await button('OK').click();
    const [mail] = await site.control.mail();
    await page.getByTestId('code_input').fill(mail?.code ?? '');
  });

  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Memberships', { exact: true }).click();
  await button('Harbour Pass, a Whole Year').click();
  await expect(page.getByText('You have subscribed to this')).toBeVisible();
  await button('Back').last().click();

  await button('Key to the Boat Shed').click();
  await button('Buy').click();
  await button('Cancel').click();
  await button('Buy').click();
  await button('Buy').last().click();
  await expect(page.getByText('Thank you!')).toBeVisible();
  await button('OK').click();
  await button('Key to the Boat Shed').click();
  await expect(page.getByText('You have this')).toBeVisible();
});
