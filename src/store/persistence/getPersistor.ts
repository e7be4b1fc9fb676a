import type { ExternalCodeSetup } from '@/hooks/registry';

import type { AppStore } from '../configureStore';
import type { RootState } from '../state';
import {
  fromText,
  getPersistDefaultConfig,
  type PersistConfig,
  sliceStorageKey,
  verifyConfigKey,
} from './config';
import { createWriter, type Persistor } from './writer';

export type { Persistor };

/** Of the store built last. */
export let persistor: Persistor | undefined;

async function restoreSlice(config: PersistConfig, slice: string): Promise<[string, unknown][]> {
  const text = await config.storage.getItem(sliceStorageKey(config, slice));
  if (!text) return [];
  try {
    const state = fromText(config, slice, text);
    return state === null ? [] : [[slice, state]];
  } catch {
    return []; // A damaged slice starts empty; the others are good.
  }
}

async function restore(config: PersistConfig): Promise<Partial<RootState>> {
  const slices = await Promise.all(config.whitelist.map(slice => restoreSlice(config, slice)));
  return Object.fromEntries(slices.flat());
}

/** Builds the store from what was kept and goes on keeping it. Slices that the caller gives win. */
export async function getPersistor(
  createStore: (initialState: Partial<RootState>) => AppStore,
  initialSlices: Partial<RootState> = {},
  shouldRestore: boolean,
  { reduxApi }: ExternalCodeSetup,
): Promise<{ store: AppStore; persistor: Persistor }> {
  const config = reduxApi.persitorConfigChangers.reduce(
    (result, change) => change(result),
    reduxApi.customPersistorConfig ?? getPersistDefaultConfig(),
  );
  const { valid } = await verifyConfigKey(config);
  const restored = valid && shouldRestore ? await restore(config) : {};
  const store = createStore({ ...restored, ...initialSlices });
  const stored = Object.keys(restored).filter(slice => !(slice in initialSlices));
  persistor = createWriter(store, config, stored);
  return { store, persistor };
}
