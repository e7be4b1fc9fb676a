import { GUTTER, labelTextScale } from '@/config/theme/dimensions';
import { isTabletOrIPad, useTextScale, useWindow } from '@/config/theme/windowSize';
import type { Size } from '@/platform/types';

/** Space at both ends of a row of cards, and after each of them. */
export const wStyles = { container: GUTTER, item: 9 } as const;

export const usualCardWidth = 163;

/** Two cards fill a phone's window. */
export const cardWidth = (window: Size): number =>
  isTabletOrIPad(window) ? usualCardWidth : (window.width - 2 * (wStyles.container + wStyles.item)) / 2;

export const cardPicture = (width: number): Size => ({ width, height: width * 0.736 });

/** Size of the picture on a card, which is as wide as its texts need: large letters would break their words. */
export function useCardPicture(): Size {
  const width = useWindow(cardWidth) * Math.min(labelTextScale, Math.max(1, useTextScale()));
  return cardPicture(width);
}
