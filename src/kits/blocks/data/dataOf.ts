import { fromPhp } from '@/common/records';
import type { BlockData, BlockRecord } from '@/records/pages';

/** What a block is made of. Of columns this is a list, which only their own drawing reads. */
export const dataOf = ({ data }: Pick<BlockRecord, 'data'>): Partial<BlockData> =>
  fromPhp(data as BlockData | never[] | undefined);
