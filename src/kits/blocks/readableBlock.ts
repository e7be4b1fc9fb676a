import type { BlockStyle } from '@/api/records/pages';
import { contrastOf, ICON_CONTRAST, labelled } from '@/common/colors';
import { fromPhp } from '@/common/records';

import type { DrawnBlock } from './types';

/** Blocks draw anew for another record, so each keeps the one it was given. */
const given = new WeakMap<DrawnBlock, { color: string; block: DrawnBlock }>();

const solid = /^(?:#|rgb\()/i;

/** Pages are written on white. On a ground that the page brings along, the app's own letters may be lost. */
export function readableBlock(
  block: DrawnBlock,
  outer: Partial<BlockStyle> | undefined,
  textColor: string,
): DrawnBlock {
  const style = fromPhp(block.style);
  const ground = style.backgroundColor ?? outer?.backgroundColor;
  const usual = typeof style.color === 'string' ? style.color : textColor;
  if (!ground || !solid.test(ground) || contrastOf(usual, ground) >= ICON_CONTRAST) return block;
  const { color } = labelled(ground, usual);
  const before = given.get(block);
  if (before?.color === color) return before.block;
  const readable = { ...block, style: { ...style, color } };
  given.set(block, { color, block: readable });
  return readable;
}
