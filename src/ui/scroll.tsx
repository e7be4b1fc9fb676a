import { type ComponentType, useState } from 'react';
import type { ScrollViewProps } from 'react-native';

import {
  type SharedValue,
  useAnimatedScrollHandler,
  useDerivedValue,
  useSharedValue,
} from '@/platform/animation';
import { device } from '@/platform/device';

export const SCROLL_RANGE = 40; // points: a large title moves one for one with the content
export const INITIAL_HEADER_SCROLL = 0; // the header is fully open

export interface AnimatedScroll {
  adjustedScroll: SharedValue<number>; // 0 at rest
  onScroll: ScrollViewProps['onScroll'];
}

interface Options {
  adjustedScrollInitalValue?: number | (() => number); // height of the inset above the content; iOS only
  restScroll?: number; // before the first scroll event
}

/** Gives a screen the scroll offset of its content, for a header that follows it. */
export const withAnimatedhandler =
  ({ adjustedScrollInitalValue = 0, restScroll = 0 }: Options = {}) =>
  <P extends object>(Screen: ComponentType<P & AnimatedScroll>): ComponentType<P> =>
    function WithAnimatedHandler(props: P) {
      const [inset] = useState(adjustedScrollInitalValue);
      const start = device.os === 'ios' ? inset : 0;
      const scroll = useSharedValue<number | null>(null);
      const adjustedScroll = useDerivedValue(() =>
        scroll.value === null ? restScroll : scroll.value + start,
      );
      const onScroll = useAnimatedScrollHandler(event => {
        scroll.set(event.contentOffset.y);
      });
      return <Screen {...props} adjustedScroll={adjustedScroll} onScroll={onScroll} />;
    };
