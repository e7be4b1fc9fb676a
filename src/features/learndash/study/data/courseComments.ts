/*
 * Holds the comments of a course in three parts of the state: the list of ids with its paging, the
 * cache of comments by id, and how sending and deleting are going. The list and the cache come
 * from the shared comment reducers under the prefix COURSE. getCourseSingleComments joins the two
 * into the flat row of comments to show. The epics and KeptText read the rest through the small
 * getters, which fall back to fixed empty values.
 */
import { Map } from 'immutable';
import { createSelector } from 'reselect';

import {
  type CommentList,
  commentList,
  type CommentsById,
  commentsCache,
  noComments,
  thread,
} from '@/kits/comments/commentLists';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

interface CommentRequests {
  /**
   * `success` is null until a first comment is sent. It then stays true until the next one begins
   * loading, which KeptText relies on to tell a sent text from an unsent one.
   */
  commentState: { data: unknown; loading: boolean; success: boolean | null; error: string | null };
  /**
   * Here `loading` is the id of the comment being deleted, or null when none is.
   */
  deleteState: { success: boolean; loading: number | null; error: string | null };
}

declare module '@/store/state' {
  interface RootState {
    courseSingleComments?: CommentList;
    courseSingleCommentsCache?: { byId: CommentsById };
    courseComments?: CommentRequests;
  }
}

/**
 * The reset is handled before the shared reducer is asked, and brings back the state of a list not
 * yet loaded.
 */
export const courseSingleComments = (state: CommentList = noComments, action: AnyAction): CommentList =>
  isAction(action, 'COURSE_SINGLE_COMMENTS_RESET') ? noComments : commentList('COURSE', state, action);

export const courseSingleCommentsCache = commentsCache('COURSE');

const noRequests: CommentRequests = {
  commentState: { data: null, loading: false, success: null, error: null },
  deleteState: { success: false, loading: null, error: null },
};

export const courseComments = (state: CommentRequests = noRequests, action: AnyAction): CommentRequests => {
  const { commentState, deleteState } = state;
  if (isAction(action, 'COURSE_COMMENT_LOADING'))
    return { ...state, commentState: { ...commentState, success: false, loading: true, error: null } };
  if (isAction(action, 'COURSE_COMMENT_SUCCESS'))
    return { ...state, commentState: { ...commentState, loading: false, success: true } };
  // `success` needn't be touched, as the loading step has already set it to false.
  if (isAction(action, 'COURSE_COMMENT_FAILURE'))
    return { ...state, commentState: { ...commentState, loading: false, error: action.error } };
  // One deletion is tracked at a time: a second one takes the place of the first.
  if (isAction(action, 'COURSE_COMMENT_DELETE_LOADING'))
    return { ...state, deleteState: { success: false, error: null, loading: action.id } };
  if (isAction(action, 'COURSE_COMMENT_DELETE_SUCCESS'))
    return { ...state, deleteState: { ...deleteState, loading: null, success: true } };
  if (isAction(action, 'COURSE_COMMENT_DELETE_FAILURE'))
    return { ...state, deleteState: { ...deleteState, loading: null, error: action.error } };
  return state;
};

export const getCommentList = (state: RootState): CommentList => state.courseSingleComments ?? noComments;
export const getCommentRequests = (state: RootState): CommentRequests => state.courseComments ?? noRequests;

/**
 * One fixed map, because a new one on each call would look like a changed input and make the
 * selector below work again.
 */
const noCache: CommentsById = Map();

/**
 * Keeps the order of the ids and puts what `thread` gives for each straight after one another in a
 * single array. The array is built again when the ids or the cache change, and otherwise the same
 * one is returned.
 */
export const getCourseSingleComments = createSelector(
  [
    (state: RootState) => getCommentList(state).ids,
    (state: RootState) => state.courseSingleCommentsCache?.byId ?? noCache,
  ],
  (ids, byId) => ids.toArray().flatMap(id => thread(id, byId)),
);
