import { expect, test } from '../site/testing/fixture';
import { post, signIn } from './member';

test.use({ viewport: { width: 412, height: 1200 } }); // the first ten rows fit

test('a member reads the list of documents to its end, adds a folder and a file, and puts one into the other', async ({
  page,
  site,
}) => {
  const button = (name: string | RegExp) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
  const press = (text: string) =>
    page.getByText(text, { exact: true }).filter({ visible: true }).last().click();
  const scrollTo = async (name: RegExp) => {
    await page.mouse.move(200, 700);
    await expect(async () => {
      if (await button(name).isHidden()) await page.mouse.wheel(0, 500);
      await expect(button(name)).toBeVisible({ timeout: 500 });
    }).toPass({ timeout: 15_000 });
  };
  const ben = site.control.as('ben');
  const found = (await ben.get('fenwix/v1/document?search=varnish')) as { id: number }[];
  await ben.post('fenwix/v1/activity', {
    content: 'Oil or varnish?',
    bp_documents: found.map(({ id }) => id),
  });
  await page.goto('/');
  await signIn(page, 'ben');

  await test.step('a file that is deleted from a post leaves the post, too', async () => {
    const file = post(page, 'Oil or varnish?').getByRole('button', { name: /^Varnish, compared/ });
    await file.click();
    await expect(button('Preview')).toBeVisible(); // the posts behind have options, too
    await button('Options').click();
    await press('Delete');
    await press('Confirm');
    await expect(post(page, 'Oil or varnish?')).toBeVisible();
    await expect(file).toHaveCount(0);
  });
  await page.getByRole('tab', { name: 'More' }).click();
  await press('Documents');
  await scrollTo(/^Wooden boat/);

  await test.step('a folder, and a file in none', async () => {
    await button('Add').click();
    await press('New folder');
    await page.getByPlaceholder('Name of the folder').fill('Anchors');
    await button('Create').click();
    await expect(button(/^Anchors/)).toBeVisible();
    await button('Add').click();
    await press('Upload files');
    const upload = page.getByRole('button', { name: 'Upload files' });
    await expect(upload).toHaveCount(1); // the sheet has gone
    await upload.click();
    const chooser = page.waitForEvent('filechooser');
    await press('Browse');
    await (
      await chooser
    ).setFiles({ name: 'chain.txt', mimeType: 'text/plain', buffer: Buffer.from('9 mm') });
    const match = { method: 'POST', path: 'fenwix/v1/document' };
    await site.control.fault({ match, times: 1, answer: { cut: 'within' }, done: true });
    await button('Add').click();
    await expect(page.getByText('No connection to the site. Please try again later.')).toBeVisible();
    await button('Add').click(); // it has arrived
    await scrollTo(/^chain.txt/);
  });

  await test.step('the file opens in the phone’s viewer', async () => {
    await button(/^chain.txt/).click();
    await button('Preview').click();
    await expect
      .poll(() => page.evaluate(() => window.platformTest?.calls('sharing', 'open')[0]?.args[0]))
      .toMatch(/chain.txt$/);
  });

  await test.step('its owner decides who can see it', async () => {
    await button('Options').click();
    await press('Who can see this');
    await page.getByRole('radio', { name: 'Only Me' }).click();
    await expect
      .poll(() => ben.get('fenwix/v1/document?scope=personal&search=chain'))
      .toMatchObject([{ privacy: 'onlyme' }]);
  });

  await test.step('it moves into the folder, once the member’s own folders have loaded', async () => {
    await site.control.fault({
      match: { path: 'fenwix/v1/document/folder/tree' },
      times: 1,
      answer: { status: 500 },
    });
    await button('Options').click();
    await press('Move');
    await press('Try again');
    await button('Anchors').click();
    await button('New folder').click();
    await page.getByRole('textbox').last().fill('Chains');
    await press('OK');
    await expect(button('Chains')).toBeVisible(); // where the file goes
    await button('Move').click();
    await expect(page.getByText('Moved', { exact: true })).toBeVisible();
    await button('Close').click();
    await button(/^Anchors/).click();
    await expect(button(/^chain.txt/)).toBeVisible();
  });
});
