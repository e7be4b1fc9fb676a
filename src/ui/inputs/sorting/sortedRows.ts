export interface SortedRow<T> {
  id: string; // stays with the row when it moves
  item: T;
}

let lastId = 0;

/**
 * Finds the drawn rows again in new data, so that they keep what they hold (a text, the focus). Some callers name
 * rows by their place: then the row at that place goes on.
 */
export function matchRows<T>(
  drawn: readonly SortedRow<T>[],
  data: readonly T[],
  keyOf: (item: T, index: number) => string,
): SortedRow<T>[] {
  const ids = new Map(drawn.map(({ id, item }, index) => [keyOf(item, index), id]));
  return data.map((item, index) => {
    const key = keyOf(item, index);
    const id = ids.get(key);
    ids.delete(key);
    if (id !== undefined) return { id, item };
    lastId += 1;
    return { id: String(lastId), item };
  });
}

export type Heights = Readonly<Record<string, number>>; // points by row

/** Where a row begins; for none of them, where all end. */
export function topOf(id: string, order: readonly string[], heights: Heights): number {
  'worklet';
  let top = 0;
  for (const each of order) {
    if (each === id) return top;
    top += heights[each] ?? 0;
  }
  return top;
}

/** The order in which the dragged row takes the place nearest to `top`. */
export function orderAround(
  id: string,
  top: number,
  order: readonly string[],
  heights: Heights,
): readonly string[] {
  'worklet';
  const others = order.filter(each => each !== id);
  let place = 0;
  let placeTop = 0;
  for (const each of others) {
    const height = heights[each] ?? 0;
    if (top <= placeTop + height / 2) break;
    placeTop += height;
    place += 1;
  }
  return order[place] === id ? order : [...others.slice(0, place), id, ...others.slice(place)];
}
