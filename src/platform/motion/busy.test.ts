/*
 * Takes the busy counter through one ended and one abandoned transition on fake timers.
 */
import { createBusyCounter } from './busy';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('tasks wait until no transition runs, and one that never ends counts as over', () => {
  const motion = createBusyCounter();
  const seen: unknown[] = [];
  motion.onBusy(isBusy => seen.push(isBusy));
  const end = motion.begin();
  motion.begin(); // nobody ends this one
  motion.afterInteractions(() => seen.push('task'));
  motion.afterInteractions(() => seen.push('given up'))();

  end();
  // The second call must change nothing, or it would end the other transition too early.
  end();
  // 900 ms stay below the limit of 1000; 200 more pass it.
  jest.advanceTimersByTime(900);
  expect(seen).toEqual([true]);
  jest.advanceTimersByTime(200);
  expect(seen).toEqual([true, false, 'task']);

  motion.afterInteractions(() => seen.push('at rest'));
  jest.advanceTimersByTime(0);
  expect(seen.at(-1)).toBe('at rest');
});
