import { keepInstallationKey } from '@/config/storage';

import { allSlices } from '../sliceKeys';
import type { SliceKey } from '../state';
import type { Change } from './changes';
import { keepMarker, type PersistConfig, sliceStorageKey, toText } from './config';
import { cacheSlices, partNames } from './parts';

/**
 * Puts slices where the next start finds them. What a full phone has no room for is `waiting`, and the records that the
 * site can send again give way to what only this phone has. `wasMarked` tells whether the next start will take the slices.
 */
export function createKeeper(config: PersistConfig, wasMarked: boolean) {
  const { storage, whitelist } = config;
  const waiting = new Set<string>(); // slices
  let foreign = new Set<string>(); // names of what may still be stored as another member had it
  let isMarked = wasMarked;

  const remove = (name: string) => storage.removeItem(sliceStorageKey(config, name)).catch(() => undefined);

  /** For what a full phone had no room for at the start, now that there is some. */
  async function keepMarks() {
    keepInstallationKey();
    isMarked ||= await keepMarker(config);
  }

  const isVital = ({ name, slice }: Change) => {
    const vital = allSlices[slice as SliceKey]?.vital; // a customer's code may keep others
    return vital === 'always' || (vital === 'overAnother' && foreign.has(name));
  };

  /** Whether there was room for it. */
  async function put(change: Change): Promise<boolean> {
    const { name, slice, state } = change;
    const key = sliceStorageKey(config, name);
    let text: string | undefined;
    try {
      text = toText(config, slice, state);
      await storage.setItem(key, text);
      void keepMarks();
      return true;
    } catch {
      return text !== undefined && isVital(change) && storage.secureItem?.(key, text) === true;
    }
  }

  const dropped = new Set<string>(); // caches, until they are written again
  storage.onLack?.(() => {
    const cache = cacheSlices.find(slice => !dropped.has(slice));
    if (cache === undefined) return false;
    for (const name of partNames(cache)) void remove(name);
    dropped.add(cache);
    waiting.add(cache);
    return true;
  });

  return {
    waiting: waiting as ReadonlySet<string>,
    async write(change: Change) {
      const { name, slice, state } = change;
      dropped.delete(slice);
      if (state === undefined) {
        await remove(name);
      } else if (await put(change)) {
        foreign.delete(name);
      } else {
        waiting.add(slice);
        if (foreign.has(name)) await remove(name);
      }
    },
    /** Hands over those that wait, for another try. */
    takeWaiting: (slices: readonly string[] = [...waiting]) => slices.filter(slice => waiting.delete(slice)),
    /** Whatever is stored is another's from now on. */
    changePerson() {
      foreign = new Set(whitelist.flatMap(partNames));
    },
  };
}
