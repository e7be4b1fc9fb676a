import { contrastOf, ICON_CONTRAST, labelled } from '@/common/colors';
import { fromPhp } from '@/common/records';
import type { BlockStyle } from '@/records/pages';

import { mergedStyle } from './blockStyle';
import type { DrawnBlock } from './types';

/** What a block stands in: the ground behind it, as far as that is one colour, and the colour of its letters. */
export type Surroundings = Readonly<Pick<BlockStyle, 'backgroundColor' | 'textColor'>>;

/** These hand a colour of their own on to all that they draw. */
const written = new Set(
  [
    'paragraph',
    'heading',
    'list',
    'quote',
    'pullquote',
    'code',
    'preformatted',
    'verse',
    'table',
    'media-text',
  ].map(name => `core/${name}`),
);

const solid = /^(?:#|rgb\()/i;
const usualDim = 50; // percent, of a cover's shade

const colorIn = ({ color, textColor }: Partial<BlockStyle>) =>
  (typeof color === 'string' && color) || textColor;

/** What stands around the blocks inside this one. */
export function surroundingsIn(block: DrawnBlock, outer: Surroundings): Surroundings {
  const style = mergedStyle(block.style);
  const { gradient, overlayColor = '#000000', dimRatio = usualDim } = style;
  const textColor = colorIn(style) ?? outer.textColor;
  if (gradient) return { textColor };
  if (block.type === 'core/cover')
    return { textColor, backgroundColor: Number(dimRatio) < usualDim ? undefined : String(overlayColor) };
  const { backgroundColor = outer.backgroundColor } = style;
  return { textColor, backgroundColor };
}

/** The colour of a block's letters. Pages are written on white: on a ground of the page the app's own may be lost. */
export function letterColor(block: DrawnBlock, around: Surroundings, usual: string): string {
  const style = fromPhp(block.style);
  // It brings its own ground along.
  const outer = block.type === 'core/pullquote' ? {} : { ...around, ...fromPhp(style.parent_style) };
  const color = colorIn(style) ?? colorIn(outer) ?? usual;
  const ground = style.backgroundColor ?? (style.gradient ? undefined : outer.backgroundColor);
  if (!ground || !solid.test(ground) || contrastOf(color, ground) >= ICON_CONTRAST) return color;
  return labelled(ground, color).color;
}

/** Blocks draw anew for another record, so each keeps the one it was given. */
const given = new WeakMap<DrawnBlock, { color: string; block: DrawnBlock }>();

/** The block with the colour in which it can be read, where that isn't the usual one. */
export function readableBlock(block: DrawnBlock, color: string, usual: string): DrawnBlock {
  const style = fromPhp(block.style);
  if (!written.has(block.type) || color === (style.color ?? usual)) return block;
  const before = given.get(block);
  if (before?.color === color) return before.block;
  const readable = { ...block, style: { ...style, color } };
  given.set(block, { color, block: readable });
  return readable;
}
