import { FeatureManager } from '@/config/features';

import type { AnyAction } from './actions';
import { lateReducer, type SliceReducers } from './lateReducers';
import { ofOnePerson } from './people';
import { allSlices, slices } from './sliceKeys';

export type Reducer<S = unknown> = (state: S | undefined, action: AnyAction) => S;
export type ReducerRecord = Readonly<Record<string, Reducer>>;

const registered = new Map<string, Reducer>();
let assembled: ReducerRecord | undefined;

/** A feature hands over the reducers of its slices, before the first store is made. */
export function registerReducers(reducers: SliceReducers) {
  for (const [key, reducer] of Object.entries(reducers)) {
    if (!Object.hasOwn(allSlices, key)) throw new Error(`No slice "${key}" in store/sliceKeys.ts.`);
    if (assembled) throw new Error(`The reducer of "${key}" was registered after the store was made.`);
    if (registered.has(key)) throw new Error(`Two features register a reducer of "${key}".`);
    registered.set(key, ofOnePerson(key, reducer as unknown as Reducer));
  }
}

/** Reducers by slice, settled with the first store: later flags change nothing until the next start. */
export function defaultReducers(): ReducerRecord {
  if (!assembled) {
    const keys = [
      ...Object.keys(slices.core),
      ...Object.keys(slices.platform),
      ...(FeatureManager.getIsLearnDashEnabled() ? Object.keys(slices.learnDash) : []),
      ...(FeatureManager.getIsTutorLMSEnabled() ? Object.keys(slices.tutor) : []),
    ];
    assembled = Object.fromEntries(keys.map(key => [key, registered.get(key) ?? lateReducer(key)]));
  }
  return assembled;
}

/** Customers' code may pass its reducers through here. Nothing is measured. */
export const logSlowReducers = <R>(reducers: R, _limit?: number): R => reducers;
