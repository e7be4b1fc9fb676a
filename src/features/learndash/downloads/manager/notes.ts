import { fileStorage, readKept } from '@/config/storage';

import { noteDownloads } from '../hasDownloads';
import type { DownloadRecord } from '../types';

const prefix = 'download:';

/**
 * What the tables have no room for on a full phone: a course that the member has just asked for, or deleted. The storage has
 * room for few words; they go once the tables say the same.
 */
export function noteDownload(parent: DownloadRecord, parts: readonly DownloadRecord[] = []): void {
  fileStorage().set(prefix + parent.id, JSON.stringify([parent, ...parts]));
  noteDownloads();
}

export const forgetNote = (parentId: string): void => fileStorage().remove(prefix + parentId);

export const notedDownloads = (): DownloadRecord[] =>
  fileStorage()
    .keys()
    .filter(key => key.startsWith(prefix))
    .flatMap(key => readKept<readonly DownloadRecord[]>(fileStorage(), key, []));
