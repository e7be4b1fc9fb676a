/*
 * Links a screen's scrolling to its header through one shared value. The scroll handler writes the
 * offset into it, and an effect puts the value itself among the route's parameters.
 */
import { CommonActions } from '@react-navigation/native';
import { type ComponentType, useEffect } from 'react';
import type { ScrollViewProps } from 'react-native';

import type { ScreenNavigation } from '@/navigation/types';
import { type SharedValue, useAnimatedScrollHandler, useSharedValue } from '@/platform/animation';

interface Given {
  navigation: ScreenNavigation;
  route: { key: string };
}

/**
 * The screen must attach `onScroll` to its scrolling view, or `scrollY` stays at 0.
 */
interface Scroll {
  scrollY: SharedValue<number>;
  onScroll: ScrollViewProps['onScroll'];
}

/** Gives a screen the scroll offset of its content, which a header finds among the route's parameters. */
export function withScrollTitle<P extends Given>(Screen: ComponentType<P & Scroll>): ComponentType<P> {
  return function WithScrollTitle(props: P) {
    const { navigation, route } = props;
    const scrollY = useSharedValue(0);
    const onScroll = useAnimatedScrollHandler(event => {
      scrollY.set(event.contentOffset.y);
    });
    // The parameter is the shared object, not a number, so scrolling needs no further dispatch.
    // `source` names the route to change; without it the parameters would go to the focused one.
    useEffect(() => {
      navigation.dispatch({ ...CommonActions.setParams({ scrollY }), source: route.key });
    }, [navigation, route.key, scrollY]);
    return <Screen {...props} scrollY={scrollY} onScroll={onScroll} />;
  };
}
