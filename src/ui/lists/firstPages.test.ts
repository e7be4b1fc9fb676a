/*
 * Checks with fake timers when a task given to afterFirstPages runs: after the last busy list has
 * ended, after a time limit, or not at all once cancelled.
 */
import { afterFirstPages, firstPages } from './firstPages';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what nobody looks for waits until all lists have their first rows, but not for ever', () => {
  const task = jest.fn();
  const endings = [firstPages.begin(), firstPages.begin()];
  afterFirstPages(task);
  const dropped = jest.fn();
  afterFirstPages(dropped)();
  jest.advanceTimersByTime(300);
  endings[0]?.();
  jest.advanceTimersByTime(300);
  expect(task).not.toHaveBeenCalled();
  endings[1]?.();
  jest.advanceTimersByTime(100);
  expect(task).toHaveBeenCalledTimes(1);

  const later = jest.fn();
  // Nobody ends this one, so only the time limit can let the task run.
  firstPages.begin();
  afterFirstPages(later);
  jest.advanceTimersByTime(2000);
  expect(later).toHaveBeenCalledTimes(1);
  expect(dropped).not.toHaveBeenCalled();
});
