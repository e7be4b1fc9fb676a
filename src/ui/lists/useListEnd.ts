import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent } from 'react-native';

import { useEffectEvent } from '@/platform/useEffectEvent';

interface List {
  rows: number;
  isBusy: boolean;
  hasMore: boolean;
  onEndReached?: ((info: { distanceFromEnd: number }) => void) | null;
  onContentSizeChange?(width: number, height: number): void;
  onLayout?(event: LayoutChangeEvent): void;
}

const drawingTime = 100; // ms in which the next rows of a page find their place
const mostTries = 3; // without a new row: a site may send the same page for ever

/**
 * A list tells its end once for each height, perhaps while nobody can ask for more, and one that fits its screen is never
 * scrolled to its end. So whenever it comes to rest at its end, the next page is asked for.
 */
export function useListEnd({ rows, isBusy, hasMore, ...list }: List) {
  const askForMore = useEffectEvent((distanceFromEnd: number) => list.onEndReached?.({ distanceFromEnd }));
  const heights = useRef({ screen: 0, content: 0, ended: -1 });
  const tried = useRef({ rows, times: 0 });

  useEffect(() => {
    if (isBusy || !hasMore) return undefined;
    let [height, calm] = [-1, 0];
    const timer = setInterval(() => {
      const { screen, content, ended } = heights.current;
      // Rows are drawn a few at a time: until the last has its place, a long page looks like one that fits.
      calm = content === height ? calm + 1 : 0;
      height = content;
      if (calm < 2) return;
      clearInterval(timer);
      const isAtEnd = screen > 0 && (content <= screen || content === ended);
      const times = tried.current.rows === rows ? tried.current.times : 0;
      if (!isAtEnd || times >= mostTries) return;
      tried.current = { rows, times: times + 1 };
      askForMore(Math.max(0, content - screen));
    }, drawingTime);
    return () => clearInterval(timer);
  }, [rows, isBusy, hasMore]);

  return {
    onEndReached: list.onEndReached
      ? (info: { distanceFromEnd: number }) => {
          heights.current.ended = heights.current.content;
          list.onEndReached?.(info);
        }
      : undefined,
    onContentSizeChange(width: number, height: number) {
      heights.current.content = height;
      list.onContentSizeChange?.(width, height);
    },
    onLayout(event: LayoutChangeEvent) {
      heights.current.screen = event.nativeEvent.layout.height;
      list.onLayout?.(event);
    },
  };
}
