import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { post } from './member';

declare global {
  interface Window {
    linkAccount?(loginParams: object): void;
  }
}

test.use({ siteOptions: { preset: 'social' } });

/** Signs in with a provider's account that the site doesn't know, and says who the member is. */
async function comeWith(page: Page, provider: string, details: Record<string, string>) {
  await page.getByRole('button', { name: `Continue with ${provider}` }).click();
  await page.getByRole('textbox').fill('new@elsewhere.example');
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
  for (const [name, value] of Object.entries(details)) await page.getByLabel(name).fill(value);
  await page.getByRole('button', { name: 'Sign in' }).click();
}
const say = (page: Page, words: string) =>
  expect(page.getByRole('alertdialog').filter({ hasText: words })).toBeVisible();
const confirm = (page: Page) => page.getByRole('button', { name: 'OK', exact: true }).click();

test('a newcomer with an account from elsewhere completes the profile, and is in', async ({ page }) => {
  await page.goto('/');
  await comeWith(page, 'X', { Email: 'ida@harbour.example' });
  await say(page, 'first and last name');
  await confirm(page);
  await expect(page.getByLabel('Email')).toHaveValue('ida@harbour.example');
  await page.getByLabel('First name').fill('Ida');
  await page.getByLabel('Last name').fill('Berg');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await page.getByRole('tab', { name: 'More' }).click();
  await expect(page.getByText('Ida Berg')).toBeVisible();
});

test('a member links an account from elsewhere, and comes in with it from then on', async ({ page }) => {
  // The page for that is opened by a customer's own code.
  await page.addInitScript(() => {
    window.customerCode = ({ navigationApi, reduxApi }) => {
      navigationApi.enableSocialLogin();
      // It counts on built-in state and tab options from the first moment on.
      reduxApi.wrapReducer('socialGroups', reduce => (state, action) => {
        const next = reduce(state, action);
        return { ...next, count: next.all.ids.size };
      });
      navigationApi.setBottomTabBarIcon((icon, { tabBarOptions }) => {
        document.body.style.accentColor = tabBarOptions.tabBarActiveTintColor;
        return icon;
      });
      navigationApi.addNavigatorCreatedCallback(created => {
        const navigator = created as { navigate(screen: string, params: object): void };
        window.linkAccount = loginParams => navigator.navigate('LinkAccountScreen', { loginParams });
      });
    };
  });
  await page.goto('/');
  await comeWith(page, 'Google', { Email: 'maya@harbour.example' });
  await say(page, 'There is already an account for maya@harbour.example');
  await confirm(page);
  await page.evaluate(() =>
    window.linkAccount?.({
      service: 'google',
      token: 'new@elsewhere.example',
      email: 'maya@harbour.example',
    }),
  );
  await expect(page.getByRole('heading', { name: 'Link your Google account' })).toBeVisible();
  const password = page.getByLabel('Password', { exact: true });
  await password.fill('wrong');
  await password.press('Enter');
  await say(page, 'That password isn’t right');
  await confirm(page);
  await password.fill('maya-pw');
  await password.press('Enter');
  await expect(post(page, 'Regatta weekend')).toBeVisible();
});
