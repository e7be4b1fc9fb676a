import { expect, test } from '../site/testing/fixture';
import { drag, signIn } from './member';

test('a member answers by choosing, writing, dragging and handing in a file, and sees what was right', async ({
  page,
}) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Courses', { exact: true }).click();
  await page.getByText('Welcome to the Harbour').first().click();
  await page.getByText('Do You Find Your Way?').click();
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const verdict = page.getByRole('dialog');
  const check = async (expected: 'Correct' | 'Incorrect') => {
    await press('Check');
    await expect(verdict.getByText(expected, { exact: true })).toBeVisible();
    await verdict.getByRole('button', { name: 'Next' }).click();
    await expect(verdict).toHaveCount(0);
  };
  await press('Start Quiz');

  await page.getByRole('radio', { name: 'Bowline' }).click();
  await check('Correct');
  await page.getByRole('checkbox', { name: 'Cleat hitch' }).click();
  await check('Incorrect');
  await page.getByPlaceholder('Write your answer here').fill('The working end');
  await check('Correct');
  await page.getByRole('textbox', { name: 'Gap 1 of 2' }).fill('fox');
  await page.getByRole('textbox', { name: 'Gap 2 of 2' }).fill('tree');
  await check('Incorrect');

  await test.step('drag', async () => {
    await expect(page.getByText('Question 5 of 9')).toBeVisible();
    await press('Check'); // an order that nobody touched is no answer
    await expect(page.getByText('Question 6 of 9')).toBeVisible();
    const places = page.getByText('Drag an answer here', { exact: true });
    await drag(page, page.getByText('Bowline', { exact: true }).last(), places.nth(1));
    await expect(places).toHaveCount(2);
    // Held without being moved it stays raised, for the place that is pressed next.
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    await button('Round turn and two half hitches').click({ delay: 400 });
    await button('Put the answer here, Tying up to a ring').click();
    await button('Reef knot').press('Enter');
    await expect(button('Reef knot')).toBeInViewport({ ratio: 1 }); // one beyond the edge comes with the focus
    await button('Put the answer here, Reefing a sail').click();
    await check('Correct');
  });

  for (const scale of [0, 1]) await page.getByRole('radio', { name: '4' }).nth(scale).click();
  await check('Correct');
  await page.getByPlaceholder('Write your answer here').fill('It held.');
  await check('Correct');
  await press('Upload a file');
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), page.getByText('Browse').click()]);
  await chooser.setFiles({ name: 'knot.txt', mimeType: 'text/plain', buffer: Buffer.from('A knot') });
  await expect(page.getByRole('button', { name: 'knot.txt' })).not.toHaveAttribute('aria-busy', 'true');
  await press('Finish');

  await press('View details');
  await press('Review Quiz');
  await expect(page.getByText('Question 1 of 9').last()).toBeVisible();
  await expect(page.getByText('Double fisherman’s').last()).toBeVisible();
});
