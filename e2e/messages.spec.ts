/*
 * Works through a member's list of conversations: search, archive by swipe and from the page,
 * delete, and changes made from elsewhere. Rows are found by the words of their last message, so a
 * new message in a conversation would change how to find it. The steps share one session and build
 * on each other: the conversation archived by the swipe is opened again in the archive later.
 * Requests made as other members, or as the same one, stand for what happens away from this page.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

/** The row of a conversation, by its last message. */
const conversation = (page: Page, words: string) => page.getByRole('button', { name: words });

/**
 * Parts of the last messages, each enough to pick out one row, because button names match by
 * substring.
 */
const [ben, tomas, clara, kurt, thea] = [
  'coming to the shed',
  'I moved two replies',
  'Sent 3 photos',
  'It is still there',
  'notes from the meeting',
] as const;

/** The list may still be on the move, and a finger can miss the row. */
const swipeOpen = (page: Page, words: string) =>
  expect(async () => {
    // Hovering scrolls the row into view and waits until it has stopped moving, so the box
    // measured next is where the row really is.
    await conversation(page, words).hover();
    const box = await conversation(page, words).boundingBox();
    // 30 pixels below the top edge of the row. Without a box y is merely 30; the swipe then misses
    // and the whole block is tried again.
    const y = (box?.y ?? 0) + 30;
    await page.mouse.move(330, y);
    await page.mouse.down();
    // Goes 270 pixels to the left in 12 small moves, so the app sees a finger being dragged and
    // not a single jump.
    await page.mouse.move(60, y, { steps: 12 });
    await page.mouse.up();
    // The short limit lets a missed swipe be repeated soon.
    await expect(page.getByRole('button', { name: 'Archive', exact: true })).toBeVisible({ timeout: 1000 });
  }).toPass();

test('a member finds, archives, marks and deletes conversations', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'Messages' }).click();
  await expect(conversation(page, ben)).toContainText('Now');

  await test.step('search, and back', async () => {
    const search = page.getByPlaceholder('Search').last();
    await search.fill('wooden');
    await expect(page.getByText('Nothing found')).toBeVisible();
    await search.fill('kurt');
    // The search was for the name, while the row is found by its message: a hit on the name has to
    // bring up the conversation.
    await conversation(page, kurt).click();
    await expect(page.getByRole('heading', { name: 'Kurt Meise' })).toBeVisible();
    await page.getByRole('button', { name: 'Back', exact: true }).click();
    await search.click();
    const cancel = page.getByRole('button', { name: 'Cancel' });
    await cancel.click();
    await expect(cancel).toBeHidden();
    await expect(conversation(page, ben)).toBeVisible();
  });

  await test.step('archived by a swipe, it lies in the archive', async () => {
    await swipeOpen(page, tomas);
    await page.getByRole('button', { name: 'Archive', exact: true }).click();
    await expect(conversation(page, tomas)).toHaveCount(0);
    await page.getByText('Archived', { exact: true }).click();
    await expect(conversation(page, tomas)).toBeVisible();
    await page.getByRole('button', { name: 'Back', exact: true }).click();
  });

  await test.step('archived from its own page and taken back at once, it is in the list again', async () => {
    const visible = (name: string) =>
      page.getByRole('button', { name, exact: true }).filter({ visible: true });
    await conversation(page, thea).click();
    await visible('Options').last().click();
    await page.getByText('Archive', { exact: true }).last().click();
    await visible('Move to inbox').first().click(); // the sheet's goes
    // Both buttons must have gone before Back is pressed, as only then has the move to the inbox
    // shown its effect.
    await expect(visible('Move to inbox')).toHaveCount(0);
    await visible('Back').last().click();
    await expect(conversation(page, thea)).toBeVisible();
  });

  await test.step('deleted after a question', async () => {
    // Holding the button down for 800 milliseconds makes it a long press, which brings up the menu
    // in place of the conversation.
    await conversation(page, clara).click({ delay: 800 });
    await page.getByText('Delete conversation').click();
    await page.getByText('Confirm', { exact: true }).click();
    await expect(conversation(page, clara)).toHaveCount(0);
  });

  await test.step('what came meanwhile is there on coming back', async () => {
    // The list must be out of sight when the message comes, so another tab is opened first. Member
    // 3 is the one signed in here.
    await page.getByRole('tab', { name: 'Groups' }).click();
    await site.control
      .as('greta')
      .post('fenwix/v1/messages', { recipients: [3], message: 'Plums are ripe!' });
    await page.getByRole('tab', { name: 'Activity' }).click();
    await page.getByRole('button', { name: 'Refresh' }).first().focus();
    await page.keyboard.press('Enter');
    // Waiting for the count on the tab makes sure the news has reached the app before the list is
    // opened.
    await expect(page.getByRole('tab', { name: /^Messages/ })).toContainText('6');
    await page.getByRole('tab', { name: 'Messages' }).click();
    await expect(conversation(page, 'Plums are ripe!')).toBeVisible();
  });

  await test.step('nobody writes in the archive', async () => {
    await page.getByText('Archived', { exact: true }).click();
    await conversation(page, tomas).click();
    await expect(page.getByText('You can’t write in archived conversations.')).toBeVisible();
  });

  await test.step('what another phone archives leaves the inbox when the member comes back to the app', async () => {
    const back = page.getByRole('button', { name: 'Back', exact: true }).filter({ visible: true });
    // Once from the conversation to the archive and once from there to the inbox. The locator is
    // looked up anew, so last() finds the button of the page then on top.
    await back.last().click();
    await back.last().click();
    await expect(conversation(page, 'Plums are ripe!')).toBeVisible();
    const maya = site.control.as('maya');
    // Takes the first of the conversations that aren't hidden, which has to be the one with the
    // plums for the check at the end to hold.
    const [newest] = (await maya.get('fenwix/v1/messages?is_hidden=0')) as { id: number }[];
    await maya.post(`fenwix/v1/messages/action/${newest?.id}`, { action: 'hide_thread', value: 1 });
    // The app has to go to the background before it can come back. The list is expected to catch
    // up on the return, without a tap.
    await page.evaluate(() => {
      window.platformTest?.raise('appState', 'background');
      window.platformTest?.raise('appState', 'active');
    });
    await expect(conversation(page, 'Plums are ripe!')).toHaveCount(0);
  });
});
