import { type Id, isSameId, parseIntSafe } from '@/common/records';
import type { ActivityDeletedRecord } from '@/records/activity';
import type { ActionOf } from '@/store/actions';
import { storeRecords } from '@/store/reducerHelpers';

import type { NormalizedActivities } from '../normalized';
import { commentMap } from '../posting/body';
import type { CachedActivity } from '../records';
import { ActivityTypes } from '../vocabulary';
import { type ById, changeCached, setFields } from './changes';

type Comments = NonNullable<CachedActivity['comments']>;

/** A list names its comments by id, or holds the records that came inside the post. */
export const commentKey = (entry: Comments[number]): string =>
  String(entry !== null && typeof entry === 'object' ? entry.id : entry);

export const commentsOf = (record: Pick<CachedActivity, 'comments'> | undefined): Comments =>
  Array.isArray(record?.comments) ? (record.comments as Comments) : [];

/** What a post's own page has learned of its thread. */
const ofThread = [
  'comments',
  'areCommentsOld',
  'commentsLoading',
  'isThereAnyMoreComments',
  'level_comment_count',
  'hideLoadMore',
] as const;

/** A post that comes again in a list keeps its thread: its page may be open. */
export function storeList(byId: ById, { response }: { response: NormalizedActivities }): ById {
  const { activities = {}, comments } = response.entities;
  const withThreads = Object.entries(activities).map(([id, record]) => {
    const before = byId.get(id);
    const thread = before ? ofThread.filter(name => name in before) : [];
    return [id, { ...Object.fromEntries(thread.map(name => [name, before?.[name]])), ...record }] as const;
  });
  return storeRecords(storeRecords(byId, Object.fromEntries(withThreads)), comments);
}

/** Replies that nobody has opened stay folded: the member's place in the thread doesn't move. */
function unfoldedAsBefore(sent: CachedActivity, known: CachedActivity | undefined): CachedActivity {
  const isFolded = parseIntSafe(known?.comment_count) > 0 && commentsOf(known).length === 0;
  return isFolded
    ? { ...sent, comments: undefined }
    : { ...sent, level_comment_count: commentsOf(sent).length };
}

/** A post that comes anew shows the comments it had until their first page is there, or comes with its thread. */
export function storePost(byId: ById, { response }: ActionOf<'ACTIVITY_FETCH_SUCCESS'>): ById {
  const { activities = {}, comments } = response.entities;
  const stored = storeRecords(storeRecords(byId, activities), comments);
  return Object.entries(activities).reduce((next, [id, { comments: thread }]) => {
    const { comments: before, hideLoadMore } = byId.get(id) ?? {};
    if (thread)
      return storeRecords(setFields(next, id, { hideLoadMore }), commentMap(thread), unfoldedAsBefore);
    return before ? setFields(next, id, { comments: before, areCommentsOld: true }) : next;
  }, stored);
}

/** A page that comes twice, as after a failed load, adds nothing the second time. */
export function addCommentPage(
  byId: ById,
  { activity, response }: ActionOf<'ACTIVITY_COMMENT_SUCCESS'>,
): ById {
  const { comments: page = [], level_comment_count } = response.result;
  const record = byId.get(String(activity.id));
  const present = record?.areCommentsOld ? [] : commentsOf(record);
  const known = new Set(present.map(commentKey));
  const withPage = setFields(byId, activity.id, {
    comments: [...present, ...page.filter(id => !known.has(String(id)))],
    commentsLoading: false,
    areCommentsOld: false,
    level_comment_count,
    isThereAnyMoreComments: page.length > 0,
  });
  return storeRecords(withPage, response.entities.comments);
}

/** After a reply the site sends the whole thread. */
export function storeThread(
  byId: ById,
  { reply, comments, activityMap }: ActionOf<'ACTIVITY_REPLY_SUCCESS'>,
): ById {
  return changeCached(storeRecords(byId, activityMap), reply?.secondary_item_id, () => ({
    comment_count: Object.keys(activityMap).length,
    comments,
    areCommentsOld: false,
    hideLoadMore: true,
  }));
}

export function removeActivity(
  byId: ById,
  id: Id,
  response: Partial<ActivityDeletedRecord> | undefined,
): ById {
  const previous = response?.previous;
  if (response?.deleted !== true || !previous) return byId;
  const rest = byId.delete(String(id));
  // Of a post in a group the same field names the group.
  if (previous.type !== ActivityTypes.activityComment) return rest;
  const gone = parseIntSafe(previous.comment_count) + 1; // with the answers to it
  const without = (record: CachedActivity) => ({
    comment_count: Math.max(0, parseIntSafe(record.comment_count) - gone),
    comments: commentsOf(record).filter(entry => commentKey(entry) !== String(id)),
  });
  const root = previous.primary_item_id;
  const answered = byId.get(String(id))?.secondary_item_id;
  const fromRoot = changeCached(rest, root, without);
  return isSameId(answered, root) ? fromRoot : changeCached(fromRoot, answered, without);
}
