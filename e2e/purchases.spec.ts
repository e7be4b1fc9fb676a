import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';

test.use({ siteOptions: { preset: 'shop' } });

const buttonOn = (page: Page) => (name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });

async function fillForm(page: Page) {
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
  await page.getByText(/^(Select Profile Type|Boat builder)$/).click(); // a form that was begun may come back
  await page.getByRole('radio', { name: 'Boat builder' }).click();
  await page.getByRole('checkbox', { name: 'Terms and privacy' }).click();
}

test('somebody signs up with a membership, and later buys a key', async ({ page, site }) => {
  const button = buttonOn(page);
  const product = (name: string) =>
    page.getByRole('heading', { name, exact: true }).filter({ visible: true });
  await page.goto('/');
  await page.getByText('Create an account').click();
  await fillForm(page);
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
  await product('Harbour Pass, a Whole Year').click();
  await expect(page.getByText('You have subscribed to this')).toBeVisible();
  await button('Back').last().click();

  await product('Key to the Boat Shed').click();
  await button('Buy').click();
  await button('Cancel').click();
  await button('Buy').click();
  await expect(button('Cancel')).toBeVisible(); // until the store asks, the page's own button is the last one
  await button('Buy').last().click();
  await expect(page.getByText('Thank you!')).toBeVisible();
  await button('OK').click();
  await product('Key to the Boat Shed').click();
  await expect(page.getByText('You have this')).toBeVisible();
});

for (const flow of ['before_registration', 'after_registration'])
  test(`a membership is chosen ${flow}, and a purchase that the site missed costs once`, async ({
    page,
    site,
  }) => {
    const button = buttonOn(page);
    const choose = async () => {
      await page.getByRole('radio', { name: 'Harbour Pass, a Whole Year' }).click();
      await button('Continue').click();
    };
    await site.control.settings({ settings: { iap: { register_show_products: flow } } });
    const lose = (path: string) =>
      site.control.fault({
        match: { path: `fenwix-app/iap/${path}` },
        times: 1,
        answer: { status: 500, code: 'x', message: 'Down' },
      });
    await lose('v2/order');
    if (flow === 'after_registration') await lose('v1/products'); // the choice opens all the same
    const signUp = async () => {
      await page.goto('/');
      await page.getByText('Create an account').click();
      if (flow === 'before_registration') await choose();
      await fillForm(page);
      await button('Continue').click();
      if (flow === 'after_registration') await choose();
      await button('Subscribe and create account').click();
    };
    await signUp();
    await button('Buy').click();
    await expect(page.getByText('You have already paid.')).toBeVisible();
    await button('OK').click();
    if (flow === 'before_registration') await signUp(); // in an app that has been closed meanwhile
    else await button('Subscribe and create account').click();
    await button('OK').click();
    const [mail] = await site.control.mail();
    await page.getByTestId('code_input').fill(mail?.code ?? '');
    await expect(page.getByRole('tab', { name: 'More' })).toBeVisible();
  });
