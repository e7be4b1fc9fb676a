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

// Hooks in all but name: both read the insets while a component draws.
export const isHaveDynamicIsland = () => useSafeAreaInsets().top === islandInset;
export const topSafeAreaWithDynamicIsland = () =>
  useSafeAreaInsets().top === islandInset ? islandInset : TOP_SAFE_AREA;
