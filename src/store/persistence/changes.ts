import type { RootState } from '../state';
import { cacheSlices, changedParts, isOvergrown, placesIn } from './parts';

/** A slice, or one part of it, as the phone doesn't have it yet. */
export interface Change {
  name: string; // under which it is kept
  slice: string;
  state: unknown; // `undefined`: nothing is left of it
}

type State = Readonly<Record<string, unknown>>;

/**
 * What has changed since it was written last. A slice counts as changed when its state is another object. `stored` names
 * the slices whose stored form is that of now.
 */
export function createChanges(
  getState: () => RootState,
  whitelist: readonly string[],
  stored: readonly string[],
) {
  const stateOf = () => getState() as unknown as State;
  const isAsNow = (slice: string) => !cacheSlices.includes(slice) || !isOvergrown(stateOf()[slice]);
  const taken = new Map(stored.filter(isAsNow).map(slice => [slice, stateOf()[slice]]));
  const due = new Map<string, Change>(); // by name

  const changedSlices = () => {
    const state = stateOf();
    return whitelist.filter(slice => slice in state && state[slice] !== taken.get(slice));
  };

  /** Everything that is due by now, in the order of its changes. */
  function collect(): readonly Change[] {
    const state = stateOf();
    let places: ReturnType<typeof placesIn> | undefined;
    const readPlaces = () => (places ??= placesIn(whitelist.map(slice => state[slice])));
    for (const slice of changedSlices()) {
      for (const [name, part] of changedParts(slice, taken.get(slice), state[slice], readPlaces))
        due.set(name, { name, slice, state: part });
      taken.set(slice, state[slice]);
    }
    return [...due.values()];
  }

  return {
    areThere: () => changedSlices().length > 0,
    collect,
    /** These slices are due as a whole, whether or not they have changed. */
    repeat(slices: Iterable<string>) {
      collect(); // what has gone from them
      for (const slice of slices) taken.delete(slice);
    },
    settle: ({ name }: Change) => void due.delete(name),
  };
}
