import { files } from '@/platform/files';
import { readBody } from '@/platform/http/transport';
import type { CourseRecord, CourseTreeRecord, LearnTopicRecord, LessonRecord } from '@/records/learndash';

import { contentsOfCourse, contentsOfLesson, contentsOfTopic } from '../files/contents';
import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadParams, DownloadRecord } from '../types';

/** Moves a fetched record from its file into the tables, and tells what else belongs to it. */
export async function storeRecord(part: DownloadRecord, file: string): Promise<DownloadParams[]> {
  const { type, siteId, userId, postId } = part;
  const text = await files.readText(file);
  await files.remove(file); // first, lest a broken one is gone on with
  const record = readBody(text);
  if (!record || typeof record !== 'object') throw new Error(`${type}_missing`);
  const query = getSqliteQuery();
  switch (type) {
    case 'course':
      await query.saveCourse(siteId, userId, record as CourseRecord);
      return contentsOfCourse(record as CourseRecord);
    case 'lesson':
      await query.saveLesson(siteId, userId, record as LessonRecord);
      return contentsOfLesson(record as LessonRecord);
    case 'topic':
      await query.saveTopic(siteId, userId, record as LearnTopicRecord);
      return contentsOfTopic(record as LearnTopicRecord);
    default:
      await query.saveCourseDetails(siteId, userId, postId, record as CourseTreeRecord);
      return [];
  }
}
