/*
 * Pins the borders at 1000 and 100,000, and the rounding between them.
 */
import { overflowCount } from './overflowCount';

test.each([
  [1, '+1'],
  [999, '+999'],
  [1000, '+1K'],
  [1500, '+2K'],
  [99_999, '+100K'],
  [100_000, '+999k'],
])('%d more are %s', (count, text) => {
  expect(overflowCount(count)).toBe(text);
});
