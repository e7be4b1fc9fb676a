import { GUTTER } from '@/config/theme/dimensions';
import { windowSize } from '@/config/theme/windowSize';
import type { Size } from '@/platform/types';

/** The side of a picture's tile: four fit in a row. The composer draws all tiles anew when it changes. */
export const photoTile = ({ width } = windowSize()): number => Math.floor((width - 25 - 2 * GUTTER - 1) / 4);

export function videoTile(): Size {
  const height = photoTile() * 1.14;
  return { width: height * 1.41, height };
}

export const VIDEO_PROGESS_SIZE = 40;
