import { List, Map } from 'immutable';
import { createSelector } from 'reselect';

import {
  type CommentsById,
  thread,
  withComment,
  withLaterPage,
  withoutComment,
  withoutRow,
} from '@/kits/comments/commentLists';
import { type AnyAction, isAction } from '@/store/actions';
import type { LoadingState } from '@/store/listState';
import { withResetStateOnLogout } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

/** The comments that are open: one list for the whole app, empty when a panel opens. */
interface CommentList {
  ids: List<number>;
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: LoadingState;
  errorMessage: string | null;
}

interface CommentRequests {
  commentState: { data: unknown; loading: boolean; success: boolean | null; error: string | null };
  deleteState: { success: boolean; loading: number | null; error: string | null };
}

declare module '@/store/state' {
  interface RootState {
    courseSingleComments?: CommentList;
    courseSingleCommentsCache?: { byId: CommentsById };
    courseComments?: CommentRequests;
  }
}

const noComments: CommentList = {
  ids: List(),
  lastLoadedPage: 0,
  isLastPage: false,
  loadingState: 'idle',
  errorMessage: null,
};

export const courseSingleComments = withResetStateOnLogout(
  (state: CommentList = noComments, action: AnyAction): CommentList => {
    if (isAction(action, 'COURSE_SINGLE_COMMENTS_RESET')) return noComments;
    if (isAction(action, 'COURSE_SINGLE_COMMENTS_LOADING'))
      return { ...state, loadingState: action.refresh ? 'refreshing' : 'loading', errorMessage: null };
    if (isAction(action, 'COURSE_SINGLE_COMMENTS_SUCCESS')) {
      const { response, refresh, lastLoadedPage, isLastPage } = action;
      const ids = refresh ? List(response.result) : withLaterPage(state.ids, response.result);
      return { ...state, ids, lastLoadedPage, isLastPage, loadingState: 'idle' };
    }
    if (isAction(action, 'COURSE_SINGLE_COMMENTS_FAILURE'))
      return { ...state, errorMessage: action.error, loadingState: 'idle' };
    if (isAction(action, 'COURSE_COMMENT_SUCCESS')) {
      const { id, parent } = action.comment;
      return parent ? state : { ...state, ids: withLaterPage(state.ids, [id]) };
    }
    if (isAction(action, 'COURSE_COMMENT_DELETE_SUCCESS')) return withoutRow(state, action.comment.id);
    return state;
  },
);

const noCache: { byId: CommentsById } = { byId: Map() };

export const courseSingleCommentsCache = withResetStateOnLogout(
  (state: { byId: CommentsById } = noCache, action: AnyAction) => {
    if (isAction(action, 'COURSE_SINGLE_COMMENTS_SUCCESS')) {
      const { blogComments = {}, children = {} } = action.response.entities;
      return { byId: state.byId.merge(blogComments, children) };
    }
    if (isAction(action, 'COURSE_COMMENT_SUCCESS')) return { byId: withComment(state.byId, action.comment) };
    if (isAction(action, 'COURSE_COMMENT_DELETE_SUCCESS'))
      return { byId: withoutComment(state.byId, action.comment) };
    return state;
  },
);

const noRequests: CommentRequests = {
  commentState: { data: null, loading: false, success: null, error: null },
  deleteState: { success: false, loading: null, error: null },
};

export const courseComments = withResetStateOnLogout(
  (state: CommentRequests = noRequests, action: AnyAction): CommentRequests => {
    const { commentState, deleteState } = state;
    if (isAction(action, 'COURSE_COMMENT_LOADING'))
      return { ...state, commentState: { ...commentState, success: false, loading: true, error: null } };
    if (isAction(action, 'COURSE_COMMENT_SUCCESS'))
      return { ...state, commentState: { ...commentState, loading: false, success: true } };
    if (isAction(action, 'COURSE_COMMENT_FAILURE'))
      return { ...state, commentState: { ...commentState, loading: false, error: action.error } };
    if (isAction(action, 'COURSE_COMMENT_DELETE_LOADING'))
      return { ...state, deleteState: { success: false, error: null, loading: action.id } };
    if (isAction(action, 'COURSE_COMMENT_DELETE_SUCCESS'))
      return { ...state, deleteState: { ...deleteState, loading: null, success: true } };
    if (isAction(action, 'COURSE_COMMENT_DELETE_FAILURE'))
      return { ...state, deleteState: { ...deleteState, loading: null, error: action.error } };
    return state;
  },
);

export const getCommentList = (state: RootState): CommentList => state.courseSingleComments ?? noComments;
export const getCommentRequests = (state: RootState): CommentRequests => state.courseComments ?? noRequests;

export const getCourseSingleComments = createSelector(
  [
    (state: RootState) => getCommentList(state).ids,
    (state: RootState) => (state.courseSingleCommentsCache ?? noCache).byId,
  ],
  (ids, byId) => ids.toArray().flatMap(id => thread(id, byId)),
);
