/*
 * Without a side the window's shape decides; with one, just "portrait" counts as upright, whatever
 * the window's shape.
 */
import { isInPortraitMode, isOrientationChanged } from './orientation';

test('how the phone is held', () => {
  expect(isInPortraitMode()).toBe(window.innerHeight > window.innerWidth);
  expect(isInPortraitMode('landscape-left')).toBe(false);
  expect((['face-up', 'unknown', 'portrait'] as const).map(isOrientationChanged)).toEqual([
    false,
    false,
    true,
  ]);
});
