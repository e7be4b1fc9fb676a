/*
 * Checks zooming and moving by worked numbers.
 */
import { moveTo, whole, zoomAt } from './geometry';

const box = { width: 400, height: 800 };

test('what lies under the fingers stays there, until an edge would come in', () => {
  expect(zoomAt(whole, 2, { x: 100, y: 0 }, box, 3)).toEqual({ scale: 2, x: -100, y: 0 });
  // 9 is capped at 3: 200 - 200 * 3 = -400, just at the limit.
  expect(zoomAt(whole, 9, { x: 200, y: -400 }, box, 3)).toEqual({ scale: 3, x: -400, y: 800 });
  const zoomed = moveTo(999, -999, 2, box);
  expect(zoomed).toEqual({ scale: 2, x: 200, y: -400 });
  const { x, y, scale } = zoomAt(zoomed, 0.1, { x: 0, y: 0 }, box, 3);
  // The limits can leave -0, which toEqual tells from 0.
  expect([scale, Math.abs(x), Math.abs(y)]).toEqual([1, 0, 0]);
});
