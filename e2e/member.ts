import type { Page } from '@playwright/test';

/** What members do in every journey. */
export async function signIn(page: Page, member: string, password = `${member}-pw`) {
  // A guest's first screen lies below the ones after it.
  await page.getByPlaceholder('Username').filter({ visible: true }).fill(member);
  await page.getByPlaceholder('Password').filter({ visible: true }).fill(password);
  await page.getByTestId('login_button').filter({ visible: true }).click();
}

export const post = (page: Page, words: string) => page.getByRole('article').filter({ hasText: words });
