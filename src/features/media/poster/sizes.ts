import { DEVICE_WIDTH } from '@/config/theme/dimensions';
import type { Size } from '@/platform/types';

export const boxWidth = DEVICE_WIDTH - 66; // inside one of the choices

/** A lying picture fills the width; a standing one is as high as a lying one would be. */
export function posterSize({ width, height }: Size, most = boxWidth): Size {
  if (!width || !height) return { width: most, height: 1 };
  if (height <= width) return { width: most, height: Math.round((most * height) / width) };
  const low = most * 0.5625;
  return { width: Math.round((low * width) / height), height: low };
}
