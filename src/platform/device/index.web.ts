/*
 * Plays a phone in the browser: the system is chosen once at load, and version, API level and iPad
 * follow from it. Sizes come from the page, and `observe` wraps the result for tests.
 */
import { chosenAtStart } from '../chosenAtStart';
import { random } from '../random';
import { observe, platformStart } from '../testing/observe';
import type { Size } from '../types';
import type { Device } from './types';

/** Which phone the browser plays: told before the page's script, or by the address, else Android. */
function chooseOs(): Device['os'] {
  // `platformStart` goes before the address, and any word but 'ios' means Android.
  const chosen = chosenAtStart('os');
  return (platformStart.os ?? chosen) === 'ios' ? 'ios' : 'android';
}

const pageSize = (): Size => ({ width: window.innerWidth, height: window.innerHeight });

/**
 * The first call makes an id and stores it; later calls find the same one while the storage lasts.
 */
function storedId(): string {
  const key = 'platform-device-id';
  const id = window.localStorage.getItem(key) ?? random.uuid();
  window.localStorage.setItem(key, id);
  return id;
}

const os = chooseOs();
/**
 * Read once, so `window` and `screen` keep their first values. Playing iOS, a page of 1024 by 768
 * counts as an iPad, since 768 reaches 600; one of 390 by 844 doesn't.
 */
const atStart = pageSize();

export const device: Device = observe(
  'device',
  {
    os,
    systemVersion: os === 'ios' ? '18.0' : '9',
    apiLevel: os === 'ios' ? 0 : 28,
    model: 'Browser',
    emulator: false,
    appVersion: '0.0.0',
    iPad: os === 'ios' && Math.min(atStart.width, atStart.height) >= 600,
    notch: false,
    edgeToEdge: false,
    dynamicIsland: false,
    window: atStart,
    screen: atStart,
    statusBarHeight: 0,
    insets: { top: 0, right: 0, bottom: 0, left: 0 },
    id: async () => storedId(),
    userAgent: async () => window.navigator.userAgent,
    currentWindow: pageSize,
    onWindowChange(listener) {
      const tell = () => listener({ window: pageSize(), screen: pageSize() });
      window.addEventListener('resize', tell);
      return () => window.removeEventListener('resize', tell);
    },
    setWindow() {},
  },
  { id: true, userAgent: true },
);
