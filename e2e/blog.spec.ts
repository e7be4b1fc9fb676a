import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member finds an article, reads it, answers, and keeps it', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('News', { exact: true }).click();
  const article = page.getByRole('button', { name: /^How the old ferry came home,/ });
  const other = page.getByRole('button', { name: /^Minutes of the spring meeting,/ });
  await expect(other).toBeVisible();
  await test.step('one ends with its text, though it fills the screen while its picture is on the way', async () => {
    const body =
      '<!doctype html><style>* { margin: 0 } main { min-height: 100vh }</style><main><p>Agreed.</p><img src="/late.png"></main>';
    const headers = { 'access-control-allow-origin': '*' };
    await page.route(/mobile-view-content/, route =>
      route.fulfill({ contentType: 'text/html', headers, body }),
    );
    await page.route('**/late.png', route => setTimeout(() => void route.abort(), 1000));
    await other.click();
    const frame = page.locator('iframe').last();
    await expect(frame.contentFrame().getByText('Agreed.')).toBeVisible();
    await expect.poll(async () => (await frame.boundingBox())?.height).toBeLessThan(100);
    await page.getByTestId('back_button').last().click();
  });
  await page.getByPlaceholder('Search').last().fill('tractor');
  await expect(other).toHaveCount(0);
  await article.click();

  await expect(page.getByText('Pull when I say pull.')).toBeVisible();
  await test.step('answer', async () => {
    await page.getByRole('button', { name: 'Comments: 36' }).last().click();
    await page
      .getByRole('button', { name: /^Reply, / })
      .first()
      .click();
    await page.getByPlaceholder('Write a comment…').fill('I brought the coffee');
    await page.getByRole('button', { name: 'Back' }).last().click(); // what is unsent waits on the card
    await page.getByRole('button', { name: 'Comments: 36' }).last().click();
    await expect(page.getByPlaceholder('Write a comment…')).toHaveValue('I brought the coffee');
    await page.getByRole('button', { name: 'Send' }).click();
    await expect(page.getByPlaceholder('Write a comment…')).toHaveValue('');
    await expect(page.getByText('I brought the coffee', { exact: true })).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).last().click();
    await expect(page.getByRole('button', { name: 'Comments: 37' }).last()).toBeVisible();
  });

  await test.step('what is refused once the card is closed waits there, whatever arrives elsewhere', async () => {
    const comment = page.getByPlaceholder('Write a comment…');
    const open = () =>
      page
        .getByRole('button', { name: /^Comments: / })
        .last()
        .click();
    const send = async (text: string) => {
      await open();
      await comment.fill(text);
      await page.getByRole('button', { name: 'Send' }).click();
    };
    const match = { method: 'POST', path: 'wp/v2/comments' };
    await site.control.fault({
      match,
      times: 1,
      hold: 'refusal',
      answer: { status: 403, message: 'Not now' },
    });
    await send('And the cups');
    await page.getByRole('button', { name: 'Back' }).last().click();
    await site.control.release({ name: 'refusal' });
    await expect(page.getByText('Not now')).toBeVisible();
    await page.getByTestId('back_button').last().click();
    await page.getByPlaceholder('Search').last().fill('');
    await other.click();
    await send('Thanks');
    await expect(comment).toHaveValue(''); // it has arrived
    await page.getByRole('button', { name: 'Back' }).last().click();
    await page.getByTestId('back_button').last().click();
    await article.click();
    await open();
    await expect(comment).toHaveValue('And the cups');
    await page.getByRole('button', { name: 'Back' }).last().click();
  });

  await page.getByRole('button', { name: 'Bookmark', exact: true }).last().click();
  await expect(page.getByRole('button', { name: 'Remove bookmark' })).not.toHaveCount(0);
  await page.reload();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByText('Bookmarks', { exact: true }).click();
  await expect(article).toBeVisible();
  await page.getByRole('button', { name: 'Remove bookmark' }).click();
  await expect(page.getByText('No bookmarks found')).toBeVisible();
});
