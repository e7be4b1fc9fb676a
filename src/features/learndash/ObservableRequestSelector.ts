import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  from,
  mergeMap,
  NEVER,
  type Observable,
  of,
  race,
  shareReplay,
  take,
  tap,
  throwError,
  throwIfEmpty,
  timer,
} from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import type { getApi } from '@/api/getApi';
import type { HeaderValues } from '@/api/request';
import { getSiteStatus } from '@/common/errors';
import type { Id } from '@/common/records';
import type { Query } from '@/hooks/define';
import type { CourseRecord, CourseTreeRecord } from '@/records/learndash';
import type { MemberRecord } from '@/records/members';
import { asObservable } from '@/store/createEpic';
import type { Dependencies } from '@/store/epic';
import { getSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import type { Completion } from './courses/data/courseActions';
import { mayHaveDownloads } from './downloads/hasDownloads';
import { loadOffline } from './downloads/loadOffline';
import { isSiteInReach, noteSite } from './downloads/siteInReach';
import { changeSurely, withLateChanges } from './downloads/tables/lateChanges';
import type { QueuedRequest } from './downloads/types';

type Api = ReturnType<typeof getApi>;
type Offline = Awaited<ReturnType<typeof loadOffline>>;

const nobody: MemberRecord[] = [];

/** The time spent and the videos watched: without word of them the site refuses a completion later, too. */
const dutiesIn = ({ Cookie: cookie }: HeaderValues = {}): string[] => (cookie ? [String(cookie)] : []);

/** The site itself has said no. Anything else may come from a line that carries nothing, or from a café's network. */
const hasSpoken = (error: unknown): boolean => getSiteStatus(error) >= 400;

/** How long a member waits for the site where the phone holds a copy, in ms: less while it is known to be silent. */
const patience = () => (isSiteInReach() ? 10_000 : 2000);

/**
 * Where courses, lessons and topics are read from, and where a completion goes: the site, or the phone without a
 * connection and where the site is silent. Made for one request: a connection that comes or goes counts from the next
 * one on.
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

  /** What the site answers also refreshes the copy on the phone, where there is one, and lets go what waits there. */
  private fromSite<T>(
    ask: () => Cancelable<T>,
    keep?: (query: Offline['query'], answer: NonNullable<T>) => Promise<unknown>,
  ): Observable<T> {
    return asObservable(ask()).pipe(
      tap(answer => {
        if (!mayHaveDownloads()) return;
        const isBack = !isSiteInReach();
        noteSite(true);
        loadOffline()
          .then(({ query, queue }) => {
            if (isBack) queue.wake();
            return keep && answer ? keep(query, answer) : undefined;
          })
          .catch(() => undefined);
      }),
    );
  }

  /** Takes the phone's word where the site is silent, and the phone has one. */
  private orFromPhone<T>(asked: Observable<T>, fromPhone: Observable<T>): Observable<T> {
    const copy = fromPhone.pipe(
      filter(record => record !== null),
      tap(() => noteSite(false)),
    );
    const answered = asked.pipe(
      shareReplay(1), // a late answer still counts: it tells that the site is back
      catchError((error: unknown) => {
        const asBefore = () => throwError(() => error);
        return hasSpoken(error) ? asBefore() : copy.pipe(throwIfEmpty(), catchError(asBefore));
      }),
    );
    const afterSilence = timer(patience()).pipe(
      mergeMap(() => copy),
      catchError(() => EMPTY),
    );
    return race(answered, concat(afterSilence, NEVER).pipe(take(1)));
  }

  private answer<T>(
    ask: () => Cancelable<T>,
    read: (offline: Offline) => Promise<T>,
    keep?: (query: Offline['query'], answer: NonNullable<T>) => Promise<unknown>,
  ): Observable<T> {
    const fromPhone = defer(async () => {
      const offline = await loadOffline();
      return read({ ...offline, query: await withLateChanges(offline.query) });
    });
    if (!this.online) return fromPhone;
    const asked = this.fromSite(ask, keep);
    return mayHaveDownloads() ? this.orFromPhone(asked, fromPhone) : asked;
  }

  /** The phone notes the completion, and tells the site later. */
  private async completeHere<T>(
    courseId: Id,
    api: QueuedRequest['api'],
    args: QueuedRequest['args'],
    mark: (query: Offline['query']) => Promise<T>,
  ): Promise<T> {
    const { queue, query } = await loadOffline();
    const request = await queue.queue(Number(courseId), api, args);
    try {
      return await mark(query);
    } catch (error) {
      await queue.remove(request); // such as a course that isn't on the phone: what is refused stays undone
      throw error;
    } finally {
      if (this.online) void queue.next();
    }
  }

  private complete<T>(
    courseId: Id,
    ask: () => Cancelable<T>,
    here: () => Promise<T>,
    keep: (query: Offline['query'], answer: NonNullable<T>) => Promise<unknown>,
  ): Observable<T> {
    const onPhone = defer(here);
    if (!this.online) return onPhone;
    if (!mayHaveDownloads()) return this.fromSite(ask);
    const onSite = defer(() => this.orFromPhone(this.fromSite(ask, keep), onPhone));
    // The site wants completions in order: behind one that waits this one waits as well.
    const waiting = loadOffline().then(
      ({ queue }) => queue.isWaiting(Number(courseId)),
      () => false,
    );
    return from(waiting).pipe(
      mergeMap(isHeldUp => (isHeldUp ? onPhone.pipe(catchError(() => onSite)) : onSite)),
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
    if (!this.online) return of(nobody);
    return this.fromSite(
      () => this.api.getCourseMembers(id, query),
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
      async offline => {
        await offline.query.getLesson(...this.owner, lessonId); // else the course isn't on the phone
        return offline.query.loadTopicsOfLesson(...this.owner, lessonId);
      },
    );
  }
  completeLesson(lessonId: Id, courseId: Id, action: Completion, headers?: HeaderValues) {
    const args = [lessonId, courseId, action, ...dutiesIn(headers)];
    return this.complete(
      courseId,
      () => this.api.completeLesson(lessonId, courseId, action, headers),
      () =>
        this.completeHere(courseId, 'completeLesson', args, query =>
          query.completeLesson(...this.owner, lessonId, courseId, action),
        ),
      (tables, lesson) =>
        changeSurely(
          tables,
          `${this.owner.join()},lesson ${lessonId}`,
          ['completeLesson', ...this.owner, lessonId, courseId, action],
          () => tables.updateLesson(...this.owner, lesson),
        ),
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
    const args = [id, lessonId, courseId, action, ...dutiesIn(headers)];
    return this.complete(
      courseId,
      () => this.api.completeTopic(id, lessonId, courseId, action, headers),
      () =>
        this.completeHere(courseId, 'completeTopic', args, query =>
          query.completeTopic(...this.owner, id, lessonId, courseId, action),
        ),
      (tables, topic) =>
        changeSurely(
          tables,
          `${this.owner.join()},topic ${id}`,
          ['completeTopic', ...this.owner, id, lessonId, courseId, action],
          () => tables.updateTopic(...this.owner, topic),
        ),
    );
  }
}

export const requestsOf = (state: RootState, { getApi }: Dependencies) =>
  new ObservableRequestSelector(state, getApi(state.config));
