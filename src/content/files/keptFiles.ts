import { ofThisSession, onSessionEnd } from '@/api/session';
import { toSiteScheme } from '@/api/token';
import { fileStorage, readKept } from '@/config/storage';
import { orNothing } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { downloads } from '@/platform/downloads';
import type { DownloadRequest } from '@/platform/downloads/types';
import { files } from '@/platform/files';
import { quietly } from '@/platform/kit';
import type { HeaderRecord } from '@/platform/types';
import { globalStore } from '@/store/rebuild';

/** Which address a file comes from, and whose copy it is: other files have the same name, other members other rights. */
interface Origin {
  url: string;
  member: number; // 0: a guest
  /** Belongs to a course on the phone, or to the member: only a newer copy of the same file takes its place. */
  isLasting?: boolean;
}

interface WantedFile extends Pick<Origin, 'url' | 'isLasting'> {
  name: string; // without any folder
  folder?: string; // else the app's own
  member?: number; // else the present one
}

const presentMember = (): number => Number(globalStore?.getState().user.userObject?.id ?? 0);

/** The app's folder has another path after each update of an iPhone's app: what lies in it is noted without that. */
const placeOf = (path: string) =>
  path.startsWith(`${files.documents}/`) ? path.slice(files.documents.length + 1) : path;
const pathOf = (place: string) => (place.startsWith('/') ? place : `${files.documents}/${place}`);

/** Pages, records and links write the same address differently. */
function plainAddress(url: string): string {
  const bare = url.replace(/^blob:/, '').replace(/^(?:https?:)?\/\//i, '');
  try {
    return decodeURI(bare).replaceAll('#', '');
  } catch {
    return bare.replaceAll('#', '');
  }
}

const prefix = 'file:';
let origins: Map<string, Origin> | undefined;

const nobodys: Origin = { url: '', member: 0 };

/** By place. Read once: every picture asks for its copy. */
function allOrigins(): Map<string, Origin> {
  if (origins) return origins;
  const store = fileStorage();
  const keys = store.keys().filter(key => key.startsWith(prefix));
  origins = new Map(keys.map(key => [key.slice(prefix.length), readKept<Origin>(store, key, nobodys)]));
  return origins;
}

/** A file in the app's own folder can be fetched again, and needs no room in the member's iCloud. */
export function noteFile(path: string, file: Omit<WantedFile, 'name'>) {
  const { url, member = presentMember(), isLasting, folder } = file;
  const origin: Origin = { url: plainAddress(url), member, ...(isLasting && { isLasting }) };
  const place = placeOf(path);
  allOrigins().set(place, origin);
  fileStorage().set(prefix + place, JSON.stringify(origin));
  if (!folder) quietly('Leaving a file out of the backup', () => files.leaveOutOfBackup(pathOf(place)));
}

/** The path of the copy that the member has of an address. */
export async function findFile(
  url: string,
  { member = presentMember(), isFitting }: { member?: number; isFitting?(path: string): boolean } = {},
): Promise<string | undefined> {
  const address = plainAddress(url);
  for (const [place, origin] of allOrigins()) {
    if (origin.url !== address || origin.member !== member) continue;
    const path = pathOf(place);
    if ((isFitting?.(path) ?? true) && (await files.exists(path))) return path;
  }
  return undefined;
}

/** Not among the member's own downloads, where only the member deletes. */
export const isAppsOwn = (path: string): boolean =>
  files.publicDownloads === null || !path.startsWith(`${files.publicDownloads}/`);

async function removeKept(path: string): Promise<void> {
  await files.remove(path);
  allOrigins().delete(placeOf(path));
  fileStorage().remove(prefix + placeOf(path));
}

export async function removeFile(url: string, member: number): Promise<void> {
  const path = await findFile(url, { member, isFitting: isAppsOwn });
  if (path !== undefined) await removeKept(path);
}

/** What was opened for a look goes with its reader; courses and the member's own downloads stay. */
export async function removeOpenedFiles(): Promise<void> {
  const opened = [...allOrigins()].flatMap(([place, { isLasting }]) => (isLasting ? [] : pathOf(place)));
  await Promise.all(opened.filter(isAppsOwn).map(removeKept));
}

/** Folders that the app makes beside its files, some of them later. */
const folderNames = 'asset course coursedetails lesson topic thumbnails mmkv sqlite session-bundle'.split(
  ' ',
);

/** Paths that files on their way will take. */
const promised = new Set<string>();

/** The file's own name, with a number behind it while another file has that. */
async function choosePath(file: WantedFile): Promise<string> {
  const { url, name, folder = files.documents, member = presentMember() } = file;
  const own = folder === files.documents && orNothing(getExternalCodeSetup().configApi.assetPath)(url, name);
  if (own) return own;
  const present = await files.list(folder).catch((): string[] => []); // the first file makes the folder
  const taken = new Set([...folderNames, ...present.map(each => each.toLowerCase())]);
  const dot = name.lastIndexOf('.');
  const [stem, ending] = dot > 0 ? [name.slice(0, dot), name.slice(dot)] : [name, ''];
  for (let count = 0; ; count++) {
    const numbered = `${stem}${count ? ` (${count})` : ''}${ending}`;
    const path = `${folder}/${numbered}`;
    const there = allOrigins().get(placeOf(path));
    const isOwn = there?.url === plainAddress(url) && there.member === member;
    const isFree = !taken.has(numbered.toLowerCase()) || isOwn || (there && !there.isLasting);
    if (!isFree || promised.has(path)) continue;
    promised.add(path);
    return path;
  }
}

/** Gives a file that has been fetched its name and its place among the others. */
export async function placeFile(from: string, file: WantedFile): Promise<string> {
  const path = await choosePath(file);
  try {
    await files.move(from, path);
    noteFile(path, file);
    return path;
  } finally {
    promised.delete(path);
  }
}

function requestAddress(url: string): string {
  const address = toSiteScheme(
    /^www\./i.test(url) ? `https://${url}` : url,
    globalStore?.getState().config.server_url,
  );
  try {
    return decodeURI(address) === address && decodeURIComponent(address) === address
      ? encodeURI(address)
      : address;
  } catch {
    return address;
  }
}

interface Fetched extends WantedFile, Pick<DownloadRequest, 'headers' | 'background' | 'onProgress'> {
  nameFrom?(headers: HeaderRecord): string; // when only the answer tells the name
}

async function fetchNow(file: Fetched): Promise<string> {
  const { url, name, folder, headers, background, onProgress, nameFrom } = file;
  const path = await choosePath(file);
  try {
    const task = downloads.start({ url: requestAddress(url), path, headers, background, onProgress });
    const forget = onSessionEnd(() => task.cancel());
    const answer = await task.done.finally(forget);
    const named = nameFrom?.(answer.headers) ?? name;
    if (named === name) noteFile(path, file);
    const kept = named === name ? path : await placeFile(path, { ...file, name: named });
    const type = answer.headers['content-type']?.split(';')[0];
    if (folder) quietly('Announcing a download', () => files.announce(kept, type));
    return kept;
  } finally {
    promised.delete(path);
  }
}

/**
 * Fetches a file and keeps it, in place of the member's earlier copy. With the session the download ends, and nobody hears
 * of it any more: the file would open in front of the next member.
 */
export const fetchFile = (file: Fetched): Promise<string> =>
  ofThisSession(fetchNow({ ...file, member: file.member ?? presentMember() }));
