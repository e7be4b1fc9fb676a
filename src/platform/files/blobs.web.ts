import { openBrowserStore } from '../browserStore.web';
import { pathOfUri } from './paths';

/** Files by path. A blob keeps the file's type, which its name often doesn't tell. */
export const fileStore = openBrowserStore<Blob>('platform-files');

export const isFileUri = (uri: string): boolean => /^file:/i.test(uri);

/** Pages can't load "file:" addresses: the file as a blob, for pictures, players and frames. */
export async function blobOfUri(uri: string): Promise<Blob> {
  const path = pathOfUri(uri);
  const blob = (await fileStore.get(path)) ?? (await fileStore.get(decodeURI(path)));
  if (!blob) throw new Error('There is no such file');
  return blob;
}
