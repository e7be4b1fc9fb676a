import { EmptyError, lastValueFrom } from 'rxjs';

import { getApi } from '@/api/getApi';
import { getErrorCode, getErrorStatus, isFinalRefusal, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { isSameId, uuid } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { listText } from '@/config/languages/wording';
import { dialogs } from '@/platform/dialogs';
import type { Unsubscribe } from '@/platform/types';
import { asObservable } from '@/store/createEpic';
import { globalStore } from '@/store/rebuild';

import { singleCourseRequested, singleLessonRequested } from '../../courses/data/courseActions';
import { requestSingleTopic } from '../../courses/data/topicActions';
import { followStoreValues, type StoreValues, isSameActingMember } from '../storeValues';
import { changeSurely, isLate } from '../tables/lateChanges';
import { getSqliteQuery } from '../tables/SqliteQuery';
import type { QueuedRequest } from '../types';

const tries = 3;
const retryDelay = 1000; // ms

/** Without an answer, or after a lapsed sign-in, the site hasn't judged the request: it waits for better days. */
const isUndecided = (error: unknown): boolean =>
  error instanceof EmptyError || // the member has signed out meanwhile
  getErrorCode(error) === NO_INTERNET_ERROR_CODE ||
  getErrorStatus(error) === 401;

/** Keeps what members complete without a connection, and tells the site later: in order, one at a time. */
export class QueuedRequestManager {
  private queuedRequests: QueuedRequest[] = [];
  private readonly errors = new Set<number>(); // courses with a loss that nobody has been told of
  private readonly listeners = new Set<(courseId: number | undefined) => void>();
  private readonly resting = new Set<number>(); // courses that wait for the next connection
  private courseIdUpdating?: number;
  private values?: StoreValues;
  private isWorking = false;
  private isWanted = false;

  async init(): Promise<void> {
    const stored = await getSqliteQuery().fetchQueuedRequests();
    const open = stored.filter(({ id }) => !isLate(id)); // the others are over
    this.queuedRequests = open.map(request =>
      request.status === 'Failed' // given up by earlier versions
        ? { ...request, status: 'Pending', attempts: 0 }
        : { ...request, status: 'Pending' },
    );
    followStoreValues((now, before) => {
      this.values = now;
      if (!now?.online || (before?.online && isSameActingMember(now, before))) return;
      this.wake();
    });
  }

  /** The site can be reached again. */
  wake(): void {
    this.resting.clear();
    void this.next();
  }

  /** Fails when the request can't be stored: then nothing may look completed. */
  async queue(
    courseId: number,
    api: QueuedRequest['api'],
    args: QueuedRequest['args'],
  ): Promise<QueuedRequest> {
    if (!this.values) throw new Error(NO_INTERNET_ERROR_CODE);
    const { siteId, userId, moderatorId } = this.values;
    const request: QueuedRequest = {
      id: uuid(),
      siteId,
      userId,
      moderatorId,
      courseId,
      api,
      args,
      status: 'Pending',
      dateAdded: Date.now(),
      attempts: 0,
    };
    await getSqliteQuery().saveQueuedRequest(request);
    this.queuedRequests.push(request);
    return request;
  }

  /** Whether something of the course is on its way, or goes as soon as the site can be reached. */
  isWaiting(courseId: number): boolean {
    return this.queuedRequests.some(
      request =>
        request.courseId === courseId &&
        isSameActingMember(request, this.values) &&
        !this.resting.has(courseId),
    );
  }

  /** Tells which course is being brought up to date, now and after each change. */
  subscribeCourseUpdating(listener: (courseId: number | undefined) => void): Unsubscribe {
    this.listeners.add(listener);
    listener(this.courseIdUpdating);
    return () => this.listeners.delete(listener);
  }

  private tell(courseId: number | undefined): void {
    const before = this.courseIdUpdating;
    if (courseId === before) return;
    this.courseIdUpdating = courseId;
    for (const listener of this.listeners) listener(courseId);
    if (before !== undefined) this.refresh(before);
  }

  /** A course that was opened meanwhile came without what has just been sent. */
  private refresh(id: number): void {
    const isSeen = globalStore?.getState().singleCourse?.loaded.has(String(id));
    if (isSeen && this.values?.online) globalStore?.dispatch(singleCourseRequested({ id }));
  }

  /** The page of a lesson or topic that the site doesn't take for completed may still say so. */
  private reopen({ api, args: [id = '', holder = ''], courseId }: QueuedRequest): void {
    if (!globalStore || !this.values?.online) return;
    const { singleLesson, singleLearnTopic } = globalStore.getState();
    const isTopic = api === 'completeTopic';
    const lessonId = isTopic ? holder : id;
    if (singleLesson?.loaded.has(String(lessonId)))
      globalStore.dispatch(singleLessonRequested({ id: lessonId }, courseId));
    if (isTopic && isSameId(singleLearnTopic?.topic?.id, id))
      globalStore.dispatch(requestSingleTopic({ id, lesson: lessonId }, courseId));
  }

  async next(): Promise<void> {
    this.isWanted = true;
    if (this.isWorking) return;
    this.isWorking = true;
    try {
      while (this.isWanted) {
        this.isWanted = false;
        for (let request = this.pick(); request; request = this.pick()) {
          this.tell(request.courseId);
          if (!(await this.start(request))) break;
        }
        await this.handleErrors();
      }
    } catch (error) {
      console.error(error); // The next connection tries again.
    } finally {
      this.isWorking = false;
      this.tell(undefined);
    }
  }

  private pick(): QueuedRequest | undefined {
    if (!this.values?.online) return undefined;
    return this.queuedRequests.find(
      request =>
        request.status === 'Pending' &&
        isSameActingMember(request, this.values) &&
        !this.resting.has(request.courseId),
    );
  }

  /** A full phone forgets how often it was tried, and at the worst sends it once more after the next start. */
  private async keep(request: QueuedRequest): Promise<void> {
    this.queuedRequests = this.queuedRequests.map(each => (each.id === request.id ? request : each));
    await getSqliteQuery().saveQueuedRequest(request).catch(console.error);
  }

  async remove({ id }: QueuedRequest): Promise<void> {
    this.queuedRequests = this.queuedRequests.filter(request => request.id !== id);
    await changeSurely(getSqliteQuery(), id, ['deleteQueuedRequest', id]).catch(console.error);
  }

  private async send(request: QueuedRequest): Promise<void> {
    const { api, args, siteId, userId } = request;
    // While it was noted another member may have come.
    if (!globalStore || !isSameActingMember(request, this.values)) throw new Error(NO_INTERNET_ERROR_CODE);
    const site = getApi(globalStore.getState().config);
    const [id = '', ...rest] = args;
    const lessonId = api === 'completeTopic' ? (rest.shift() ?? '') : '';
    const [courseId = '', last, cookie] = rest; // those of earlier versions came without a cookie
    const action = last === 'complete' ? 'complete' : 'incomplete';
    const headers = cookie ? { Cookie: cookie } : undefined;
    // An update may have brought the phone's copy meanwhile, as the site had it before.
    const query = getSqliteQuery();
    if (api === 'completeLesson') {
      const lesson = await lastValueFrom(asObservable(site.completeLesson(id, courseId, action, headers)));
      await query.updateLesson(siteId, userId, lesson).catch(() => undefined);
    } else {
      const sent = site.completeTopic(id, lessonId, courseId, action, headers);
      await query.updateTopic(siteId, userId, await lastValueFrom(asObservable(sent))).catch(() => undefined);
    }
  }

  /** Whether the next one may follow. */
  private async start(request: QueuedRequest): Promise<boolean> {
    const attempts = request.attempts + 1;
    await this.keep({ ...request, status: 'Started', attempts });
    try {
      await this.send(request);
    } catch (error) {
      const isOver = !this.values?.online || !isSameActingMember(request, this.values);
      if (isOver || isUndecided(error)) {
        await this.keep(request);
        return false;
      }
      if (attempts < tries) {
        await this.keep({ ...request, attempts });
        await new Promise(resolve => setTimeout(resolve, retryDelay));
        return true;
      }
      if (isFinalRefusal(error)) {
        this.errors.add(request.courseId);
        await this.remove(request);
        this.reopen(request);
        return true;
      }
      // Nobody has judged it: a network that wants a sign-in of its own, maintenance, a site that is overrun or broken.
      // What follows in the course may need it.
      this.resting.add(request.courseId);
      if (getErrorStatus(error) === 500) this.errors.add(request.courseId);
      await this.keep({ ...request, attempts: 0 });
      return true;
    }
    await this.remove(request);
    return true;
  }

  private async handleErrors(): Promise<void> {
    const { values, errors } = this;
    if (errors.size === 0 || !values) return;
    const courses = [...errors];
    errors.clear();
    const titles = await Promise.all(
      courses.map(async id => {
        const course = await getSqliteQuery().getSingleCourse(values.siteId, values.userId, id);
        return course?.title.rendered || t('course:oneOfYourCourse');
      }),
    );
    dialogs.alert(
      t('course:updateFailed'),
      titles.length > 1
        ? t('course:updateFailedMany', { titles: listText(titles) })
        : t('course:updateFailedOne', { title: titles[0] }),
    );
  }
}

let manager: QueuedRequestManager | undefined;
export const getQueuedRequestManager = (): QueuedRequestManager => (manager ??= new QueuedRequestManager());
