/*
 * Runs the hook without a list, handing it layout heights by hand and letting fake timers carry it
 * to rest. A screen of 900 is held against content of several heights, and what counts is how
 * often the next page is asked for. The mock plays the owner's `onEndReached`, so both the list's
 * own call and the hook's later one land on it.
 */
import { act, renderHook } from '@testing-library/react';
import type { LayoutChangeEvent } from 'react-native';

import { useListEnd } from './useListEnd';

const screen = { nativeEvent: { layout: { height: 900 } } } as LayoutChangeEvent;

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test.each<[what: string, content: number, isTold: boolean, hasMore: boolean, asked: number]>([
  ['fits the screen', 700, false, true, 1],
  ['is longer than the screen', 1500, false, true, 0],
  ['has told its end while nobody could ask', 1500, true, true, 1],
  ['is complete', 700, true, false, 0],
])('after its first page a list that %s', (_what, content, isTold, hasMore, asked) => {
  const ask = jest.fn();
  const { result, rerender } = renderHook(
    (list: { isBusy: boolean }) => useListEnd({ rows: 10, hasMore, ...list, onEndReached: ask }),
    { initialProps: { isBusy: true } },
  );
  result.current.onLayout(screen);
  result.current.onContentSizeChange(400, content);
  // Records 1500 as the height whose end was told, and also reaches `ask`, so the mock is cleared
  // before counting.
  if (isTold) result.current.onEndReached?.({ distanceFromEnd: 0 });
  ask.mockClear();
  rerender({ isBusy: false });
  act(() => jest.runAllTimers());
  expect(ask).toHaveBeenCalledTimes(asked);
});

test('a site that sends the same page for ever is left in peace', () => {
  const ask = jest.fn();
  const { result, rerender } = renderHook(
    (list: { isBusy: boolean }) => useListEnd({ rows: 10, hasMore: true, ...list, onEndReached: ask }),
    { initialProps: { isBusy: true } },
  );
  result.current.onLayout(screen);
  // The row count stays at 10, so of ten rests only the first three ask.
  for (let time = 0; time < 10; time += 1) {
    rerender({ isBusy: false });
    act(() => jest.runAllTimers());
    rerender({ isBusy: true });
  }
  expect(ask).toHaveBeenCalledTimes(3);
});

test('a long page whose rows are still being drawn is no short one', () => {
  const ask = jest.fn();
  const { result } = renderHook(() =>
    useListEnd({ rows: 10, isBusy: false, hasMore: true, onEndReached: ask }),
  );
  result.current.onLayout(screen);
  // Each height lasts two ticks of 100 ms, one short of rest: the first tick notes the height, and
  // two equal ones must follow.
  for (const content of [300, 700, 1500]) {
    result.current.onContentSizeChange(400, content);
    act(() => jest.advanceTimersByTime(200));
  }
  act(() => jest.runAllTimers());
  expect(ask).not.toHaveBeenCalled();
});
