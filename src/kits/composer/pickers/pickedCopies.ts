import { decodePart } from '@/common/files';
import { fileStorage, readKept } from '@/config/storage';
import { placeOfCopy, removeCopy } from '@/platform/files/copies';
import { isUnsent } from '@/store/storedTexts';

const key = 'picked';
const readPlaces = () => readKept<readonly string[]>(fileStorage(), key, []);
const keepPlaces = (places: Iterable<string>) => fileStorage().set(key, JSON.stringify([...places]));

/** Phones copy what is picked into the app's folder, and leave it there. */
export function noteCopies(uris: readonly string[]) {
  const places = uris.flatMap(uri => placeOfCopy(uri) ?? []);
  if (places.length > 0) keepPlaces(new Set([...readPlaces(), ...places]));
}

/** They go with the member who signs out, but for those that somebody else hasn't sent yet. */
export async function removeCopies(): Promise<void> {
  const places = readPlaces();
  const waiting = places.filter(isUnsent);
  keepPlaces(waiting);
  const gone = places.filter(place => !waiting.includes(place));
  // Some kits encode the names in their addresses, others don't.
  await Promise.all([...new Set([...gone, ...gone.map(decodePart)])].map(removeCopy));
}
