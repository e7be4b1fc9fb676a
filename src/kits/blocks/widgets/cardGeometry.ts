import { GUTTER } from '@/config/theme/dimensions';
import { device, isTabletOrIPad } from '@/platform/device';

/** Space at both ends of a row of cards, and after each of them. */
export const wStyles = { container: GUTTER, item: 9 } as const;

const usualWidth = 163;

/** Size of the picture on a card; on phones two cards may fill the window. */
export function calcImageDimensions(isHalfWindow = false): { calcWidth: number; calcHeight: number } {
  const isFixed = !isHalfWindow || isTabletOrIPad();
  const free = device.currentWindow().width - 2 * (wStyles.container + wStyles.item);
  const calcWidth = isFixed ? usualWidth : free / 2;
  return { calcWidth, calcHeight: calcWidth * 0.736 };
}
