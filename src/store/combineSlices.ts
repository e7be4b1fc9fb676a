import type { Reducer, ReducerRecord } from './reducerMap';

type State = Readonly<Record<string, unknown>>;

/**
 * One reducer over exactly these slices. The toolkit's own combiner refuses slices without a value, which
 * some lists have; here an unchanged state stays the very same record, and unknown slices vanish.
 */
export function combineSlices(reducers: ReducerRecord): Reducer<State> {
  const slices = Object.entries(reducers);
  return (state = {}, action) => {
    let next: Record<string, unknown> | undefined;
    for (const [key, reducer] of slices) {
      const before = state[key];
      const after = reducer(before, action);
      if (after === before && key in state) continue;
      next ??= { ...state };
      next[key] = after;
    }
    const result = next ?? state;
    if (Object.keys(result).length === slices.length) return result;
    return Object.fromEntries(slices.map(([key]) => [key, result[key]]));
  };
}
