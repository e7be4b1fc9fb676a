import { type ComponentType, type ReactElement, Suspense, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';

import { baseRouteName } from '../../routeNames';
import type { Screen } from '../../screenRegistry';
import { getBottomTabBarMaxHeight } from '../../tabBarHeight';
import { ContentUnavailableScreen } from './ContentUnavailableScreen';

type Callback = () => void;

interface KitNavigation {
  isFocused(): boolean;
  addListener(event: 'focus' | 'blur', listener: () => void): () => void;
}

interface Props {
  navigation: KitNavigation;
  route: { name: string; params?: object };
}

/** What a screen's navigation object offers beside the kit's own. */
export interface ActiveNavigation {
  onStartCallback(callback: Callback | undefined, skipsThisVisit?: boolean): void;
  onStopCallback(callback: Callback | undefined): void;
  isActive: boolean;
}

/** Calls back when the screen becomes visible and when it is hidden; not when it goes for good. */
function useVisits(navigation: KitNavigation) {
  const [isFocused, setFocused] = useState(() => navigation.isFocused());
  const state = useRef<{ visit?: Callback; leave?: Callback; isVisited: boolean; isLeft: boolean }>({
    isVisited: false,
    isLeft: false,
  });
  useEffect(() => {
    const stops = [
      navigation.addListener('focus', () => {
        const { current } = state;
        setFocused(true);
        if (!current.visit || current.isVisited) return;
        Object.assign(current, { isVisited: true, isLeft: false });
        current.visit();
      }),
      navigation.addListener('blur', () => {
        const { current } = state;
        setFocused(false);
        if (current.leave) current.leave();
        Object.assign(current, { isLeft: Boolean(current.leave), isVisited: false });
      }),
    ];
    return () => stops.forEach(stop => stop());
  }, [navigation]);
  const registration = useMemo(
    () => ({
      onStartCallback(callback: Callback | undefined, skipsThisVisit?: boolean) {
        const { current } = state;
        current.visit = callback;
        if (current.isVisited || skipsThisVisit || !navigation.isFocused()) return;
        current.isVisited = true;
        callback?.();
      },
      onStopCallback(callback: Callback | undefined) {
        const { current } = state;
        current.leave = callback;
        if (!current.isVisited || current.isLeft || navigation.isFocused()) return;
        current.isLeft = true;
        callback?.();
      },
    }),
    [navigation],
  );
  return { isFocused, registration };
}

function bottomSpace(routeName: string, keepsTabBarSpace: boolean): number {
  const { screensWithoutTabBar, bottomTabBar } = getExternalCodeSetup().navigationApi;
  const hasTabBar = !screensWithoutTabBar.includes(baseRouteName(routeName)) && !bottomTabBar;
  return keepsTabBarSpace && hasTabBar && device.os === 'ios' ? getBottomTabBarMaxHeight() : 0;
}

/** A screen that knows when it is seen, and rests while it isn't. */
export function withActiveCallBacks(
  screen?: Screen,
  keepsTabBarSpace = false,
  backgroundColor?: string,
): Screen {
  const Inner = (screen ?? ContentUnavailableScreen) as unknown as ComponentType<Record<string, unknown>>;
  function ActiveScreen(props: Props) {
    const { navigation, route } = props;
    const { isFocused, registration } = useVisits(navigation);
    const last = useRef<{ element: ReactElement; params?: object; isFocused: boolean }>(undefined);
    const extended = useMemo(
      () => Object.assign(Object.create(navigation) as object, registration, { isActive: isFocused }),
      [navigation, registration, isFocused],
    );
    const isResting =
      last.current && !isFocused && !last.current.isFocused && last.current.params === route.params;
    if (!isResting)
      last.current = {
        element: <Inner {...props} navigation={extended} />,
        params: route.params,
        isFocused,
      };
    return (
      <View
        style={[styles.screen, { backgroundColor, paddingBottom: bottomSpace(route.name, keepsTabBarSpace) }]}
      >
        <Suspense fallback={null}>{last.current?.element}</Suspense>
      </View>
    );
  }
  ActiveScreen.displayName = `withActiveCallBacks(${Inner.displayName ?? (Inner.name || 'Component')})`;
  return ActiveScreen as unknown as Screen;
}

export const screensWithActiveCallBacks = (
  routes: RouteMap,
  keepsTabBarSpace?: boolean,
  backgroundColor?: string,
): RouteMap =>
  Object.fromEntries(
    Object.entries(routes).map(([name, entry]) => [
      name,
      {
        ...entry,
        options: (entry.screen as { options?: unknown }).options,
        screen: withActiveCallBacks(entry.screen, keepsTabBarSpace, backgroundColor),
      },
    ]),
  );

const styles = StyleSheet.create({ screen: { flex: 1 } });
