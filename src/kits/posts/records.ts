import type { Id } from '@/common/records';
import type { ActivityRecord } from '@/records/activity';

type WithoutComments = Omit<ActivityRecord, 'comments' | 'comment_closed_notice'>;

/** A post or comment as the store keeps it. Its comments are records of their own, named here by their ids. */
export interface CachedActivity extends WithoutComments {
  comments?: readonly (ActivityRecord | Id)[]; // records: as the site sent them inside the post
  comment_closed_notice?: string | null;
  commentsLoading?: boolean;
  isThereAnyMoreComments?: boolean; // the latest page of comments wasn't empty
  areCommentsOld?: boolean; // from before the post came anew: the next page is the first one
  hideLoadMore?: boolean; // after a reply the whole thread is there
}

/** The same with its comments in place, at any depth. */
export interface ActivityWithComments extends Omit<CachedActivity, 'comments'> {
  comments?: readonly ActivityWithComments[];
}
