import { Children, useImperativeHandle, useRef, useState } from 'react';
import { I18nManager, type NativeScrollEvent, Platform, ScrollView, View } from 'react-native';

import type { PagerProps } from './types';

/** The native pager can't show its neighbours. */
export function PeekingPager(props: PagerProps & { peek: number }) {
  const { ref, peek, initialPage = 0, scrollEnabled = true, onPageSelected, style, children } = props;
  const list = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const pages = Children.toArray(children);
  const step = width - 2 * peek;
  // Offsets count from the left edge, pages from where reading starts.
  const offsetOf = (index: number) => (I18nManager.isRTL ? pages.length - 1 - index : index) * step;

  // Only where a list begins iPhones count from where reading starts, too.
  const beginning = Platform.OS === 'ios' ? initialPage * step : offsetOf(initialPage);

  const select = (position: number) => onPageSelected?.({ nativeEvent: { position } });
  const turn = (index: number, animated: boolean) => {
    if (!pages[index]) return;
    list.current?.scrollTo({ x: offsetOf(index), animated });
    select(index);
  };
  useImperativeHandle(ref, () => ({
    setPage: index => turn(index, true),
    setPageWithoutAnimation: index => turn(index, false),
  }));
  const settle = ({ nativeEvent }: { nativeEvent: NativeScrollEvent }) => {
    const index = Math.round(nativeEvent.contentOffset.x / step);
    select(I18nManager.isRTL ? pages.length - 1 - index : index);
  };

  return (
    <View style={style} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {width > 0 ? (
        <ScrollView
          ref={list}
          horizontal
          scrollEnabled={scrollEnabled}
          showsHorizontalScrollIndicator={false}
          decelerationRate="fast"
          snapToInterval={step}
          contentOffset={{ x: beginning, y: 0 }}
          contentContainerStyle={{ paddingHorizontal: peek }}
          onMomentumScrollEnd={settle}
        >
          {pages.map((page, at) => (
            <View key={at} style={{ width: step }}>
              {page}
            </View>
          ))}
        </ScrollView>
      ) : null}
    </View>
  );
}
