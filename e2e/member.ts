import { expect, type Locator, type Page } from '@playwright/test';

/** What members do in every journey. */
export async function signIn(page: Page, member: string, password = `${member}-pw`) {
  // A guest's first screen lies below the ones after it.
  await page.getByPlaceholder('Username').filter({ visible: true }).fill(member);
  await page.getByPlaceholder('Password').filter({ visible: true }).fill(password);
  await page.getByTestId('login_button').filter({ visible: true }).click();
}

export const post = (page: Page, words: string) => page.getByRole('article').filter({ hasText: words });

/** The text of the screen on top. Its frame may still be on the move, and a tap can miss it. */
export async function tapText(page: Page) {
  const text = page.frameLocator('iframe').last().locator('.ql-editor');
  await expect(async () => {
    await text.click();
    await expect(text).toBeFocused({ timeout: 500 });
  }).toPass();
  return text;
}

/** As a finger does it: hold, then move. */
export async function drag(page: Page, what: Locator, where: Locator) {
  await what.hover(); // the page may still be on the move
  const [from, to] = [await what.boundingBox(), await where.boundingBox()];
  if (!from || !to) throw new Error('Nothing to drag there.');
  await page.mouse.move(from.x + 10, from.y + 10);
  await page.mouse.down();
  await page.waitForTimeout(400);
  await page.mouse.move(to.x + 10, to.y, { steps: 10 });
  await page.mouse.move(to.x + 10, to.y + to.height / 2, { steps: 5 });
  await page.mouse.up();
}

/**
 * The site takes the next one, and its answer gets lost. Browsers send a request once more when it is the site that hangs
 * up.
 */
export async function loseAnswer(page: Page, path: RegExp) {
  let isLost = false;
  await page.route(path, async route => {
    if (isLost || route.request().method() !== 'POST') return route.fallback();
    isLost = true;
    await route.fetch();
    return route.abort();
  });
}
