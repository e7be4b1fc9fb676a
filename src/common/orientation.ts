import { device } from '@/platform/device';
import type { Orientation } from '@/platform/screen/types';

/** Without a side: how the window is shaped now. */
export function isInPortraitMode(side?: Orientation): boolean {
  if (side !== undefined) return side === 'portrait';
  const { width, height } = device.currentWindow();
  return height > width;
}

/** False for a phone that lies flat, or doesn't say. */
export const isOrientationChanged = (side: Orientation): boolean => side !== 'unknown' && side !== 'face-up';
