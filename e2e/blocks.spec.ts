import type { Page } from '@playwright/test';

import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member finds a trade in a directory, and keeps it', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Who Does What', { exact: true }).click();
  const bakery = page.getByText('Harbour Bakery', { exact: true });
  const loft = page.getByText('Sail Loft', { exact: true });
  await expect(loft).toBeVisible();

  await page.getByText('Trade: all', { exact: true }).click();
  await page.getByText('Food', { exact: true }).last().click();
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(loft).toHaveCount(0);
  await page.getByPlaceholder('Search').last().fill('rye');
  await expect(page.getByText('Oyster Cart', { exact: true })).toHaveCount(0);
  await page.getByRole('button', { name: 'Bookmark, Harbour Bakery' }).click();
  await expect(page.getByRole('button', { name: 'Remove bookmark' })).toBeVisible();

  await bakery.click();
  const web = page.frameLocator('iframe').last();
  await expect(web.getByText('Rye bread from six in the morning.')).toBeVisible();
});

test('blocks of a page open what they stand for', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Building Blocks', { exact: true }).click();

  await test.step('a low cover grows with what stands on it', async () => {
    await page.getByRole('link', { name: 'Who sails' }).click();
    await expect(page.getByRole('heading', { name: 'Groups' }).last()).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('an exercise runs over the page, signed in', async () => {
    await page.getByRole('button', { name: 'Which knot holds?' }).click();
    const exercise = page.getByRole('dialog').frameLocator('iframe');
    await expect(exercise.getByText('Your answers are kept, Maya Lindqvist.')).toBeVisible();
    await page.getByRole('button', { name: 'Close' }).last().click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  await test.step('a file opens outside the page', async () => {
    const opened = page.context().waitForEvent('page');
    await page.getByRole('button', { name: 'Download Tide table' }).click();
    await (await opened).close();
  });

  await test.step('a notification opens with what can be done about it', async () => {
    await page.getByRole('button', { name: /wants to connect with you/ }).click();
    await expect(page.getByRole('dialog').getByText(/wants to connect with you/)).toBeVisible();
  });
});

test('a page inside a block is as high as its content, and keeps the links that it handles', async ({
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Building Blocks', { exact: true }).click();
  await page.getByText('The tide table, from next door').scrollIntoViewIfNeeded();
  const frame = page.locator('iframe[srcdoc*="Written by hand"]');
  const body = frame.contentFrame().locator('body');
  const height = async () => (await frame.boundingBox())?.height;
  await expect.poll(height).toBeLessThan(100);

  await test.step('covers are as high as on a phone, however long the page; what unfolds beside them folds again', async () => {
    const window = page.viewportSize()?.height ?? 0;
    await body.evaluate(shown => {
      const ground = 'background-image: linear-gradient(navy, teal)';
      shown.innerHTML = `<style>p { height: 0; margin: 0; transition: height 0.3s } p.open { height: 300px }</style>
        <div style="min-height: 50vh; ${ground}">Tides</div><div style="height: 100vh; ${ground}">Nets</div>
        <main><p></p><div style="height: 1000px"></div></main>`;
    });
    for (const unfolded of [0, 300, 0]) {
      await body.locator('p').evaluate((text, isOpen) => text.classList.toggle('open', isOpen), unfolded > 0);
      const soon = { timeout: unfolded > 0 ? 1200 : undefined, intervals: [50] }; // not cut off after it has moved
      await expect.poll(height, soon).toBe(1.5 * window + 1000 + unfolded);
    }
  });

  await test.step('what is always higher than its view comes to rest', async () => {
    const text = '<p style="height: 100px; margin: 20px 0 0"></p>';
    const footer = '<style>html { height: 100% } body { min-height: 100% }</style>';
    await body.evaluate((shown, html) => (shown.innerHTML = html), footer + text);
    await expect.poll(height).toBe(120);
    await body.evaluate((shown, html) => {
      shown.innerHTML = `<nav></nav>${html}`; // a slider
      const fill = () => shown.querySelector('nav')?.style.setProperty('height', `${innerHeight}px`);
      addEventListener('resize', fill);
      fill();
    }, text);
    await page.waitForTimeout(2000);
    expect(await height()).toBeLessThan(2000);
  });

  await test.step('a theme that wants to fill the screen, and a picture that comes and goes late', async () => {
    await body.evaluate(shown => {
      shown.innerHTML = `<style>main { min-height: calc(100vh - 10px) } a { display: block; min-height: 50px }</style>
        <a href="https://example.org/gull.jpg">Gull</a><main><div style="height: 200px"></div></main>
        <a href="https://example.org/nets.jpg" target="_blank">Nets</a><a href="/groups/">Groups</a>`;
    });
    for (const picture of [200, 900, 100]) {
      await body
        .locator('div')
        .evaluate((late, high) => late.style.setProperty('height', `${high}px`), picture);
      await expect.poll(height).toBe(picture + 150);
    }
  });

  await test.step('a picture viewer that begins to listen after the app', async () => {
    await body.evaluate(() =>
      document.addEventListener('click', event => {
        if ((event.target as Element).matches('[href$=".jpg"]')) event.preventDefault();
      }),
    );
    const windows: Page[] = [];
    page.context().on('page', opened => windows.push(opened));
    for (const link of ['Gull', 'Nets', 'Groups']) await body.getByText(link).click();
    await expect(page.getByRole('heading', { name: 'Groups' }).last()).toBeVisible();
    await expect(frame).toBeHidden();
    expect(windows).toEqual([]);
  });
});
