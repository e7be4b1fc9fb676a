import type { Id } from '@/common/records';
import type { ActivityRecord } from '@/records/activity';
import { make } from '@/store/creators';

import { normalizeActivities } from '../normalized';

interface Types<R, L, S, F> {
  requested: R;
  loading: L;
  success: S;
  fail: F;
}

/** What loads the posts of a member or group. Their actions name the owner by a key of its own. */
export function createOwnerActions<
  K extends string,
  R extends string,
  L extends string,
  S extends string,
  F extends string,
>(key: K, types: Types<R, L, S, F>) {
  const of = (owner: Id) => ({ [key]: owner }) as Record<K, Id>;
  return {
    requested: (
      filter: string,
      subfilters: Readonly<Record<string, unknown>> | undefined,
      refresh: boolean | undefined,
      searchTerm: string | undefined,
      owner: Id,
    ) => make(types.requested, { filter, subfilters, refresh, searchTerm, ...of(owner) }),
    loading: (filter: string, refresh: boolean | undefined, owner: Id) =>
      make(types.loading, { filter, refresh, ...of(owner) }),
    success: (
      records: readonly ActivityRecord[],
      filter: string,
      page: number,
      isLastPage: boolean,
      refresh: boolean | undefined,
      count: number,
      owner: Id,
      searchTerm?: string,
      pinnedPost?: ActivityRecord,
    ) =>
      make(types.success, {
        response: normalizeActivities(records),
        filter,
        page,
        isLastPage,
        refresh,
        count,
        ...of(owner),
        searchTerm,
        pinnedPost,
      }),
    fail: (error: string, filter: string, owner: Id) => make(types.fail, { error, filter, ...of(owner) }),
  };
}
