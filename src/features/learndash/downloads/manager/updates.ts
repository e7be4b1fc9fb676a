import { getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { Id } from '@/common/records';
import { http } from '@/platform/http';

import { isSameOwner, type StoreValues } from '../storeValues';
import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadParams, DownloadRecord } from '../types';
import { type DownloadRecords, partsOf } from './DownloadRecords';

interface Changes {
  self_changed?: number; // s
  child_updated?: { id: Id; type: string }[];
}

const kinds = ['course', 'courseDetails', 'lesson', 'topic'] as const;

/** What the site has changed in a course since it was downloaded. */
async function changesOf(parent: DownloadRecord, values: StoreValues): Promise<DownloadParams[]> {
  const { postId, lastModified = 0 } = parent;
  const since = Math.floor(lastModified / 1000);
  const { data } = await http.send({
    method: 'get',
    url: `${values.serverUrl}/wp-json/fenwix-app/v1/meta/last-changed/course?item_id=${postId}&timestamp=${since}`,
  });
  const { self_changed: changed, child_updated: items } = (data ?? {}) as Changes;
  const hasDetails = await getSqliteQuery().getCourseDetails(values.siteId, values.userId, postId);
  return [
    ...(Number(changed) > since ? [{ type: 'course', postId } as const] : []),
    // Names that a site sends become paths: only known ones do.
    ...(Array.isArray(items) ? items : []).flatMap(({ id, type }) => {
      const kind = kinds.find(each => each === type);
      return kind && Number.isSafeInteger(Number(id)) ? [{ type: kind, postId: Number(id) }] : [];
    }),
    ...(hasDetails ? [] : [{ type: 'courseDetails', postId } as const]),
  ];
}

/** Tried with the smallest question about a course. */
export const isSiteSilent = (parent: DownloadRecord, values: StoreValues): Promise<boolean> =>
  changesOf({ ...parent, lastModified: Date.now() }, values).then(
    () => false,
    (error: unknown) => getErrorCode(error) === NO_INTERNET_ERROR_CODE,
  );

const checkEvery = 30 * 60_000; // ms

/** Asks the site at most every half hour what has changed in downloaded courses, and queues that. */
export function createUpdateCheck(records: DownloadRecords) {
  let checkedAt = -checkEvery;

  const checkCourse = async (parent: DownloadRecord, values: StoreValues) => {
    const changes = partsOf(parent, await changesOf(parent, values), values);
    const current = records.parent(parent.id);
    if (changes.length > 0 && current) await records.change({ ...current, status: 'Update' }, ...changes);
  };

  /** Whether it was time to ask. */
  return async (values: StoreValues | undefined): Promise<boolean> => {
    if (!values?.online || Date.now() - checkedAt < checkEvery) return false;
    checkedAt = Date.now();
    const own = records.parents.filter(parent => parent.lastModified && isSameOwner(parent, values));
    // One may fail by itself, such as a course that the site has deleted.
    await Promise.all(own.map(parent => checkCourse(parent, values).catch(() => undefined)));
    return true;
  };
}
