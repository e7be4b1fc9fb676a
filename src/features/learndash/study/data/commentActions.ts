/*
 * Makes the actions for comments in a course: loading a thread's pages, writing a comment and
 * deleting one. The same actions serve comments on a lesson or topic and comments on an
 * assignment, and `isAssignmentComments` tells them apart. The epics choose the API call by that
 * flag, and the success actions hand it on so that the assignments reducer knows whether to change
 * a count.
 */
import type { Id } from '@/common/records';
import type { DeletedComment } from '@/kits/comments/commentActions';
import { normalizeComments } from '@/kits/comments/commentActions';
import type { CommentBody, CommentRecord } from '@/records/blog';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './commentActions';

/** What is talked about: a lesson or topic, or what a member handed in there. */
interface Place {
  /**
   * Given for assignments too, whose API calls take it beside the assignment's id.
   */
  lesson_topic_id: Id;
  isAssignmentComments: boolean;
  /**
   * Expected when `isAssignmentComments` is true; the epics send an empty text in its place if it
   * is missing.
   */
  assignment_id?: Id;
}
/**
 * For an assignment, `post` has to be the assignment's id, because its comment count is found by
 * it.
 */
type NewComment = Pick<CommentBody, 'content' | 'parent'> & Place & { post: Id };
type OldComment = Place & { comment_id: number };

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const courseSingleCommentsRequested = (
  refresh: boolean,
  assignment_id: Id | undefined,
  lesson_topic_id: Id,
  isAssignmentComments: boolean,
) =>
  make('COURSE_SINGLE_COMMENTS_REQUEST', { refresh, assignment_id, lesson_topic_id, isAssignmentComments });
export const courseSingleCommentsLoading = (refresh: boolean) =>
  make('COURSE_SINGLE_COMMENTS_LOADING', { refresh });
/**
 * The records pass through normalizeComments here, so reducers get `response` and not the raw
 * list. `blogId` is the id of what the comments belong to: the epic gives the assignment's, or
 * else the lesson's or topic's.
 */
export const courseSingleCommentsSuccess = (
  comments: readonly CommentRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean,
  blogId: Id,
) =>
  make('COURSE_SINGLE_COMMENTS_SUCCESS', {
    response: normalizeComments(comments),
    lastLoadedPage,
    isLastPage,
    refresh,
    blogId,
  });
export const courseSingleCommentsFailure = (error: string) =>
  make('COURSE_SINGLE_COMMENTS_FAILURE', { error });
/**
 * Empties the list but not the cache of comments, which is a reducer of its own.
 */
export const courseSingleCommentsReset = () => make('COURSE_SINGLE_COMMENTS_RESET', {});

export const courseComment = (params: NewComment) => make('COURSE_COMMENT', { params });
export const courseCommentLoading = (params: NewComment) => make('COURSE_COMMENT_LOADING', { params });
export const courseCommentSuccess = (comment: CommentRecord, isAssignmentComments: boolean) =>
  make('COURSE_COMMENT_SUCCESS', { comment, isAssignmentComments });
export const courseCommentFailure = (error: string) => make('COURSE_COMMENT_FAILURE', { error });

export const deleteCourseComment = (params: OldComment) => make('COURSE_COMMENT_DELETE', { params });
/**
 * Carries the id, so the state can say which comment is being deleted.
 */
export const deleteCourseCommentLoading = (id: number) => make('COURSE_COMMENT_DELETE_LOADING', { id });
export const deleteCourseCommentSuccess = (comment: DeletedComment, isAssignmentComments: boolean) =>
  make('COURSE_COMMENT_DELETE_SUCCESS', { comment, isAssignmentComments });
export const deleteCourseCommentFailure = (error: string) => make('COURSE_COMMENT_DELETE_FAILURE', { error });
