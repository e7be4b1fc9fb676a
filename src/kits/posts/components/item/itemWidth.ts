import { GUTTER } from '@/config/theme/dimensions';
import { device, isTabletOrIPad } from '@/platform/device';

import { indentation, maxItemWidth } from '../comments/sizes';

const inset = 32; // of the box around discussions, both sides together

/** Widths in a post, in points. They are those of the window at the start. */
export function itemWidths(depth: number, isDiscussion: boolean) {
  const indented = Math.max(depth, 0) * indentation;
  const content = Math.min(device.window.width - 2 * indentation, maxItemWidth()) - indented;
  // The column on a tablet is as wide as the content may be, and has its margins inside.
  const room = isTabletOrIPad() ? maxItemWidth() - 2 * GUTTER - indented : content;
  return { content, inner: Math.min(content, room) - (isDiscussion ? inset : 0) };
}
