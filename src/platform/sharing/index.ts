/*
 * Hands links, files and texts to the phone's share sheet, file viewer, photo library and
 * clipboard. Data addresses are written into the cache first, so that the sheet gets a file in any
 * case.
 */
import { setStringAsync } from 'expo-clipboard';
import { Asset } from 'expo-media-library';
import { shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';
import { open } from 'react-native-file-viewer-turbo';

import { files } from '../files';
import { encodedUri, pathOfUri } from '../files/paths';
import { attempt, quietly } from '../kit';
import type { Sharing } from './types';

/** Other apps can read a file only: data goes into one first. */
async function toPath(uri: string): Promise<string> {
  const [, type = '', data] = /^data:([^;,]*)[^,]*;base64,(.*)$/s.exec(uri) ?? [];
  // Empty data is still data, hence the comparison with undefined.
  if (data === undefined) return pathOfUri(uri);
  // `image/svg+xml` gives `file.svg`, a missing type `file.bin`. The next file of the same type
  // gets the same path.
  const path = `${files.cache}/shared/file.${type.split('/')[1]?.replace(/\W.*/, '') || 'bin'}`;
  await files.writeBase64(path, data);
  return path;
}

export const sharing: Sharing = {
  link: ({ title, url }) =>
    attempt(async () => {
      // Android's sheet takes no `url`, so the address goes as the message.
      const content = Platform.OS === 'ios' ? { url } : { title, message: url };
      await Share.share(content, { dialogTitle: title });
    }),
  // The sheet of iPhones has "Save to Files" among its choices.
  file: ({ title, uri }) =>
    attempt(async () => shareAsync(encodedUri(await toPath(uri)), { dialogTitle: title })),
  open: path => attempt(() => open(path)),
  saveToPhotos: path =>
    attempt(async () => {
      await Asset.create(encodedUri(path));
    }),
  copy: text => quietly('Copying', () => setStringAsync(text)),
};
