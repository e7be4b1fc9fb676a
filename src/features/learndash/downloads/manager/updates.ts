import { http } from '@/platform/http';

import type { StoreValues } from '../storeValues';
import { getSqliteQuery } from '../tables/SqliteQuery';
import type { DownloadParams, DownloadRecord } from '../types';

interface Changes {
  self_changed?: number; // s
  child_updated?: { id: number | string; type: string }[];
}

const kinds = ['course', 'courseDetails', 'lesson', 'topic'] as const;

/** What the site has changed in a course since it was downloaded. */
export async function changesOf(parent: DownloadRecord, values: StoreValues): Promise<DownloadParams[]> {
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
