import { join } from 'node:path';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

const picture = join(__dirname, '..', 'src', 'assets', 'img', 'cover.png');

test('a member makes an album, adds photos, moves one out of it and gives a video another picture', async ({
  page,
  site,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true });
  const choose = async (file: string) => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByText('Choose from gallery').click();
    await (await chooser).setFiles(file);
  };
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Profile', { exact: true }).click();
  await page.getByText('Photos', { exact: true }).filter({ visible: true }).last().click();
  await page.getByText('Albums', { exact: true }).click();

  await test.step('a new album, of a photo that has to be sent twice and one that is there', async () => {
    await button('Add').click();
    await page.getByPlaceholder('Name of the album').fill('Fresh paint');
    await site.control.fault({
      match: { method: 'POST', path: 'fenwix/v1/media/upload' },
      times: 1,
      answer: { status: 500 },
    });
    await button('Add photos').click();
    await page.getByText('New photos', { exact: true }).click();
    await choose(picture);
    await button('Try again').click();
    await expect(button('Try again')).toHaveCount(0);

    await button('Add photos').click();
    await page.getByText('From my photos', { exact: true }).click();
    await page.getByRole('checkbox').filter({ visible: true }).first().click();
    await button('Done').click();
    await expect(button('Remove')).toHaveCount(2);
    const match = { method: 'POST', path: 'fenwix/v1/media/albums' };
    const told = page.getByRole('status').getByText(/./);
    for (const answer of [{ html: true }, { empty: 'record' }] as const) {
      await site.control.fault({ match, times: 1, answer });
      await button('Create').click();
      await expect(told).toBeVisible();
      await expect(told).toHaveCount(0);
    }
    await button('Create').click();
    await expect(page.getByText(/• 2 photos$/)).toBeVisible();
  });

  await test.step('one of them leaves the album', async () => {
    await button('Two herons').click();
    await button('Options').last().click();
    await page.getByText('Move', { exact: true }).click();
    await expect(page.getByText('Lies in “Fresh paint”')).toBeVisible();
    await button('Albums').last().click();
    await button('Move').click();
    await expect(page.getByText('Photo moved')).toBeVisible();
    await button('Close').click();
    await expect(page.getByText(/• 1 photo$/)).toBeVisible();
    await expect(button('Two herons')).toHaveCount(0);
  });

  await test.step('another one comes into the album', async () => {
    await button('Add').last().click();
    await page.getByText('Add photos', { exact: true }).filter({ visible: true }).click();
    await page.getByText('From my photos', { exact: true }).click();
    await page.getByRole('checkbox').filter({ visible: true }).first().click();
    await button('Done').click();
    await expect(page.getByText(/• 2 photos$/)).toBeVisible();
  });

  const videos = page.waitForResponse(/fenwix\/v1\/video\?/);
  await test.step('a video shows another of its moments', async () => {
    await button('Albums').last().click();
    await page.getByRole('button', { name: 'Maya Lindqvist' }).filter({ visible: true }).click();
    await page.getByText('Videos', { exact: true }).filter({ visible: true }).last().click();
    await button('Fog over the inner basin').first().click();
    await button('Options').last().click();
    await page.getByText('Change preview picture', { exact: true }).click();
    await page.getByRole('radio', { name: 'Suggested picture' }).click();
    await button('Next').click();
    await expect(page.getByText('2/3')).toBeVisible();
    await button('Change preview picture').click();
    await expect(page.getByText('Preview picture changed')).toBeVisible();
  });

  await test.step('what was deleted on another phone makes room for the next one', async () => {
    const [video] = (await (await videos).json()) as { id: number }[];
    await button('Fog over the inner basin').first().click();
    const description = page.getByRole('dialog').getByText(/seen from the north slipway/);
    await expect(description).toBeVisible();
    await site.control.as('maya').delete('fenwix/v1/video', { media_ids: [video?.id] });
    await button('Like').first().click();
    await expect(description).toHaveCount(0);
    await expect(button('Like').first()).toBeVisible();
  });
});
