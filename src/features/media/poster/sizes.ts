import type { Size } from '@/platform/types';

/** Inside one of the choices. */
export const boxWidth = ({ width }: Size): number => width - 66;

/** A lying picture fills the width; a standing one is as high as a lying one would be. */
export function posterSize({ width, height }: Size, most: number): Size {
  if (!width || !height) return { width: most, height: 1 };
  if (height <= width) return { width: most, height: Math.round((most * height) / width) };
  const low = most * 0.5625;
  return { width: Math.round((low * width) / height), height: low };
}
