import { useCallback, useMemo } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

import {
  scheduleOnRN,
  scrollTo,
  type SharedValue,
  useAnimatedRef,
  useFrameCallback,
  useScrollOffset,
  useSharedValue,
} from '@/platform/animation';

import { type Heights, orderAround, topOf } from './sortedRows';

/** What the rows and the finger share. Rows lie where `order` says, whatever has been drawn by then. */
export interface Sorting {
  order: SharedValue<readonly string[]>;
  heights: SharedValue<Heights>;
  scroll: SharedValue<number>;
  active: SharedValue<string | null>; // the row in the finger's hold
  isHeld: SharedValue<boolean>; // false once it only glides to its place
  finger: SharedValue<number>; // top of that row, from the top of what is visible
  activeTop: SharedValue<number>; // the same, from the first row's top
}

const edge = 40; // points in which the list scrolls on by itself
const scrollStep = 6; // points a frame

/** Keeps the held row at the finger, the others in order around it, and scrolls at the edges. */
export function useSorting(
  ids: readonly string[],
  mayScroll: boolean,
  onMove: (order: readonly string[]) => void,
) {
  const list = useAnimatedRef<ScrollView>();
  const scroll = useScrollOffset(mayScroll ? list : null);
  const order = useSharedValue(ids);
  const heights = useSharedValue<Heights>({});
  const active = useSharedValue<string | null>(null);
  const isHeld = useSharedValue(false);
  const finger = useSharedValue(0);
  const activeTop = useSharedValue(0);
  const visible = useSharedValue(0); // height of the list on the screen
  const content = useSharedValue(0); // height of all that it holds
  const rowsTop = useSharedValue(0); // height of what stands above the rows

  const follow = useCallback(() => {
    'worklet';
    const id = active.get();
    if (id === null || !isHeld.get()) return;
    const height = heights.get()[id] ?? 0;
    const header = mayScroll ? rowsTop.get() : 0;
    const room = mayScroll ? visible.get() : topOf('', order.get(), heights.get());
    const top = Math.min(Math.max(0, header + finger.get()), room - height);
    activeTop.set(top - header + scroll.get());
    const next = orderAround(id, activeTop.get(), order.get(), heights.get());
    if (next !== order.get()) {
      order.set(next);
      scheduleOnRN(onMove, next);
    }
    if (!mayScroll) return;
    const step = top < edge ? -scrollStep : top + height > room - edge ? scrollStep : 0;
    const offset = Math.min(Math.max(0, scroll.get() + step), Math.max(0, content.get() - room));
    if (offset !== scroll.get()) scrollTo(list, 0, offset, false);
  }, [
    list,
    scroll,
    order,
    heights,
    active,
    isHeld,
    finger,
    activeTop,
    visible,
    content,
    rowsTop,
    mayScroll,
    onMove,
  ]);
  const frames = useFrameCallback(follow, false);

  const sorting = useMemo<Sorting>(
    () => ({ order, heights, scroll, active, isHeld, finger, activeTop }),
    [order, heights, scroll, active, isHeld, finger, activeTop],
  );
  const measuring = useMemo(
    () => ({
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => visible.set(nativeEvent.layout.height),
      onContentSizeChange: (_width: number, height: number) => content.set(height),
      onHeaderLayout: ({ nativeEvent }: LayoutChangeEvent) => rowsTop.set(nativeEvent.layout.height),
    }),
    [visible, content, rowsTop],
  );
  return { list, sorting, frames, measuring };
}
