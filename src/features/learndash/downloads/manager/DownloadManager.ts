import { getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { placeFile } from '@/content/files/keptFiles';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import type { DownloadTask } from '@/platform/downloads/types';
import { isPhoneFull } from '@/platform/errors';
import { lifecycle } from '@/platform/lifecycle';
import type { Unsubscribe } from '@/platform/types';

import { deleteDownloads, deletePart } from '../files/deleteDownload';
import { assetName } from '../files/paths';
import { followStoreValues, isSameOwner, type StoreValues } from '../storeValues';
import { getSqliteQuery } from '../tables/SqliteQuery';
import { type DownloadRecord, parentDownloadId } from '../types';
import { type ConnectionRule, createConnectionRule } from './connectionRule';
import { DownloadRecords, type DownloadState, partsOf } from './DownloadRecords';
import { forgetNote, noteDownload } from './notes';
import { storeRecord } from './storeRecord';
import { fileAddress, fileOf, isKept, sizeSoFar, startTransfer } from './transfer';
import { createUpdateCheck, isSiteSilent } from './updates';

const tries = 3;
const triesInVain = 10; // some hosts never get to the end of a file
const retryDelay = 5000; // ms
const firstCheck = 2000; // ms

/** Fetches the courses that members keep: one after the other, one file at a time. */
export class DownloadManager {
  private readonly records = new DownloadRecords();
  private readonly askForUpdates = createUpdateCheck(this.records);
  private connection?: ConnectionRule;
  private values?: StoreValues;
  private task?: DownloadTask;
  private arrival?: Promise<unknown>; // of the part that is being fetched
  private hasCome = false; // anything of it, in this try
  private readonly deletions = new Map<string, Promise<void>>(); // by course
  private isWorking = false;
  private isWanted = false;
  private isResting = false; // iPhones' apps have nothing to do in the background
  private isTold = false; // that the phone is full

  /** Fails when the tables can't be read; then each new download does, and says so. */
  async init(): Promise<void> {
    const loading = this.records.load();
    await loading.catch(() => undefined);
    this.connection = await createConnectionRule(() => this.next());
    for (const parent of this.records.parents) if (parent.status === 'Canceled') void this.cancel(parent);
    lifecycle.subscribe(state => {
      this.isResting = state === 'background' && device.os === 'ios';
      if (this.isResting) this.task?.cancel();
      if (state !== 'active') return;
      this.next();
      if (!this.task) void this.checkForUpdates();
    });
    followStoreValues((now, before) => this.follow(now, before));
    this.records.tell();
    setTimeout(() => void this.checkForUpdates(), firstCheck);
    await loading;
  }

  private mayWork(values = this.values): values is StoreValues {
    return !this.isResting && values !== undefined && this.connection?.allows(values) === true;
  }

  private follow(now: StoreValues | undefined, before: StoreValues | undefined): void {
    this.values = now;
    const isOther = !isSameOwner(now, before);
    if (isOther || !this.mayWork()) this.task?.cancel();
    if (!now) return;
    this.next();
    if (isOther) void this.fetchLost(now).catch(console.error);
    if (isOther || !before?.online || before.connectionType !== now.connectionType)
      void this.checkForUpdates();
  }

  /** The phone keeps each course once: another member who has downloaded it has taken it over. */
  private async fetchLost(owner: StoreValues): Promise<void> {
    for (const parent of this.records.parents) {
      const { siteId, userId, postId, status } = parent;
      if (status !== 'Complete' || !isSameOwner(parent, owner)) continue;
      const course = await getSqliteQuery().getSingleCourse(siteId, userId, postId);
      if (!isSameOwner(this.values, owner)) return;
      if (!course) await this.queueParentDownload(postId);
    }
  }

  /** Also tells of the present state at once. */
  subscribeDownloadStateListener(listener: (state: DownloadState) => void): Unsubscribe {
    return this.records.subscribe(listener);
  }

  async queueParentDownload(postId: number): Promise<void> {
    const { values, records } = this;
    if (!values) return;
    const { siteId, userId } = values;
    const id = parentDownloadId(siteId, userId, postId);
    const deletion = this.deletions.get(id);
    await deletion; // else it would take the new download's records, too
    const known = records.parent(id);
    if (known && known.status !== 'Failed' && known.status !== 'Complete') return; // the member has pressed twice
    this.isTold = false;
    const parent: DownloadRecord = {
      id,
      type: 'course',
      postId,
      siteId,
      userId,
      status: 'Pending',
      dateAdded: Date.now(),
    };
    records.put(parent);
    records.dropChildren(parent.id);
    const parts = partsOf(parent, [{ type: 'course', postId, recursive: true }], values);
    try {
      await records.change(parent, ...parts);
    } catch (error) {
      if (isPhoneFull(error)) noteDownload(parent, parts);
      else {
        records.dropChildren(parent.id);
        records.put({ ...parent, status: 'Failed' });
        records.tell();
      }
    }
    this.next();
  }

  /** Goes on with what waits, as soon as the work at hand allows. */
  next(): void {
    this.isWanted = true;
    if (!this.isWorking) void this.work();
  }

  private async work(): Promise<void> {
    this.isWorking = true;
    try {
      while (this.isWanted) {
        this.isWanted = false;
        while (await this.step());
      }
    } catch (error) {
      console.error(error); // The next occasion tries again.
    } finally {
      this.isWorking = false;
    }
  }

  /** Whether there is more to do. */
  private async step(): Promise<boolean> {
    const { values, records } = this;
    const own = records.parents.filter(parent => isSameOwner(parent, values));
    const parent =
      own.find(({ status }) => status === 'Started') ??
      own.find(({ status }) => status === 'Pending' || status === 'Paused' || status === 'Update');
    if (!values || !parent || this.isResting) return false;
    // One that has started is fetched no more by now: something went wrong with it.
    const isWaiting = ({ status }: DownloadRecord) => status !== 'Complete' && status !== 'Failed';
    const child = records.children(parent.id).find(isWaiting);
    if (!child) {
      const now = Date.now();
      await records.change({ ...parent, status: 'Complete', dateCompleted: now, lastModified: now });
      return true;
    }
    if (!this.connection?.verify(values) || !values.token) return false;
    if (parent.status === 'Update') void this.displayCourseUpdateAlert(parent);
    return this.start({ ...parent, status: 'Started' }, child, values);
  }

  private async start(parent: DownloadRecord, child: DownloadRecord, values: StoreValues): Promise<boolean> {
    const { records } = this;
    const sizeBefore = await sizeSoFar(child);
    this.hasCome = false;
    try {
      await records.change(parent, { ...child, status: 'Started' });
      this.isTold = false; // there was room for this
      const arrival = this.fetch(parent, child, values);
      this.arrival = arrival.catch(() => undefined);
      await records.change({ ...child, status: (await arrival) ? 'Complete' : 'Failed' });
      return true;
    } catch (error) {
      const isSilent = getErrorCode(error) === NO_INTERNET_ERROR_CODE;
      // A poor line brings a long film in many pieces. Hosts that send it whole only begin anew each time.
      const hasGrown = (await sizeSoFar(child)) > sizeBefore;
      const inVain = hasGrown ? 0 : (child.inVain ?? 0) + Number(isSilent && this.hasCome);
      const isOnItsWay = hasGrown || (this.hasCome && inVain < triesInVain);
      // A file of which nothing comes is at fault while the site answers.
      const isPoorLine = isSilent && (isOnItsWay || (await isSiteSilent(parent, values)));
      return await this.fail(parent, { ...child, inVain }, error, isPoorLine);
    }
  }

  /** Whether there was a file to fetch. */
  private async fetch(parent: DownloadRecord, child: DownloadRecord, values: StoreValues): Promise<boolean> {
    if (await isKept(child)) return true;
    const url = await fileAddress(child);
    if (!url) return false;
    if (!this.records.parent(parent.id)) throw new Error('canceled');
    const file = await this.transfer(url, parent, child, values);
    if (this.records.parent(parent.id)) await this.complete(parent, child, file, values);
    else await deletePart(child);
    return true;
  }

  private async transfer(
    url: string,
    parent: DownloadRecord,
    child: DownloadRecord,
    asked: StoreValues,
  ): Promise<string> {
    const { values } = this;
    // Much may have changed since the file's turn came: the member, too.
    if (!this.mayWork(values) || !isSameOwner(values, asked)) throw new Error('canceled');
    this.task = startTransfer(
      url,
      child,
      values,
      () => isSiteSilent(parent, values),
      isFile => (this.hasCome = isFile),
    );
    try {
      return await fileOf(child, this.task);
    } finally {
      this.task = undefined;
    }
  }

  private async complete(
    parent: DownloadRecord,
    child: DownloadRecord,
    file: string,
    values: StoreValues,
  ): Promise<void> {
    const { type, userId: member, url = '', recursive } = child;
    if (type === 'asset') {
      await placeFile(file, { url, name: assetName(child), member, isLasting: true });
      return;
    }
    const contents = await storeRecord(child, file);
    if (recursive) await this.records.change(...partsOf(parent, contents, values));
  }

  /** Whether to go on after a transfer that has ended without its file. */
  private async fail(
    parent: DownloadRecord,
    child: DownloadRecord,
    error: unknown,
    isPoorLine: boolean,
  ): Promise<boolean> {
    const { records } = this;
    if (!records.parent(parent.id)) {
      await deletePart(child);
      return true;
    }
    if (isPhoneFull(error)) this.tellOfFullPhone();
    if (isPhoneFull(error) || !this.mayWork() || (error as Error).message === 'canceled') {
      await records.change({ ...parent, status: 'Paused' }, { ...child, status: 'Paused' });
      return false;
    }
    const attempts = isPoorLine ? 0 : (child.attempts ?? 0) + 1; // in a tunnel phones call themselves online, too
    if (attempts < tries) {
      await records.change({ ...child, status: 'Pending', attempts });
      await new Promise(resolve => setTimeout(resolve, retryDelay));
    } else if (child.type === 'asset') {
      await records.change({ ...child, status: 'Complete', attempts }); // the course does without it
    } else {
      const children = records.dropChildren(parent.id);
      await records.change({ ...parent, status: 'Failed' });
      for (const { id } of children) await getSqliteQuery().deleteDownload(id);
    }
    return true;
  }

  private tellOfFullPhone(): void {
    if (!this.isTold) dialogs.alert(t('course:phoneIsFull'), t('course:phoneIsFullMessage'));
    this.isTold = true;
  }

  /** Stops a download, or deletes what has been downloaded. */
  async cancel({ id }: DownloadRecord): Promise<void> {
    const { records } = this;
    const parent = records.parent(id);
    if (!parent) return;
    const children = records.dropChildren(id);
    records.dropParent(id);
    if (parent.status === 'Started') this.task?.cancel();
    records.tell();
    const deletion = this.delete(parent, children);
    this.deletions.set(id, deletion);
    await deletion;
    this.deletions.delete(id);
    this.next();
  }

  private async delete(parent: DownloadRecord, children: readonly DownloadRecord[]): Promise<void> {
    try {
      // The course's own row goes last: after an end of the app in between, the rest follows.
      const canceled: DownloadRecord = { ...parent, status: 'Canceled' };
      await getSqliteQuery()
        .saveDownloads([canceled])
        .then(
          () => forgetNote(parent.id),
          () => noteDownload(canceled),
        );
      if (parent.status === 'Started') await this.arrival; // it may be storing a record at this moment
      await deleteDownloads([...children, parent]);
      forgetNote(parent.id);
    } catch (error) {
      console.error(error);
    }
  }

  private async checkForUpdates(): Promise<void> {
    if (await this.askForUpdates(this.values)) this.next();
  }

  private async displayCourseUpdateAlert({ siteId, userId, postId }: DownloadRecord): Promise<void> {
    const course = await getSqliteQuery().getSingleCourse(siteId, userId, postId);
    if (!course) return;
    const title = course.title.rendered || t('course:oneOfYourCourse');
    dialogs.alert(t('course:updateAlert'), t('course:updatingContentIn', { title }));
  }
}

let manager: DownloadManager | undefined;
export const getDownloadManager = (): DownloadManager => (manager ??= new DownloadManager());
