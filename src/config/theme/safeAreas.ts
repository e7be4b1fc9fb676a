import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { device } from '@/platform/device';

import { isAndroidEdgeToEdge, TOP_SAFE_AREA } from './dimensions';
import { useWindowInsets } from './windowInsets';
import { isTabletOrIPad } from './windowSize';

const islandInset = 59; // of iPhones with a dynamic island, and of no other

/** Space that a screen leaves below its content, from the inset that the phone reports. */
export function correctBottomSafeArea(inset: number): number {
  if (isTabletOrIPad()) return Math.max(inset, 10) + 10;
  if (device.os !== 'android') return inset;
  return inset + (isAndroidEdgeToEdge ? 5 : 20);
}

const useDynamicIsland = () => useSafeAreaInsets().top === islandInset;
const useTopSafeArea = () => (useDynamicIsland() ? islandInset : TOP_SAFE_AREA);

/** Where a window over the whole app begins: below the system's bar, under which Android's screens reach, too. */
export const useWindowTop = () => Math.max(useWindowInsets().top, TOP_SAFE_AREA);

/** What a sheet of a fixed height has below the visible screen: on Android it begins lower, under the status bar. */
export function useHiddenBelowSheet(): number {
  const { top, bottom } = useWindowInsets();
  return bottom + (device.os === 'android' ? top : 0);
}

// Only to be called while a component draws, as their inner names say.
export { useDynamicIsland as isHaveDynamicIsland, useTopSafeArea as topSafeAreaWithDynamicIsland };
