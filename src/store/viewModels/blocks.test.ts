/*
 * Pins down the ids under which the app keeps what blocks load: what may change in a page without
 * changing them, and what must change them. The cases compare with `first`, the id of the first of
 * two equal blocks on page 12.
 */
import type { BlockRecord } from '@/records/pages';

import { transformBlocks } from './blocks';

const posts: BlockRecord = { type: 'fxapp/posts', data: { title: 'News', url: 'u', src: 's' }, render: 'r' };
const text: BlockRecord = { type: 'core/paragraph' };
const ids = (...blocks: BlockRecord[]) => transformBlocks(12, blocks).map(({ generatedId }) => generatedId);
const [first = '', second] = ids(posts, posts);

test('ids', () => {
  expect(first).toMatch(/^pageId:12, blockType:fxapp\/posts-0, data:-?\d+, $/);
  expect(second).toBe(first.replace('posts-0', 'posts-1'));
  // Kept over a restart, and over updates of the app: a change of the sum loses what members have loaded.
  expect(first).toBe('pageId:12, blockType:fxapp/posts-0, data:-415520294, ');
});

// `text` in front doesn't count, since places are counted per kind: the block is still `posts-0`.
test.each<[what: string, id: string | undefined, isSame: boolean]>([
  ['behind another kind of block', ids(text, posts)[1], true],
  ['with another title', ids({ ...posts, data: { title: 'Events', url: 'u', src: 's' } })[0], true],
  ['with its fields in another order', ids({ ...posts, data: { src: 's', url: 'u' } })[0], true],
  ['of a page whose id came as text', transformBlocks('12', [posts])[0]?.generatedId, true],
  ['with other data', ids({ ...posts, data: { url: 'v', src: 's' } })[0], false],
  ['with other HTML', ids({ ...posts, render: 'x' })[0], false],
])('the id of a block %s', (_what, id, isSame) => expect(id === first).toBe(isSame));

test('columns have ids of their own, the given blocks stay as they are', () => {
  const columns: BlockRecord = { type: 'core/columns', data: { columns: [posts] } };
  // A deep copy, so that a change made to the given blocks would show against the originals below.
  const given = JSON.parse(JSON.stringify([text, columns])) as BlockRecord[];
  const [, drawn] = transformBlocks(57, given);
  // Blocks in columns take page id and index as their page: 57 and 1 give 571.
  expect(drawn).toMatchObject({ data: { columns: [{ ...posts, generatedId: first.replace('12', '571') }] } });
  expect(given).toEqual([text, columns]);
});
