/*
 * Checks on fake timers when grey bars give way to their children and when delayed content
 * appears. The tests look for the same word on the screen, and time passes inside `act`, so that
 * React has rendered before they look again.
 */
import { act, screen } from '@testing-library/react';
import { Text, View } from 'react-native';

import { renderInApp } from '@/testing/renderInApp';

import { AppDelayedRendering } from './AppDelayedRendering';
import { Placeholder, PlaceholderContainer } from './Placeholder';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const words = <Text>Words</Text>;
const isShown = () => Boolean(screen.queryByText('Words'));
/**
 * The async form also lets promise callbacks run, so `pass(0)` is enough for a loader to settle.
 */
const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

test.each([
  ['loaded', () => Promise.resolve(), true, true],
  ['failed to load', () => Promise.reject(new Error('offline')), true, true],
  ['loaded, unless they are to stay', () => Promise.resolve(), false, false],
])('grey bars give way once their content has %s', async (_, loader, replace, isReplaced) => {
  renderInApp(
    <PlaceholderContainer animatedComponent={<View />} loader={loader} replace={replace}>
      <Placeholder>{words}</Placeholder>
    </PlaceholderContainer>,
  );
  // The loader has started, but its callbacks have not run yet.
  expect(isShown()).toBe(false);
  await pass(0);
  expect(isShown()).toBe(isReplaced);
});

test('heavy content waits, and stays once it is there', async () => {
  const { rerender } = renderInApp(<AppDelayedRendering loaderDelay={400}>{words}</AppDelayedRendering>);
  await pass(390);
  expect(isShown()).toBe(false);
  // 390 + 20 = 410 ms, just past the delay of 400.
  await pass(20);
  expect(isShown()).toBe(true);
  // A longer delay must not hide content that is already there.
  rerender(<AppDelayedRendering loaderDelay={900}>{words}</AppDelayedRendering>);
  expect(isShown()).toBe(true);
});
