/*
 * Lets live styles change what is on screen without a React render. While rendering, the wrapper
 * puts the present values of each `LiveStyle` in its place and collects the style itself; a layout
 * effect then listens to the collected ones. A change is written straight to the DOM element, or
 * leads to a new render where that isn't possible. Scroll handlers are objects in the place of
 * `onScroll` and are unwrapped before the real component gets its props.
 */
import { type ElementType, type Ref, useCallback, useLayoutEffect, useReducer, useRef } from 'react';
import { FlatList, type NativeScrollEvent, ScrollView, Text, View } from 'react-native';
import createReactDOMStyle from 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle';
import preprocess from 'react-native-web/dist/exports/StyleSheet/preprocess';

import { LiveStyle } from './LiveStyle.web';

/** Stands where a component's own `onScroll` would: a screen can tell them apart. */
export class ScrollHandler {
  constructor(private run: (event: NativeScrollEvent) => void) {}

  /**
   * Swaps the function behind `onScroll`, which itself stays the same, so a new callback needs no
   * new prop.
   */
  follow(run: (event: NativeScrollEvent) => void): void {
    this.run = run;
  }

  readonly onScroll = ({ nativeEvent }: { nativeEvent: NativeScrollEvent }) => this.run(nativeEvent);
}

interface Scrollable {
  getScrollableNode?(): unknown;
}

/**
 * Takes a DOM element or an instance with `getScrollableNode`; null and whatever leads to no
 * element give undefined.
 */
export const elementOf = (drawn: unknown): HTMLElement | undefined => {
  const element = drawn instanceof HTMLElement ? drawn : (drawn as Scrollable | null)?.getScrollableNode?.();
  return element instanceof HTMLElement ? element : undefined;
};

/** The live styles within a style are collected, and their present values take their places. */
function drawnNow(style: unknown, found: LiveStyle[]): unknown {
  if (Array.isArray(style)) return style.map(each => drawnNow(each, found));
  if (!(style instanceof LiveStyle)) return style;
  found.push(style);
  return style.values;
}

interface Props {
  ref?: Ref<unknown>;
  style?: unknown;
  onScroll?: unknown;
}

/** The component, taking live styles and scroll handlers too. */
export function createAnimatedComponent<C extends ElementType>(Component: C): C {
  const Drawn: ElementType = Component;
  function AnimatedComponent({ ref, style, onScroll, ...rest }: Props) {
    const [, drawAgain] = useReducer((turn: number) => turn + 1, 0);
    const drawn = useRef<unknown>(null);
    // Keeps the instance for the style listeners and hands it on to the caller's ref. What a
    // function ref returns goes back to React, which may take it as a cleanup.
    const keep = useCallback(
      (next: unknown) => {
        drawn.current = next;
        if (typeof ref === 'function') return ref(next);
        if (ref) ref.current = next;
        return undefined;
      },
      [ref],
    );
    const live: LiveStyle[] = [];
    const current = drawnNow(style, live);
    // Without a dependency list on purpose: `live` is built anew by each render, so the listeners
    // must be too.
    useLayoutEffect(() => {
      if (live.length === 0) return undefined;
      const ends = live.map(each =>
        each.onChange((values, hasSameNames) => {
          const element = elementOf(drawn.current);
          // Assigning overwrites properties but can't remove vanished ones, so other names need a
          // full render.
          if (element && hasSameNames)
            Object.assign(element.style, createReactDOMStyle(preprocess(values), true));
          else drawAgain();
        }),
      );
      return () => {
        for (const end of ends) end();
      };
    });
    const scrolled = onScroll instanceof ScrollHandler ? onScroll.onScroll : onScroll;
    return <Drawn {...rest} {...(scrolled ? { onScroll: scrolled } : {})} style={current} ref={keep} />;
  }
  return AnimatedComponent as unknown as C;
}

export const Animated = {
  View: createAnimatedComponent(View),
  Text: createAnimatedComponent(Text),
  ScrollView: createAnimatedComponent(ScrollView),
  FlatList: createAnimatedComponent(FlatList),
  createAnimatedComponent,
};
