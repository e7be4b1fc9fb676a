import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { readHookTable } from '../src/testing/hookTable';
import { post, signIn } from './member';

test.describe('a build without the community', () => {
  test.use({ siteOptions: { preset: 'noCommunity' } });

  test('offers what it can open, and the rest as pages of the site', async ({ page, site }) => {
    await page.goto('/');
    await signIn(page, 'maya');
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Settings', { exact: true }).click();
    await expect(page.getByText('Login information')).toBeVisible();
    for (const name of ['Privacy', 'Blocked members', 'Group invites'])
      await expect(page.getByText(name, { exact: true })).toHaveCount(0);
    await page.getByTestId('back_button').filter({ visible: true }).last().click();

    await page.getByText('Courses', { exact: true }).filter({ visible: true }).click();
    await page.getByText('Seven Knots for Every Boat').filter({ visible: true }).first().click();
    await expect(page.getByText('Ben Okafor').last()).toBeVisible();
    await expect(page.getByRole('button', { name: 'Ben Okafor' })).toHaveCount(0);

    await page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}/groups/boat-shed/`);
    await expect(page.frameLocator('iframe').last().getByText('Boat Shed').first()).toBeVisible();
  });
});

test.describe('a build without courses', () => {
  test.use({ siteOptions: { preset: 'noCourses' } });

  test('opens a course of the site as a page', async ({ page, site }) => {
    await page.goto('/');
    await signIn(page, 'maya');
    await page.getByRole('tab', { name: 'More' }).click();
    await expect(page.getByText('Members', { exact: true })).toBeVisible();
    await expect(page.getByText('Courses', { exact: true })).toHaveCount(0);
    await page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}/courses/seven-knots/`);
    await expect(page.frameLocator('iframe').last().getByText('Seven Knots').first()).toBeVisible();
  });
});

test('a new menu closes nothing that a member has open', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Settings', { exact: true }).click();
  await page.getByText('Send feedback', { exact: true }).click();
  const text = page.getByLabel('Your message');
  await text.fill('The tide tables are');

  const channel = 'private-fx-pro-global';
  const listeners = async () =>
    (await site.control.sockets()).filter(({ channels }) => channels.includes(channel));
  await expect.poll(async () => (await listeners()).length).toBe(1);
  await site.control.settings({ menu: { more: [] } });
  await site.control.live({ channel, event: 'client-fx-pro-active-components', data: {} });
  await site.control.wait({ match: { path: 'fenwix-app/core/v1/menu/*' }, count: 2 });
  await text.pressSequentially(' an hour late', { delay: 60 });
  await expect(text).toHaveValue('The tide tables are an hour late');

  const back = page.getByRole('button', { name: 'Back', exact: true }).filter({ visible: true });
  await back.click();
  await page.getByText('Yes', { exact: true }).click();
  await back.click();
  await expect(page.getByText('Nothing to show yet')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'More' })).toHaveAttribute('aria-selected', 'true');
});

/** They take colours, pictures, measures, names or elements. */
const withoutCode = new Set(
  (
    'alwaysShowHeaderRight appName baseCover codeVerificationEnabled customHeaderBackground customPersistorConfig ' +
    'forumSingleHeaderHeight headerBgSource homePageTitleIcon inputColors listSearchHeaderHeight musicController ' +
    'profileBlockBgImage sandBoxSessionId splashScreenToastText wrapperSwitchCountCoursesWidget ' +
    'blockScreenHooksApi.renderHeaderRight notificationsScreenApi.renderHeaderRight'
  ).split(' '),
);

/** Every function and component that a customer's code can set, but for those that change a request. */
const hooks = readHookTable().flatMap(([api, rows]) =>
  rows
    .filter(({ fallback }) => !/^([[{"]|true|false)/.test(fallback))
    .flatMap(({ fields }) => fields)
    .filter(field => !withoutCode.has(field) && !withoutCode.has(`${api}.${field}`))
    .map(field => [api, field] as const),
);
const requests = hooks.filter(([, field]) => field.endsWith('ParamsFilter'));

const letFail = (page: Page, failing: typeof hooks) =>
  page.addInitScript(names => {
    window.customerCode = app => {
      const apis = app as unknown as Record<string, Record<string, unknown>>;
      for (const [api, field] of names)
        Object.assign(apis[api] ?? {}, {
          [field]() {
            throw new Error(`${api}.${field}`);
          },
        });
      const fail = () => {
        throw new Error('No such tide');
      };
      app.navigationApi.replaceScreenComponent('CoursesScreen', fail);
      app.reduxApi.addMiddleware(() => () => fail);
      app.reduxApi.addEpic('tides', fail);
      app.reduxApi.wrapReducer('user', reduce => (state, action) => (state ? fail() : reduce(state, action)));
    };
  }, failing);

test("a customer's code that fails everywhere leaves members the app's own parts", async ({ page }) => {
  await letFail(
    page,
    hooks.filter(hook => !requests.includes(hook)),
  );
  await page.goto('/');
  await signIn(page, 'maya');
  await expect(post(page, 'The regatta is only two weeks away')).toBeVisible();
  const open = async (tab: string, ...names: string[]) => {
    await page.getByRole('tab', { name: tab }).click();
    for (const name of names)
      await page.getByText(name, { exact: true }).filter({ visible: true }).first().click();
  };
  const back = () =>
    page.getByRole('button', { name: 'Back', exact: true }).filter({ visible: true }).last().click();
  await open('Home');
  await expect(page.getByText('Good to see you')).toBeVisible();
  await open('Groups', 'Harbour Life');
  await expect(page.getByText('Reminder for everybody in the group')).toBeVisible();
  await back();
  await open('Messages', 'Ben Okafor');
  await expect(page.getByText('Still shiny.')).toBeVisible();
  await back();
  await open('More', 'Courses', 'First Aid on the Water', 'Keep Calm');
  await expect(page.getByText('What you need')).toBeVisible();
  for (const _screen of ['lesson', 'course', 'courses']) await back();
  await open('More', 'Settings', 'Sign out');
  await expect(page.getByTestId('login_button').filter({ visible: true })).toBeVisible();
});

test("a request that a customer's code was to change isn't sent when that fails", async ({ page }) => {
  await letFail(page, requests);
  await page.goto('/');
  await signIn(page, 'maya');
  for (const name of ['Documents', 'Photos', 'News']) {
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText(name, { exact: true }).filter({ visible: true }).click();
    await expect(page.getByText('That didn’t load').filter({ visible: true })).toBeVisible();
    await page.getByTestId('back_button').filter({ visible: true }).last().click();
  }
});
