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
import { joinParts, partNames } from './parts';
import { createWriter, type Persistor } from './writer';

export type { Persistor };

/** Of the store built last. */
export let persistor: Persistor | undefined;

async function restorePart(config: PersistConfig, slice: string, name: string): Promise<unknown[]> {
  try {
    const text = await config.storage.getItem(sliceStorageKey(config, name));
    if (!text) return [];
    const state = fromText(config, slice, text);
    return state === null ? [] : [state];
  } catch {
    return []; // What is damaged starts empty; the rest is good.
  }
}

async function restoreSlice(config: PersistConfig, slice: string): Promise<[string, unknown][]> {
  const parts = await Promise.all(partNames(slice).map(name => restorePart(config, slice, name)));
  const found = parts.flat();
  return found.length > 0 ? [[slice, joinParts(found)]] : [];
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
