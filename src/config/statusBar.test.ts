/*
 * Checks what StatusBarWrapper asks of the platform's screen on iOS and on Android. Every phone
 * gets freshly loaded modules, because the wrapper reads the device's facts while it loads and
 * keeps the last style and colour in module variables. The recorded screen calls are then compared
 * as pairs of name and first argument.
 */
import type { Device } from '@/platform/device/types';
import type * as Observe from '@/platform/testing/observe';

import type * as StatusBar from './statusBar';

/** The bar on another phone: it remembers what it last set. */
function on(device: Partial<Device>) {
  window.platformStart = { answers: { device } };
  const loaded = {} as typeof StatusBar & typeof Observe;
  jest.isolateModules(() =>
    Object.assign(loaded, require('./statusBar'), require('@/platform/testing/observe')),
  );
  // The wrapper has fixed its facts by now; what stayed here could reach modules that load later.
  delete window.platformStart;
  const { StatusBarWrapper: bar, platformTest } = loaded;
  platformTest.reset();
  return { bar, asked: () => platformTest.calls('screen').map(({ name, args }) => [name, args[0]]) };
}

const config = (headerBg: string, androidStatusBgColor: string) =>
  ({ styles: { colors: { headerBg, androidStatusBgColor }, typography: {} } }) as const;

test('is readable over the colour behind it, and is asked for changes only', () => {
  const { bar, asked } = on({ os: 'ios', apiLevel: 0 });
  expect(bar.getDefaultStyle()).toBe('dark-content');
  bar.setDefaultStyle(config('#000000', '#ffffff'));
  // The black header has already set this style, so this call and the cover's default are both
  // swallowed.
  bar.setBarStyle('light-content');
  bar.setCoverStyle(config('#ffffff', '#ffffff'));
  bar.setBarStyle('dark-content');
  expect(asked()).toEqual([
    ['setBarStyle', 'light-content'],
    ['setBarStyle', 'dark-content'],
  ]);
});

test('Android has a colour of its own, until content reaches under the bar', () => {
  const old = on({ os: 'android', edgeToEdge: false });
  expect(old.bar.getDefaultStyle()).toBe('light-content');
  old.bar.setDefaultStyle(config('#000000', '#ffffff'));
  old.bar.setDefaultStyle(config('#000000', '#ffffff'));
  expect(old.asked()).toEqual([
    ['setBarColor', '#ffffff'],
    ['setBarStyle', 'dark-content'],
  ]);
  // Both setters return at once here, so not even the first style is asked for.
  const edgeToEdge = on({ os: 'android', edgeToEdge: true });
  edgeToEdge.bar.setDefaultStyle(config('#000000', '#ffffff'));
  expect(edgeToEdge.asked()).toEqual([]);
});
