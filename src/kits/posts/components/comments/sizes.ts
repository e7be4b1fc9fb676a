import { GUTTER } from '@/config/theme/dimensions';
import { isTabletOrIPad, readingWidth } from '@/config/theme/windowSize';
import type { Size } from '@/platform/types';

/** Measures of the comment tree, in points. */
const AVATAR_SIZE_FIRST = 35;
export const AVATAR_MARGIN = 10;
export const avatarSize = (depth: number) => (depth === 0 ? AVATAR_SIZE_FIRST : 25);
/** What one level of replies takes from the width. */
const commentsIndentation = (depth: number) => (depth > 4 ? 25 : AVATAR_SIZE_FIRST) + AVATAR_MARGIN;
export const indentation = 20;
export const LINE_SIZE = 20 / 7;

/** Replies below are shown flat. */
export const deepest = 4;

export const maxItemWidth = (window: Size): number => (isTabletOrIPad(window) ? readingWidth(window) : 600);

/** The width that is left for a comment's text. */
export function commentContentWidth(depth: number, window: Size): number {
  const level = depth + 1;
  const item = Math.min(window.width - 2 * GUTTER, maxItemWidth(window));
  const outer = level > 1 ? (level - 1) * commentsIndentation(level + 1) : 0;
  return item - commentsIndentation(1) - indentation - outer;
}

export interface ThreadPlace {
  height: number; // of the comment itself, points; 0 until it is known
  parentheight: number;
  parentItemsheight: number;
  depth: number;
  isLast: boolean;
  hasReplies: boolean;
}

/** How far up the line reaches: to the avatar of the comment that this one answers. */
export function threadLineHeight(place: ThreadPlace): number {
  const { height, parentheight, parentItemsheight, depth, isLast, hasReplies } = place;
  if (!isLast || depth <= 1) return parentheight + (depth > 1 ? 12 : 0);
  return parentItemsheight + parentheight - height - avatarSize(depth) / (hasReplies ? 0.6 : 1.6);
}
