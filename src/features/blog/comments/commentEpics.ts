/*
 * Connects the comments of a single post to the site: loading them page by page, sending one and
 * deleting one. Each epic turns a request action into a loading action, a call and then a success
 * or failure action. Sending can also cause a reload, when the failure shows that the list is out
 * of date.
 */
import { orGone } from '@/api/orGone';
import { errorToAction, isOutOfSight } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import type { DeletedComment } from '@/kits/comments/commentActions';
import {
  blogCommentFailure,
  blogCommentLoading,
  blogCommentSuccess,
  blogSingleCommentsFailure,
  blogSingleCommentsLoading,
  blogSingleCommentsRequested,
  blogSingleCommentsSuccess,
  deleteBlogCommentFailure,
  deleteBlogCommentLoading,
  deleteBlogCommentSuccess,
} from '@/kits/comments/commentActions';
import { sendComment } from '@/kits/comments/sendComment';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { on } from '@/store/requests';

import { PERPAGE } from '../posts/postQuery';

/**
 * A refresh is let through in any state; a request for more only while the list is idle, so
 * scrolling can't ask for one page twice.
 */
export const loadBlogSingleComments: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on(
      'BLOG_SINGLE_COMMENTS_REQUEST',
      ({ refresh }) => refresh === true || store.getState().blogSingleComments.loadingState === 'idle',
    ),
    loadingActionBuilder: ({ refresh }) => blogSingleCommentsLoading(refresh),
    requestPromiseBuilder({ postId, refresh }, { blogSingleComments: list }, api) {
      const page = refresh ? 1 : pageAfter(list);
      const query = { post: postId, per_page: PERPAGE, page, order: 'asc', show_child: 1, _embed: true };
      // The page number travels with the answer, because the list in the store may have moved on
      // when the success action is built.
      return api.getSingleComments(query).then(answer => ({ ...answer, page }));
    },
    // A page shorter than PERPAGE is taken as the last. When the count divides evenly, one more,
    // empty page is needed to find the end.
    successActionBuilder: ({ postId, refresh }, { data, headers, page }) =>
      blogSingleCommentsSuccess(
        data,
        page,
        data.length < PERPAGE,
        refresh,
        getCountFromHeaders(headers),
        postId,
      ),
    errorActionBuilder: error => errorToAction(error, blogSingleCommentsFailure),
    // One constant key for all posts, so requests for different posts compete with each other
    // rather than run as separate lists.
    newestOf: () => 'comments',
  })(actions, store, dependencies);

export const blogComment = createEpic({
  trigger: on('BLOG_COMMENT'),
  loadingActionBuilder: ({ params }) => blogCommentLoading(params),
  requestPromiseBuilder: ({ params }, state, api) => sendComment(api, state, params),
  successActionBuilder: (_action, comment) => blogCommentSuccess(comment),
  // Returns a function instead of an action, since one failure may need two dispatches.
  errorActionBuilder:
    (error, _state, { params }) =>
    dispatch => {
      dispatch(errorToAction(error, blogCommentFailure));
      // The comment that was answered has gone, or the post takes no more: the list shows it.
      if (isOutOfSight(error)) dispatch(blogSingleCommentsRequested(params.post, true));
    },
});

export const deleteBlogComment = createEpic({
  trigger: on('BLOG_COMMENT_DELETE'),
  loadingActionBuilder: ({ id }) => deleteBlogCommentLoading(id),
  // The answer may wrap the deleted comment in previous or be the comment itself; both come out as
  // the comment. The cached copy, looked up by its id as text, goes along for a comment that has
  // already gone.
  requestPromiseBuilder: ({ id }, { blogSingleCommentsCache: { byId } }, api) =>
    orGone<DeletedComment>(
      api.deleteComment(id).then(answer => ('previous' in answer ? answer.previous : answer)),
      byId.get(String(id)),
    ),
  successActionBuilder: (_action, comment) => deleteBlogCommentSuccess(comment),
  errorActionBuilder: error => errorToAction(error, deleteBlogCommentFailure),
});
