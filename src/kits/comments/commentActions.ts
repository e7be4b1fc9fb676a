/*
 * Builds the actions by which comments of a post are listed, written and deleted, and types their
 * payloads for the store. Listing, writing and deleting have the same four steps: one action asks,
 * one says that the work has begun, and one of two ends it with a result or an error text. Nested
 * comments are flattened here, before a page of them is dispatched, so reducers get ids and
 * records instead of trees.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { CommentBody, CommentRecord } from '@/records/blog';
import { make, type PayloadsOf } from '@/store/creators';
import { blogComments } from '@/store/schemas';

import type * as creators from './commentActions';

/** As the store keeps it: answers by their ids. */
export type CachedComment = Omit<CommentRecord, 'children'> & { children?: readonly number[] };
type Comments = Record<string, CachedComment>;
/**
 * `result` has the ids of the page's top comments in their order. Both kinds of entities are
 * optional, since normalizr adds a kind only when it meets such a record: an empty page brings
 * neither. The cache merges the two into one map.
 */
export type NormalizedComments = NormalizedSchema<{ blogComments?: Comments; children?: Comments }, number[]>;

export const normalizeComments = (comments: readonly CommentRecord[]) =>
  normalize(comments, blogComments) as NormalizedComments;

declare module '@/store/actions' {
  // Payload types come from the creators below, by way of this module's type-only import of
  // itself: what a creator hands to `make` is what reducers can read.
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const blogSingleCommentsRequested = (postId: Id, refresh?: boolean) =>
  make('BLOG_SINGLE_COMMENTS_REQUEST', { postId, refresh });
export const blogSingleCommentsLoading = (refresh?: boolean) =>
  make('BLOG_SINGLE_COMMENTS_LOADING', { refresh });
/**
 * With `refresh` the page replaces the list, otherwise it is joined to the end. `blogId` is kept
 * with the list, which later takes in a new comment only if its `post` is the same.
 */
export const blogSingleCommentsSuccess = (
  comments: readonly CommentRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  blogId: Id,
) =>
  make('BLOG_SINGLE_COMMENTS_SUCCESS', {
    response: normalizeComments(comments),
    lastLoadedPage,
    isLastPage,
    refresh,
    count,
    blogId,
  });
export const blogSingleCommentsFailure = (error: string) => make('BLOG_SINGLE_COMMENTS_FAILURE', { error });

export const blogComment = (params: CommentBody) => make('BLOG_COMMENT', { params });
export const blogCommentLoading = (params: CommentBody) => make('BLOG_COMMENT_LOADING', { params });
export const blogCommentSuccess = (comment: CommentRecord) => make('BLOG_COMMENT_SUCCESS', { comment });
export const blogCommentFailure = (error: string) => make('BLOG_COMMENT_FAILURE', { error });

export const deleteBlogComment = (id: number) => make('BLOG_COMMENT_DELETE', { id });
export const deleteBlogCommentLoading = (id: number) => make('BLOG_COMMENT_DELETE_LOADING', { id });
/** What the lists and counts ask of it. */
export type DeletedComment = Pick<CommentRecord, 'id' | 'post' | 'parent'>;
/**
 * The parent is needed as well as the id: when 9, an answer to 4, is deleted, 9 also has to leave
 * the `children` of 4.
 */
export const deleteBlogCommentSuccess = (comment: DeletedComment) =>
  make('BLOG_COMMENT_DELETE_SUCCESS', { comment });
export const deleteBlogCommentFailure = (error: string) => make('BLOG_COMMENT_DELETE_FAILURE', { error });
