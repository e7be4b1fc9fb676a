import type { BlockRecord } from '@/records/pages';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';

import type { DrawnBlock } from '../types';

const none: BlockRecord[] = [];

/**
 * The blocks inside a group, under ids made from the group's. The loader and the group's drawing both ask here: what
 * the one stores the other looks for. A group that has no id stands in a column or cover, where nobody loads anything.
 */
export function nestedBlocks(group: IdentifiedBlock): IdentifiedBlock[];
export function nestedBlocks(group: DrawnBlock): DrawnBlock[];
export function nestedBlocks({ group_blocks: blocks = none, generatedId }: DrawnBlock): DrawnBlock[] {
  if (generatedId === undefined) return blocks;
  return blocks.map((block, index) => {
    const place = blocks.slice(0, index).filter(({ type }) => type === block.type).length;
    const kind = place > 0 ? `${block.type}-${place}` : block.type;
    return { ...block, generatedId: `${generatedId}nestedBlockType=${kind}, ` };
  });
}
