import type { AnyAction } from './actions';

export type Reducers<S> = {
  readonly [K in keyof S]: (state: S[K] | undefined, action: AnyAction) => S[K];
};

/**
 * One reducer over exactly these slices. The toolkit's own combiner refuses slices without a value, which
 * some lists have; here an unchanged state stays the very same record, and unknown slices vanish.
 */
export function combineSlices<S extends object>(
  reducers: Reducers<S>,
): (state: Partial<S> | undefined, action: AnyAction) => S {
  const keys = Object.keys(reducers) as (keyof S)[];
  let last: Partial<S> | undefined;
  // Only a state from elsewhere, as a stored one, can hold more or fewer slices.
  const isWhole = (state: Partial<S>) =>
    state === last || (Object.keys(state).length === keys.length && keys.every(key => key in state));

  return (state, action) => {
    let next: Partial<S> | undefined = state && isWhole(state) ? undefined : {};
    for (const key of keys) {
      const before = state?.[key];
      const after = reducers[key](before, action);
      if (next === undefined && after !== before) next = { ...state };
      if (next !== undefined) next[key] = after;
    }
    last = next ?? state;
    return last as S;
  };
}
