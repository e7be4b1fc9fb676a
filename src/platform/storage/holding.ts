import { createEmitter } from '../emitter';
import { lifecycle } from '../lifecycle';
import type { KeyValueStore, PlainStore } from './types';

/** Hears `false` when the phone has no room for something that the app keeps, and `true` once all of it has found some. */
export const room = createEmitter<[isThere: boolean]>();

/** Stores that wait for room. */
const full = new Set<PlainStore>();

const longestSpared = 2000; // letters: one long text would take the room of many notes
const patience = 5000; // ms until what waits for room is tried again

function heldIn(reserve: PlainStore): Map<string, string> {
  const held = new Map<string, string>();
  for (const key of reserve.keys()) {
    const text = reserve.get(key);
    if (text !== null) held.set(key, text);
  }
  return held;
}

/**
 * A store that never fails, so that a full phone holds nobody up. A text that finds no room stays in memory, where it is
 * read, and is tried again: with the next text, when the member leaves or comes back, and every few seconds. In case the
 * app ends before that,
 *
 * - a short text goes to `reserve`, such as that the app is locked;
 * - for a long one others give way, as `onLack` says;
 * - of what finds no room even so, the next start has what was kept last.
 */
export function holding(store: PlainStore, reserve: PlainStore): KeyValueStore {
  const held = heldIn(reserve);
  const refused = new Set<string>(); // by `write`, whose callers try again themselves
  let giveWay = () => false;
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
  const look = () => {
    writeHeld();
    if (held.size + refused.size > 0) setTimeout(look, patience);
    else if (full.delete(store) && full.size === 0) room.emit(true);
  };
  const wait = () => {
    if (!full.has(store)) setTimeout(look, patience);
    full.add(store);
  };
  if (held.size > 0) wait();
  lifecycle.subscribe(state => {
    if (state === 'active') refused.clear(); // whoever still wants it written says so now
    writeHeld();
  });
  const lack = () => {
    wait();
    room.emit(false);
  };
  const spare = (key: string, text: string): boolean => {
    if (text.length > longestSpared) return false;
    try {
      reserve.set(key, text);
    } catch {
      return false; // it is full, too
    }
    store.remove(key); // an earlier one
    return true;
  };
  /** Others give way to it. */
  const makeRoom = (key: string): boolean => {
    while (held.has(key) && giveWay()) writeHeld();
    return !held.has(key);
  };
  return {
    get: key => held.get(key) ?? store.get(key),
    set(key, text, inShort = text) {
      held.set(key, text);
      refused.delete(key);
      writeHeld();
      const outlasts = !held.has(key) || spare(key, text) || makeRoom(key) || spare(key, inShort);
      if (held.has(key)) lack();
      return outlasts;
    },
    async write(key, text) {
      const before = held.get(key);
      held.delete(key);
      try {
        await store.write(key, text);
      } catch (error) {
        if (before !== undefined) held.set(key, before);
        refused.add(key);
        lack();
        throw error;
      }
      refused.delete(key);
      if (!held.has(key)) reserve.remove(key);
      writeHeld();
    },
    onLack(give) {
      giveWay = give;
    },
    forgetEarlier(key) {
      if (!held.has(key)) return;
      reserve.remove(key);
      store.remove(key);
    },
    remove(key) {
      held.delete(key);
      refused.delete(key);
      reserve.remove(key);
      store.remove(key);
    },
    clear() {
      held.clear();
      refused.clear();
      reserve.clear();
      store.clear();
    },
    keys: () => [...new Set([...store.keys(), ...held.keys()])],
  };
}
