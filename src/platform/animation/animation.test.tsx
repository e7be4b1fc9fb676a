/*
 * Checks the animations as plain functions of time, then the interpolations, then a rendered box
 * under fake timers. The box shows that shared values move its style without a new render, and
 * that the end callback tells an arrival from a stop.
 */
import { act, render, screen } from '@testing-library/react';
import { useEffect } from 'react';

import { type Animation, withSpring } from './animations.web';
import {
  Animated,
  Easing,
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from './index.web';

const linear = { duration: 100, easing: Easing.linear };
/**
 * The animation functions are typed as returning numbers but return an Animation, hence the cast.
 * Once the duration is reached, end counts instead of at.
 */
const wayOf = (animation: number, start: number) => {
  const way = (animation as unknown as Animation).leaveFrom(start);
  return [0, 50, 100, 150, 250].map(time => (time < way.duration ? way.at(time) : way.end));
};

// In the sequence, 150 ms is halfway through the second step, from 10 to 4, which gives 7. There
// and back once, 150 ms is 50 ms into the reversed turn and gives 5, and 250 ms lies past the 200
// ms and gives the start, 0.
test.each([
  ['timing', withTiming(10, linear), [0, 5, 10, 10, 10]],
  ['after a delay', withDelay(100, withTiming(10, linear)), [0, 0, 0, 5, 10]],
  ['one after the other', withSequence(withTiming(10, linear), withTiming(4, linear)), [0, 5, 10, 7, 4]],
  ['for ever', withRepeat(withTiming(10, linear), -1), [0, 5, 0, 5, 5]],
  ['there and back, for ever', withRepeat(withTiming(10, linear), -1, true), [0, 5, 10, 5, 5]],
  ['there and back, once', withRepeat(withTiming(10, linear), 2, true), [0, 5, 10, 5, 0]],
])('%s', (_name, animation, expected) => expect(wayOf(animation, 0)).toEqual(expected));

test('a spring comes to rest without swinging over', () => {
  const way = wayOf(withSpring(10), 0);
  expect(way).toEqual(way.toSorted((a, b) => a - b));
  // 250 ms is before the spring's 600, so the curve itself is read, at about 9.89.
  expect(way.at(-1)).toBeLessThan(10);
});

test('numbers and colours between stops', () => {
  // Outside the stops the nearest slope goes on: 30 lies 10 past the last stop, which gives -100.
  // With 'clamp' it stays at 0.
  expect([-5, 0, 5, 15, 30].map(value => interpolate(value, [0, 10, 20], [0, 100, 0]))).toEqual([
    -50, 0, 50, 50, -100,
  ]);
  expect(interpolate(30, [0, 10, 20], [0, 100, 0], 'clamp')).toBe(0);
  expect(interpolateColor(0.5, [0, 1], ['#000000', 'rgba(200, 100, 50, 0)'])).toBe(
    'rgba(100, 50, 25, 0.500)',
  );
});

describe('a box that follows a value', () => {
  let scroll: SharedValue<number>;
  let drawn = 0;
  const ended = jest.fn();

  function Box({ width = 10 }: { width?: number }) {
    const value = useSharedValue(0);
    useEffect(() => {
      scroll = value;
    }, [value]);
    const isAway = useDerivedValue(() => value.get() > 50);
    const moving = useAnimatedStyle(() => ({
      opacity: withTiming(isAway.get() ? 0 : 1, linear),
      width,
      transform: [{ translateY: -value.get() }],
    }));
    drawn += 1;
    return <Animated.View testID="box" style={[{ opacity: 0.3 }, moving]} />;
  }
  const style = () => screen.getByTestId('box').style;
  const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

  beforeEach(() => {
    jest.useFakeTimers();
    drawn = 0;
  });
  afterEach(() => jest.useRealTimers());

  test('moves without being drawn again, and keeps its place when it is', async () => {
    const { rerender } = render(<Box />);
    expect([style().opacity, style().transform]).toEqual(['1', 'translateY(0px)']);

    // 60 is above 50, so the opacity starts to fade while the transform, not animated, jumps.
    scroll.set(60);
    await pass(50);
    expect(style().transform).toBe('translateY(-60px)');
    expect(Number(style().opacity)).toBeGreaterThan(0.2);
    expect(Number(style().opacity)).toBeLessThan(0.8);
    expect(drawn).toBe(1);

    // The new style asks for opacity 0 again, so the fade goes on and is over after 100 ms more.
    rerender(<Box width={20} />);
    await pass(100);
    expect([style().opacity, style().width, style().transform]).toEqual(['0', '20px', 'translateY(-60px)']);
  });

  test('an animation tells whether it arrived', async () => {
    const { unmount } = render(<Box />);
    scroll.set(withTiming(10, linear, ended));
    await pass(200);
    scroll.set(withTiming(20, linear, ended));
    scroll.set(30);
    scroll.set(withTiming(40, linear, ended));
    unmount();
    // In order: arrived, replaced by 30, stopped by the unmount.
    expect(ended.mock.calls).toEqual([[true], [false], [false]]);
  });
});
