import { removeFile } from '@/content/files/keptFiles';
import { files } from '@/platform/files';

import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadRecord } from '../types';
import { transferPath } from './paths';

export const deletePart = (record: DownloadRecord): Promise<void> =>
  files.remove(`${transferPath(record)}.download`);

/** Takes a download off the phone, with what was stored and the file that was kept or begun. */
export async function deleteDownloadAndFile(record: DownloadRecord): Promise<void> {
  const { id, type, siteId, userId, postId, parentId, url } = record;
  const query = getSqliteQuery();
  if (type === 'course') await query.deleteCourse(siteId, userId, postId);
  if (type === 'lesson') await query.deleteLesson(siteId, userId, postId);
  if (type === 'topic') await query.deleteTopic(siteId, userId, postId);
  if (type === 'courseDetails') await query.deleteCourseDetails(siteId, userId, postId);
  if (type === 'asset' && url) await removeFile(url, userId);
  if (parentId) await deletePart(record);
  await query.deleteDownload(id);
}
