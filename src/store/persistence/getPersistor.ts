import { orOwn } from '@/hooks/faults';
import type { ExternalCodeSetup } from '@/hooks/registry';

import type { AppStore } from '../configureStore';
import type { RootState } from '../state';
import {
  fromText,
  getPersistDefaultConfig,
  type PersistConfig,
  sliceStorageKey,
  toText,
  verifyConfigKey,
} from './config';
import { joinParts, partNames } from './parts';
import { createWriter, type Persistor } from './writer';

export type { Persistor };

/** Of the store built last. */
export let persistor: Persistor | undefined;

/** What lies in the storage, where it can tell, and what the new store begins with. */
interface Kept {
  stored?: ReadonlySet<string>;
  taken: Set<string>;
}

async function restorePart(config: PersistConfig, slice: string, name: string, { stored, taken }: Kept) {
  try {
    const key = sliceStorageKey(config, name);
    if (stored?.has(key) === false) return []; // most parts of the caches
    const text = await config.storage.getItem(key);
    const state = text ? fromText(config, slice, text) : null;
    if (state === null) return [];
    taken.add(key);
    return [state];
  } catch {
    return []; // What is damaged starts empty; the rest is good.
  }
}

async function restoreSlice(config: PersistConfig, slice: string, kept: Kept): Promise<[string, unknown][]> {
  const parts = await Promise.all(partNames(slice).map(name => restorePart(config, slice, name, kept)));
  const found = parts.flat();
  return found.length > 0 ? [[slice, joinParts(found)]] : [];
}

async function restore(
  config: PersistConfig,
  slices: readonly string[],
  kept: Kept,
): Promise<Partial<RootState>> {
  const restored = await Promise.all(slices.map(slice => restoreSlice(config, slice, kept)));
  return Object.fromEntries(restored.flat());
}

/**
 * What the new store doesn't begin with is of another site, member or version. The writer only knows of what it has
 * written itself: the next start would bring the rest back.
 */
async function dropOthers(config: PersistConfig, storedKey: string, { stored, taken }: Kept) {
  const { key, storage, whitelist } = config;
  const slices = stored
    ? [...stored].filter(name => name.startsWith(`${key}/`) || name.startsWith(`${storedKey}/`))
    : whitelist.flatMap(partNames).map(name => sliceStorageKey(config, name));
  const others = slices.filter(name => !taken.has(name));
  await Promise.all(others.map(name => storage.removeItem(name).catch(() => undefined)));
}

/** An app that ends right after a change of site opens there, and its member is still signed in. */
async function keepGiven(config: PersistConfig, given: Partial<RootState>, { taken }: Kept) {
  const slices = Object.entries(given).filter(([slice]) => config.whitelist.includes(slice));
  await Promise.all(
    slices.map(async ([slice, state]) => {
      const key = sliceStorageKey(config, slice);
      await config.storage.setItem(key, toText(config, slice, state)).then(
        () => taken.add(key),
        () => undefined, // a full disk: the writer tries again
      );
    }),
  );
}

type Changer = (config: PersistConfig) => PersistConfig;

const sound =
  (change: Changer): Changer =>
  before => {
    const config = change(before);
    const { key, storage, whitelist, transforms }: Partial<PersistConfig> = config;
    if (key && storage && Array.isArray(whitelist) && Array.isArray(transforms)) return config;
    throw new Error('The persistor config needs key, storage, whitelist and transforms.');
  };

/** The app's own configuration as the customer's code changes it, but for changes that no start could work with. */
function changedConfig({ persitorConfigChangers, customPersistorConfig }: ExternalCodeSetup['reduxApi']) {
  const changers: Changer[] = [own => customPersistorConfig ?? own, ...persitorConfigChangers];
  return changers.reduce(
    (config, change) => orOwn(sound(change), own => own)(config),
    getPersistDefaultConfig(),
  );
}

/** Builds the store from what was kept and goes on keeping it. Slices that the caller gives win. */
export async function getPersistor(
  createStore: (initialState: Partial<RootState>) => AppStore,
  initialSlices: Partial<RootState> = {},
  shouldRestore: boolean,
  { reduxApi }: ExternalCodeSetup,
): Promise<{ store: AppStore; persistor: Persistor }> {
  const config = changedConfig(reduxApi);
  const { valid, isMarked, storedKey } = await verifyConfigKey(config);
  const wanted = valid && shouldRestore ? config.whitelist.filter(slice => !(slice in initialSlices)) : [];
  const names = config.storage.keys?.();
  const kept: Kept = { stored: names && new Set(names), taken: new Set() };
  const restored = await restore(config, wanted, kept);
  const store = createStore({ ...restored, ...initialSlices });
  await keepGiven(config, initialSlices, kept);
  await dropOthers(config, storedKey, kept);
  persistor = createWriter(store, config, Object.keys(restored), isMarked);
  return { store, persistor };
}
