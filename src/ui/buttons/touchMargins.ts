import { TOUCH_SIZE } from '@/config/theme/dimensions';

const missing = (size: number) => Math.max(0, (TOUCH_SIZE - size) / 2);

/** The `hitSlop` of what is drawn smaller than a finger needs it; sizes in points. */
export function touchMargins(width: number, height = width) {
  const [x, y] = [missing(width), missing(height)];
  return { top: y, bottom: y, left: x, right: x };
}
