import { GUTTER } from '@/config/theme/dimensions';
import { isTabletOrIPad } from '@/config/theme/windowSize';
import type { Size } from '@/platform/types';

import { indentation, maxItemWidth } from '../comments/sizes';

const inset = 32; // of the box around discussions, both sides together

/** Widths in a post, in points. */
export function itemWidths(depth: number, isDiscussion: boolean, window: Size) {
  const indented = Math.max(depth, 0) * indentation;
  const content = Math.min(window.width - 2 * indentation, maxItemWidth(window)) - indented;
  // The column on a tablet is as wide as the content may be, and has its margins inside.
  const room = isTabletOrIPad(window) ? maxItemWidth(window) - 2 * GUTTER - indented : content;
  return { content, inner: Math.min(content, room) - (isDiscussion ? inset : 0) };
}
