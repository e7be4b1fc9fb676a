import { type Ref, useCallback } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewProps,
  type ViewStyle,
} from 'react-native';

import { device } from '@/platform/device';

interface ScrollTarget {
  x?: number;
  y?: number;
  animated?: boolean;
}
type ScrollNode = Omit<ScrollView, 'scrollTo'> & { scrollTo(to?: ScrollTarget): void };

/** iOS counts from below the inset: the content rests at minus its height. */
const below = (event: NativeSyntheticEvent<NativeScrollEvent>, inset: number) => {
  const { contentOffset, contentSize, layoutMeasurement } = event.nativeEvent;
  const { x, y } = contentOffset;
  return {
    ...event,
    nativeEvent: { contentOffset: { x, y: y - inset }, contentSize, layoutMeasurement },
  } as NativeSyntheticEvent<NativeScrollEvent>;
};

/**
 * Keeps the browser from moving a list when its content changes. It would follow a row that was in view: when a refresh cuts
 * the list to its first page, it would stand at the end, and load page after page.
 */
const steady = { overflowAnchor: 'none' } as ViewStyle;

/** The browser's scroll view knows no insets. Posing as an iPhone it leaves the room as a margin. */
export function InsetScrollView({ ref, ...props }: ScrollViewProps & { ref?: Ref<ScrollView> }) {
  const inset = (device.os === 'ios' && !props.horizontal && props.contentInset?.top) || 0;
  const attach = useCallback(
    (node: ScrollNode | null) => {
      if (node && inset) {
        const { scrollTo } = node;
        node.scrollTo = to => scrollTo({ ...to, y: (to?.y ?? 0) + inset });
      }
      if (typeof ref === 'function') return ref(node);
      if (ref) ref.current = node;
      return undefined;
    },
    [ref, inset],
  );
  const style = [props.style, !props.maintainVisibleContentPosition && steady];
  if (!inset) return <ScrollView {...props} ref={ref} style={style} />;
  return (
    <ScrollView
      {...props}
      ref={attach}
      style={style}
      contentContainerStyle={[props.contentContainerStyle, { marginTop: inset }]}
      onScroll={event => props.onScroll?.(below(event, inset))}
    />
  );
}
