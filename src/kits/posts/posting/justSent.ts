import type { getApi } from '@/api/getApi';
import { isOutOfSight } from '@/common/errors';
import { isSameId, type Id } from '@/common/records';
import type { ActivityRecord } from '@/records/activity';
import { createJustSent } from '@/store/justSent';
import type { ListRequest } from '@/store/listActions';
import type { RootState } from '@/store/state';

import { getActivitiesCache } from '../selectors';
import { ActivityStatus, BuddyPressScopes, defaultFilter } from '../vocabulary';

const justSent = createJustSent<ActivityRecord>();

export function noteSent(post: ActivityRecord): ActivityRecord {
  if (post.activity_status !== ActivityStatus.scheduled) justSent.note(post);
  return post;
}

interface PostsRequest extends ListRequest {
  subfilters?: object | null;
  groupId?: Id;
  userId?: Id;
}

const ownLists: readonly string[] = [defaultFilter, BuddyPressScopes.justMe];

function isListed(post: ActivityRecord, { filter, searchTerm, subfilters, groupId, userId }: PostsRequest) {
  if (searchTerm || Object.values(subfilters ?? {}).some(Boolean)) return false;
  if (groupId) return filter === BuddyPressScopes.groups && isSameId(post.primary_item_id, groupId);
  return ownLists.includes(filter) && (!userId || isSameId(post.user_id, userId));
}

function missingIn(records: readonly ActivityRecord[], request: PostsRequest): readonly ActivityRecord[] {
  const ids = new Set(records.map(({ id }) => id));
  return justSent.missing(({ id }) => ids.has(id)).filter(post => isListed(post, request));
}

/** A post that a list lacks may have been deleted elsewhere: the site is asked for the post itself, which no cache holds. */
export const forgetGone = (
  api: ReturnType<typeof getApi>,
  records: readonly ActivityRecord[],
  request: PostsRequest,
): Promise<unknown> =>
  Promise.all(
    missingIn(records, request).map(post =>
      api.fetchActivityFull(post.id).promise.catch((error: unknown) => {
        if (isOutOfSight(error)) justSent.forget(post);
      }),
    ),
  );

/** The first page of a list, with the member's newest posts in their places. */
export function withJustSent(
  records: readonly ActivityRecord[],
  request: PostsRequest,
  state: RootState,
): readonly ActivityRecord[] {
  return missingIn(records, request).reduce((all, { id }) => {
    const post = getActivitiesCache(state).get(String(id)) as ActivityRecord | undefined;
    if (!post) return all; // deleted meanwhile
    const at = all.findIndex(other => !other.is_pinned && other.id < id);
    return all.toSpliced(at < 0 ? all.length : at, 0, post);
  }, records);
}
