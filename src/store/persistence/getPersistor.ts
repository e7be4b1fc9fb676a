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

type Names = Set<string>;

/** Notes in `taken` what it could read. */
async function restorePart(config: PersistConfig, slice: string, name: string, taken: Names) {
  try {
    const key = sliceStorageKey(config, name);
    const text = await config.storage.getItem(key);
    const state = text ? fromText(config, slice, text) : null;
    if (state === null) return [];
    taken.add(key);
    return [state];
  } catch {
    return []; // What is damaged starts empty; the rest is good.
  }
}

async function restoreSlice(
  config: PersistConfig,
  slice: string,
  taken: Names,
): Promise<[string, unknown][]> {
  const parts = await Promise.all(partNames(slice).map(name => restorePart(config, slice, name, taken)));
  const found = parts.flat();
  return found.length > 0 ? [[slice, joinParts(found)]] : [];
}

async function restore(
  config: PersistConfig,
  slices: readonly string[],
  taken: Names,
): Promise<Partial<RootState>> {
  const restored = await Promise.all(slices.map(slice => restoreSlice(config, slice, taken)));
  return Object.fromEntries(restored.flat());
}

/**
 * What the new store doesn't begin with is of another site, member or version. The writer only knows of what it has
 * written itself: the next start would bring the rest back.
 */
async function dropOthers(config: PersistConfig, storedKey: string, taken: ReadonlySet<string>) {
  const { key, storage, whitelist } = config;
  const stored =
    storage.keys?.().filter(name => name.startsWith(`${key}/`) || name.startsWith(`${storedKey}/`)) ??
    whitelist.flatMap(partNames).map(name => sliceStorageKey(config, name));
  const others = stored.filter(name => !taken.has(name));
  await Promise.all(others.map(name => storage.removeItem(name).catch(() => undefined)));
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
  const { valid, storedKey } = await verifyConfigKey(config);
  const wanted = valid && shouldRestore ? config.whitelist.filter(slice => !(slice in initialSlices)) : [];
  const taken: Names = new Set();
  const restored = await restore(config, wanted, taken);
  const store = createStore({ ...restored, ...initialSlices });
  await dropOthers(config, storedKey, taken);
  persistor = createWriter(store, config, Object.keys(restored));
  return { store, persistor };
}
