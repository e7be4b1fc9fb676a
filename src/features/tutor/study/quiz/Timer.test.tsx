/*
 * Runs a one-minute timer through its handle, once visible and once hidden, and checks that hiding
 * changes what is drawn but not when time runs out.
 */
import { act, screen } from '@testing-library/react';
import { createRef } from 'react';

import { initI18n } from '@/config/languages/i18n';
import { renderInApp } from '@/testing/renderInApp';

import { Timer, type TimerHandle } from './Timer';

beforeAll(() => initI18n('en'));
// The fake clock moves `Date.now()` along with the intervals, and the timer needs both.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * `act` lets React apply the state changes of the ticks before the next check.
 */
const pass = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));

test.each([false, true])('time runs out once, unless it is stopped; hidden: %s', hide => {
  const timer = createRef<TimerHandle>();
  const onTimeOut = jest.fn();
  renderInApp(<Timer ref={timer} time="1" type="minutes" hide={hide} onTimeOut={onTimeOut} />);
  const shown = () => screen.queryByRole('timer')?.getAttribute('aria-label');
  act(() => timer.current?.startTimer());
  pass(20);
  expect(shown()).toBe(hide ? undefined : 'Time: 00m 40 s');
  act(() => timer.current?.stopTimer());
  pass(60);
  expect(onTimeOut).not.toHaveBeenCalled();
  expect(shown()).toBe(hide ? undefined : 'Time: 01m 00 s');

  // 120 seconds are twice the limit, so a second call would show up here.
  act(() => timer.current?.startTimer());
  pass(120);
  expect(onTimeOut).toHaveBeenCalledTimes(1);
  expect(shown()).toBe(hide ? undefined : 'Time: EXPIRED');
});
