import { courses, lessonId } from '../site/features/learndash/names';
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('the home page leads into the site, and is there at once the next time', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  const home = page.getByRole('tab', { name: 'Home' });
  const title = page.getByRole('heading', { name: 'Good to see you at the harbour' });
  await home.click();
  await expect(title).toBeVisible();

  await test.step('a card opens its group', async () => {
    await page.getByRole('button', { name: 'Tide Choir, Hidden / Club' }).last().click();
    await expect(page.getByRole('button', { name: /^Member/ }).last()).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('a button of the page opens what the site says', async () => {
    await page.getByRole('link', { name: 'See who is around' }).click();
    await expect(page.getByRole('button', { name: /^Luis Engel/ }).last()).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('a course that was begun on another phone', async () => {
    const course = (name: string) => page.getByRole('button', { name });
    await expect(course('Welcome to the Harbour, Start Course')).toBeVisible();
    await site.control
      .as('maya')
      .post(`fenwix-app/learndash/v1/lessons/${lessonId(courses.welcome, 1)}/complete`, {
        course_id: courses.welcome,
      });
    await page.getByRole('tab', { name: 'Groups' }).click();
    await home.click();
    await expect(course('Welcome to the Harbour, In progress')).toBeVisible();
  });

  await page.route('**/app_pages/**', route => route.abort());
  await page.reload();
  await home.click();
  await expect(title).toBeVisible();
  await expect(page.getByRole('button', { name: 'Tide Choir, Hidden / Club' }).last()).toBeVisible();
});
