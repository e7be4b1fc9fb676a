/*
 * Turns what the store keeps for a loaded widget into the records it shows. A block's entry in
 * blockLoadableDataCache gives only ids, and a selector made here looks each one up in the cache
 * of the feature it belongs to, so a change to a record there reaches the widget without loading
 * again. Errors and the loading flag sit in two other maps under the same block id.
 */
import type { Map } from 'immutable';

import type { Id } from '@/common/records';
import { getBlogCache } from '@/kits/blog/blogCache';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { ActivityWithComments } from '@/kits/posts/records';
import { getActivityByIdWithComments } from '@/kits/posts/selectors';
import type { PostRecord } from '@/records/blog';
import type { ForumRecord, TopicRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import type { MemberRecord } from '@/records/members';
import type { RootState } from '@/store/state';

export type WidgetSelector<R> = (state: RootState) => readonly R[] | undefined;

/**
 * The records that a widget shows, in the site's order; those that have gone since are left out. The very same list
 * until one of them changes.
 */
export const recordsOf =
  <R extends { id?: Id }>(find: (state: RootState) => (id: string) => R | undefined) =>
  (blockId: string | undefined): WidgetSelector<R> => {
    // Belongs to one selector, so a widget has to keep the selector it made: a new one remembers
    // nothing and its first call gives a new list.
    let last: readonly R[] | undefined;
    return state => {
      const ids = blockId === undefined ? undefined : state.blockLoadableDataCache.get(blockId)?.ids;
      if (!ids) return undefined;
      const recordOf = find(state);
      // The caches are asked by string, whatever form the id has. Of ids 3, 5 and 8, with 5 gone,
      // the records of 3 and 8 remain, in that order.
      const records = ids.flatMap(id => {
        const record = recordOf(String(id));
        return record?.id ? [record] : [];
      });
      // flatMap builds a new array on each call, so records are compared one by one, by identity.
      // At first last has no length, which differs even from 0, so an empty result is stored as a
      // list and not left undefined.
      const isSame = last?.length === records.length && records.every((record, at) => record === last?.[at]);
      if (!isSame) last = records;
      return last;
    };
  };

interface Cache<R> {
  byId?: Map<string, R>;
}
/** Kept by features that a build may lack. */
interface OtherCaches {
  /**
   * Without this cache each lookup gives undefined, so a block with ids gets an empty list.
   */
  topicCache?: Cache<TopicRecord>;
  forumsCache?: Cache<ForumRecord>;
}

export const createBlockUsersSelector = recordsOf<MemberRecord>(state => id => getUsersMap(state).get(id));
export const createBlockGroupsSelector = recordsOf<GroupRecord>(state => id => getGroupsMap(state).get(id));
export const createBlockActivitiesSelector = recordsOf<ActivityWithComments>(getActivityByIdWithComments);
export const createBlockBlogSelector = recordsOf<PostRecord>(state => id => getBlogCache(state).get(id));
export const createBlockTopicsSelector = recordsOf<TopicRecord>(
  (state: OtherCaches) => id => state.topicCache?.byId?.get(id),
);
export const createBlockForumsSelector = recordsOf<ForumRecord>(
  (state: OtherCaches) => id => state.forumsCache?.byId?.get(id),
);

export const getWidgetError = (state: RootState, blockId: string | undefined) =>
  (blockId !== undefined && state.blockLoadableDataError.get(blockId)?.errorCode) || null;

/** Blocks without an id, those in columns, have nothing to wait for: nobody loads it. */
export const isWidgetLoading = (state: RootState, blockId: string | undefined): boolean => {
  // The error is asked first: a failed widget may have no cache entry, and the next line would
  // then count it as loading for good.
  if (blockId === undefined || getWidgetError(state, blockId)) return false;
  // A missing entry counts as loading too, which covers the time before a request has begun.
  return state.blockLoadableDataLoading.get(blockId)?.isLoading || !state.blockLoadableDataCache.has(blockId);
};
