import type { AnyAction } from './actions';
import { ofOnePerson } from './people';
import { fitting } from './persistence/fit';
import {
  registerPersistorTransforms,
  type SliceTransform,
  type SliceTransforms,
} from './persistence/transforms';
import type { SliceKey } from './state';

type Reducer = (state: unknown, action: AnyAction) => unknown;
/** A slice's reducer as its feature wrote it, whatever the type of its state. */
type SliceReducer = (state: never, action: AnyAction) => unknown;
export type SliceReducers = { readonly [K in SliceKey]?: SliceReducer };

interface LateSlices {
  readonly reducers: SliceReducers;
  readonly persistorTransforms?: SliceTransforms;
  /** Hands over what other features look up of this one. */
  connect?(this: void): void;
}
type Load = () => Promise<LateSlices>;

const reducersCame = 'LATE_REDUCERS_CAME';
const loads = new Set<Load>();
const reducers = new Map<string, Reducer>();
const transforms = new Map<string, SliceTransform>();
/** Stores of this run, told when the reducers come. */
const stores = new Set<() => void>();
let loading: Promise<void> | undefined;
let isLoaded = false;

/** The state of a slice whose reducer isn't there yet; a customer's code may have copied it. */
const away = Symbol('away');
const nothing = { [away]: true };
export const isAway = (state: unknown) =>
  state !== null && typeof state === 'object' && Reflect.get(state, away) === true;

/** What a slice starts from when its reducer comes: what was stored of it, if anything. */
function restored(slice: string, state: unknown) {
  if (isAway(state)) return undefined;
  const transform = transforms.get(slice);
  return transform ? transform.afterRead(state as never) : state;
}

/** Slices that the first screen does without: their reducers, and how they are kept, come soon after it. */
export const registerLateReducers = (load: Load) => {
  loads.add(load);
};

/** Stands for the reducer of a slice until it comes; then the slice catches up on what it has missed. */
export const lateReducer =
  (slice: string): Reducer =>
  (state = nothing, action) => {
    const reducer = reducers.get(slice);
    if (!reducer) return state;
    if (action.type !== reducersCame) return reducer(isAway(state) ? undefined : state, action);
    const missed = action.missed as readonly AnyAction[];
    const fresh = reducer(undefined, action);
    return missed.reduce(reducer, reducer(fitting(restored(slice, state), fresh), action));
  };

function add(slices: LateSlices) {
  for (const [slice, reducer] of Object.entries(slices.reducers))
    reducers.set(slice, ofOnePerson(slice, reducer as Reducer));
  for (const [slice, transform] of Object.entries(slices.persistorTransforms ?? {}))
    transforms.set(slice, transform);
  registerPersistorTransforms(slices.persistorTransforms ?? {});
  slices.connect?.();
}

/** Before a screen or a side effect of a later feature begins. */
export const loadLateReducers = () => {
  loading ??= Promise.all([...loads].map(load => load())).then(
    all => {
      all.forEach(add);
      isLoaded = true;
      for (const tell of stores) tell();
    },
    (error: unknown) => {
      loading = undefined; // offline at that moment: who asks next tries again
      throw error;
    },
  );
  return loading;
};

/** Keeps what happens in a store until the late reducers come, and then hands it to them. */
export function followLateReducers(dispatch: (action: AnyAction) => void) {
  const missed: AnyAction[] = [];
  const tell = () => {
    stores.delete(tell);
    dispatch({ type: reducersCame, missed: missed.splice(0) });
  };
  if (!isLoaded) stores.add(tell);
  return {
    note(action: AnyAction) {
      if (stores.has(tell)) missed.push(action);
    },
    end: () => stores.delete(tell),
  };
}
