import { once } from 'node:events';
import type { AddressInfo } from 'node:net';

import { type WebSocket, WebSocketServer } from 'ws';

import { startSite } from '../site/server';
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

interface Message {
  code: string;
  msg?: unknown;
}

/** What runs on the developer's computer. */
async function startBundler() {
  const server = new WebSocketServer({ port: 0 });
  await once(server, 'listening');
  const heard: Message[] = [];
  let socket: WebSocket | undefined;
  server.on('connection', opened => {
    socket = opened;
    opened.on('message', data => heard.push(JSON.parse(String(data)) as Message));
  });
  return {
    port: (server.address() as AddressInfo).port,
    heard,
    say: (code: string, msg?: unknown) => socket?.send(JSON.stringify({ code, msg })),
    isConnected: () => server.clients.size > 0,
    stop: () => server.close(),
  };
}

test('a developer runs own code in a test build, and moves it to another copy of the site', async ({
  page,
  site,
}) => {
  const other = await startSite({});
  const bundler = await startBundler();
  const on = { is_enabled_ios: true, is_enabled_android: true };
  await site.control.settings({
    settings: {
      features: { developer_access: on },
      connected_sites: [
        { type: 'primary', label: 'Harbour', url: site.url },
        { type: 'secondary', label: 'Dry dock', url: other.url },
      ],
    },
  });
  await page.goto('/');
  await signIn(page, 'maya');
  const press = (name: string) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();
  const shake = async (choice: string) => {
    // Nobody listens before the start is over.
    await expect(async () => {
      await page.keyboard.press('Control+Shift+M');
      await expect(page.getByRole('button', { name: 'Cancel' })).toBeVisible({ timeout: 1000 });
    }).toPass();
    await press(choice);
  };
  const scan = async (text: string) => {
    await press('Scan QR Code');
    await page.getByLabel('Text of the code').fill(text);
    await press('Scan');
  };

  await test.step('a session with the bundler', async () => {
    await shake('Development Session');
    await scan('{"p": 1}');
    await expect(page.getByRole('alertdialog')).toContainText('Failed to start');
    await press('OK');
    await scan(JSON.stringify({ h: 'localhost', p: bundler.port, s: 'evening' }));
    await expect(page.getByText('App connecting')).toBeVisible();
    await expect.poll(bundler.isConnected).toBe(true);
    bundler.say('authenticated');
    bundler.say('app_connected', '1');
    await expect(page.getByText('App connected')).toBeVisible();
    await expect.poll(() => bundler.heard.some(({ code }) => code === 'reload')).toBe(true);
    bundler.say('bundler_status', 'generating');
    bundler.say('bundler_generating_percentage', '40');
    await expect(page.getByText('Generating: 40%').last()).toBeVisible();
    bundler.say('bundle_url', { android_live: 'http://elsewhere.example/code.js' });
    await expect(page.getByRole('alertdialog')).toContainText('Bundle Error');
    await press('OK');
    await press('Back');
  });

  await test.step('the bundler sees the requests, without the member’s token', async () => {
    await page.getByRole('tab', { name: 'More' }).click();
    await page.getByText('Settings', { exact: true }).click();
    const signedIn = () =>
      bundler.heard.find(({ msg }) => JSON.stringify(msg ?? '').includes('"accessToken":"***"'));
    await expect.poll(signedIn).toBeTruthy();
  });

  await test.step('the end of the session starts the app anew', async () => {
    await shake('End Session');
    await expect.poll(bundler.isConnected).toBe(false);
    await expect(page.getByRole('tab').first()).toBeVisible();
  });

  await test.step('another copy of the site', async () => {
    await shake('Switch Connected Site');
    await page.getByRole('radio', { name: 'Dry dock' }).click();
    await press('Switch connection');
    await expect(page.getByPlaceholder('Username')).toBeVisible();
    await signIn(page, 'maya');
    await expect(page.getByRole('tab').first()).toBeVisible();
  });
  bundler.stop();
  await other.stop();
});
