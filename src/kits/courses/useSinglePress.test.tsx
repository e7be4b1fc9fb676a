/*
 * Plays two quick presses under fake timers, with a redraw between them, to check which ones
 * count.
 */
import { renderHook } from '@testing-library/react';

import { useSinglePress } from './useSinglePress';

test('the second of two quick presses skips no question, however long the next one takes to draw', () => {
  jest.useFakeTimers();
  const reached: number[] = [];
  const first: { question: number; answer?: string } = { question: 0 };
  const { result, rerender } = renderHook(
    ({ question, answer }: typeof first) => useSinglePress(question, answer),
    { initialProps: first },
  );
  // Reads the current handler at each press, as a redrawn button would. The first press(2) comes 0
  // ms after question 1 appears.
  const press = (next: number) => result.current(() => reached.push(next))();
  press(1);
  jest.advanceTimersByTime(2000);
  rerender({ question: 1 });
  press(2);
  expect(reached).toEqual([1]);
  rerender({ question: 1, answer: 'Beeswax' });
  press(2);
  expect(reached).toEqual([1, 2]);
});
