import { PlatformError } from '../errors';
import { blobOfUri, isFileUri } from '../files/blobs.web';
import { homeFetch } from '../http/homeFetch.web';
import type { HeaderRecord } from '../types';

/**
 * Pictures that need headers: an image element can't send any, so they are fetched and shown as blobs. One
 * picture is fetched once for all views that show it, and freed a while after the last one has gone.
 */
interface Entry {
  address: Promise<string>;
  views: number;
  timer?: ReturnType<typeof setTimeout>;
}

const entries = new Map<string, Entry>();
const keptFor = 30_000; // ms: a row that scrolls back finds its picture at once

async function load(uri: string, headers: HeaderRecord): Promise<string> {
  if (isFileUri(uri)) return URL.createObjectURL(await blobOfUri(uri));
  const response = await homeFetch(uri, headers);
  if (!response.ok) throw new PlatformError('status', `The picture was refused (${response.status})`);
  return URL.createObjectURL(await response.blob());
}

const keyOf = (uri: string, headers: HeaderRecord) => JSON.stringify([uri, headers]);

export function takePicture(uri: string, headers: HeaderRecord): Promise<string> {
  const key = keyOf(uri, headers);
  const entry = entries.get(key) ?? { address: load(uri, headers), views: 0 };
  entry.views += 1;
  clearTimeout(entry.timer);
  entries.set(key, entry);
  // Who asks after a failure tries anew.
  entry.address.catch(() => entries.get(key) === entry && entries.delete(key));
  return entry.address;
}

export function leavePicture(uri: string, headers: HeaderRecord) {
  const key = keyOf(uri, headers);
  const entry = entries.get(key);
  if (!entry || --entry.views > 0) return;
  entry.timer = setTimeout(() => {
    entries.delete(key);
    entry.address.then(URL.revokeObjectURL, () => undefined); // a refused one has nothing to free
  }, keptFor);
}
