/*
 * Reads and writes the courses on the phone and works out there what completing a lesson or topic
 * changes. Calls pick a table, add the owner to the row or condition, and leave SQL and conversion
 * to Table. Completing runs in one transaction: it reads all it needs, opens or closes what comes
 * next, brings the course tree and progress up to date, and returns the changed record. A query
 * made with a map of changes sends its updates there instead of to the database, and its reads
 * show them.
 */
import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { Id } from '@/common/records';
import type { Database } from '@/platform/database/types';
import type { CourseRecord, CourseTreeRecord, LearnTopicRecord, LessonRecord } from '@/records/learndash';
import type { MemberRecord } from '@/records/members';

import { noteDownloads } from '../hasDownloads';
import type { DownloadRecord, QueuedRequest } from '../types';
import type { TableName } from './columns';
import { connect } from './connection';
import {
  calculateCourseProgression,
  completeCourseDetailsLesson,
  completeCourseDetailsTopic,
  firstQuiz,
} from './progress';
import { type ChangedRows, Table, TableInMemory } from './Table';

type Owner = [siteId: number, userId: number];
interface DetailsRow {
  id: number;
  siteId: number;
  userId: number;
  data: string;
}

/**
 * The condition that names one row of one owner. Ids may come as texts, so '42' becomes 42, the
 * form that integer columns hold and that in-memory changes are keyed by.
 */
const ofOwner = (siteId: number, userId: number, id: Id) => ({ siteId, userId, id: Number(id) });

/** What isn't on the phone is only to be had with a connection. */
function must<T>(record: T | undefined): T {
  if (!record) throw new Error(NO_INTERNET_ERROR_CODE);
  return record;
}

/**
 * Stores the course and its tree together, so that the progression always fits the tree it was
 * calculated from. Without either of them nothing is written. A course once completed stays so:
 * with a progression of 80 and completed already true, 80 is stored and completed remains true.
 */
async function saveProgress(
  query: SqliteQuery,
  owner: Owner,
  course: CourseRecord | null,
  details: CourseTreeRecord | null,
): Promise<void> {
  if (!course || !details) return;
  const progression = calculateCourseProgression(details);
  const isCompleted = progression === 100 || course.completed;
  await query.updateCourse(...owner, { ...course, progression, completed: isCompleted });
  await query.updateCourseDetails(...owner, course.id, details);
}

/** The courses on the phone. Each row belongs to one member of one site; the last who stored it has it. */
export class SqliteQuery {
  constructor(
    private readonly open: () => Promise<Database> = connect,
    private readonly changed?: ChangedRows,
  ) {}

  /** The same courses; what is completed there stays in memory. */
  inMemory = () => new SqliteQuery(this.open, new Map());

  /**
   * The one place that chooses between stored and in-memory changes. Even an empty map counts as
   * given, so a fresh in-memory query never updates rows in the database.
   */
  private async table<R extends object>(name: TableName): Promise<Table<R>> {
    const database = await this.open();
    return this.changed ? new TableInMemory<R>(database, name, this.changed) : new Table<R>(database, name);
  }

  /**
   * The owner is spread last and so wins over any siteId or userId in the record itself. As id
   * alone is the primary key, saving a course for another member takes over the row.
   */
  private async saveOwned(name: TableName, [siteId, userId]: Owner, records: readonly object[]) {
    await (await this.table(name)).save(records.map(record => ({ ...record, siteId, userId })));
  }

  /**
   * With the owner in the condition, a row that another member has stored since is left as it is.
   */
  private async updateOwned(name: TableName, [siteId, userId]: Owner, record: { id: Id }) {
    await (await this.table(name)).update(ofOwner(siteId, userId, record.id), record);
  }

  private async deleteOwned(name: TableName, [siteId, userId]: Owner, id: Id) {
    await (await this.table(name)).remove(ofOwner(siteId, userId, id));
  }

  saveCourse = (siteId: number, userId: number, course: CourseRecord) =>
    this.saveOwned('Course', [siteId, userId], [course]);
  updateCourse = (siteId: number, userId: number, course: CourseRecord) =>
    this.updateOwned('Course', [siteId, userId], course);
  deleteCourse = (siteId: number, userId: number, id: Id) => this.deleteOwned('Course', [siteId, userId], id);

  /**
   * A missing course is null here, not an error, so completing a lesson or topic goes on without
   * it; getLesson and getSingleTopic throw instead.
   */
  async getSingleCourse(siteId: number, userId: number, id: Id): Promise<CourseRecord | null> {
    const table = await this.table<CourseRecord>('Course');
    return (await table.find(ofOwner(siteId, userId, id)))[0] ?? null;
  }

  /**
   * Without ids it finds all courses of the owner. An empty list is something else: it becomes a
   * condition that no row meets, so the result is empty.
   */
  async fetchCourses(siteId: number, userId: number, ids?: readonly number[]): Promise<CourseRecord[]> {
    return (await this.table<CourseRecord>('Course')).find({ siteId, userId, ...(ids && { id: ids }) });
  }

  saveLesson = (siteId: number, userId: number, lesson: LessonRecord) =>
    this.saveOwned('Lesson', [siteId, userId], [lesson]);
  updateLesson = (siteId: number, userId: number, lesson: LessonRecord) =>
    this.updateOwned('Lesson', [siteId, userId], lesson);
  deleteLesson = (siteId: number, userId: number, id: Id) => this.deleteOwned('Lesson', [siteId, userId], id);

  private async findLesson(siteId: number, userId: number, id: Id): Promise<LessonRecord | undefined> {
    return (await (await this.table<LessonRecord>('Lesson')).find(ofOwner(siteId, userId, id)))[0];
  }

  getLesson = async (siteId: number, userId: number, id: Id): Promise<LessonRecord> =>
    must(await this.findLesson(siteId, userId, id));

  async getLessonsOfCourse(siteId: number, userId: number, courseId: Id): Promise<LessonRecord[]> {
    const table = await this.table<LessonRecord>('Lesson');
    return table.find({ siteId, userId, course: Number(courseId) });
  }

  saveTopic = (siteId: number, userId: number, topic: LearnTopicRecord) =>
    this.saveOwned('Topic', [siteId, userId], [topic]);
  updateTopic = (siteId: number, userId: number, topic: LearnTopicRecord) =>
    this.updateOwned('Topic', [siteId, userId], topic);
  deleteTopic = (siteId: number, userId: number, id: Id) => this.deleteOwned('Topic', [siteId, userId], id);

  private async findTopic(siteId: number, userId: number, id: Id): Promise<LearnTopicRecord | undefined> {
    return (await (await this.table<LearnTopicRecord>('Topic')).find(ofOwner(siteId, userId, id)))[0];
  }

  getSingleTopic = async (siteId: number, userId: number, id: Id): Promise<LearnTopicRecord> =>
    must(await this.findTopic(siteId, userId, id));

  async loadTopicsOfLesson(siteId: number, userId: number, lessonId: Id): Promise<LearnTopicRecord[]> {
    const table = await this.table<LearnTopicRecord>('Topic');
    return table.find({ siteId, userId, lesson: Number(lessonId) });
  }

  updateMember = (siteId: number, userId: number, member: MemberRecord) =>
    this.updateOwned('Member', [siteId, userId], member);

  /**
   * The tree is kept as one JSON text under the course's id. Its type has no columns of its own,
   * so a change to any part of it writes the whole text again.
   */
  saveCourseDetails = (siteId: number, userId: number, id: Id, details: CourseTreeRecord) =>
    this.saveOwned('CourseDetails', [siteId, userId], [{ id: Number(id), data: JSON.stringify(details) }]);
  updateCourseDetails = async (siteId: number, userId: number, id: Id, details: CourseTreeRecord) =>
    (await this.table<DetailsRow>('CourseDetails')).update(ofOwner(siteId, userId, id), {
      data: JSON.stringify(details),
    });
  deleteCourseDetails = (siteId: number, userId: number, id: Id) =>
    this.deleteOwned('CourseDetails', [siteId, userId], id);

  async getCourseDetails(siteId: number, userId: number, id: Id): Promise<CourseTreeRecord | null> {
    const table = await this.table<DetailsRow>('CourseDetails');
    const [row] = await table.find(ofOwner(siteId, userId, id));
    return row ? (JSON.parse(row.data) as CourseTreeRecord) : null;
  }

  /** Downloads and waiting requests are those of every site and member. */
  saveDownloads = async (records: readonly DownloadRecord[]) => {
    await (await this.table<DownloadRecord>('Download')).save(records);
    // Noted only after the rows are stored: a save that fails throws before this.
    noteDownloads();
  };
  fetchDownloads = async () => (await this.table<DownloadRecord>('Download')).find();
  deleteDownload = async (id: string) => (await this.table('Download')).remove({ id });

  saveQueuedRequest = async (request: QueuedRequest) => {
    await (await this.table<QueuedRequest>('QueuedRequest')).save([request]);
    noteDownloads();
  };
  fetchQueuedRequests = async () => (await this.table<QueuedRequest>('QueuedRequest')).find();
  deleteQueuedRequest = async (id: string) => (await this.table('QueuedRequest')).remove({ id });

  /** Either all rows change or none does, and nobody else's change comes between. */
  private async atOnce<T>(work: (inside: SqliteQuery) => Promise<T>): Promise<T> {
    // The work gets a query whose open() yields the transaction's own database, so every table it
    // asks for takes part. Work has to go through that inside query; calls on the outer one would
    // not belong to the transaction. The map of changes is handed on, so an in-memory query stays
    // in memory here too.
    return (await this.open()).transaction(inside => work(new SqliteQuery(async () => inside, this.changed)));
  }

  /**
   * Any action but 'complete' undoes the completion: the same steps run with false and close what
   * had been opened. The lesson must be on the phone and each of its topics completed, or this
   * throws before the first write. A lesson without topics passes.
   */
  completeLesson(siteId: number, userId: number, lessonId: Id, courseId: Id, action: string) {
    const owner: Owner = [siteId, userId];
    const isDone = action === 'complete';
    return this.atOnce(async inside => {
      const lesson = await inside.getLesson(...owner, lessonId);
      const topics = await inside.loadTopicsOfLesson(...owner, lessonId);
      if (topics.some(({ completed }) => !completed))
        throw new Error('learndash_json_lesson_topics_not_completed');
      const course = await inside.getSingleCourse(...owner, courseId);
      const details = await inside.getCourseDetails(...owner, courseId);
      const lessons = await inside.getLessonsOfCourse(...owner, courseId);

      // The last lesson has no next one, and the next one may not be on the phone. findLesson
      // gives undefined then, where getLesson would throw and undo the whole completion.
      const next = lesson.next_lesson && (await inside.findLesson(...owner, lesson.next_lesson));
      if (next) {
        await inside.updateLesson(...owner, { ...next, has_content_access: isDone });
        // The first topic of the next lesson opens and closes along with that lesson; its later
        // topics follow one by one in completeTopic.
        const topic = next.topics?.[0] && (await inside.findTopic(...owner, next.topics[0]));
        if (topic) await inside.updateTopic(...owner, { ...topic, has_content_access: isDone });
      }
      const quiz = firstQuiz(course);
      if (quiz && lessons.every(({ completed }) => completed)) quiz.has_content_access = isDone;
      // Has to come before saveProgress, which calculates the progression from this same tree and
      // stores it.
      if (details) completeCourseDetailsLesson(details, course, lessonId, isDone);
      await saveProgress(inside, owner, course, details);
      const changed = { ...lesson, completed: isDone };
      await inside.updateLesson(...owner, changed);
      return changed;
    });
  }

  /**
   * Works like completeLesson one level down: the next topic opens or closes, then the tree and
   * the course's progress follow. The topic and its lesson must both be on the phone. The
   * completed flag in the lesson's own row is not touched, even after its last topic: that takes
   * completeLesson.
   */
  completeTopic(siteId: number, userId: number, topicId: Id, lessonId: Id, courseId: Id, action: string) {
    const owner: Owner = [siteId, userId];
    const isDone = action === 'complete';
    return this.atOnce(async inside => {
      const topic = await inside.getSingleTopic(...owner, topicId);
      const lesson = await inside.getLesson(...owner, lessonId);
      const topics = await inside.loadTopicsOfLesson(...owner, lessonId);
      const course = await inside.getSingleCourse(...owner, courseId);
      const details = await inside.getCourseDetails(...owner, courseId);

      const next = topic.next_topic && (await inside.findTopic(...owner, topic.next_topic));
      if (next) await inside.updateTopic(...owner, { ...next, has_content_access: isDone });
      const quiz = lesson._embedded?.quizzes?.[0];
      if (quiz && topics.every(({ completed }) => completed)) {
        quiz.has_content_access = isDone;
        await inside.updateLesson(...owner, lesson);
      }
      if (details) completeCourseDetailsTopic(details, lessonId, topicId, isDone);
      await saveProgress(inside, owner, course, details);
      // The whole topic is returned with its new flag, so the caller needn't read it again.
      const changed = { ...topic, completed: isDone };
      await inside.updateTopic(...owner, changed);
      return changed;
    });
  }
}

/**
 * One query for the app. It holds no connection itself but asks connect() at each call, so it can
 * be made before the database is open.
 */
const query = new SqliteQuery();
export const getSqliteQuery = (): SqliteQuery => query;
