import type { Id } from '@/common/records';
import type { BlockData, BlockRecord } from '@/records/pages';

import { hashFunction } from '../hash';

export type IdentifiedBlock = BlockRecord & { generatedId: string };

/** Like JSON, but the order of a record's fields doesn't matter. */
function canonical(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(canonical).join()}]`;
  if (value === null || typeof value !== 'object') return JSON.stringify(value) ?? 'none';
  const fields = Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1));
  return `{${fields.map(([name, field]) => `${JSON.stringify(name)}:${canonical(field)}`).join()}}`;
}

/**
 * What a block loads is kept under this id, also over a restart: it depends on nothing but the block's kind,
 * place among its kind, and content. A new title leaves it alone.
 */
export function generateBlockId(pageId: Id, blocks: readonly BlockRecord[], index: number): string {
  const block = blocks[index];
  const place = blocks.slice(0, index).filter(({ type }) => type === block?.type).length;
  const { title: _title, ...data } = (block?.data ?? {}) as BlockData;
  const hash = parseInt(hashFunction(canonical([data, block?.render])), 16) | 0;
  return `pageId:${pageId}, blockType:${block?.type}-${place}, data:${hash}, `;
}

/** The blocks with the ids under which the app keeps what belongs to them. */
export function transformBlocks(pageId: Id, blocks: readonly BlockRecord[]): IdentifiedBlock[] {
  return blocks.map((block, index) => {
    const { data } = block;
    const generatedId = generateBlockId(pageId, blocks, index);
    if (block.type !== 'core/columns' || !data || Array.isArray(data) || !Array.isArray(data.columns))
      return { ...block, generatedId };
    const columns = transformBlocks(`${pageId}${index}`, data.columns);
    return { ...block, data: { ...data, columns }, generatedId };
  });
}
