import { useIsFocused } from '@react-navigation/native';
import { type ComponentType, memo, Suspense, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { getExternalCodeSetup } from '@/hooks/registry';
import { baseRouteName } from '@/navigation/routeNames';
import { ScreenBoundary } from '@/navigation/ScreenBoundary';
import type { Screen } from '@/navigation/screenRegistry';
import { getBottomTabBarMaxHeight, hidesTabBar, KeptForTabBar } from '@/navigation/tabBarHeight';
import { device } from '@/platform/device';
import { useFocusReturn } from '@/platform/keyboard/useFocusReturn';
import { lifecycle } from '@/platform/lifecycle';
import { countContentDrops } from '@/store/keptContent';
import { RenewTimes } from '@/ui/renewTimes';

import { ContentUnavailableScreen } from './ContentUnavailableScreen';
import { RestingStore } from './RestingStore';
import { Visits } from './visits';

interface KitNavigation {
  isFocused(): boolean;
}

interface Props {
  navigation: KitNavigation;
  route: { name: string; params?: object };
}

/** What a screen's navigation object offers beside the kit's own. */
export interface ActiveNavigation extends Pick<Visits, 'onStartCallback' | 'onStopCallback'> {
  isActive: boolean;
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

const readClock = () => Date.now();
const fresh = 60_000; // ms: so long no "5 minutes ago" is wrong

/**
 * Counts how often the screen was seen again after everything that it had drawn was dropped, and says when all of it
 * was last drawn with the time of day.
 */
function useRenewals(isFocused: boolean) {
  const [last, setLast] = useState(() => ({
    isFocused,
    drops: countContentDrops(),
    renewals: 0,
    drawnAt: readClock(),
  }));
  if (last.isFocused !== isFocused) {
    const drops = countContentDrops();
    const now = readClock();
    const isRenewed = isFocused && drops !== last.drops;
    const isOld = isFocused && now - last.drawnAt > fresh;
    setLast({
      isFocused,
      drops,
      renewals: last.renewals + Number(isRenewed),
      drawnAt: isOld ? now : last.drawnAt,
    });
  }
  // Rows whose records come again unchanged aren't drawn by a refresh.
  const renewTimes = useCallback(() => {
    const now = readClock();
    setLast(before => (now - before.drawnAt > fresh ? { ...before, drawnAt: now } : before));
  }, []);
  useEffect(
    () =>
      isFocused
        ? lifecycle.subscribe(state => {
            if (state === 'active') renewTimes();
          })
        : undefined,
    [isFocused, renewTimes],
  );
  return { ...last, renewTimes };
}

function bottomSpace(routeName: string, keepsTabBarSpace: boolean): number {
  const { screensWithoutTabBar, bottomTabBar } = getExternalCodeSetup().navigationApi;
  const hasTabBar =
    !screensWithoutTabBar.includes(baseRouteName(routeName)) && !hidesTabBar(routeName) && !bottomTabBar;
  return keepsTabBarSpace && hasTabBar && device.os === 'ios' ? getBottomTabBarMaxHeight() : 0;
}

type InnerProps = Props & { navigation: ActiveNavigation };
type VisitedProps = InnerProps & { isFocused: boolean };

/** A hidden screen draws again only for new parameters. */
const isAtRest = (before: VisitedProps, now: VisitedProps) =>
  !before.isFocused && !now.isFocused && before.route.params === now.route.params;

const active = new WeakSet<Screen>();

/** A screen that knows when it is seen, and rests while it isn't. Without a screen it tells so. */
export function withActiveCallBacks(
  screen: Screen = ContentUnavailableScreen,
  keepsTabBarSpace = false,
  backgroundColor?: string,
): Screen {
  if (active.has(screen) && !keepsTabBarSpace) return screen;
  const Drawn = screen as ComponentType<InnerProps>;
  const Inner = memo(({ isFocused: _isFocused, ...props }: VisitedProps) => <Drawn {...props} />, isAtRest);
  function ActiveScreen(props: Props) {
    const { navigation, route } = props;
    const isFocused = useIsFocused(); // drawn with the navigators: an event would come after them, and draw it all again
    const visits = useVisits(navigation, isFocused);
    const { renewals, drawnAt, renewTimes } = useRenewals(isFocused);
    // It goes down to every row: another object draws them all anew, which a quick look at another tab isn't worth.
    const extended = useMemo(() => {
      const { onStartCallback, onStopCallback } = visits;
      return {
        ...navigation,
        onStartCallback,
        onStopCallback,
        get isActive() {
          return navigation.isFocused();
        },
      };
      // oxlint-disable-next-line react/exhaustive-deps -- Times such as "5 minutes ago" go on.
    }, [navigation, visits, drawnAt]);
    const view = useRef<View>(null);
    useFocusReturn(view, isFocused);
    // A border, not a padding: what floats at the screen's lower end would stand on the padding, behind the tab bar.
    const kept = bottomSpace(route.name, keepsTabBarSpace);
    const forTabBar = { borderBottomWidth: kept, borderColor: backgroundColor ?? 'transparent' };
    return (
      <View ref={view} style={[styles.screen, { backgroundColor }, forTabBar]}>
        <RestingStore isAwake={isFocused}>
          <ScreenBoundary key={renewals}>
            <Suspense fallback={null}>
              <RenewTimes value={renewTimes}>
                <KeptForTabBar value={kept}>
                  <Inner {...props} navigation={extended} isFocused={isFocused} />
                </KeptForTabBar>
              </RenewTimes>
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
