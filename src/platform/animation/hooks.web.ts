import { type RefObject, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, TextStyle, ViewStyle } from 'react-native';

import { onFrame } from './animations.web';
import { elementOf, ScrollHandler } from './components.web';
import { LiveStyle } from './LiveStyle.web';
import { Cell, DerivedCell, Reader, type SharedValue } from './values.web';

export function useSharedValue<T>(initial: T): SharedValue<T> {
  const [cell] = useState(() => new Cell(initial));
  useEffect(() => () => cell.cancel(), [cell]);
  return cell;
}

export const cancelAnimation = (value: SharedValue<number>): void => (value as Cell<number>).cancel();

/** Works on the values that its function reads, whichever they are. */
export function useDerivedValue<T>(compute: () => T): Readonly<SharedValue<T>> {
  const [cell] = useState(() => new DerivedCell(compute));
  useLayoutEffect(() => cell.follow(compute));
  useLayoutEffect(() => () => cell.end(), [cell]);
  return cell;
}

/** Tells of each new value of a calculation, the first one included. */
export function useAnimatedReaction<T>(read: () => T, react: (value: T, before: T | null) => void): void {
  const latest = useRef({ read, react });
  useLayoutEffect(() => {
    latest.current = { read, react };
  });
  useEffect(() => {
    let before: T | null = null;
    const look = () => {
      const value = reader.read(latest.current.read);
      if (Object.is(value, before)) return;
      const last = before;
      before = value;
      latest.current.react(value, last);
    };
    const reader = new Reader(look);
    look();
    return () => reader.end();
  }, []);
}

/** A style for the components of `Animated`. */
export function useAnimatedStyle<S extends ViewStyle | TextStyle>(compute: () => S): S {
  const [style] = useState(() => new LiveStyle(compute as () => Record<string, unknown>));
  useLayoutEffect(() => style.follow(compute as () => Record<string, unknown>));
  useLayoutEffect(() => () => style.end(), [style]);
  return style as unknown as S;
}

type OnScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

export function useAnimatedScrollHandler(run: (event: NativeScrollEvent) => void): OnScroll {
  const [handler] = useState(() => new ScrollHandler(run));
  useLayoutEffect(() => handler.follow(run));
  return handler as unknown as OnScroll;
}

export const useAnimatedRef = <T>(): RefObject<T | null> => useRef<T>(null);

/** How far the list has been scrolled down, in points. */
export function useScrollOffset(list: RefObject<unknown> | null): SharedValue<number> {
  const offset = useSharedValue(0);
  useEffect(() => {
    const element = elementOf(list?.current);
    const follow = () => offset.set(element?.scrollTop ?? 0);
    element?.addEventListener('scroll', follow);
    return () => element?.removeEventListener('scroll', follow);
  }, [list, offset]);
  return offset;
}

export function scrollTo(list: RefObject<unknown>, x: number, y: number, isAnimated: boolean): void {
  // The toolkit gives its lists a `scrollTo` of another form.
  elementOf(list.current)?.scroll({ left: x, top: y, behavior: isAnimated ? 'smooth' : 'instant' });
}

/** Runs before each frame while it is active. */
export function useFrameCallback(run: () => void, isActive = true) {
  const latest = useRef(run);
  useLayoutEffect(() => {
    latest.current = run;
  });
  const frames = useMemo(() => {
    let leave: (() => void) | undefined;
    return {
      setActive(next: boolean) {
        leave?.();
        leave = next ? onFrame(() => latest.current()) : undefined;
      },
    };
  }, []);
  useEffect(() => {
    frames.setActive(isActive);
    return () => frames.setActive(false);
  }, [frames, isActive]);
  return frames;
}

/** Animations and the app share one thread in a browser; the call still comes after the frame's own work. */
export const scheduleOnRN = <A extends unknown[]>(run: (...values: A) => void, ...values: A): void =>
  void Promise.resolve().then(() => run(...values));
