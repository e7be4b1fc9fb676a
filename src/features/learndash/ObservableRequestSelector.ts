import { from, type Observable, tap } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import type { getApi } from '@/api/getApi';
import type { CourseRecord, CourseTreeRecord } from '@/api/records/learndash';
import type { MemberRecord } from '@/api/records/members';
import type { HeaderValues } from '@/api/request';
import type { Id } from '@/common/records';
import type { Query } from '@/hooks/define';
import { asObservable } from '@/store/createEpic';
import type { Dependencies } from '@/store/epic';
import { getSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import type { Completion } from './courses/data/courseActions';
import { mayHaveDownloads } from './downloads/hasDownloads';
import { loadOffline } from './downloads/loadOffline';

type Api = ReturnType<typeof getApi>;
type Offline = Awaited<ReturnType<typeof loadOffline>>;

const nobody: MemberRecord[] = [];

/** The time spent and the videos watched: without word of them the site refuses a completion later, too. */
const dutiesIn = ({ Cookie: cookie }: HeaderValues = {}): string[] => (cookie ? [String(cookie)] : []);

/**
 * Where courses, lessons and topics are read from, and where a completion goes: the site, or without a
 * connection the phone. Made for one request: a connection that comes or goes counts from the next one on.
 */
export class ObservableRequestSelector {
  private readonly online: boolean;
  private readonly owner: [siteId: number, userId: number];

  constructor(
    state: RootState,
    private readonly api: Api,
  ) {
    this.online = state.network.online;
    this.owner = [Number(getSiteId(state)), Number(state.user.userObject?.id ?? 0)];
  }

  /** What the site answers also refreshes the copy on the phone, where there is one. */
  private answer<T>(
    ask: () => Cancelable<T>,
    read: (offline: Offline) => Promise<T>,
    keep?: (query: Offline['query'], answer: NonNullable<T>) => Promise<unknown>,
  ): Observable<T> {
    if (!this.online) return from(loadOffline().then(read));
    return asObservable(ask()).pipe(
      tap(answer => {
        if (!keep || !answer || !mayHaveDownloads()) return;
        loadOffline()
          .then(({ query }) => keep(query, answer))
          .catch(() => undefined);
      }),
    );
  }

  getSingleCourse(id: Id, query: Query) {
    return this.answer<CourseRecord | null>(
      () => this.api.getSingleCourse(id, query),
      offline => offline.query.getSingleCourse(...this.owner, id),
      (tables, course) => tables.updateCourse(...this.owner, course),
    );
  }
  getCourseDetails(id: Id, cookie: string) {
    return this.answer<CourseTreeRecord | null>(
      () => this.api.getCourseDetails(id, cookie),
      ({ query }) => query.getCourseDetails(...this.owner, id),
      (tables, details) => tables.updateCourseDetails(...this.owner, id, details),
    );
  }
  getCourseMembers(id: Id, query: Query) {
    return this.answer(
      () => this.api.getCourseMembers(id, query),
      async () => nobody,
      (tables, members) => Promise.all(members.map(member => tables.updateMember(...this.owner, member))),
    );
  }
  getLesson(id: Id, query: Query, cookie?: string) {
    return this.answer(
      () => this.api.getLesson(id, query, cookie),
      offline => offline.query.getLesson(...this.owner, id),
      (tables, lesson) => tables.updateLesson(...this.owner, lesson),
    );
  }
  loadTopicsOfLesson(lessonId: Id, courseId: Id, query: Query) {
    return this.answer(
      () => this.api.loadTopicsOfLesson(lessonId, courseId, query),
      offline => offline.query.loadTopicsOfLesson(...this.owner, lessonId),
    );
  }
  completeLesson(lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) {
    return this.answer(
      () => this.api.completeLesson(lessonId, courseId, action, headers),
      async ({ queue, query }) => {
        await queue.queue(Number(courseId), 'completeLesson', [
          lessonId,
          courseId,
          action,
          ...dutiesIn(headers),
        ]);
        return query.completeLesson(...this.owner, lessonId, courseId, action);
      },
      (tables, lesson) => tables.updateLesson(...this.owner, lesson),
    );
  }
  getSingleTopic(id: Id, query: Query, cookie?: string) {
    return this.answer(
      () => this.api.getSingleTopic(id, query, cookie),
      offline => offline.query.getSingleTopic(...this.owner, id),
      (tables, topic) => tables.updateTopic(...this.owner, topic),
    );
  }
  completeTopic(id: Id, lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) {
    return this.answer(
      () => this.api.completeTopic(id, lessonId, courseId, action, headers),
      async ({ queue, query }) => {
        await queue.queue(Number(courseId), 'completeTopic', [
          id,
          lessonId,
          courseId,
          action,
          ...dutiesIn(headers),
        ]);
        return query.completeTopic(...this.owner, id, lessonId, courseId, action);
      },
      (tables, topic) => tables.updateTopic(...this.owner, topic),
    );
  }
}

export const requestsOf = (state: RootState, { getApi }: Dependencies) =>
  new ObservableRequestSelector(state, getApi(state.config));
