import {
  type ComponentType,
  memo,
  Suspense,
  useEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { StyleSheet, View } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { useFocusReturn } from '@/platform/keyboard/useFocusReturn';
import { countContentDrops } from '@/store/keptContent';

import { baseRouteName } from '../../routeNames';
import { ScreenBoundary } from '../../ScreenBoundary';
import type { Screen } from '../../screenRegistry';
import { getBottomTabBarMaxHeight, hidesTabBar } from '../../tabBarHeight';
import { ContentUnavailableScreen } from './ContentUnavailableScreen';
import { RestingStore } from './RestingStore';
import { Visits } from './visits';

interface KitNavigation {
  isFocused(): boolean;
  addListener(event: 'focus' | 'blur', listener: () => void): () => void;
}

interface Props {
  navigation: KitNavigation;
  route: { name: string; params?: object };
}

/** What a screen's navigation object offers beside the kit's own. */
export interface ActiveNavigation extends Pick<Visits, 'onStartCallback' | 'onStopCallback'> {
  isActive: boolean;
}

function useFocus(navigation: KitNavigation): boolean {
  const subscribe = useMemo(
    () => (listener: () => void) => {
      const stops = [navigation.addListener('focus', listener), navigation.addListener('blur', listener)];
      return () => stops.forEach(stop => stop());
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, navigation.isFocused);
}

function useVisits(navigation: KitNavigation, isFocused: boolean): Visits {
  const [visits] = useState(() => new Visits(() => navigation.isFocused()));
  const before = useRef(isFocused);
  useEffect(() => {
    if (before.current === isFocused) return;
    before.current = isFocused;
    if (isFocused) visits.focus();
    else visits.blur();
  }, [visits, isFocused]);
  return visits;
}

/** Counts how often the screen was seen again after everything that it had drawn was dropped. */
function useRenewals(isFocused: boolean): number {
  const [last, setLast] = useState(() => ({ isFocused, drops: countContentDrops(), renewals: 0 }));
  if (last.isFocused !== isFocused) {
    const drops = countContentDrops();
    const isRenewed = isFocused && drops !== last.drops;
    setLast({ isFocused, drops, renewals: last.renewals + Number(isRenewed) });
  }
  return last.renewals;
}

function bottomSpace(routeName: string, keepsTabBarSpace: boolean): number {
  const { screensWithoutTabBar, bottomTabBar } = getExternalCodeSetup().navigationApi;
  const hasTabBar =
    !screensWithoutTabBar.includes(baseRouteName(routeName)) && !hidesTabBar(routeName) && !bottomTabBar;
  return keepsTabBarSpace && hasTabBar && device.os === 'ios' ? getBottomTabBarMaxHeight() : 0;
}

type InnerProps = Props & { navigation: ActiveNavigation };

/** A hidden screen draws again only for new parameters. */
const isAtRest = (before: InnerProps, now: InnerProps) =>
  !before.navigation.isActive && !now.navigation.isActive && before.route.params === now.route.params;

const active = new WeakSet<Screen>();

/** A screen that knows when it is seen, and rests while it isn't. Without a screen it tells so. */
export function withActiveCallBacks(
  screen: Screen = ContentUnavailableScreen,
  keepsTabBarSpace = false,
  backgroundColor?: string,
): Screen {
  if (active.has(screen) && !keepsTabBarSpace) return screen;
  const Inner = memo(screen as ComponentType<InnerProps>, isAtRest);
  function ActiveScreen(props: Props) {
    const { navigation, route } = props;
    const isFocused = useFocus(navigation);
    const visits = useVisits(navigation, isFocused);
    const renewals = useRenewals(isFocused);
    const extended = useMemo(() => {
      const { onStartCallback, onStopCallback } = visits;
      return { ...navigation, onStartCallback, onStopCallback, isActive: isFocused };
    }, [navigation, visits, isFocused]);
    const view = useRef<View>(null);
    useFocusReturn(view, isFocused);
    const paddingBottom = bottomSpace(route.name, keepsTabBarSpace);
    return (
      <View ref={view} style={[styles.screen, { backgroundColor, paddingBottom }]}>
        <RestingStore isAwake={isFocused}>
          <ScreenBoundary key={renewals}>
            <Suspense fallback={null}>
              <Inner {...props} navigation={extended} />
            </Suspense>
          </ScreenBoundary>
        </RestingStore>
      </View>
    );
  }
  ActiveScreen.displayName = `withActiveCallBacks(${screen.displayName ?? (screen.name || 'Component')})`;
  active.add(ActiveScreen);
  return ActiveScreen;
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
