import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member takes a course along, studies without a connection, and the site hears of it', async ({
  page,
  context,
  site,
}) => {
  // The first answer comes as to a guest, to whom the course is closed.
  await site.control.fault({
    match: { path: '/wp-json/fenwix-app/learndash/v1/courses/1700014', query: { _embed: 'true' } },
    skip: 1,
    times: 1,
    headers: { 'fxapp-logged-in': 'no' },
    change: { has_course_access: false },
  });
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('My Library', { exact: true }).click();
  const course = page
    .getByRole('button', { name: /^Songs of the Quay/ })
    .filter({ visible: true })
    .last();
  await course.click();
  const shown = (name: string) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
  await shown('Download').click();
  await expect(shown('Downloaded')).toBeVisible({ timeout: 20_000 });
  await shown('Start Course').click(); // a browser has to have loaded the lesson's screen once
  await expect(shown('Complete lesson')).toBeVisible();
  await shown('Back').click();

  await context.setOffline(true);
  await page.getByText('The song book').filter({ visible: true }).last().click();
  const opened = () => page.evaluate(() => window.platformTest?.calls('sharing', 'open').length);
  await expect.poll(opened).toBe(1);
  await shown('Start Course').click();
  await expect(page.getByText(/^It took longer than planned/).first()).toBeVisible();
  await shown('Complete lesson').click();
  await shown('Back').click();
  const heard = page.waitForResponse(response => /lessons\/\d+\/complete/.test(response.url()));
  const askedAnew = page.waitForRequest(/learndash\/v1\/courses\/\d+\?/); // it may have come without the completion
  await context.setOffline(false);
  expect((await heard).status()).toBe(200);
  await askedAnew;

  await shown('Downloaded').click();
  await page.getByText('Delete download', { exact: true }).click();
  await shown('Download').click(); // while the former one is still being deleted
  await expect(shown('Downloaded')).toBeVisible({ timeout: 20_000 });
  await shown('Back').click();
  await page.getByText('Downloaded Courses').filter({ visible: true }).click();
  await expect(course).toBeVisible();
});
