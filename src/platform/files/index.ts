import { Platform } from 'react-native';
import ReactNativeBlobUtil from 'react-native-blob-util';

import { attempt } from '../kit';
import { encodedUri, folderOf, refuseFolder } from './paths';
import type { Files } from './types';

const { fs } = ReactNativeBlobUtil;

export async function makeFolder(path: string): Promise<void> {
  if (await fs.isDir(path)) return;
  try {
    await fs.mkdir(path);
  } catch (error) {
    if (!(await fs.isDir(path))) throw error; // two files of a new folder may come at once
  }
}

const remove = async (path: string) => {
  if (await fs.exists(path)) await fs.unlink(path);
};

export const files: Files = {
  documents: fs.dirs.DocumentDir,
  cache: fs.dirs.CacheDir,
  publicDownloads: Platform.OS === 'android' ? fs.dirs.LegacyDownloadDir : null,
  exists: path => attempt(async () => (await fs.exists(path)) && !(await fs.isDir(path))),
  size: path => attempt(async () => Number((await fs.stat(path)).size)),
  list: folder => attempt(() => fs.ls(folder)),
  readText: path => attempt(async () => String(await fs.readFile(path, 'utf8'))),
  readBase64: path => attempt(async () => String(await fs.readFile(path, 'base64'))),
  writeBase64: (path, data) =>
    attempt(async () => {
      await makeFolder(folderOf(path));
      await fs.writeFile(path, data, 'base64');
    }),
  move: (from, to) =>
    attempt(async () => {
      if (from === to) return;
      if (await fs.isDir(to)) refuseFolder();
      await makeFolder(folderOf(to));
      await remove(to);
      await fs.mv(from, to);
    }),
  remove: path => attempt(() => remove(path)),
  leaveOutOfBackup: path =>
    attempt(async () => {
      // The kit puts "file://" before what it is given, and wants the rest encoded.
      if (Platform.OS === 'ios')
        await ReactNativeBlobUtil.ios.excludeFromBackupKey(encodedUri(path).replace('file://', ''));
    }),
  announce: (path, mimeType = 'application/octet-stream') =>
    attempt(async () => {
      if (Platform.OS !== 'android') return;
      const title = path.slice(path.lastIndexOf('/') + 1);
      const entry = { title, description: title, mime: mimeType, path, showNotification: true };
      await ReactNativeBlobUtil.android.addCompleteDownload(entry);
    }),
  toUri: path => `file:///${path}`,
};
