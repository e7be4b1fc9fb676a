/*
 * Tries the scroll check on both sides of its limit, and the orientation helpers with and without
 * a side.
 */
import { isInPortraitMode, isOrientationChanged } from './orientation';
import { isScrollViewCloseToBottom } from './scroll';

test.each([
  [480, true],
  [479, false],
])('offset %d of 1000 is at the end: %s', (y, isAtEnd) => {
  // At 480 the visible part ends at 980, 20 short of the content's end; 479 leaves 21.
  const event = { layoutMeasurement: { height: 500 }, contentOffset: { y }, contentSize: { height: 1000 } };
  expect(isScrollViewCloseToBottom(event)).toBe(isAtEnd);
});

test('how the phone is held', () => {
  expect(isInPortraitMode()).toBe(window.innerHeight > window.innerWidth);
  expect(isInPortraitMode('landscape-left')).toBe(false);
  expect((['face-up', 'unknown', 'portrait'] as const).map(isOrientationChanged)).toEqual([
    false,
    false,
    true,
  ]);
});
