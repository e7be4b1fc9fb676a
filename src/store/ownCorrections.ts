import { lettersOf } from '@/common/sameLetters';
import { readKept, StorageManager } from '@/config/storage';

import { printOf } from './sending/matching';

type State = Parameters<typeof printOf>[0]['state'];

const storageKey = 'corrections';
const most = 20; // a full phone has room for short notes only
const readPrints = () => readKept<readonly string[]>(StorageManager.storage, storageKey, []);

const printBetween = (state: State, begunOn: string, text: string) =>
  printOf({ state, kind: 'correction', place: lettersOf(begunOn), text });

/** The answer may get lost, and the app may end before it. */
export function noteCorrection(state: State, begunOn: string, text: string) {
  const print = printBetween(state, begunOn, text);
  const earlier = readPrints().filter(each => each !== print);
  StorageManager.storage.set(storageKey, JSON.stringify([print, ...earlier].slice(0, most)));
}

/** What a text was begun on: one's own last correction of it, where the site has that though its answer got lost. */
export function baseOf(state: State, begunOn: string | undefined, newest = ''): string | undefined {
  if (begunOn === undefined) return undefined;
  return readPrints().includes(printBetween(state, begunOn, newest)) ? newest : begunOn;
}
