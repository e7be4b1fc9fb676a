import { mayCarryToken } from '@/api/token';
import { documentFilename, isInExtensionList } from '@/common/files';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { downloads } from '@/platform/downloads';
import { files } from '@/platform/files';
import { links } from '@/platform/links';
import { permissions } from '@/platform/permissions';
import { sharing } from '@/platform/sharing';
import type { HeaderRecord } from '@/platform/types';
import { globalStore } from '@/store/rebuild';

interface Callbacks {
  beginCallback?(): void;
  doneCallback?(): void; // the file is there, and about to be shared
  failCallback?(error: unknown): void;
}

const scopedStorage = 29; // API level from which Android asks for no permission

async function mayKeepFiles(): Promise<boolean> {
  const isAndroid = device.os === 'android';
  if (isAndroid && device.apiLevel >= scopedStorage) return true;
  const kind = isAndroid ? 'writeStorage' : 'addPhotos';
  if ((await permissions.check(kind)) === 'granted') return true;
  const [answer] = await permissions.request(kind);
  if (answer === 'granted') return true;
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

/** What members keep is never written over. */
async function freePath(folder: string, name: string): Promise<string> {
  const dot = name.lastIndexOf('.');
  const [stem, ending] = dot > 0 ? [name.slice(0, dot), name.slice(dot)] : [name, ''];
  for (let count = 0; ; count++) {
    const path = `${folder}/${stem}${count ? ` (${count})` : ''}${ending}`;
    if (!(await files.exists(path))) return path;
  }
}

/** The ending that the answer gives a file without one. */
export function nameFromHeaders(name: string, headers: HeaderRecord): string {
  const find = (wanted: string) =>
    Object.entries(headers).find(([header]) => header.toLowerCase() === wanted)?.[1] ?? '';
  const given = /filename="?([^";\r\n]*)/i.exec(find('content-disposition'))?.[1]?.trim() ?? '';
  if (given.includes('.')) return documentFilename(given);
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

/** What files are asked for with: the member's token only where it belongs. */
export function fileHeaders(token: string | null | undefined): (address: string) => HeaderRecord {
  const { sandboxSessionHeaders } = getExternalCodeSetup().appInitialisationApi;
  const serverUrl = globalStore?.getState().config.server_url;
  return address => ({
    ...(token && mayCarryToken(address, serverUrl) && { accessToken: token }),
    ...sandboxSessionHeaders,
  });
}

/** Fetches a file into the folder where members look for theirs. Gives its path; nothing when they don't allow it. */
export async function keepFile(
  url: string,
  token: string | null | undefined,
  name: string,
  beginCallback?: () => void,
): Promise<string | undefined> {
  if (!(await mayKeepFiles())) return undefined;
  beginCallback?.();
  const wanted = documentFilename(name);
  const folder = (device.os === 'android' && files.publicDownloads) || files.documents;
  const { path, headers } = await downloads.start({
    url,
    path: await freePath(folder, wanted),
    background: true,
    notification: wanted,
    headers: fileHeaders(token),
  }).done;
  const named = wanted.includes('.') ? wanted : nameFromHeaders(wanted, headers);
  if (named === wanted) return path;
  const kept = await freePath(folder, named);
  await files.move(path, kept);
  return kept;
}

/** Fetches a file for the member to keep: pictures and videos go to the phone's photos. */
export async function shareToFiles(
  url: string,
  token: string | null | undefined,
  name: string,
  saveToFiles: boolean,
  { beginCallback, doneCallback, failCallback }: Callbacks = {},
): Promise<void> {
  try {
    const path = await keepFile(url, token, name, beginCallback);
    if (path === undefined) return;
    doneCallback?.();
    await handOver(path, saveToFiles);
  } catch (error) {
    failCallback?.(error);
  }
}
