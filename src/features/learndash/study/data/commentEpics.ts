/*
 * Loads, sends and deletes comments on lessons, topics and assignments. Each epic picks one of two
 * API calls by `isAssignmentComments` and brings both answers into one shape, so the reducers
 * needn't know which was used. Loading takes the next page from the list in the store, and
 * deleting takes a copy of the comment from the cache. A failed comment can also set off a fresh
 * load of the list.
 */
import type { Cancelable } from '@/api/cancelable';
import { orGone } from '@/api/orGone';
import { errorToAction, isOutOfSight, messageToStore } from '@/common/errors';
import type { DeletedComment } from '@/kits/comments/commentActions';
import { sendComment, sendCommentBy } from '@/kits/comments/sendComment';
import type { CommentRecord } from '@/records/blog';
import type { DeletedRecord } from '@/records/common';
import type { ActionOf } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { on } from '@/store/requests';

import {
  courseCommentFailure,
  courseCommentLoading,
  courseCommentSuccess,
  courseSingleCommentsFailure,
  courseSingleCommentsLoading,
  courseSingleCommentsRequested,
  courseSingleCommentsSuccess,
  deleteCourseCommentFailure,
  deleteCourseCommentLoading,
  deleteCourseCommentSuccess,
} from './commentActions';
import { getCommentList } from './courseComments';

const perPage = 10;

/**
 * A refresh is let through even while a page is loading; a further page has to wait until the list
 * is idle.
 */
export const loadCourseSingleComments: Epic = (actions, store, dependencies) =>
  createEpic({
    trigger: on(
      'COURSE_SINGLE_COMMENTS_REQUEST',
      ({ refresh }) => refresh || getCommentList(store.getState()).loadingState === 'idle',
    ),
    loadingActionBuilder: ({ refresh }) => courseSingleCommentsLoading(refresh),
    requestPromiseBuilder({ refresh, assignment_id, lesson_topic_id, isAssignmentComments }, state, api) {
      const page = refresh ? 1 : pageAfter(getCommentList(state));
      const query = { per_page: perPage, page, order: 'asc', show_child: 1, _embed: true };
      // For an assignment both ids are sent, while a lesson or topic is itself the post that is
      // commented on.
      const request = isAssignmentComments
        ? api.getAssignmentSingleComments({ assignment_id: assignment_id ?? '', lesson_topic_id, ...query })
        : api.getSingleComments({ post: lesson_topic_id, ...query });
      return request.then(({ data }) => ({ data, page }));
    },
    // A page with fewer than 10 records is taken as the last one. `blogId` is the assignment's id
    // where there is one, and otherwise that of the lesson or topic.
    successActionBuilder: ({ refresh, assignment_id, lesson_topic_id }, { data, page }) =>
      courseSingleCommentsSuccess(
        data,
        page,
        data.length < perPage,
        refresh,
        assignment_id ?? lesson_topic_id,
      ),
    errorActionBuilder: error => errorToAction(error, courseSingleCommentsFailure),
    newestOf: () => 'comments',
  })(actions, store, dependencies);

export const courseComment = createEpic<ActionOf<'COURSE_COMMENT'>, CommentRecord>({
  trigger: on('COURSE_COMMENT'),
  loadingActionBuilder: ({ params }) => courseCommentLoading(params),
  // The flag and the assignment's id are taken out first, so a comment on a lesson or topic goes
  // to sendComment without them.
  requestPromiseBuilder({ params: { isAssignmentComments, assignment_id, ...comment } }, state, api) {
    if (!isAssignmentComments) return sendComment(api, state, comment);
    const { lesson_topic_id } = comment;
    const place = { assignment_id: assignment_id ?? '', lesson_topic_id };
    // sendCommentBy gets both ways to the site: one to create the comment and one to query those
    // already there. The `content` it hands over is spread last, so it wins over the one in
    // `comment`.
    return sendCommentBy(
      state,
      { ...comment, post: place.assignment_id },
      content => api.createAssignmentComment({ ...comment, ...place, content }),
      query => api.getAssignmentSingleComments({ ...place, ...query }),
    );
  },
  // `post` is overwritten with the id the comment was sent to, as a number: "57" becomes 57. The
  // assignments reducer looks for that id to raise the count.
  successActionBuilder: ({ params }, comment) =>
    courseCommentSuccess({ ...comment, post: Number(params.post) }, params.isAssignmentComments),
  // Gives back a function and not an action, since one error may need two actions. The failure
  // goes first and ends the loading state, then the list is loaded again from page 1.
  errorActionBuilder:
    (error, _state, { params: { assignment_id, lesson_topic_id, isAssignmentComments } }) =>
    dispatch => {
      dispatch(courseCommentFailure(messageToStore(error)));
      // The comment that was answered has gone, or no more are taken: the list shows it.
      if (isOutOfSight(error))
        dispatch(courseSingleCommentsRequested(true, assignment_id, lesson_topic_id, isAssignmentComments));
    },
});

type Deleted = CommentRecord | DeletedRecord<CommentRecord>; // by the site's version

export const deleteCourseComment = createEpic({
  trigger: on('COURSE_COMMENT_DELETE'),
  loadingActionBuilder: ({ params }) => deleteCourseCommentLoading(params.comment_id),
  requestPromiseBuilder({ params }, { courseSingleCommentsCache: cache }, api) {
    const request: Cancelable<Deleted> = params.isAssignmentComments
      ? api.deleteAssignmenComment({ ...params, assignment_id: params.assignment_id ?? '' })
      : api.deleteComment(params.comment_id);
    // The site answers either with the comment or with a wrapper that has it under `previous`, and
    // both become the comment. If it has already gone, the copy from the cache stands in. The
    // cache is keyed by text, hence `String`.
    return orGone<DeletedComment>(
      request.then(answer => ('previous' in answer ? answer.previous : answer)),
      cache?.byId.get(String(params.comment_id)),
    );
  },
  // The flag goes along so that deleting a comment on an assignment lowers that assignment's
  // count.
  successActionBuilder: ({ params }, comment) =>
    deleteCourseCommentSuccess(comment, params.isAssignmentComments),
  errorActionBuilder: error => deleteCourseCommentFailure(messageToStore(error)),
});
