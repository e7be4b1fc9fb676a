/*
 * Checks the arithmetic of sheet heights for a window of 800 points, without drawing anything. Two
 * tables feed maximumSheetHeight and sheetSizing, each row adding its inputs to a shared base.
 * They pose the platform first, because both functions read it, and it is reset after each test.
 */
import { platformTest } from '@/platform/testing/observe';

import { isTallSheet, maximumSheetHeight, sheetSizing } from './sheetHeights';

const windowHeight = 800;

afterEach(() => platformTest.reset());

const pose = (os: 'ios' | 'android', notch = false) => {
  platformTest.answer('device', 'os', os);
  platformTest.answer('device', 'notch', notch);
};

// With a bar of 50 on Android, 800 - 24 - 50 + 10 gives 736, written here as minus 40. A notched
// iPhone with a bar of 70 gets no extra 10: 800 - 24 - 70 = 706.
test.each([
  ['an Android phone', 'android', false, {}, windowHeight - 24 + 10],
  [
    'an Android phone with a moderator’s bar',
    'android',
    false,
    { viewAsButtonHeight: 50 },
    windowHeight - 24 - 40,
  ],
  ['a notched iPhone', 'ios', true, {}, windowHeight - 24 + 10],
  ['a notched iPhone with the bar', 'ios', true, { viewAsButtonHeight: 70 }, windowHeight - 24 - 70],
  ['the sign-in', 'android', false, { isAuth: true, viewAsButtonHeight: 50 }, windowHeight - 24],
  ['a height of its own', 'ios', true, { modalHeight: 300, viewAsButtonHeight: 70 }, 300],
] as const)('a sheet gets at most so high: %s', (_name, os, notch, more, expected) => {
  pose(os, notch);
  expect(maximumSheetHeight({ windowHeight, topInset: 24, ...more })).toBe(expected);
});

/**
 * Fitting is off here, because it is decided before useFullHeight and would hide those cases.
 */
const usual = {
  isTall: false,
  isKeyboardShown: false,
  windowHeight,
  maximum: 700,
  adjustToContentHeight: false,
};

test.each([
  [
    'fits its content',
    'android',
    { adjustToContentHeight: true, isKeyboardShown: true },
    { fitsContent: true },
  ],
  ['but not tall content', 'android', { adjustToContentHeight: true, isTall: true }, { fitsContent: false }],
  [
    'fits while no keyboard shows',
    'ios',
    { adjustToContentHeightOnkeyboardHide: true },
    { fitsContent: true },
  ],
  [
    'is high while one does',
    'ios',
    { adjustToContentHeightOnkeyboardHide: true, isKeyboardShown: true },
    { fitsContent: false, height: 700 },
  ],
  ['fills an iPhone', 'ios', { useFullHeight: true }, { fitsContent: false, height: windowHeight }],
  ['leaves it to Android', 'android', { useFullHeight: true }, { fitsContent: false }],
] as const)('a sheet %s', (_name, os, more, expected) => {
  pose(os);
  expect(sheetSizing({ ...usual, ...more })).toEqual(expected);
});

test('content past nine tenths of the height makes a sheet tall, until it shrinks again', () => {
  // The limit is 700 * 0.9 = 630: 637 lies above it, and 595 below it even for a sheet that was
  // tall.
  expect([isTallSheet(false, 637, 700), isTallSheet(true, 595, 700)]).toEqual([true, false]);
});
