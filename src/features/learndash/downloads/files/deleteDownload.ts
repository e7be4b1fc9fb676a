import { files } from '@/platform/files';

import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadRecord } from '../types';

/** Only ever a plain file: an address in a text may end like the name of a folder. */
export async function deleteFile(path: string): Promise<void> {
  if (path && (await files.exists(path))) await files.remove(path);
}

/** Takes a download off the phone, with what was stored and the file that was kept or begun. */
export async function deleteDownloadAndFile(record: DownloadRecord): Promise<void> {
  const { id, type, siteId, userId, postId, parentId } = record;
  const query = getSqliteQuery();
  if (type === 'course') await query.deleteCourse(siteId, userId, postId);
  if (type === 'lesson') await query.deleteLesson(siteId, userId, postId);
  if (type === 'topic') await query.deleteTopic(siteId, userId, postId);
  if (type === 'courseDetails') await query.deleteCourseDetails(siteId, userId, postId);
  if (parentId) {
    await deleteFile(id);
    await deleteFile(`${id}.download`);
  }
  await query.deleteDownload(id);
}
