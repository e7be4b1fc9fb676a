import { join } from 'node:path';

import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { loseAnswer, signIn } from './member';

const gardens = 700_002;
const photo = join(__dirname, '..', 'src', 'assets', 'img', 'cover.png');

const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();

async function write(page: Page, words: string) {
  const editor = page.frameLocator('iframe:visible').locator('[contenteditable]').last();
  await editor.click();
  await editor.pressSequentially(words);
}

test('a member begins a discussion in a forum, and answers in a long one', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Discussions', { exact: true }).click();
  await page.getByRole('button', { name: /^Boats and Rigging/ }).click();

  await test.step('a discussion of her own', async () => {
    await button(page, 'Options').click();
    await page.getByText('New discussion').click();
    await page.getByPlaceholder('Title').fill('Who has a spare oar?');
    await write(page, 'Mine is in two halves. ');
    await button(page, 'Text formats').click();
    await button(page, 'Link').click();
    await page.getByPlaceholder('Address').fill('example.org/oar');
    // Phones take the focus from the text, and the tools with it.
    for (const height of [300, 0])
      await page.evaluate(next => window.platformTest?.raise('keyboard', next), height);
    await expect(button(page, 'Text formats')).toBeHidden();
    await page.getByText('OK', { exact: true }).click();
    await page.getByRole('textbox', { name: 'Tags' }).fill('oars,');
    await expect(button(page, 'Remove the tag oars')).toBeVisible();
    await button(page, 'Post').click();
    await page.getByRole('button', { name: /^Who has a spare oar\?/ }).click();
    await expect(page.getByText('Mine is in two halves.')).toBeVisible();
  });

  await test.step('a correction left unsent here hides nothing that was saved elsewhere', async () => {
    const edit = async () => {
      await page.getByRole('button', { name: 'Options' }).filter({ visible: true }).first().click();
      await page.getByText('Edit', { exact: true }).click();
    };
    await edit();
    await write(page, 'Any colour. ');
    await page.reload(); // phones end apps in the background
    const [sent] = await site.control.log({ match: { method: 'POST', path: 'fenwix/v1/topics' } });
    const admin = site.control.as('admin');
    const [topic] = (await admin.get('fenwix/v1/topics?search=spare%20oar')) as { id: number }[];
    const saved = 'Mine is in three halves.';
    await admin.patch(`fenwix/v1/topics/${topic?.id}`, { ...(sent?.body as object), content: saved });
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Discussions', { exact: true }).click();
    await page.getByRole('button', { name: /^Boats and Rigging/ }).click();
    await page.getByRole('button', { name: /^Who has a spare oar\?/ }).click();
    await edit();
    await expect(page.getByText('There is a newer text')).toBeVisible();
    await page.getByText('Use the newer one').click();
    const text = page.frameLocator('iframe:visible').locator('[contenteditable]').last();
    await expect(text).toHaveText(saved);

    // The same while the form is open.
    await write(page, 'Any colour. ');
    const later = 'Mine is in four halves.';
    await admin.patch(`fenwix/v1/topics/${topic?.id}`, { ...(sent?.body as object), content: later });
    await button(page, 'Post').click();
    await page.getByText('Put together').click();
    await expect(text.locator('> *')).toHaveText([later, '', `${saved}Any colour.`]);

    const title = page.getByPlaceholder('Title');
    await title.fill('Who has any oar?');
    const theirs = { ...(sent?.body as object), content: later, title: 'Who has oars &amp; sculls?' };
    await admin.patch(`fenwix/v1/topics/${topic?.id}`, theirs);
    await button(page, 'Post').click();
    await expect(page.getByText('There is a newer title')).toBeVisible();
    await page.getByText('Use the newer one').click();
    await expect(title).toHaveValue('Who has oars & sculls?');
    await admin.patch(`fenwix/v1/topics/${topic?.id}`, { ...theirs, title: 'Who has a spare oar?' });
    await button(page, 'Cancel').click();
    await page.getByText('Yes', { exact: true }).click();
  });

  await test.step('another title for it, which leaves place and text to the moderators', async () => {
    const admin = site.control.as('admin');
    const topics = (await admin.get('fenwix/v1/topics?per_page=50')) as {
      id: number;
      title: { raw: string };
    }[];
    const id = topics.find(({ title }) => title.raw === 'Who has a spare oar?')?.id;
    await admin.patch(`fenwix/v1/topics/${id}`, { parent: gardens });
    await page.getByRole('button', { name: 'Options' }).filter({ visible: true }).first().click();
    await page.getByText('Edit', { exact: true }).click();
    await page.getByPlaceholder('Title').fill('Who has two spare oars?');
    const cleaned = { title: 'Who has a spare oar?', parent: gardens, content: 'Mine is broken.' };
    await admin.patch(`fenwix/v1/topics/${id}`, cleaned); // with the form open
    await button(page, 'Post').click();
    await expect(page.getByText('Who has two spare oars?').last()).toBeVisible();
    const [edit] = await site.control.log({ match: { method: 'PATCH', member: 'maya' } });
    expect(edit?.body).toEqual({
      title: 'Who has two spare oars?',
      content: 'Mine is broken.',
      parent: gardens,
      subscribe: false,
    });
    await button(page, 'Back').click();
  });

  await test.step('another one, in a forum chosen while writing', async () => {
    await button(page, 'Options').click();
    await page.getByText('New discussion').click();
    await button(page, 'Forum, Boats and Rigging').click();
    await page.getByRole('radio', { name: 'Gardens' }).click();
    await page.getByPlaceholder('Title').fill('Who has a spare spade?');
    await write(page, 'Mine is in two halves, too.');
    await button(page, 'Post').click();
    await button(page, 'Back').click();
    await page.getByRole('button', { name: /^Gardens/ }).click();
    await expect(page.getByRole('button', { name: /^Who has a spare spade\?/ })).toBeVisible();
    await button(page, 'Back').click();
    await page.getByRole('button', { name: /^Boats and Rigging/ }).click();
  });

  await test.step('an answer in a long discussion stands out where it stands', async () => {
    await page.getByRole('button', { name: /^Which rope for the new mooring/ }).click();
    await expect(button(page, 'Reply, Sofia Olsen')).toBeVisible();
    await page.mouse.move(195, 500);
    await expect(async () => {
      await page.mouse.wheel(0, 2000);
      await expect(button(page, 'Reply, Noah Hansen')).toBeVisible({ timeout: 300 }); // on the second page
    }).toPass();
    await button(page, 'Reply, Sofia Olsen').click();
    await write(page, 'Nylon it is, then.');
    await button(page, 'Send').click();
    await expect(page.getByText('Nylon it is, then.')).toBeInViewport();
  });

  await test.step('its correction begins with what another phone of hers has made of it', async () => {
    const [sent] = await site.control.log({ match: { method: 'POST', path: 'fenwix/v1/reply' } });
    const maya = site.control.as('maya');
    const own = (await maya.get('fenwix/v1/reply?author=3&order=desc')) as { id: number; reply_to: number }[];
    const answered = await site.control.row({ table: 'replies', id: own[0]?.reply_to });
    const { author } = answered as typeof answered & { author?: number };
    expect(await site.control.row({ table: 'members', id: author })).toMatchObject({ name: 'Sofia Olsen' });
    await maya.patch(`fenwix/v1/reply/${own[0]?.id}`, {
      ...(sent?.body as object),
      content: 'Nylon, with a spring.',
    });
    const menu = page.getByRole('button', { name: 'Options, Maya Lindqvist' });
    const row = page.locator('div', { has: menu }).filter({ hasText: 'Nylon it is, then.' }).last();
    await row.getByRole('button', { name: 'Options, Maya Lindqvist' }).click();
    await page.getByText('Edit', { exact: true }).click();
    const text = page.frameLocator('iframe:visible').locator('[contenteditable]').last();
    await expect(text).toHaveText('Nylon, with a spring.');
    await button(page, 'Cancel').click();
  });

  await test.step('after the last reply the way leads back to earlier ones', async () => {
    await button(page, 'Reply').click();
    await write(page, 'See you at the pontoon.');
    await page.reload(); // phones end apps in the background
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Discussions', { exact: true }).click();
    await page.getByRole('button', { name: /^Boats and Rigging/ }).click();
    await page.getByRole('button', { name: /^Which rope for the new mooring/ }).click();
    await button(page, 'Reply').click();
    await expect(page.frameLocator('iframe:visible').locator('[contenteditable]').last()).toHaveText(
      'See you at the pontoon.',
    );
    await site.control.fault({ match: { method: 'POST', path: 'fenwix/v1/reply' }, hold: 'reply' });
    await button(page, 'Send').click();
    await button(page, 'Cancel').click();
    const question = page.getByText('Leave now?');
    await expect(question).toBeVisible();
    await site.control.release({ name: 'reply' });
    await expect(question).toHaveCount(0); // it has arrived
    await expect(page.getByText('See you at the pontoon.')).toBeInViewport();
    const earlier = page.getByText(/an hour on Saturday morning/);
    await expect(earlier).toHaveCount(0);
    await button(page, 'Earlier replies').click();
    await expect(earlier).toBeVisible();
  });

  await test.step('a reply that is refused after its writer has left is there again', async () => {
    const match = { method: 'POST', path: 'fenwix/v1/reply' };
    await site.control.fault({ match, hold: 'refusal', answer: { status: 403 }, times: 1 });
    await button(page, 'Reply').click();
    await write(page, 'Bring gloves.');
    await button(page, 'Send').click();
    await button(page, 'Cancel').click();
    await page.getByText('Yes', { exact: true }).click();
    await site.control.release({ name: 'refusal' });
    await button(page, 'Reply').click();
    await expect(page.frameLocator('iframe:visible').locator('[contenteditable]').last()).toHaveText(
      'Bring gloves.',
    );
  });
});

const attached = (page: Page) => page.getByRole('button', { name: 'Remove' }).filter({ visible: true });

async function attachPhoto(page: Page) {
  await button(page, 'Photo').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByText('Choose from gallery').click();
  await (await chooser).setFiles(photo);
  await expect(attached(page)).toBeVisible();
}

test('a reply whose answer got lost is no longer unsent once it is read, and can be said once more', async ({
  page,
}) => {
  const open = async (replies: number) => {
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Discussions', { exact: true }).click();
    await page.getByRole('button', { name: /^Boats and Rigging/ }).click();
    await page.getByRole('button', { name: /^Varnish or oil/ }).click();
    await expect(page.getByRole('button', { name: /^Reply, / })).toHaveCount(replies);
    await button(page, 'Reply').click();
  };
  const text = page.frameLocator('iframe:visible').locator('[contenteditable]').last();
  await page.goto('/');
  await signIn(page, 'maya');
  await open(7);
  await loseAnswer(page, /fenwix\/v1\/reply$/);
  await write(page, 'Oil.');
  await attachPhoto(page);
  await button(page, 'Send').click();
  await expect(page.getByText(/^No connection to the site/)).toBeVisible();
  await expect(text).toHaveText('Oil.');
  await page.reload();
  await open(8);
  await expect(text).toHaveText('');
  await expect(attached(page)).toHaveCount(0);
  await write(page, 'Oil.');
  await button(page, 'Send').click();
  await expect(page.getByText('Oil.', { exact: true })).toHaveCount(2);
});

test('a reply that the site refuses after the member has left it waits with its photo; one that arrives is gone', async ({
  page,
  site,
}) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const open = async () => {
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Discussions', { exact: true }).click();
    await page.getByRole('button', { name: /^Boats and Rigging/ }).click();
    await page.getByRole('button', { name: /^Varnish or oil/ }).click();
    await expect(page.getByRole('button', { name: /^Reply, / }).first()).toBeVisible();
    await button(page, 'Reply').click();
  };
  const text = page.frameLocator('iframe:visible').locator('[contenteditable]').last();
  const sendAndLeave = async (answer?: { status: number }) => {
    await site.control.fault({
      match: { method: 'POST', path: 'fenwix/v1/reply' },
      times: 1,
      hold: 'reply',
      ...(answer && { answer }),
    });
    const sent = page.waitForRequest(
      request => request.url().endsWith('/reply') && request.method() === 'POST',
    );
    await button(page, 'Send').click();
    await sent;
    await button(page, 'Cancel').click();
    await page.getByText('Yes', { exact: true }).click();
    await site.control.release({ name: 'reply' });
    await expect(page.getByRole('button', { name: /^Reply, / }).first()).toBeInViewport();
  };

  await open();
  await write(page, 'Like this.');
  await attachPhoto(page);
  await sendAndLeave({ status: 500 });

  await button(page, 'Reply').click();
  await expect(text).toHaveText('Like this.');
  await expect(attached(page)).toBeVisible();
  await sendAndLeave();
  await page.reload();
  await open();
  await expect(text).toHaveText('');
  await expect(attached(page)).toHaveCount(0);
});
