import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

const everywhere = { is_enabled_android: true, is_enabled_ios: true };
const build = { firebase: everywhere, intercom: { ...everywhere, intercom_app_id: 'harbour' } };
const pixel =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('a member reports a problem with a picture, and finds the way to the team', async ({ page, site }) => {
  // A customer's build with both services; the local site's own has neither.
  await page.route(`${site.url}/`, async route => {
    const response = await route.fetch();
    const mark = `<meta name="build-record" content='${JSON.stringify(build)}'></head>`;
    await route.fulfill({ response, body: (await response.text()).replace('</head>', mark) });
  });
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Write to us' }).filter({ visible: true }).click();
  const calls = (service: 'analytics' | 'intercom') =>
    page.evaluate(name => window.platformTest?.calls(name).map(call => [call.name, ...call.args]), service);
  expect(await calls('intercom')).toEqual([
    ['logIn', { id: '4' }],
    ['update', { name: 'Ben Okafor', email: 'ben@harbour.example' }],
    ['openComposer'],
  ]);
  await page.getByText('Settings', { exact: true }).click();
  await page.getByText('Report a problem', { exact: true }).click();

  const send = page.getByRole('button', { name: 'Send', exact: true });
  const message = page.getByRole('textbox', { name: 'Description' });
  await send.click();
  await expect(page.getByText('Description is required')).toBeVisible();
  await message.fill('The tide table is empty');
  const attach = async (name: string, mimeType: string) => {
    await page.getByRole('button', { name: 'Add a photo or video' }).click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByText('Choose from gallery').click();
    await (await chooser).setFiles({ name, mimeType, buffer: Buffer.from(pixel, 'base64') });
  };
  await attach('tide.png', 'image/png');
  await page.getByRole('button', { name: 'Open the picture' }).click();
  await page.getByRole('button', { name: 'Close' }).click();

  await test.step('a refused report stays', async () => {
    await site.control.fault({
      match: { path: 'fenwix-app/core/v1/feedback' },
      times: 1,
      answer: { status: 500, message: 'The mail is down' },
    });
    await send.click();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(message).toHaveValue('The tide table is empty');
  });
  await send.click();
  await expect(message).toHaveCount(0);
  const mail = (await site.control.mail()).at(-1);
  expect(mail?.text).toMatch(/^The tide table is empty\n[^]*Email: ben@harbour.example\nAttached: tide.png/);
  expect(await calls('analytics')).toContainEqual([
    'log',
    'screen_view',
    { screen_name: 'ReportBugScreen', screen_class: 'ReportBugScreen' },
  ]);

  await test.step('every photo that the member looks at is counted, the first one too', async () => {
    await page.goto('/');
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Photos', { exact: true }).filter({ visible: true }).last().click();
    await page.getByRole('button', { name: 'Fog over the inner basin' }).first().click();
    await expect
      .poll(() => calls('analytics'))
      .toContainEqual([
        'log',
        'view_item',
        { items: [expect.objectContaining({ item_list_id: 'media_item' })] },
      ]);
  });
});
