import type { BlockRecord } from '@/api/records/pages';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';

const none: readonly BlockRecord[] = [];

/**
 * The blocks inside a group, under ids made from the group's. The loader and the group's drawing both ask here: what
 * the one stores the other looks for.
 */
export function nestedBlocks(group: BlockRecord & { generatedId?: string }): IdentifiedBlock[] {
  const blocks = group.group_blocks ?? none;
  return blocks.map((block, index) => {
    const place = blocks.slice(0, index).filter(({ type }) => type === block.type).length;
    const kind = place > 0 ? `${block.type}-${place}` : block.type;
    return { ...block, generatedId: `${group.generatedId ?? ''}nestedBlockType=${kind}, ` };
  });
}
