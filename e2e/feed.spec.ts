import type { Locator } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { post, signIn } from './member';

const varnish = 'smelling fresh varnish';

test('a member signs in, finds posts, changes them, and signs out', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'tomas');
  await expect(post(page, varnish)).toBeVisible();

  await test.step('the invitation to write comes without moving the posts', async () => {
    const first = page.getByRole('article').first();
    const before = await first.boundingBox();
    await expect(page.getByText('Share what’s on your mind…')).toBeVisible();
    expect((await first.boundingBox())?.y).toBe(before?.y);
  });

  await test.step('a phone that is unfolded and folded again keeps everything in sight, and an open sheet', async () => {
    const options = post(page, varnish).getByRole('button', { name: 'Options' });
    const edgeOf = async (button: Locator) => {
      const box = await button.boundingBox();
      return box ? box.x + box.width : 0;
    };
    await options.click();
    for (const [width, text] of [
      [820, 820 / 1.4],
      [360, 360],
    ] as const) {
      await page.setViewportSize({ width, height: 844 });
      await expect(page.getByText('Pin to feed')).toBeInViewport();
      const column = (width + text) / 2; // the end of what there is to read
      await expect.poll(() => edgeOf(options)).toBeLessThanOrEqual(column);
      expect(await edgeOf(options)).toBeGreaterThan(column - 60);
      const bell = page.getByRole('button', { name: /^Notifications/ });
      expect(await edgeOf(bell)).toBeGreaterThan(width - 60);
      expect(await edgeOf(bell)).toBeLessThanOrEqual(width);
    }
    await page.keyboard.press('Escape');
    await page.setViewportSize({ width: 390, height: 844 });
  });

  await test.step('scrolling loads older posts; rows leave above', async () => {
    await page.mouse.move(195, 500);
    await expect(async () => {
      await page.mouse.wheel(0, 1500);
      await expect(post(page, 'You will have to imagine the boats')).toBeVisible({ timeout: 200 });
    }).toPass();
    // Browsers tell of a row that grows, not of one that moves: a list may draw too many until it is scrolled on.
    await expect(async () => {
      await page.mouse.wheel(0, -100);
      expect(await page.getByRole('article').count()).toBeLessThan(30);
    }).toPass();
    const feed = page.getByTestId('list').first();
    await feed.evaluate(element => element.scrollTo(0, 0));
  });

  await test.step('search', async () => {
    await page.getByPlaceholder('Search').first().fill('varnish');
    await expect(post(page, varnish)).toBeVisible();
    await expect(post(page, 'Regatta weekend')).toHaveCount(0);
    await page.getByPlaceholder('Search').first().fill('');
    await expect(post(page, 'Regatta weekend')).toBeVisible();
  });

  await test.step('like: the site keeps it', async () => {
    const like = post(page, varnish).getByRole('button', { name: 'Like', exact: true });
    await like.click();
    await expect(post(page, varnish)).toContainText('You');
  });

  await test.step('pin from the sheet', async () => {
    await post(page, varnish).getByRole('button', { name: 'Options' }).click();
    await page.getByText('Pin to feed').click();
    await expect(post(page, varnish).getByRole('img', { name: 'Pinned' })).toBeVisible();
    await expect(post(page, varnish).getByRole('button', { name: 'Options' })).toBeFocused(); // the sheet has gone
  });

  await test.step('refresh shows what others wrote, and that both changes are kept', async () => {
    await site.control.as('ben').post('fenwix/v1/activity', { content: 'Who has the long ladder?' });
    await page.getByRole('button', { name: 'Refresh' }).focus();
    await page.keyboard.press('Enter');
    await expect(post(page, 'the long ladder')).toBeVisible();
    await expect(page.getByRole('article').first()).toContainText(varnish);
    await expect(page.getByRole('article').first()).toContainText('You');
  });

  await test.step('sign out under More', async () => {
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Settings', { exact: true }).click();
    await page.getByRole('button', { name: 'Sign out' }).click();
    await expect(page.getByPlaceholder('Username')).toBeVisible();
  });
});

test('unread notifications, and a filter of the feed', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await expect(page.getByRole('button', { name: /^Notifications/ })).toContainText('7');
  await page.getByRole('button', { name: /^All updates/ }).click();
  await page.getByText('Mentions', { exact: true }).click();
  await expect(post(page, varnish)).toHaveCount(0);
  await expect(page.getByRole('article').first()).toContainText('@maya');

  await test.step('a photo opens as soon as the next start shows the feed', async () => {
    await page.waitForTimeout(3000); // the state is written a little later
    await page.reload();
    await page.getByRole('article').getByRole('button', { name: /photo/i }).first().click();
    await page.getByRole('button', { name: 'Close' }).click();
    await expect(post(page, varnish)).toBeVisible();
  });
});

test('a slow site: the feed comes late, and the app can be used meanwhile', async ({ page, site }) => {
  await site.control.fault({ match: { path: 'fenwix/v1/activity' }, delay: 3000 });
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await expect(page.getByText('Maya Lindqvist')).toBeVisible();
  await page.getByRole('tab', { name: 'Activity' }).click();
  await expect(post(page, varnish)).toBeVisible();
  await site.control.fault({ match: { path: 'fenwix/v1/activity/:id' }, delay: 3000 });
  await post(page, varnish).getByRole('button', { name: 'Comment', exact: true }).click();
  await expect(page.locator('[aria-busy=true]').filter({ visible: true })).toBeVisible(); // comments come, too
});

test('offline, the feed opens as it was', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await expect(post(page, varnish)).toBeVisible();
  await page.waitForTimeout(3000); // the state is written a little later
  await site.control.fault({ match: { path: '*' }, answer: { cut: 'before' } });
  await page.reload();
  await expect(post(page, varnish)).toBeVisible();
});

test('what is new when the app is taken up again moves nothing that is being read', async ({
  page,
  site,
}) => {
  const tell = (state: 'background' | 'active') =>
    page.evaluate(next => window.platformTest?.raise('appState', next), state);
  await page.goto('/');
  await signIn(page, 'maya');
  const read = post(page, varnish);
  await read.hover();
  await page.waitForTimeout(1000); // rows are drawn a few at a time
  await page.mouse.wheel(0, 600); // past the pinned post, which stays the first
  await page.waitForTimeout(500);
  const before = await read.boundingBox();
  await tell('background');
  for (const content of ['Low water', 'High water'])
    await site.control.as('ben').post('fenwix/v1/activity', { post_title: 'Tide', content });
  await tell('active');
  await expect(post(page, 'High water')).toBeAttached();
  const now = await read.boundingBox();
  expect(Math.abs((now?.y ?? 0) - (before?.y ?? 0))).toBeLessThan(3);
});

test('what is wrong with a sign-in is said in a sentence, and the name stays', async ({ page, site }) => {
  await page.goto('/');
  const cases = [
    ['maya', 'wrong', /password/i],
    ['nobody', 'wrong', /nobody|account|username/i],
  ] as const;
  for (const [name, password, words] of cases) {
    await signIn(page, name, password);
    await expect(page.getByRole('alertdialog')).toContainText(words);
    await page.getByRole('alertdialog').getByRole('button').last().click();
    await expect(page.getByPlaceholder('Username')).toHaveValue(name);
  }
  await site.control.fault({
    match: { path: '*', method: 'POST' },
    answer: { html: true, status: 200 },
    times: 1,
  });
  await signIn(page, 'maya');
  await expect(page.getByRole('alertdialog')).not.toContainText('<');
});
