import type { ActivityWithComments, CachedActivity } from '../records';
import type { ById } from './changes';
import { commentKey } from './comments';

type Above = readonly CachedActivity[];

const joined = new WeakMap<CachedActivity, ActivityWithComments>();

const isSame = (one: readonly unknown[], other: readonly unknown[] | undefined) =>
  one.length === other?.length && one.every((each, at) => each === other[at]);

/**
 * A record with its comments in place of their ids, at any depth. It stays the very same object until the record or
 * one of these comments changes.
 */
export function joinComments(record: CachedActivity, byId: ById, above: Above = []): ActivityWithComments {
  if (!Array.isArray(record.comments)) return record as ActivityWithComments;
  const comments = getChildren(record.comments, byId, [...above, record]);
  const last = joined.get(record);
  if (last && isSame(comments, last.comments)) return last;
  const next = { ...record, comments };
  joined.set(record, next);
  return next;
}

/**
 * The posts or comments of a list that are there, joined. Left out are entries of which only single fields are known,
 * such as a count, and in a damaged thread comments that stand above themselves.
 */
export function getChildren(
  comments: NonNullable<CachedActivity['comments']>,
  byId: ById,
  above: Above = [],
): ActivityWithComments[] {
  return comments.flatMap(entry => {
    const record = byId.get(commentKey(entry));
    return record?.id && !above.includes(record) ? [joinComments(record, byId, above)] : [];
  });
}
