import type { CourseRecord, CourseTreeRecord, LearnTopicRecord, LessonRecord } from '@/api/records/learndash';
import { mayCarryToken, toSiteScheme } from '@/api/token';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { downloads } from '@/platform/downloads';
import type { DownloadTask } from '@/platform/downloads/types';
import { createEmitter } from '@/platform/emitter';
import { files } from '@/platform/files';
import { lifecycle } from '@/platform/lifecycle';
import type { Unsubscribe } from '@/platform/types';

import { contentsOfCourse, contentsOfLesson, contentsOfTopic } from '../files/contents';
import { deleteDownloadAndFile, deleteFile } from '../files/deleteDownload';
import { assetExtensionFromUrl, cleanUrl, getDownloadPath, getDownloadUrl } from '../files/paths';
import { getVimeoDownloadUrl, thumbnailName } from '../files/vimeo';
import { followStoreValues, isSameOwner, type StoreValues } from '../storeValues';
import { getSqliteQuery } from '../tables/SqliteQuery';
import { type DownloadParams, type DownloadRecord, parentDownloadId } from '../types';
import { type ConnectionRule, createConnectionRule } from './connectionRule';
import { changesOf } from './updates';

/** Both maps are the manager's own: only records are new after a change. */
export interface DownloadState {
  parentDownloads: ReadonlyMap<string, DownloadRecord>;
  childDownloads: ReadonlyMap<string, readonly DownloadRecord[]>;
}

const tries = 3;
const retryDelay = 5000; // ms
const firstCheck = 2000; // ms
const checkEvery = 30 * 60_000; // ms

/** Fetches the courses that members keep: one after the other, one file at a time. */
export class DownloadManager {
  private readonly parentDownloads = new Map<string, DownloadRecord>();
  private readonly childDownloads = new Map<string, DownloadRecord[]>();
  /** Address of the file at each path; "" while another one may lie there. */
  private readonly addresses = new Map<string, string>();
  private readonly changes = createEmitter<[DownloadState]>();
  private connection?: ConnectionRule;
  private values?: StoreValues;
  private task?: DownloadTask;
  private isWorking = false;
  private isWanted = false;
  private isPaused = false;
  private updateCheckedTimestamp = -checkEvery;

  async init(): Promise<void> {
    for (const record of await getSqliteQuery().fetchDownloads()) {
      // The app has ended in the middle of it.
      this.put(record.status === 'Started' ? { ...record, status: 'Paused' } : record);
      if (record.type === 'asset')
        this.addresses.set(record.id, record.status === 'Complete' ? (record.url ?? '') : '');
    }
    this.connection = await createConnectionRule(() => this.next());
    for (const parent of this.parentDownloads.values())
      if (parent.status === 'Canceled') void this.cancel(parent);
    lifecycle.subscribe(state => {
      if (state === 'background' && device.os === 'ios') this.pause();
      if (state !== 'active') return;
      this.next();
      if (!this.task) void this.checkForUpdates();
    });
    followStoreValues((now, before) => this.follow(now, before));
    this.tell();
    setTimeout(() => void this.checkForUpdates(), firstCheck);
  }

  private follow(now: StoreValues | undefined, before: StoreValues | undefined): void {
    this.values = now;
    const isOther = !isSameOwner(now, before);
    const isAllowed = now && this.connection?.allows(now);
    if (isOther || !isAllowed) this.pause();
    if (!now) return;
    this.next();
    if (isOther || !before?.online || before.connectionType !== now.connectionType)
      void this.checkForUpdates();
  }

  /** Also tells of the present state at once. */
  subscribeDownloadStateListener(listener: (state: DownloadState) => void): Unsubscribe {
    const end = this.changes.add(listener);
    listener(this.state);
    return end;
  }

  private get state(): DownloadState {
    return { parentDownloads: this.parentDownloads, childDownloads: this.childDownloads };
  }

  private tell(): void {
    this.changes.emit(this.state);
  }

  private put(record: DownloadRecord): void {
    const { id, parentId } = record;
    if (!parentId) {
      this.parentDownloads.set(id, record);
      return;
    }
    const children = this.childDownloads.get(parentId) ?? [];
    const place = children.findIndex(child => child.id === id);
    children[place < 0 ? children.length : place] = record;
    this.childDownloads.set(parentId, children);
  }

  /** Nothing of a course comes back that the member has deleted meanwhile. */
  private async change(...records: DownloadRecord[]): Promise<void> {
    const wanted = records.filter(({ id, parentId }) => this.parentDownloads.has(parentId ?? id));
    wanted.forEach(record => this.put(record));
    this.tell();
    await getSqliteQuery().saveDownloads(wanted);
  }

  async queueParentDownload(postId: number): Promise<void> {
    const { values } = this;
    if (!values) return;
    const { siteId, userId } = values;
    const parent: DownloadRecord = {
      id: parentDownloadId(siteId, userId, postId),
      type: 'course',
      postId,
      siteId,
      userId,
      status: 'Pending',
      dateAdded: Date.now(),
    };
    this.parentDownloads.set(parent.id, parent);
    this.childDownloads.delete(parent.id);
    try {
      await this.change(
        parent,
        ...this.children(parent, [{ type: 'course', postId, recursive: true }], values),
      );
    } catch {
      this.childDownloads.delete(parent.id);
      this.put({ ...parent, status: 'Failed' });
      this.tell();
    }
    this.next();
  }

  private children(
    { id: parentId, siteId, userId }: DownloadRecord,
    wanted: readonly DownloadParams[],
    { serverUrl }: StoreValues,
  ): DownloadRecord[] {
    const records = new Map<string, DownloadRecord>();
    for (const params of wanted) {
      const path = getDownloadPath(params);
      if (!path || records.has(path)) continue;
      const url = getDownloadUrl(params, serverUrl);
      const dateAdded = Date.now();
      records.set(path, {
        ...params,
        id: path,
        path,
        url,
        parentId,
        siteId,
        userId,
        dateAdded,
        status: 'Pending',
        attempts: 0,
      });
    }
    return [...records.values()];
  }

  /** Goes on with what waits, as soon as the work at hand allows. */
  next(): void {
    this.isWanted = true;
    this.isPaused = false;
    if (!this.isWorking) void this.work();
  }

  private pause(): void {
    this.isPaused = true;
    this.task?.cancel();
  }

  private async work(): Promise<void> {
    this.isWorking = true;
    try {
      while (this.isWanted) {
        this.isWanted = false;
        while (await this.step());
      }
    } catch (error) {
      console.error(error); // Such as a full disk: the next occasion tries again.
    } finally {
      this.isWorking = false;
    }
  }

  /** Whether there is more to do. */
  private async step(): Promise<boolean> {
    const { values } = this;
    const own = [...this.parentDownloads.values()].filter(parent => isSameOwner(parent, values));
    const parent =
      own.find(({ status }) => status === 'Started') ??
      own.find(({ status }) => status === 'Pending' || status === 'Paused' || status === 'Update');
    if (!values || !parent || this.isPaused) return false;
    const isWaiting = ({ status }: DownloadRecord) => status === 'Pending' || status === 'Paused';
    const child = this.childDownloads.get(parent.id)?.find(isWaiting);
    if (!child) {
      const now = Date.now();
      await this.change({ ...parent, status: 'Complete', dateCompleted: now, lastModified: now });
      return true;
    }
    if (!this.connection?.verify(values) || !values.token) return false;
    if (parent.status === 'Update') void this.displayCourseUpdateAlert(parent);
    return this.start({ ...parent, status: 'Started' }, child, values);
  }

  private async start(parent: DownloadRecord, child: DownloadRecord, values: StoreValues): Promise<boolean> {
    await this.change(parent, { ...child, status: 'Started' });
    try {
      if (!(await this.isKept(child))) {
        const url = await this.addressOf(child);
        if (!url) {
          await this.change({ ...child, status: 'Failed' });
          return true;
        }
        const file = await this.transfer(url, child.id, values);
        if (this.parentDownloads.has(parent.id)) await this.complete(parent, child, file, values);
        else await deleteFile(file);
      }
      await this.change({ ...child, status: 'Complete' });
      return true;
    } catch (error) {
      return await this.fail(parent, child, error);
    }
  }

  private async transfer(url: string, path: string, asked: StoreValues): Promise<string> {
    const { values } = this;
    // Much may have changed since the file's turn came: the member, too.
    if (this.isPaused || !values || !isSameOwner(values, asked) || !this.connection?.allows(values))
      throw new Error('canceled');
    const { serverUrl, token } = values;
    const { sandboxEnabled, sandboxSessionHeaders } = getExternalCodeSetup().appInitialisationApi;
    this.task = downloads.start({
      url: toSiteScheme(url, serverUrl),
      path,
      resume: true,
      background: true,
      headers: address =>
        token && mayCarryToken(address, serverUrl)
          ? { accessToken: token, ...(sandboxEnabled && sandboxSessionHeaders) }
          : {},
    });
    try {
      return (await this.task.done).path;
    } finally {
      this.task = undefined;
    }
  }

  /** The same file may belong to several courses. */
  private async isKept({ type, id, url }: DownloadRecord): Promise<boolean> {
    const address = this.addresses.get(id) ?? url;
    const isKept = type === 'asset' && address === url && (await files.exists(id));
    if (isKept) this.addresses.set(id, url ?? '');
    return isKept;
  }

  private async addressOf({ url = '' }: DownloadRecord): Promise<string | undefined> {
    if (!url.includes('vimeo')) return url;
    const video = await getVimeoDownloadUrl(url);
    if (video?.thumbnail)
      downloads
        .start({ url: video.thumbnail, path: `${files.documents}/thumbnails/${thumbnailName(video)}` })
        .done.catch(() => undefined); // the video plays without it
    return video?.videoDownloadUrl;
  }

  private async complete(
    parent: DownloadRecord,
    child: DownloadRecord,
    file: string,
    values: StoreValues,
  ): Promise<void> {
    const { type, id, siteId, userId, postId, recursive, url = '' } = child;
    if (type === 'asset') {
      await files.move(file, id);
      this.addresses.set(id, url);
      return;
    }
    const text = await files.readText(file);
    await deleteFile(file); // first, lest a broken one is gone on with
    const record = JSON.parse(text) as { id?: number } | null;
    if (!record) throw new Error(`${type}_missing`);
    const query = getSqliteQuery();
    let contents: DownloadParams[] = [];
    if (type === 'course') {
      await query.saveCourse(siteId, userId, record as CourseRecord);
      contents = contentsOfCourse(record as CourseRecord);
    } else if (type === 'lesson') {
      await query.saveLesson(siteId, userId, record as LessonRecord);
      contents = contentsOfLesson(record as LessonRecord);
    } else if (type === 'topic') {
      await query.saveTopic(siteId, userId, record as LearnTopicRecord);
      contents = contentsOfTopic(record as LearnTopicRecord);
    } else await query.saveCourseDetails(siteId, userId, postId, record as CourseTreeRecord);
    if (recursive) await this.change(...this.children(parent, contents, values));
  }

  /** Whether to go on after a transfer that has ended without its file. */
  private async fail(parent: DownloadRecord, child: DownloadRecord, error: unknown): Promise<boolean> {
    if (!this.parentDownloads.has(parent.id)) {
      await deleteFile(`${child.id}.download`);
      return true;
    }
    if (this.isPaused || (error as Error).message === 'canceled') {
      await this.change({ ...parent, status: 'Paused' }, { ...child, status: 'Paused' });
      return false;
    }
    const attempts = (child.attempts ?? 0) + 1;
    if (attempts < tries) {
      await this.change({ ...child, status: 'Pending', attempts });
      await new Promise(resolve => setTimeout(resolve, retryDelay));
    } else if (child.type === 'asset') {
      await this.change({ ...child, status: 'Complete', attempts }); // the course does without it
    } else {
      const children = this.childDownloads.get(parent.id) ?? [];
      this.childDownloads.delete(parent.id);
      await this.change({ ...parent, status: 'Failed' });
      for (const { id } of children) await getSqliteQuery().deleteDownload(id);
    }
    return true;
  }

  /** Stops a download, or deletes what has been downloaded. */
  async cancel({ id }: DownloadRecord): Promise<void> {
    const parent = this.parentDownloads.get(id);
    if (!parent) return;
    const children = this.childDownloads.get(id) ?? [];
    this.parentDownloads.delete(id);
    this.childDownloads.delete(id);
    if (parent.status === 'Started') this.task?.cancel();
    this.tell();
    try {
      // The course's own row goes last: after an end of the app in between, the rest follows.
      await getSqliteQuery().saveDownloads([{ ...parent, status: 'Canceled' }]);
      for (const child of children) {
        await deleteDownloadAndFile(child);
        this.addresses.delete(child.id);
      }
      await deleteDownloadAndFile(parent);
    } catch (error) {
      console.error(error);
    }
    this.next();
  }

  /** Asks the site at most every half hour what has changed in downloaded courses. */
  private async checkForUpdates(): Promise<void> {
    const { values } = this;
    if (!values?.online || Date.now() - this.updateCheckedTimestamp < checkEvery) return;
    this.updateCheckedTimestamp = Date.now();
    const own = [...this.parentDownloads.values()].filter(
      parent => parent.lastModified && isSameOwner(parent, values),
    );
    await Promise.all(
      // One may fail by itself, such as a course that the site has deleted.
      own.map(parent => this.checkCourse(parent, values).catch(() => undefined)),
    );
    this.next();
  }

  private async checkCourse(parent: DownloadRecord, values: StoreValues): Promise<void> {
    const changes = this.children(parent, await changesOf(parent, values), values);
    const current = this.parentDownloads.get(parent.id);
    if (changes.length > 0 && current) await this.change({ ...current, status: 'Update' }, ...changes);
  }

  private async displayCourseUpdateAlert({ siteId, userId, postId }: DownloadRecord): Promise<void> {
    const course = await getSqliteQuery().getSingleCourse(siteId, userId, postId);
    if (!course) return;
    const title = course.title.rendered || t('course:oneOfYourCourse');
    dialogs.alert(t('course:updateAlert'), t('course:updatingContentIn', { title }));
  }

  /** The copy of a file of the web, as an address that pictures and players take. */
  async findLocalCopy(url: string): Promise<string | null> {
    const path = assetExtensionFromUrl(url);
    const isNoted = path !== '' && this.addresses.get(path) === cleanUrl(url);
    return isNoted && (await files.exists(path)) ? files.toUri(path) : null;
  }
}

let manager: DownloadManager | undefined;
export const getDownloadManager = (): DownloadManager => (manager ??= new DownloadManager());
