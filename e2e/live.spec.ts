import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

const row = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name},`) }).first();
const shown = (page: Page, words: string) => page.getByText(words, { exact: true }).filter({ visible: true });

async function write(page: Page, words: string) {
  const editor = page.frameLocator('iframe:visible').locator('[contenteditable]').first();
  await editor.click();
  await editor.pressSequentially(words, { delay: 60 });
}

test('two members write to each other, and see at once what the other does', async ({
  browser,
  page,
  site,
}) => {
  const other = await (await browser.newContext({ baseURL: site.url })).newPage();
  const people = [
    [page, 'maya'],
    [other, 'ben'],
  ] as const;
  for (const [phone, name] of people) {
    await phone.goto('/');
    await signIn(phone, name);
    await phone.getByRole('tab', { name: 'Messages' }).click();
  }
  const listeners = async () =>
    (await site.control.sockets()).filter(({ channels }) => channels.some(name => name.endsWith('-1000001')));
  await expect.poll(async () => (await listeners()).length).toBe(2);

  await test.step('typing and a message, in the list', async () => {
    await row(other, 'Maya Lindqvist').click();
    await write(other, 'The kettle is on');
    await expect(shown(page, 'Ben Okafor is typing…')).toBeVisible();
    await other.getByRole('button', { name: 'Send', exact: true }).click();
    await expect(shown(page, 'The kettle is on')).toBeVisible();
  });

  await test.step('an answer, in the conversation', async () => {
    await row(page, 'Ben Okafor').click();
    await write(page, 'On my way');
    await page.getByRole('button', { name: 'Send', exact: true }).click();
    await expect(shown(other, 'On my way')).toHaveCount(1);
    await expect(other.locator('[aria-live]', { hasText: /^Maya Lindqvist: On my way$/ })).toHaveCount(1);
    await expect(shown(page, 'On my way')).toHaveCount(1);
  });

  await test.step('who reads further up keeps the place when more comes', async () => {
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, -1200);
    const old = shown(page, 'Will do. Is there still coffee in the shed?');
    await old.scrollIntoViewIfNeeded(); // a day's heading more or less moves it
    await expect(old).toBeInViewport();
    const place = async () => Math.round((await old.boundingBox())?.y ?? 0);
    const before = await place();
    await write(other, 'Mind the wet paint');
    await other.getByRole('button', { name: 'Send', exact: true }).click();
    await expect(shown(page, 'Mind the wet paint')).toHaveCount(1);
    await expect.poll(place).toBe(before); // who is typing takes a line for a while
  });

  await test.step('what came while the connection was lost', async () => {
    await site.control.drop();
    await site.control.as('ben').post('fenwix/v1/messages', { id: 1_000_001, message: 'Still there?' });
    await expect(shown(page, 'Still there?')).toHaveCount(1);
  });

  await test.step('the end of the conversation', async () => {
    await expect.poll(async () => (await listeners()).length).toBe(2);
    await write(other, 'Before I forget');
    await site.control.as('maya').delete('fenwix/v1/messages/1000001');
    for (const [phone] of people) {
      await expect(phone.getByRole('heading', { name: 'Messages' }).first()).toBeVisible();
      await expect(shown(phone, 'Still there?')).toHaveCount(0);
    }
    // What was being written there waits for a new message to the same member.
    await other.getByRole('button', { name: 'New message' }).click();
    await other.getByTestId('recipients_search').fill('Maya L');
    await other.getByRole('button', { name: 'Maya Lindqvist', exact: true }).click();
    await expect(other.frameLocator('iframe:visible').locator('.ql-editor')).toHaveText('Before I forget');
  });

  await test.step('groups that may no longer talk: only the site can say so', async () => {
    const group = 1_000_003;
    await row(page, 'Harbour Life').click();
    const header = page.getByRole('heading', { name: 'Harbour Life' }).filter({ visible: true });
    await expect(header).toBeVisible();
    const claim = async () => {
      const { n: after = 0 } = (await site.control.log()).at(-1) ?? {};
      const channel = 'private-fx-pro-global';
      await site.control.live({ channel, event: 'client-fx-pro-update-group-messages', data: {} });
      await site.control.wait({
        match: { path: 'fenwix/v1/messages', method: 'GET', member: 'maya' },
        after,
      });
    };
    await claim();
    await expect(header).toBeVisible();
    await site.control.row({ table: 'threads', id: group, change: { members: [] } });
    await claim();
    await expect(header).toHaveCount(0);
  });
});
