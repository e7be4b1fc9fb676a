import type { PlatformStart } from '../testing/types';
import type { Device } from './types';

/** As after a start of the page with this address. */
function start(address: string, platformStart?: PlatformStart): Device {
  window.history.replaceState(null, '', address);
  window.platformStart = platformStart;
  let device: Device | undefined;
  // The system is chosen while the module loads, so each start needs a fresh copy.
  jest.isolateModules(() => {
    ({ device } = require('./index') as { device: Device });
  });
  return device!;
}

test('plays the phone that the test, the address or the tab asks for, never a browser', () => {
  expect(start('/').os).toBe('android');
  expect(start('/?os=ios&tab=2').os).toBe('ios');
  expect(window.location.search).toBe('?tab=2');
  expect(start('/')).toMatchObject({ os: 'ios', apiLevel: 0 }); // kept for the tab: a restart changes nothing
  expect(start('/', { os: 'android' }).os).toBe('android');
  expect(start('/?os=web').os).toBe('android');
});

test('has the facts that the test gives it', () => {
  const insets = { top: 59, right: 0, bottom: 34, left: 0 };
  // `notch` stays false although the top is 59: the given facts replace defaults, and nothing is
  // derived from them here.
  const device = start('/', { os: 'ios', answers: { device: { insets, dynamicIsland: true } } });
  expect(device).toMatchObject({ insets, dynamicIsland: true, notch: false });
});
