import { List, Map } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import type { CommentRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import { type LoadedPages, type LoadingState, withoutRows } from '@/store/listState';
import { storeRecords } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import type { DeletedComment } from './commentActions';
import type { CachedComment } from './commentActions';

/** What was said about the post that asked last: one list for the whole app, and one for its courses. */
export interface CommentList extends LoadedPages {
  ids: List<number>;
  written: readonly number[]; // from here: they are the newest, and stay last until their own page brings them
  blogId: string | null; // whose comments these are: lessons and what is handed in are posts, too
  isLastPage: boolean;
  loadingState: LoadingState;
  errorMessage: string | null;
}

export type CommentsById = Map<string, CachedComment>;

declare module '@/store/state' {
  interface RootState {
    blogSingleComments: CommentList;
    blogSingleCommentsCache: { byId: CommentsById };
  }
}

export const noComments: CommentList = {
  ids: List(),
  written: [],
  blogId: null,
  lastLoadedPage: 0,
  isLastPage: false,
  loadingState: 'idle',
  errorMessage: null,
};

/** Pages run from old to new: a comment that was written meanwhile takes its place in the page that brings it. */
const withLaterPage = (ids: List<number>, page: readonly number[]) =>
  ids.filter(id => !page.includes(id)).concat(page);

/** The comments after a deleted one move up on the site, too. */
function withoutRow(list: CommentList, gone: number): CommentList {
  const ids = list.ids.filter(id => id !== gone);
  if (list.isLastPage || ids.isEmpty()) return { ...list, ids };
  return { ...list, ids, ...withoutRows(list, list.ids.size, ids.size) };
}

type Kind = 'BLOG' | 'COURSE';

/** The list after an action of its kind. What is sent may arrive when another post's comments are open. */
export function commentList(kind: Kind, state: CommentList, action: AnyAction): CommentList {
  if (isAction(action, `${kind}_SINGLE_COMMENTS_LOADING`))
    return { ...state, loadingState: action.refresh ? 'refreshing' : 'loading', errorMessage: null };
  if (isAction(action, `${kind}_SINGLE_COMMENTS_SUCCESS`)) {
    const { refresh, lastLoadedPage, isLastPage } = action;
    const page = action.response.result;
    const written = refresh ? [] : state.written.filter(id => state.ids.includes(id) && !page.includes(id));
    return {
      ...state,
      ids: refresh ? List(page) : withLaterPage(state.ids, [...page, ...written]),
      written,
      blogId: String(action.blogId),
      lastLoadedPage,
      thinned: undefined,
      isLastPage,
      loadingState: 'idle',
    };
  }
  if (isAction(action, `${kind}_SINGLE_COMMENTS_FAILURE`))
    return { ...state, errorMessage: action.error, loadingState: 'idle' };
  if (isAction(action, `${kind}_COMMENT_SUCCESS`)) {
    const { id, parent, post } = action.comment;
    return parent || String(post) !== state.blogId
      ? state
      : { ...state, ids: withLaterPage(state.ids, [id]), written: [...state.written, id] };
  }
  if (isAction(action, `${kind}_COMMENT_DELETE_SUCCESS`)) return withoutRow(state, action.comment.id);
  return state;
}

export const blogSingleComments = (state: CommentList = noComments, action: AnyAction) =>
  commentList('BLOG', state, action);

function withComment(byId: CommentsById, comment: CommentRecord): CommentsById {
  const { children = [], ...rest } = comment;
  const all = byId.set(String(comment.id), { ...rest, children: children.map(({ id }) => id) });
  const parent = all.get(String(comment.parent));
  if (!parent) return all;
  const others = (parent.children ?? []).filter(id => id !== comment.id);
  return all.set(String(parent.id), { ...parent, children: [...others, comment.id] });
}

function withoutComment(byId: CommentsById, { id, parent: parentId }: DeletedComment): CommentsById {
  const rest = byId.delete(String(id));
  const parent = rest.get(String(parentId));
  return parent
    ? rest.set(String(parentId), { ...parent, children: parent.children?.filter(child => child !== id) })
    : rest;
}

interface Report {
  item_type?: string;
  item_id?: Id;
  hide_sitewide?: unknown;
  _embedded?: { comment?: Pick<CommentRecord, 'id' | 'can_report' | 'reported'>[] };
}

function markReported(byId: CommentsById, response: Report): CommentsById {
  const { item_type, item_id, hide_sitewide, _embedded } = response;
  if (item_type !== 'comment') return byId;
  const set = (id: Id, fields: Partial<CachedComment>) => {
    const comment = byId.get(String(id)); // of a lesson or of a post: only one of the two caches has it
    return comment ? byId.set(String(id), { ...comment, ...fields }) : byId;
  };
  if (hide_sitewide && item_id) return set(item_id, { reported: true });
  const comment = _embedded?.comment?.[0];
  return comment ? set(comment.id, { can_report: comment.can_report, reported: comment.reported }) : byId;
}

function comments(kind: Kind, byId: CommentsById, action: AnyAction): CommentsById {
  if (isAction(action, `${kind}_SINGLE_COMMENTS_SUCCESS`)) {
    const { entities } = action.response;
    return storeRecords(storeRecords(byId, entities.blogComments), entities.children);
  }
  if (isAction(action, `${kind}_COMMENT_SUCCESS`)) return withComment(byId, action.comment);
  if (isAction(action, `${kind}_COMMENT_DELETE_SUCCESS`)) return withoutComment(byId, action.comment);
  if (isAction(action, 'REPORT_CONTENT_SUCCESS')) return markReported(byId, action.response);
  return byId;
}

export const commentsCache =
  (kind: Kind) =>
  (state: { byId: CommentsById } = { byId: Map() }, action: AnyAction) => {
    const byId = comments(kind, state.byId, action);
    return byId === state.byId ? state : { byId };
  };

export const blogSingleCommentsCache = commentsCache('BLOG');

/** With all that was answered, to any depth. Imported comments can be answers to themselves: each shows once. */
export function thread(id: number, byId: CommentsById, shown = new Set<number>()): CommentRecord[] {
  const comment = byId.get(String(id));
  if (!comment || shown.has(comment.id)) return [];
  shown.add(comment.id);
  const { children, ...rest } = comment;
  return [children ? { ...rest, children: children.flatMap(child => thread(child, byId, shown)) } : rest];
}

export const getBlogSingleComments = createSelector(
  [
    ({ blogSingleComments: { ids } }: RootState) => ids,
    ({ blogSingleCommentsCache: { byId } }: RootState) => byId,
  ],
  (ids, byId) => ids.toArray().flatMap(id => thread(id, byId)),
);
