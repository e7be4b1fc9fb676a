/*
 * Checks that rows keep their ids when new data comes, and where a dragged row lands among
 * neighbours of unequal height.
 */
import { matchRows, orderAround, topOf } from './sortedRows';

describe('rows are found again in new data', () => {
  const byId = ({ id }: { id: string }) => id;
  const byPlace = (_item: unknown, index: number) => `option-${index}`;
  const [a, b, c, d] = ['a', 'b', 'c', 'd'].map(id => ({ id })) as [
    { id: string },
    { id: string },
    { id: string },
    { id: string },
  ];

  test.each([
    ['by what they are', byId, [a, b, c], [{ ...c }, { ...a }, d], [2, 0, undefined]],
    ['by their places', byPlace, [a, b], [{ ...a }, { ...b }, c], [0, 1, undefined]],
  ])('%s', (_name, keyOf, before, after, expected) => {
    const drawn = matchRows<{ id: string }>([], before, keyOf);
    const next = matchRows<{ id: string }>(drawn, after, keyOf);
    // A row that wasn't drawn before is not found and gives -1, which stands for undefined in the
    // table.
    const places = next.map(row => drawn.findIndex(({ id }) => id === row.id));
    expect(places).toEqual(expected.map(place => place ?? -1));
    expect(new Set(next.map(({ id }) => id)).size).toBe(after.length);
  });
});

const order = ['a', 'b', 'c'];
/**
 * The tops are 0, 40 and 140. Row b is 100 high, so row a passes it after 50: 45 is too little, 55
 * is enough.
 */
const heights = { a: 40, b: 100, c: 40 };

test.each([
  ['stays while it has moved less than half of its neighbour', 'a', 45, 'a b c'],
  ['goes past a tall row after half of that', 'a', 55, 'b a c'],
  ['goes to the end', 'a', 500, 'b c a'],
  ['goes to the beginning', 'c', -30, 'c a b'],
])('a dragged row %s', (_name, id, top, expected) => {
  const next = orderAround(id, top, order, heights);
  expect(next.join(' ')).toBe(expected);
  // An unchanged order must come back as the same array, not as a copy.
  if (expected === 'a b c') expect(next).toBe(order);
  expect(topOf(id, next, heights)).toBe(
    next.slice(0, next.indexOf(id)).reduce((sum, each) => sum + heights[each as keyof typeof heights], 0),
  );
});
