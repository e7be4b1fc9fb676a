/*
 * Walks through the ways into a site as someone at a browser would: by name over a guest's screen,
 * by way of a link, past terms to accept, and with an account of another service. The tests act on
 * the page alone, while `site.control` changes what the site answers and tells what it was sent.
 * So one test can look from both ends, as when a redirect is set up and the request that follows
 * it is read back.
 */
import { expect, test } from '../site/testing/fixture';
import { post, signIn } from './member';

test('a guest looks around, signs in over the screen they are on, and stays signed in', async ({
  page,
  site,
}) => {
  await page.goto('/');
  await page.getByText('Look around first').click();
  await expect(post(page, 'Regatta weekend')).toBeVisible();
  await page.getByRole('tab', { name: 'More' }).click();
  // A click on a locator with several matches fails, so the filter leaves out buttons of screens
  // that are hidden.
  await page.getByRole('button', { name: 'Sign in' }).filter({ visible: true }).click();
  await signIn(page, 'maya');
  await expect(page.getByPlaceholder('Username')).toHaveCount(0);
  await expect(page.getByRole('tab', { name: 'More' })).toHaveAttribute('aria-selected', 'true');
  await page.waitForTimeout(1500); // the state is written a little later
  // The reload empties the page's memory: the name below can only come from what outlived it.
  await page.reload();
  await page.getByRole('tab', { name: 'More' }).click();
  await expect(page.getByText('Maya Lindqvist')).toBeVisible();

  await test.step('another host that the site leads to learns nothing of the sign-in', async () => {
    // The same server under another host name, so the redirect crosses from one host to another
    // without a second server.
    const location = `${site.url.replace('127.0.0.1', 'localhost')}/elsewhere`;
    const match = { path: 'fenwix/v1/activity' };
    await site.control.fault({ match, answer: { status: 302 }, headers: { location } });
    await page.reload();
    const log = await site.control.wait({ match: { path: '/elsewhere' } });
    // The wait above has seen a request arrive, so an empty list means that none carried the
    // header, not that none came.
    expect(log.filter(({ headers }) => headers.accesstoken)).toEqual([]);
  });
});

test('a link that comes before the sign-in opens after it; one for a new password at once', async ({
  page,
  site,
}) => {
  await page.goto('/');
  await expect(page.getByPlaceholder('Username')).toBeVisible();
  // The function runs inside the page and can't see the test's variables, so the address goes in
  // as an argument.
  const follow = (path: string) =>
    page.evaluate(url => window.platformTest?.raise('url', url), `${site.url}${path}`);
  await follow('/reset-password?key=spare&login=maya');
  await expect(page.getByTestId('reset_password_input')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await follow('/groups/boat-shed/');
  await signIn(page, 'maya');
  await expect(page.getByText('Boat Shed').first()).toBeVisible();
  await expect(post(page, 'The key to the shed')).toBeVisible();
});

test('a site that wants its terms accepted shows them first', async ({ page, site }) => {
  await site.control.settings({ preset: 'private', settings: { app_auth: { enable_signup: false } } });
  await page.goto('/');
  await signIn(page, 'maya');
  await expect(page.getByRole('alertdialog')).toContainText('Please accept');
  await page.getByRole('alertdialog').getByRole('button').click();
  await expect(page.getByText('Look around first')).toHaveCount(0);

  await page.getByRole('link', { name: 'Privacy Policy' }).click();
  await expect(page.frameLocator('iframe').getByText('We keep your name')).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('iframe')).toHaveCount(0);
  // The policy was opened and closed over the form, which must still hold the name.
  await expect(page.getByPlaceholder('Username')).toHaveValue('maya');
});

test('an account from elsewhere opens the door; an unknown one is asked for the rest', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Continue with Apple' }).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  await page.getByRole('textbox').last().fill('new@elsewhere.example');
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
  await expect(page.getByText('Please complete your profile.')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).last().click();

  await page.getByRole('button', { name: 'Continue with Facebook' }).click();
  // Nothing is typed here, unlike with Google: the account offered is known, so the posts open
  // without a profile to complete.
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
  await expect(post(page, 'Regatta weekend')).toBeVisible();
});
