import { ofThisSession } from '@/api/session';
import { documentFilename, isInExtensionList } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { files } from '@/platform/files';
import { links } from '@/platform/links';
import {
  checkAndRequestIOSPhotoSavePermission,
  checkStorageWritePermission,
  requestFileWritePermission,
} from '@/platform/permissions/requests';
import { sharing } from '@/platform/sharing';
import type { HeaderRecord } from '@/platform/types';

import { fileHeaders } from './fileHeaders';
import { fetchFile, findFile, isAppsOwn } from './keptFiles';

interface Callbacks {
  beginCallback?(): void;
  doneCallback?(): void; // the file is there, and about to be shared
  failCallback?(error: unknown): void;
}

const scopedStorage = 29; // API level from which Android asks for no permission

async function mayKeepFiles(): Promise<boolean> {
  const isAndroid = device.os === 'android';
  if (isAndroid && device.apiLevel >= scopedStorage) return true;
  const isAllowed = isAndroid
    ? (await checkStorageWritePermission()) || (await requestFileWritePermission()) === 'granted'
    : await checkAndRequestIOSPhotoSavePermission();
  if (isAllowed) return true;
  dialogs.alert(
    t('media:fxMediaMissingPhotosPermissionTitle'),
    t('media:fxMediaMissingPhotosPermissionMessage'),
    isAndroid
      ? [
          { text: t('common:not_now'), style: 'cancel' },
          { text: t('common:enable_access'), onPress: () => void links.openSettings() },
        ]
      : undefined,
  );
  return false;
}

/** The name that the site gives a file, else its own with the ending that the answer tells. */
export function nameFromHeaders(name: string, headers: HeaderRecord): string {
  const find = (wanted: string) =>
    Object.entries(headers).find(([header]) => header.toLowerCase() === wanted)?.[1] ?? '';
  const given = /filename="?([^";\r\n]*)/i.exec(find('content-disposition'))?.[1]?.trim() ?? '';
  if (given.includes('.')) return documentFilename(given);
  if (name.includes('.')) return name;
  const kind = /^[^/]+\/([\w.+-]+)/.exec(find('content-type'))?.[1];
  return kind && kind !== 'octet-stream' ? `${name}.${kind}` : name;
}

async function handOver(path: string, saveToFiles: boolean): Promise<void> {
  const kind = /\.(jpe?g|png)$/i.test(path) ? 'image' : /\.(mp4|mov)$/i.test(path) ? 'video' : undefined;
  if (kind) {
    try {
      await sharing.saveToPhotos(path, kind);
      return;
    } catch {
      // Then the member decides where it goes.
    }
  }
  if (device.os === 'ios') await sharing.file({ title: 'Share file', uri: files.toUri(path), saveToFiles });
  else if (isInExtensionList(path)) await sharing.open(path);
}

interface Keeping extends Pick<Callbacks, 'beginCallback'> {
  isForced?: boolean; // anew, also when the member has kept it before
  isNamedBySite?: boolean; // a page's address often names the script that sends the file
}

/** Fetches a file into the folder where members look for theirs. Gives its path; nothing when they don't allow it. */
export async function keepFile(
  url: string,
  token: string | null | undefined,
  name: string,
  { beginCallback, isForced, isNamedBySite }: Keeping = {},
): Promise<string | undefined> {
  if (!(await ofThisSession(mayKeepFiles()))) return undefined;
  const folder = (device.os === 'android' && files.publicDownloads) || undefined;
  const kept = isForced ? undefined : await findFile(url, { isFitting: path => isAppsOwn(path) === !folder });
  if (kept) return kept;
  beginCallback?.();
  const wanted = documentFilename(name);
  const isNamed = wanted.includes('.') && !isNamedBySite;
  return fetchFile({
    url,
    name: wanted,
    folder,
    isLasting: folder !== undefined,
    background: true,
    headers: fileHeaders(token),
    nameFrom: isNamed ? undefined : headers => nameFromHeaders(wanted, headers),
  });
}

/** Fetches a file for the member to keep: pictures and videos go to the phone's photos. */
export async function shareToFiles(
  url: string,
  token: string | null | undefined,
  name: string,
  saveToFiles: boolean,
  { doneCallback, failCallback, ...callbacks }: Callbacks & Pick<Keeping, 'isNamedBySite'> = {},
  isForced = false,
): Promise<void> {
  try {
    const path = await keepFile(url, token, name, { ...callbacks, isForced });
    if (path === undefined) return;
    doneCallback?.();
    await handOver(path, saveToFiles);
  } catch (error) {
    failCallback?.(error);
  }
}
