/*
 * Works out the number on offer for loading more replies, from the counts the site sent and the
 * replies already there.
 */
import type { CachedActivity } from '../../records';
import type { ActivityViewModel } from '../../viewModel';

type Comment = Pick<ActivityViewModel, 'commentCount' | 'levelCommentCount' | 'children'>;

/** How many replies to a comment the site still has; 0 offers none. */
export function remainingReplies(
  { commentCount, levelCommentCount, children }: Comment,
  root: Pick<CachedActivity, 'hideLoadMore'> | undefined,
  perPage: unknown,
): number {
  const missing = commentCount - children.length;
  if (commentCount <= 0 || missing === 0) return 0;
  // A level count decides alone when it isn't 0; otherwise the thread's flag does. Without a page
  // size the comparison is with NaN, which is false, so nothing is offered, whereas 0 would offer
  // replies everywhere.
  const isOffered = levelCommentCount ? levelCommentCount > Number(perPage ?? NaN) : !root?.hideLoadMore;
  return isOffered ? missing : 0;
}
