/*
 * Pins down which comments of a tree are listed and how they are measured, with small hand-made
 * trees and plain numbers. The tree helpers are checked by the ids they return, the measures by
 * points worked out from the sizes next door.
 */
import { getComments, getVisibleComments } from './commentTree';
import { commentContentWidth, threadLineHeight, type ThreadPlace } from './sizes';

interface Node {
  id: number;
  commentCount: number;
  children: readonly Node[];
}
const comment = (id: number, ...children: Node[]): Node => ({ id, commentCount: children.length, children });
const idsOf = (comments: readonly Node[]) => comments.map(({ id }) => id);

// renderComments draws nothing deeper than depth 4, so the list at that depth has to hold the
// answers itself, parents first: 1, 2, 3, 4, 5.
test('below the deepest level each comment is followed by all that answers it', () => {
  const thread = [comment(1, comment(2, comment(3)), comment(4)), comment(5)];
  expect(idsOf(getComments(thread, 3))).toEqual([1, 5]);
  expect(idsOf(getComments(thread, 4))).toEqual([1, 2, 3, 4, 5]);
});

// Ids are indexes here. In these rows a comment and its replies count together towards three,
// taken from the end: with 5, 1, 0 the last is one and the middle one two, which leaves no room
// for id 0.
test.each([
  { counts: [], shown: [] },
  { counts: [0, 0, 0, 0], shown: [1, 2, 3] },
  { counts: [0, 2], shown: [1] },
  { counts: [5, 1, 0], shown: [1, 2] },
  { counts: [2, 0, 0], shown: [1, 2] },
])('of comments with $counts replies $shown are in the preview', ({ counts, shown }) => {
  const comments = counts.map((commentCount, id) => ({ id, commentCount, children: [] }));
  expect(getVisibleComments(comments).map(({ id }) => id)).toEqual(shown);
});

test('each level leaves less room for the text', () => {
  const [first = 0, ...deeper] = [0, 1, 2, 3, 4].map(depth =>
    commentContentWidth(depth, { width: 390, height: 844 }),
  );
  // Differences cancel the gutter and the window. Depth 3 loses 3 × 35 = 105, not 90 + 35, as the
  // narrower step counts for all levels above.
  expect(deeper.map(width => first - width)).toEqual([45, 90, 105, 140]);
});

const place: ThreadPlace = {
  height: 60,
  parentheight: 80,
  parentItemsheight: 200,
  depth: 1,
  isLast: true,
  hasReplies: false,
};
test.each([
  { what: 'first level', change: {}, height: 80 },
  { what: 'between others', change: { depth: 2, isLast: false }, height: 92 },
  { what: 'last one', change: { depth: 2 }, height: 200 + 80 - 60 - 15.625 },
  { what: 'last one with replies', change: { depth: 2, hasReplies: true }, height: 200 + 80 - 60 - 25 / 0.6 },
])('the line reaches up to the comment above: $what', ({ change, height }) => {
  expect(threadLineHeight({ ...place, ...change })).toBeCloseTo(height);
});
