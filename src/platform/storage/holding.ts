import { createEmitter } from '../emitter';
import type { KeyValueStore } from './types';

/** The phone had no room for something that the app keeps. */
export const noRoom = createEmitter<[]>();

/**
 * What the app keeps is a help: a full phone holds nobody up. A text that finds no room is read from memory, and written
 * as soon as any other finds some.
 */
export function holding(store: KeyValueStore): KeyValueStore {
  const held = new Map<string, string>();
  const writeHeld = () => {
    for (const [key, text] of held)
      try {
        store.set(key, text);
        held.delete(key);
      } catch {
        // The next occasion tries again.
      }
  };
  return {
    get: key => held.get(key) ?? store.get(key),
    read: async key => held.get(key) ?? store.read(key),
    set(key, text) {
      held.set(key, text);
      writeHeld();
      if (held.has(key)) noRoom.emit();
    },
    async write(key, text) {
      held.delete(key);
      try {
        await store.write(key, text);
      } catch (error) {
        noRoom.emit();
        throw error;
      }
      writeHeld();
    },
    remove(key) {
      held.delete(key);
      store.remove(key);
    },
    clear() {
      held.clear();
      store.clear();
    },
    keys: () => [...new Set([...store.keys(), ...held.keys()])],
  };
}
