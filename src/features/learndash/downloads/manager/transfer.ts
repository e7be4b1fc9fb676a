import { renewSignIn } from '@/api/getApi';
import { toSiteScheme } from '@/api/token';
import { fileHeaders } from '@/content/files/fileHeaders';
import { findFile, isAppsOwn, noteFile } from '@/content/files/keptFiles';
import { downloads } from '@/platform/downloads';
import type { DownloadTask } from '@/platform/downloads/types';
import { PlatformError } from '@/platform/errors';
import { files } from '@/platform/files';
import { quietly } from '@/platform/kit';

import { partialPath, transferPath } from '../files/paths';
import { getVimeoDownloadUrl, thumbnailName } from '../files/vimeo';
import type { StoreValues } from '../storeValues';
import type { DownloadRecord } from '../types';

/** Whether the member has the file already: another course may have brought it, or a look at it. */
export async function isKept({ type, url, userId: member }: DownloadRecord): Promise<boolean> {
  const path = type === 'asset' && url ? await findFile(url, { member, isFitting: isAppsOwn }) : undefined;
  if (path === undefined || !url) return false;
  noteFile(path, { url, member, isLasting: true });
  return true;
}

/** A video's page is no file: the service tells where that is, and its poster comes along. */
export async function fileAddress({ url = '' }: DownloadRecord): Promise<string | undefined> {
  if (!url.includes('vimeo')) return url;
  const video = await getVimeoDownloadUrl(url);
  if (video?.thumbnail) {
    const path = `${files.documents}/thumbnails/${thumbnailName(video)}`;
    quietly('Fetching a poster', async () => {
      await downloads.start({ url: video.thumbnail, path }).done;
      await files.leaveOutOfBackup(path);
    });
  }
  return video?.videoDownloadUrl;
}

/**
 * The file that has come. When the sign-in lapses, the site answers as it does to guests, and with success: such a record
 * would tell the member that the course is closed.
 */
export async function fileOf({ type }: DownloadRecord, task: DownloadTask): Promise<string> {
  const { path, headers } = await task.done;
  if (type === 'asset' || headers['fxapp-logged-in'] !== 'no') return path;
  await files.remove(path);
  await renewSignIn();
  throw new Error('answered_as_guest');
}

/** How much of a thing has come so far, in bytes. */
export async function sizeSoFar(part: DownloadRecord): Promise<number> {
  const path = partialPath(part);
  return (await files.exists(path)) ? files.size(path) : 0;
}

const patience = 60_000; // ms in which nothing comes

/**
 * Goes on where an earlier try has ended. The file is left where it has come to. When nothing comes any more the transfer
 * ends, but not on a lost line: phones go on with it by themselves later.
 */
export function startTransfer(
  url: string,
  part: DownloadRecord,
  { serverUrl, token }: StoreValues,
  isLineLost: () => Promise<boolean>,
  onLife: (isFile: boolean) => void,
): DownloadTask {
  let signs = 0; // of life
  let signsBefore = 0;
  let isStuck = false;
  const task = downloads.start({
    url: toSiteScheme(url, serverUrl),
    path: transferPath(part),
    resume: true,
    headers: fileHeaders(token),
    onLife(isFile) {
      signs++;
      onLife(isFile);
    },
  });
  const look = async () => {
    const isAlive = signs > signsBefore;
    signsBefore = signs;
    if (isAlive || (await isLineLost()) || signs > signsBefore) return;
    isStuck = true;
    task.cancel();
  };
  const watch = setInterval(() => void look(), patience);
  const done = task.done
    .catch((error: unknown) => {
      throw isStuck ? new PlatformError('timeout', 'Nothing comes any more', error) : error;
    })
    .finally(() => clearInterval(watch));
  return { done, cancel: () => task.cancel() };
}
