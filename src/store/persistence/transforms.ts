import { isList, isMap, List, Map } from 'immutable';

import type { SliceKey } from '../state';
import type { PersistTransform } from './config';
import { cacheSlices, mostListed } from './parts';

/** How a slice is kept: `beforeWrite` gives what is written, `afterRead` the state to start from. */
export interface SliceTransform {
  beforeWrite(this: void, state: never): unknown;
  afterRead(this: void, stored: never): unknown;
}

export type SliceTransforms = { readonly [K in SliceKey]?: SliceTransform };

/** Keeps the last result while the input is the same object. */
function remember<I, O>(compute: (input: I) => O): (input: I) => O {
  let last: { input: I; output: O } | undefined;
  return input => {
    if (!last || last.input !== input) last = { input, output: compute(input) };
    return last.output;
  };
}

/** Keeps the records of a cache by id. */
export function createByIdTransform() {
  const toPlain = remember((byId: Map<string, unknown> | undefined) => byId?.toObject());
  const toMap = remember((byId: Record<string, unknown> | undefined) =>
    Map(byId ?? {}).filter(record => record !== null && typeof record === 'object'),
  );
  return {
    beforeWrite: ({ byId }: { byId?: Map<string, unknown> }) => ({ byId: toPlain(byId) }),
    afterRead: ({ byId }: { byId?: Record<string, unknown> }) => ({ byId: toMap(byId) }),
  };
}

type FilterList = { ids?: unknown; count?: unknown };
type Details = { filters?: unknown; subfilters?: unknown };

/** Further down the records are gone with the next start, and the list would have gaps. */
const upperPart = (ids: unknown): unknown =>
  isMap(ids) ? ids.map(upperPart) : isList(ids) ? ids.take(mostListed) : ids;

/** Keeps ids and count of each list; where it stands starts anew. */
export function createListTransform(filters: readonly string[], hasDetails = false, hasMaps = false) {
  const eachList = (state: object, change: (list: FilterList) => FilterList) =>
    Object.fromEntries(
      filters.flatMap(filter => {
        const list: unknown = (state as Record<string, unknown>)[filter];
        return list !== null && typeof list === 'object' ? [[filter, change(list)]] : [];
      }),
    );
  const revive = (ids: unknown) =>
    hasMaps ? Map((ids ?? {}) as Record<string, unknown>) : List((ids ?? []) as Iterable<unknown>);
  return {
    beforeWrite({ details, ...state }: { details?: Details }) {
      const lists = eachList(state, ({ ids, count }) => ({ ids: upperPart(ids), count }));
      if (!hasDetails) return lists;
      return { ...lists, details: { filters: details?.filters, subfilters: details?.subfilters } };
    },
    afterRead({ details, ...stored }: { details?: Details }) {
      const lists = eachList(stored, ({ ids, count }) => ({ ids: revive(ids), count }));
      return hasDetails ? { ...lists, details } : lists;
    },
  };
}

const transforms = new globalThis.Map<string, SliceTransform>(
  cacheSlices.map(slice => [slice, createByIdTransform()]),
);

/** Features hand over how their slices are kept. Without a word of theirs a slice is kept whole. */
export function registerPersistorTransforms(bySlice: SliceTransforms) {
  for (const [slice, transform] of Object.entries(bySlice)) transforms.set(slice, transform);
}

export const sliceTransforms: PersistTransform = {
  beforeWrite: (state, slice) => transforms.get(slice)?.beforeWrite(state as never) ?? state,
  afterRead: (stored, slice) => transforms.get(slice)?.afterRead(stored as never) ?? stored,
};
