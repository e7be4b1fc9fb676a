import { device, isTabletOrIPad } from '@/platform/device';

import { indentation, maxItemWidth } from '../comments/sizes';

const inset = 32; // of the box around discussions, both sides together

/** Widths in a post, in points. They are those of the window at the start. */
export function itemWidths(depth: number, isDiscussion: boolean) {
  const content =
    Math.min(device.window.width - 2 * indentation, maxItemWidth()) - Math.max(depth, 0) * indentation;
  const html = content - (isDiscussion ? inset : 0);
  return { content, html, media: html - (isTabletOrIPad() ? inset : 0) };
}
