/*
 * One reducer for lessons, their comments, completing a lesson and posting a comment. Lessons and
 * comments are keyed by the lesson's id as a string, whatever type the action carries. Loading and
 * completing share `errorMessage`, while posting has its own error, so a failed comment doesn't
 * look like a lesson that failed to load.
 */
import { Map, Set } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { TutorCommentRecord, TutorLessonRecord } from '@/records/tutor';

import { createMemberReducer } from './tableReducer';

export interface LessonsState {
  byId: Map<string, TutorLessonRecord>;
  comments: {
    byId: Map<string, readonly TutorCommentRecord[]>; // by lesson
    /**
     * Lessons whose whole list has arrived. Posting adds to `byId` but not to this set, so an
     * entry in `byId` alone doesn't prove that the older comments are there.
     */
    loaded: Set<string>;
    loading: boolean;
  };
  loading: boolean;
  /**
   * The lesson being marked as completed, or null. There is room for one: a second request takes
   * the place of the first.
   */
  completing: Id | null;
  commentPostLoading: boolean;
  commentPostError: string | null;
  errorMessage: string | null;
}

const initial: LessonsState = {
  byId: Map(),
  comments: { byId: Map(), loaded: Set(), loading: false },
  loading: false,
  completing: null,
  commentPostLoading: false,
  commentPostError: null,
  errorMessage: null,
};

/** Seen at once, also when the list can't be loaded anew. */
function withComment(
  list: readonly TutorCommentRecord[] = [],
  comment: TutorCommentRecord,
  replyId: Id | undefined,
): readonly TutorCommentRecord[] {
  if (!comment.content?.rendered) return list; // some sites answer with less
  // A new comment goes first. One with the same id is taken out before, so 7 posted into [7, 5]
  // gives [7, 5] and not 7 twice.
  if (replyId === undefined) return [comment, ...list.filter(({ id }) => id !== comment.id)];
  // A reply goes behind the other replies of its comment. Only the top level is searched, and
  // without a match the entries stay the same.
  return list.map(each =>
    isSameId(each.id, replyId) ? { ...each, replies: [...(each.replies ?? []), comment] } : each,
  );
}

export const lessons = createMemberReducer(initial, {
  TUTOR_SINGLE_LESSON_LOADING: () => ({ loading: true, errorMessage: null }),
  TUTOR_SINGLE_LESSON_SUCCESS: ({ id, data }, { byId }) => ({
    loading: false,
    byId: byId.set(String(id), data),
  }),
  TUTOR_SINGLE_LESSON_FAILURE: ({ errorMessage }) => ({ loading: false, errorMessage }),
  TUTOR_SINGLE_LESSON_COMPLETE_LOADING: ({ id }) => ({ completing: id, errorMessage: null }),
  TUTOR_SINGLE_LESSON_COMPLETE_SUCCESS: ({ id }, { byId }) => {
    // A lesson that hasn't been loaded is left out, or the map would get a record with nothing but
    // `completed` in it.
    const lesson = byId.get(String(id));
    return { completing: null, byId: lesson ? byId.set(String(id), { ...lesson, completed: true }) : byId };
  },
  TUTOR_SINGLE_LESSON_COMPLETE_FAILURE: ({ errorMessage }) => ({ completing: null, errorMessage }),
  // `comments` is handed back as a whole, so the lists and the loaded set must be copied along
  // with the flag.
  TUTOR_LESSON_COMMENTS_LOADING: (_action, { comments }) => ({
    comments: { ...comments, loading: true },
    errorMessage: null,
  }),
  TUTOR_LESSON_COMMENTS_SUCCESS: ({ id, data }, { comments }) => ({
    comments: {
      loading: false,
      loaded: comments.loaded.add(String(id)),
      byId: comments.byId.set(String(id), data),
    },
  }),
  TUTOR_LESSON_COMMENTS_FAILURE: ({ errorMessage }, { comments }) => ({
    comments: { ...comments, loading: false },
    errorMessage,
  }),
  TUTOR_LESSON_COMMENTS_POST_LOADING: () => ({ commentPostLoading: true, commentPostError: null }),
  // For a lesson without a list `withComment` gets undefined and starts from an empty one. With a
  // `replyId` that list stays empty, as there is no comment to hang the reply on.
  TUTOR_LESSON_COMMENTS_POST_SUCCESS: ({ id, data, replyId }, { comments }) => ({
    commentPostLoading: false,
    comments: {
      ...comments,
      byId: comments.byId.update(String(id), list => withComment(list, data, replyId)),
    },
  }),
  TUTOR_LESSON_COMMENTS_POST_FAILURE: ({ errorMessage }) => ({
    commentPostLoading: false,
    commentPostError: errorMessage,
  }),
});
