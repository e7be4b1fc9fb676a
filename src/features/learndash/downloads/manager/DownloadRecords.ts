import { noteFile } from '@/content/files/keptFiles';
import { createEmitter } from '@/platform/emitter';
import type { Unsubscribe } from '@/platform/types';

import { assetName, getDownloadUrl, idOf } from '../files/paths';
import type { StoreValues } from '../storeValues';
import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadParams, DownloadRecord } from '../types';
import { forgetNote, notedDownloads } from './notes';

/** Both maps are the app's own: only records are new after a change. */
export interface DownloadState {
  parentDownloads: ReadonlyMap<string, DownloadRecord>;
  childDownloads: ReadonlyMap<string, readonly DownloadRecord[]>;
}

/** Earlier versions of the app named a thing's record after its whole path, which iPhones change with each update. */
async function withPresentId(record: DownloadRecord): Promise<DownloadRecord> {
  const { id, type, url, userId, status } = record;
  if (!id.startsWith('/')) return record;
  const place = id.replace(/^\/.*?\/(?:Documents|files)\//, '');
  if (type === 'asset' && url && status === 'Complete')
    noteFile(place, { url, member: userId, isLasting: true });
  const renamed = { ...record, id: idOf(record), path: type === 'asset' ? place : undefined };
  await getSqliteQuery().saveDownloads([renamed]);
  await getSqliteQuery().deleteDownload(id);
  return renamed;
}

/** The records of a course's parts, before any of them is fetched. */
export function partsOf(
  { id: parentId, siteId, userId }: DownloadRecord,
  wanted: readonly DownloadParams[],
  { serverUrl }: StoreValues,
): DownloadRecord[] {
  const records = new Map<string, DownloadRecord>();
  for (const params of wanted) {
    if (params.type === 'asset' && !assetName(params)) continue;
    const url = getDownloadUrl(params, serverUrl);
    const id = idOf({ ...params, url });
    if (records.has(id)) continue;
    const dateAdded = Date.now();
    records.set(id, {
      ...params,
      id,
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

/** What is, was and will be downloaded: in memory for those who watch, in the tables for the next start. */
export class DownloadRecords {
  private readonly parentDownloads = new Map<string, DownloadRecord>();
  private readonly childDownloads = new Map<string, DownloadRecord[]>();
  private readonly changes = createEmitter<[DownloadState]>();

  async load(): Promise<void> {
    try {
      for (const stored of await getSqliteQuery().fetchDownloads()) {
        const record = await withPresentId(stored);
        // The app has ended in the middle of it.
        this.put(record.status === 'Started' ? { ...record, status: 'Paused' } : record);
      }
    } finally {
      for (const noted of notedDownloads()) this.put(noted);
    }
  }

  /** Also tells of the present state at once. */
  subscribe(listener: (state: DownloadState) => void): Unsubscribe {
    const end = this.changes.add(listener);
    listener(this.state);
    return end;
  }

  private get state(): DownloadState {
    return { parentDownloads: this.parentDownloads, childDownloads: this.childDownloads };
  }

  tell(): void {
    this.changes.emit(this.state);
  }

  get parents(): DownloadRecord[] {
    return [...this.parentDownloads.values()];
  }

  parent(id: string): DownloadRecord | undefined {
    return this.parentDownloads.get(id);
  }

  children(parentId: string): readonly DownloadRecord[] {
    return this.childDownloads.get(parentId) ?? [];
  }

  put(record: DownloadRecord): void {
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
  async change(...records: DownloadRecord[]): Promise<void> {
    const wanted = records.filter(({ id, parentId }) => this.parentDownloads.has(parentId ?? id));
    wanted.forEach(record => this.put(record));
    this.tell();
    await getSqliteQuery().saveDownloads(wanted);
    for (const { id, parentId } of wanted) if (!parentId) forgetNote(id);
  }

  /** Forgets a course's parts, and gives them to whoever clears up after them. */
  dropChildren(parentId: string): readonly DownloadRecord[] {
    const children = this.children(parentId);
    this.childDownloads.delete(parentId);
    return children;
  }

  dropParent(id: string): void {
    this.parentDownloads.delete(id);
  }
}
