import { createEmitter } from '../emitter';
import type { KeyValueStore, PlainStore } from './types';

/** The phone had no room for something that the app keeps. */
export const noRoom = createEmitter<[]>();

const longestSpared = 2000; // letters: one long text would take the room of many notes

function heldIn(reserve: PlainStore): Map<string, string> {
  const held = new Map<string, string>();
  for (const key of reserve.keys()) {
    const text = reserve.get(key);
    if (text !== null) held.set(key, text);
  }
  return held;
}

/**
 * What the app keeps is a help: a full phone holds nobody up. A text that finds no room is read from memory, and written
 * as soon as any other finds some. Until then `reserve` has the short ones, in case the app ends: that something is being
 * sent, that the app is locked. What finds no room there either is lost with the app's end.
 */
export function holding(store: PlainStore, reserve: PlainStore): KeyValueStore {
  const held = heldIn(reserve);
  const writeHeld = () => {
    for (const [key, text] of held)
      try {
        store.set(key, text);
        held.delete(key);
        reserve.remove(key);
      } catch {
        // The next occasion tries again.
      }
  };
  const spare = (key: string, text: string): boolean => {
    try {
      if (text.length <= longestSpared) {
        reserve.set(key, text);
        return true;
      }
    } catch {
      // It is full, too.
    }
    reserve.remove(key); // an older one would come back
    return false;
  };
  return {
    get: key => held.get(key) ?? store.get(key),
    read: async key => held.get(key) ?? store.read(key),
    set(key, text) {
      held.set(key, text);
      writeHeld();
      if (!held.has(key)) return true;
      noRoom.emit();
      return spare(key, text);
    },
    async write(key, text) {
      held.delete(key);
      try {
        await store.write(key, text);
      } catch (error) {
        noRoom.emit();
        throw error;
      }
      if (!held.has(key)) reserve.remove(key);
      writeHeld();
    },
    remove(key) {
      held.delete(key);
      reserve.remove(key);
      store.remove(key);
    },
    clear() {
      held.clear();
      reserve.clear();
      store.clear();
    },
    keys: () => [...new Set([...store.keys(), ...held.keys()])],
  };
}
