import { PlatformError } from '../errors';
import { blobOfUri, isFileUri } from '../files/blobs.web';
import { homeFetch } from '../http/homeFetch.web';
import type { MediaSource } from './types';

const isPlaylist = ({ uri, type }: MediaSource) => type === 'm3u8' || /\.m3u8(\?|$)/i.test(uri);

/** An address that a media element can load. `release` frees what was fetched for it. */
export async function mediaAddress(source: MediaSource): Promise<{ address: string; release(): void }> {
  const headers = Object.entries(source.headers ?? {}).filter(([name]) => name.toLowerCase() !== 'referer');
  if (isPlaylist(source)) {
    const canPlay = document.createElement('video').canPlayType('application/vnd.apple.mpegurl');
    if (!canPlay) throw new PlatformError('not_available', 'This browser plays no such streams');
  } else if (isFileUri(source.uri) || headers.length > 0) {
    const blob = isFileUri(source.uri) ? await blobOfUri(source.uri) : await fetchMedia(source.uri, headers);
    const address = URL.createObjectURL(blob);
    return { address, release: () => URL.revokeObjectURL(address) };
  }
  return { address: source.uri, release() {} };
}

/** A media element sends no headers, so files behind a sign-in are fetched whole. */
async function fetchMedia(uri: string, headers: [string, string][]): Promise<Blob> {
  const response = await homeFetch(uri, Object.fromEntries(headers));
  if (!response.ok) throw new PlatformError('status', `The file was answered with status ${response.status}`);
  return response.blob();
}
