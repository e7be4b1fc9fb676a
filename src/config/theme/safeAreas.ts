import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { device, isTabletOrIPad } from '@/platform/device';

import { isAndroidEdgeToEdge, TOP_SAFE_AREA } from './dimensions';

const islandInset = 59; // of iPhones with a dynamic island, and of no other

/** Space that a screen leaves below its content, from the inset that the phone reports. */
export function correctBottomSafeArea(inset: number): number {
  if (isTabletOrIPad()) return Math.max(inset, 10) + 10;
  if (device.os !== 'android') return inset;
  return inset + (isAndroidEdgeToEdge ? 5 : 20);
}

const useDynamicIsland = () => useSafeAreaInsets().top === islandInset;
const useTopSafeArea = () => (useDynamicIsland() ? islandInset : TOP_SAFE_AREA);

// Only to be called while a component draws, as their inner names say.
export { useDynamicIsland as isHaveDynamicIsland, useTopSafeArea as topSafeAreaWithDynamicIsland };
