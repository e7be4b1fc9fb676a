import { removeFile } from '@/content/files/keptFiles';
import { files } from '@/platform/files';

import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadRecord } from '../types';
import { partialPath } from './paths';

export const deletePart = (record: DownloadRecord): Promise<void> => files.remove(partialPath(record));

async function deleteFile(record: DownloadRecord): Promise<void> {
  const { type, userId, parentId, url } = record;
  if (type === 'asset' && url) await removeFile(url, userId);
  if (parentId) await deletePart(record);
}

async function deleteRows({ id, type, siteId, userId, postId }: DownloadRecord): Promise<void> {
  const query = getSqliteQuery();
  if (type === 'course') await query.deleteCourse(siteId, userId, postId);
  if (type === 'lesson') await query.deleteLesson(siteId, userId, postId);
  if (type === 'topic') await query.deleteTopic(siteId, userId, postId);
  if (type === 'courseDetails') await query.deleteCourseDetails(siteId, userId, postId);
  await query.deleteDownload(id);
}

/**
 * Takes downloads off the phone, with what was stored and the files that were kept or begun. Files go first: on a full phone
 * the tables need the room even to delete.
 */
export async function deleteDownloads(records: readonly DownloadRecord[]): Promise<void> {
  for (const record of records) await deleteFile(record);
  for (const record of records) await deleteRows(record);
}
