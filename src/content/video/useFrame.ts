import type { ViewStyle } from 'react-native';

import { useWindowHeight } from '@/config/theme/windowSize';

export const usualRatio = 16 / 9;

const mostOfScreen = 0.75; // of its height: upright films leave room for what stands around them

/** The place of a film in a column: as wide as it may be, and in its own shape. */
export function useFrame(width: number, ratio: number): ViewStyle {
  const most = useWindowHeight() * mostOfScreen * ratio;
  return { width: Math.min(width, most), maxWidth: '100%', aspectRatio: ratio, alignSelf: 'center' };
}
