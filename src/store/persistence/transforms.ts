import { List, Map } from 'immutable';

/** How a slice is kept: `beforeWrite` gives what is written, `afterRead` the state to start from. */
export interface SliceTransform {
  beforeWrite(this: void, state: never): unknown;
  afterRead(this: void, stored: never): unknown;
}

interface AnyTransform {
  beforeWrite(this: void, state: unknown): unknown;
  afterRead(this: void, stored: unknown): unknown;
}

const transforms = new globalThis.Map<string, AnyTransform>();

/** Features hand over how their slices are kept. */
export function registerPersistorTransforms(bySlice: Readonly<Record<string, SliceTransform>>) {
  for (const [slice, transform] of Object.entries(bySlice))
    transforms.set(slice, transform as unknown as AnyTransform);
}

export const transformOf = (slice: string) => transforms.get(slice);

/** Keeps the last result while the input is the same object. */
function remember<I, O>(compute: (input: I) => O): (input: I) => O {
  let last: { input: I; output: O } | undefined;
  return input => {
    if (last?.input !== input) last = { input, output: compute(input) };
    return last.output;
  };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  value !== null && typeof value === 'object';

/** Keeps ids and count of each list; where it stands starts anew. */
export function createListTransform(filters: readonly string[], hasDetails = false, hasMaps = false) {
  const eachList = (
    state: Record<string, unknown>,
    change: (list: Record<string, unknown>) => Record<string, unknown>,
  ) =>
    Object.fromEntries(
      filters.flatMap(filter => {
        const list = state[filter];
        return isRecord(list) ? [[filter, change(list)]] : [];
      }),
    );
  const rebuild = (ids: unknown) =>
    hasMaps ? Map((ids ?? {}) as object) : List((ids ?? []) as Iterable<unknown>);
  return {
    beforeWrite(state: Record<string, unknown>) {
      const details = state.details as { filters?: unknown; subfilters?: unknown } | undefined;
      return {
        ...eachList(state, ({ ids, count }) => ({ ids, count })),
        ...(hasDetails && {
          details: { filters: details?.filters, subfilters: details?.subfilters },
        }),
      };
    },
    afterRead: (stored: Record<string, unknown>) => ({
      ...eachList(stored, ({ ids, count }) => ({ ids: rebuild(ids), count })),
      ...(hasDetails && { details: stored.details }),
    }),
  };
}

/** Keeps the records of a cache by id. */
export function createByIdTransform() {
  const toPlain = remember((byId: Map<string, unknown> | undefined) => byId?.toObject());
  const toMap = remember((byId: Record<string, unknown> | undefined) => Map(byId ?? {}));
  return {
    beforeWrite: ({ byId }: { byId?: Map<string, unknown> }) => ({ byId: toPlain(byId) }),
    afterRead: ({ byId }: { byId?: Record<string, unknown> }) => ({ byId: toMap(byId) }),
  };
}
