/**
 * @jest-environment ./site/testing/environment.ts
 */

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';

import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import { getExternalCodeSetup } from '@/hooks/registry';
import { PlatformRoot } from '@/platform/dialogs';
import { platformTest } from '@/platform/testing/observe';
import { globalStore } from '@/store/rebuild';

import '../testing/startApp';
import { DevSessionManager, type SessionInfo } from './session/DevSessionManager';
import type { SessionMessage } from './session/protocol';
import type { WebSocketManager } from './session/WebSocketManager';
import { AppSwitcher } from './switcher/AppSwitcher';

// The previewed app is only this text, which the test of the switcher waits for. Jest lifts the
// call above the imports, so they already get the replacement.
jest.mock('@/frame/root/AppWithNavigationState', () => ({
  AppWithNavigationState: () => 'The app',
}));

// A stored session is resumed by the next manager that is created, so one left by an earlier test
// would change what the next one sees.
beforeEach(async () => {
  await StorageManager.clear();
  platformTest.reset();
  platformTest.answer('bundles', 'resetOriginal', async () => undefined);
});

/**
 * A timer of 0 ms runs after the promise callbacks that are already waiting, which gives the
 * manager time for its reads and writes of the storage.
 */
const turn = () => new Promise(resolve => setTimeout(resolve, 0));

describe('a session with a developer’s computer', () => {
  // Builds a manager on a pretended computer. `said` records in order what the manager does with
  // the connection, `hear` plays a message from the computer, and `info` gives the latest state
  // that was published.
  function connect() {
    const said: string[] = [];
    let tell: (message: SessionMessage) => void = () => {};
    const computer = {
      subscribe: (listener: typeof tell) => {
        tell = listener;
      },
      connect: () => said.push('connected'),
      disconnect: () => said.push('disconnected'),
      isConnected: () => true,
      sendMessage: ({ code }: SessionMessage) => said.push(code),
    } as unknown as WebSocketManager;
    const manager = new DevSessionManager(computer);
    let info: SessionInfo | undefined;
    manager.subscribeSessionInfo(next => {
      info = next;
    });
    // `tell` is the listener the manager has subscribed. The turn afterwards lets the work that a
    // message starts get done before the test looks.
    const hear = async (code: string, msg?: unknown) => {
      tell({ code, msg });
      await turn();
    };
    return { manager, said, hear, info: () => info };
  }
  const address = { sessionId: 's', host: 'desk.local', port: 8090 };
  const stored = () => StorageManager.getItem('fenwix-dev-session');
  // Only the first two arguments, the addresses of the code and of the pictures, are compared.
  const loads = () => platformTest.calls('bundles', 'loadBundle').map(({ args }) => args.slice(0, 2));

  test('asks for new code when it is begun, not when the app has just started with that code', async () => {
    const first = connect();
    first.manager.start(address);
    await first.hear('app_connected', '1');
    expect(first.said).toEqual(['connected', 'reload']);

    // A second manager on the same storage stands for the app after a restart. It isn't told to
    // start: it finds the session itself, which takes the turn below, and must not ask for a
    // reload, or each restart would bring on another.
    const next = connect();
    await turn();
    await next.hear('app_connected', '1');
    expect(next.said).toEqual(['connected']);
    expect(next.info()).toMatchObject({ ...address, appConnected: true, restored: true });
    // An end that comes from the computer also empties the storage, so the next start has nothing
    // to resume.
    await next.hear('close');
    expect([next.said.at(-1), await stored()]).toEqual(['disconnected', null]);
  });

  test('an app from the store resumes none', async () => {
    // Leaves a stored session behind, so that there is something the second manager could resume.
    connect().manager.start(address);
    const buildType = jest.replaceProperty(buildConfig, 'app_type', 'live');
    const { said } = connect();
    await turn();
    // Put back before the expectation, so that a failure here doesn't leave the other tests with a
    // live build.
    buildType.restore();
    expect(said).toEqual([]);
  });

  // The columns are whether the computer has authenticated, the two addresses, and whether the
  // code is loaded. Plain http is accepted from the session's host, even at port 8091 where the
  // session has 8090. From another host one address in the clear is enough to refuse both.
  test.each([
    ['from that computer', true, 'http://desk.local:8091/a', 'http://desk.local:8091/b', true],
    ['from elsewhere, safely', true, 'https://cdn.example/a', 'https://cdn.example/b', true],
    ['from elsewhere in the clear', true, 'http://cdn.example/a', 'https://cdn.example/b', false],
    ['without pictures', true, 'https://cdn.example/a', undefined, false],
    ['before the computer is known', false, 'https://cdn.example/a', 'https://cdn.example/b', false],
  ])('code %s', async (_name, isKnown, android_live, android_assets, isLoaded) => {
    platformTest.answer('bundles', 'loadBundle', async () => undefined);
    const { manager, hear, info } = connect();
    manager.start(address);
    if (isKnown) await hear('authenticated');
    await hear('bundler_status', 'generating');
    await hear('bundle_url', { android_live, android_assets });
    expect(loads()).toEqual(isLoaded ? [[android_live, android_assets]] : []);
    // A refused bundle ends the switch, so the loading screen goes away. In the last row the
    // computer isn't known yet, so the switch is still expected to be in progress although nothing
    // was loaded.
    expect(info()?.bundleSwitchInProgress).toBe(isLoaded || !isKnown);
  });
});

describe('an app that previews others', () => {
  const open = () =>
    render(
      <PlatformRoot>
        <AppSwitcher />
      </PlatformRoot>,
    );
  // Several buttons can share a name, as when a dialog lies over the screen; the last one in the
  // document is pressed.
  const press = async (name: string) =>
    fireEvent.click((await screen.findAllByRole('button', { name })).at(-1) as HTMLElement);
  // Waits until the scanner is drawn before the code is raised.
  const scan = async (entry: unknown) => {
    await press('Scan QR Code');
    await screen.findByLabelText('Text of the code');
    act(() => platformTest.raise('scan', JSON.stringify(entry)));
  };
  const patient = { timeout: 20_000 };

  test('shows the app of a scanned code, and comes back for another one', async () => {
    const site = await startSite();
    getExternalCodeSetup().configApi.appSwitchEnabled = true;
    // Only the first has a site that runs. Its `extra` field shows that a scanned entry is stored
    // whole.
    const [harbour, island] = [
      { app_id: '1', site_url: site.url, site_name: 'Harbour', extra: true },
      { app_id: '2', site_url: 'http://island.example', site_name: 'Island' },
    ];
    // The stored Harbour has an object for a name. The scan further down must leave one sound
    // Harbour in front of Island, not two.
    await StorageManager.setItem(
      'RECENT_APP_SWITCH_KEYS',
      JSON.stringify([{ ...harbour, site_name: {} }, island]),
    );
    open();
    await scan({ ...harbour, site_name: '' });
    await screen.findByText('Invalid barcode. Please scan a valid app barcode.');
    await press('OK');
    await scan(harbour);
    await screen.findByText('The app', {}, patient);
    expect(globalStore?.getState().config).toMatchObject({ server_url: site.url, app_id: '1' });
    expect(JSON.parse((await StorageManager.getItem('RECENT_APP_SWITCH_KEYS')) ?? '')).toEqual([
      harbour,
      island,
    ]);

    // The tools are drawn some time after the start, and a shake before that goes unheard, so each
    // try shakes again.
    await waitFor(() => {
      act(() => platformTest.raise('shake', null));
      expect(screen.getByRole('button', { name: 'Switch App' })).toBeTruthy();
    }, patient);
    await press('Switch App');
    await press('Harbour');
    fireEvent.click(await screen.findByRole('radio', { name: 'Island' }));
    expect(screen.getByRole('radio', { name: 'Island' }).getAttribute('aria-checked')).toBe('true');
    // Coming back has to drop the store of the previewed app. The import is a live binding, so
    // this reads its present value.
    expect(globalStore).toBeNull();
  }, 30_000);
});
