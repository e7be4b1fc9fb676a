/*
 * Checks the theme's measures, font weights and safe areas on several phones. These modules
 * compute their constants once, at load, so every case hands its device facts to a fresh copy of
 * them and compares what comes out.
 */
import type { Device } from '@/platform/device/types';

import type * as Dimensions from './dimensions';
import type * as Weights from './fontWeights';
import type * as SafeAreas from './safeAreas';

type Facts = Partial<Device>;

/** The theme as it is measured on another phone: its values are fixed when it loads. */
function on(facts: Facts) {
  // Must be set before the modules are required, or they would measure another device.
  window.platformStart = { answers: { device: facts } };
  const theme = {} as typeof Dimensions & typeof Weights & typeof SafeAreas;
  jest.isolateModules(() =>
    Object.assign(theme, require('./dimensions'), require('./fontWeights'), require('./safeAreas')),
  );
  delete window.platformStart;
  return theme;
}

const iPhone: Facts = {
  os: 'ios',
  apiLevel: 0,
  notch: true,
  statusBarHeight: 47,
  currentWindow: () => ({ width: 390, height: 844 }),
};
/**
 * The Android tablets below differ from the Android 9 phone in this window alone.
 */
const large = () => ({ width: 1024, height: 768 });
const iPad: Facts = {
  os: 'ios',
  apiLevel: 0,
  iPad: true,
  statusBarHeight: 24,
  currentWindow: large,
};
const android: Facts = {
  os: 'android',
  apiLevel: 28,
  statusBarHeight: 24,
  currentWindow: () => ({ width: 412, height: 915 }),
};

// For the iPhone, 44 for the header and 47 for the status bar make 91, and the large title's 40
// make 131. On Android the header's 56 stands alone: BARHEIGHT is 0 there, while STATUS_BAR_HEIGHT
// still tells the 24.
test.each<[phone: string, facts: Facts, values: object]>([
  [
    'iPhone with a notch',
    iPhone,
    { NAV_HEIGHT: 91, NAV_HEIGHT_EXPENDED: 131, BOTTOM_SAFE_AREA: 45, TOP_SAFE_AREA: 44 },
  ],
  ['iPad', iPad, { BOTTOM_SAFE_AREA: 20, TOP_SAFE_AREA: 0 }],
  [
    'Android 9',
    android,
    { NAV_HEIGHT: 56, BARHEIGHT: 0, STATUS_BAR_HEIGHT: 24, isAndroidEdgeToEdge: false, TOP_SAFE_AREA: 0 },
  ],
  ['Android 15', { ...android, edgeToEdge: true }, { isAndroidEdgeToEdge: true }],
])('%s', (_phone, facts, values) => expect(on(facts)).toMatchObject(values));

// Even with an inset of 0, a space of 20 has to remain.
test.each<[phone: string, facts: Facts, inset: number, space: number]>([
  ['tablet', { ...android, currentWindow: large }, 0, 20],
  ['tablet with an inset', { ...android, currentWindow: large }, 24, 34],
  ['iPhone', iPhone, 34, 34],
  ['Android, edge to edge', { ...android, edgeToEdge: true }, 16, 21],
  ['Android 9', android, 0, 20],
])('space below a screen: %s', (_phone, facts, inset, space) =>
  expect(on(facts).correctBottomSafeArea(inset)).toBe(space),
);

test('Android has four weights', () => {
  expect(on(iPhone).FontWeights).toMatchObject({ light: '300', medium: '500', black: '900' });
  // Android squeezes the scale into 400 to 700: 300 rises to 400, 900 falls to 700, and 500 stays.
  expect(on(android).FontWeights).toMatchObject({
    thin: '400',
    light: '400',
    medium: '500',
    semiBold: '600',
    heavy: '700',
    black: '700',
  });
});
