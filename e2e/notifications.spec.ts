/*
 * Opens the notifications of a member, answers one in its row, marks the rest as read and changes
 * how news of mentions arrives. Rows leave the unread list as the steps go on, so the order
 * matters: the request has to be accepted before everything is marked as read.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

const row = (page: Page, words: string) => page.getByRole('button', { name: words }).first();

test('a member reads, answers and marks notifications, and chooses how to hear of news', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await expect(page.getByRole('article').first()).toBeVisible(); // until then the header's icons move
  await page.getByRole('button', { name: /^Notifications/ }).click();

  await test.step('an opened one leads to its post, and counts as read', async () => {
    await row(page, 'replied to your update').click();
    await expect(page.getByText('I passed my skipper’s exam')).toBeVisible();
    await page.getByRole('button', { name: 'Back', exact: true }).last().click();
    // Opening the row was enough to mark it, so it must be missing on return.
    await expect(row(page, 'replied to your update')).toHaveCount(0);
  });

  await test.step('a request is accepted in its row', async () => {
    await page.getByRole('button', { name: 'Accept, 田中 由紀' }).click();
    await expect(page.getByText('Accepted', { exact: true })).toBeVisible();
  });

  await test.step('all are marked as read', async () => {
    await page.getByRole('button', { name: 'Options' }).last().click();
    await page.getByText('Mark all as read').click();
    await expect(page.getByText('No notifications')).toBeVisible();
    // The marked ones have moved to this tab and are not lost.
    await page.getByRole('tab', { name: 'Read', exact: true }).click();
    await expect(row(page, 'mentioned you')).toBeVisible();
  });

  await test.step('a way to hear of mentions is switched off, and stays so', async () => {
    // Called twice, so that the second look comes from opening the page again and not from what
    // was still on the screen.
    const openPreferences = async () => {
      await page.getByRole('button', { name: 'Options' }).last().click();
      await page.getByText('Notification preferences').click();
    };
    const mentions = page.getByRole('button', { name: /^A member mentions you/ });
    await openPreferences();
    await mentions.click();
    await page.getByRole('switch', { name: 'Email' }).click();
    await page.getByRole('button', { name: 'Close' }).click();
    // Email is missing from the summary, while the two ways that were not touched remain.
    await expect(mentions).toHaveText('Web, App');
    await page.getByRole('button', { name: 'Back', exact: true }).last().click();
    await openPreferences();
    await expect(mentions).toHaveText('Web, App');
  });
});
