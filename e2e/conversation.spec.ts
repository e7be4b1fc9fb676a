/*
 * Follows one member through the messages of the app: reading back, answering, and beginning
 * conversations. The steps share one page and one site and run in order, each starting from the
 * screen the last one left. The list names a conversation by its newest message, so a step finds
 * its entry by the words an earlier step sent. Much of it is about unsent text and photos, which
 * belong to one conversation and must neither get lost nor show up in another.
 */
import { join } from 'node:path';

import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

const photo = join(__dirname, '..', 'src', 'assets', 'img', 'cover.png');

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Screens underneath may keep an editor of their own, so this takes a visible one, looked up anew
 * at each call.
 */
const editor = (page: Page) => page.frameLocator('iframe:visible').locator('[contenteditable]').first();

/**
 * The click gives the editor the focus, then the letters are sent as single key presses. They add
 * to what is there and don't replace it, so a leftover draft would show.
 */
async function write(page: Page, words: string) {
  await editor(page).click();
  await editor(page).pressSequentially(words);
}

test('a member reads a conversation, answers, and begins another one', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'Messages' }).click();
  await page.getByRole('button', { name: 'coming to the shed' }).click();

  await test.step('back to its first message', async () => {
    await expect(page.getByRole('heading', { name: 'Ben Okafor' })).toBeVisible();
    // The wheel turns whatever lies under the pointer, so the pointer has to be over the messages
    // first.
    await page.mouse.move(200, 400);
    // Older messages may load while scrolling. Each round scrolls up once more and looks for half
    // a second; the short limit lets the next round begin soon.
    await expect(async () => {
      await page.mouse.wheel(0, -1500);
      await expect(page.getByText('The new planks for the Marigold are here.')).toBeVisible({ timeout: 500 });
    }).toPass();
  });

  await test.step('an answer that didn’t arrive is sent again', async () => {
    // Fails the first Send and is then spent, so "Try again" succeeds.
    await site.control.fault({
      match: { method: 'POST', path: 'fenwix/v1/messages' },
      answer: { status: 500 },
      times: 1,
    });
    await write(page, 'Milk for everybody');
    await button(page, 'Send').click();
    await expect(page.getByText('Not delivered')).toBeVisible();
    await button(page, 'Back').click();
    // The list has to show the failure too: the pattern wants the name at the start and "Not
    // delivered" at the end. Going back in shows that the failed message was kept.
    await page.getByRole('button', { name: /^Ben Okafor, .*Not delivered$/ }).click();
    await button(page, 'Try again').click();
    await expect(page.getByText('Not delivered').filter({ visible: true })).toHaveCount(0);
    await expect(page.getByText('Milk for everybody').last()).toBeVisible();
  });

  await test.step('what was left unsent is there on coming back', async () => {
    await write(page, 'And biscuits');
    await page.keyboard.press('Tab'); // out of the field, to its buttons
    await expect(page.locator('iframe:focus')).toHaveCount(0);
    await button(page, 'Back').click();
    await page.getByRole('button', { name: 'Milk for everybody' }).click();
    // Checked before and after the reload: first the draft has to outlast leaving the screen, then
    // the loss of the page's memory.
    await expect(editor(page)).toHaveText('And biscuits');
    await page.reload(); // phones end apps in the background
    await page.getByRole('tab', { name: 'Messages' }).click();
    await page.getByRole('button', { name: 'Milk for everybody' }).click();
    await expect(editor(page)).toHaveText('And biscuits');
    await button(page, 'Back').click();
  });

  await test.step('a photo waits while a link leads to another conversation', async () => {
    await page.getByRole('button', { name: 'Milk for everybody' }).click();
    await button(page, 'Photo').click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByText('Choose from gallery').click();
    await (await chooser).setFiles(photo);
    const remove = button(page, 'Remove').filter({ visible: true });
    await expect(remove).toBeVisible();
    const link = `${site.url}/members/maya/messages/view/1000005/`;
    await page.evaluate(url => window.platformTest?.raise('url', url), link);
    await expect(page.getByRole('heading', { name: 'Tomás Rivera' })).toBeVisible();
    // The photo belongs to the conversation underneath, so the one the link opened must not offer
    // to remove it. The first Back uncovers it again, the second returns to the list.
    await expect(remove).toHaveCount(0);
    await button(page, 'Back').last().click();
    await expect(remove).toBeVisible();
    await button(page, 'Back').last().click();
  });

  await test.step('what was meant for one shows to nobody else', async () => {
    await button(page, 'New message').click();
    await button(page, 'Clara Vogel').click();
    // Left unsent on purpose. The next step picks another member and expects an empty editor.
    await write(page, 'For Clara alone');
    await button(page, 'Cancel').click();
  });

  await test.step('a new conversation with somebody who was searched for', async () => {
    await button(page, 'New message').click();
    await page.getByTestId('recipients_search').fill('Rafael K');
    await button(page, 'Rafael Kowalski').click();
    await expect(editor(page)).toHaveText('');
    await write(page, 'Hello Rafael!');
    await button(page, 'Send').click();
    await expect(page.getByRole('heading', { name: 'Rafael Kowalski' })).toBeVisible();
    await button(page, 'Back').click();
    await expect(page.getByRole('button', { name: 'You: Hello Rafael!' })).toBeVisible();
  });

  await test.step('a new message to the same member begins without the sent words, and leaves begun ones', async () => {
    await page.getByRole('button', { name: 'You: Hello Rafael!' }).click();
    // This draft belongs to the existing conversation. The composer for new messages has to show
    // the earlier messages with the same member, but not this draft.
    await write(page, 'By the way');
    await button(page, 'Back').click();
    await button(page, 'New message').click();
    await button(page, 'Rafael Kowalski').click();
    await expect(page.getByText('Hello Rafael!').filter({ visible: true }).last()).toBeVisible();
    await expect(editor(page)).toHaveText('');
    await write(page, 'Until tomorrow');
    await button(page, 'Send').click();
    await expect(page.getByRole('heading', { name: 'Rafael Kowalski' })).toBeVisible();
    // Sending leads into the existing conversation, where its own draft is still waiting: "Until
    // tomorrow" neither replaced nor cleared it.
    await expect(editor(page)).toHaveText('By the way');
    await button(page, 'Back').click();
  });

  await test.step('an archived conversation goes on after its return to the inbox', async () => {
    await button(page, 'New message').click();
    await page.getByTestId('recipients_search').fill('Mats J');
    await button(page, 'Mats Jensen').click();
    await expect(page.getByText('You can’t write in archived conversations.')).toBeVisible();
    await button(page, 'Move to inbox').click();
    await write(page, 'Is it free again?');
    await button(page, 'Send').click();
    // The notice must not come back once the message is sent.
    await expect(page.getByText('You can’t write in archived conversations.')).toHaveCount(0);
    await button(page, 'Back').click();
    await expect(page.getByRole('button', { name: 'You: Is it free again?' })).toBeVisible();
  });
});
