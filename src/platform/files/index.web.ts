import { device } from '../device';
import { PlatformError } from '../errors';
import { observe } from '../testing/observe';
import { fileStore } from './blobs.web';
import { refuseFolder } from './paths';
import type { Files } from './types';

/** Types of files that come as bare data. */
const types: Readonly<Record<string, string>> = {
  gif: 'image/gif',
  html: 'text/html',
  jpeg: 'image/jpeg',
  jpg: 'image/jpeg',
  json: 'application/json',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  pdf: 'application/pdf',
  png: 'image/png',
  txt: 'text/plain',
};
const typeOf = (path: string) => types[path.split('.').at(-1)?.toLowerCase() ?? ''] ?? '';

/** What was picked or recorded lies with the browser, under an address of its own. */
async function find(path: string): Promise<Blob> {
  if (path.startsWith('blob:')) return (await fetch(path)).blob();
  const blob = await fileStore.get(path);
  if (!blob) throw new PlatformError('ENOENT', 'There is no such file');
  return blob;
}

const read = (blob: Blob, how: 'readAsText' | 'readAsDataURL') =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(new PlatformError('EIO', reader.error?.message));
    reader[how](blob);
  });

export const files: Files = observe(
  'files',
  {
    documents: device.os === 'ios' ? '/app/Documents' : '/app/files',
    cache: '/app/cache',
    publicDownloads: device.os === 'android' ? '/storage/Download' : null,
    exists: path =>
      find(path).then(
        () => true,
        () => false,
      ),
    size: async path => (await find(path)).size,
    async list(folder) {
      const inside = (await fileStore.keys()).filter(path => path.startsWith(`${folder}/`));
      return [...new Set(inside.map(path => path.slice(folder.length + 1).split('/')[0]!))];
    },
    readText: async path => read(await find(path), 'readAsText'),
    readBase64: async path => (await read(await find(path), 'readAsDataURL')).split(',')[1] ?? '',
    writeBase64: (path, data) => {
      const bytes = Uint8Array.from(atob(data), sign => sign.charCodeAt(0));
      return fileStore.set(path, new Blob([bytes], { type: typeOf(path) }));
    },
    async move(from, to) {
      if (from === to) return;
      if ((await fileStore.keys()).some(path => path.startsWith(`${to}/`))) refuseFolder();
      await fileStore.set(to, await find(from));
      await fileStore.remove(from);
    },
    async remove(path) {
      const gone = (await fileStore.keys()).filter(key => key === path || key.startsWith(`${path}/`));
      await Promise.all(gone.map(fileStore.remove));
    },
    leaveOutOfBackup: async () => undefined,
    announce: async () => undefined,
    toUri: path => `file:///${path}`,
  },
  {
    exists: true,
    size: true,
    list: true,
    readText: true,
    readBase64: true,
    writeBase64: true,
    move: true,
    remove: true,
    leaveOutOfBackup: true,
    announce: true,
  },
);
