/*
 * Keeps the open forum, the ids of forums being loaded and the outcome of the discussion being
 * written, all in one slice. A screen announces its forum first, loading then marks the id as
 * busy, and success or failure takes the mark away again. The composer's three fields travel
 * together, so a new attempt or a reset can't leave an old result behind. A change of site or a
 * logout puts everything back to the start.
 */
import { Set } from 'immutable';

import { type Id, isSameId, parseIntSafe } from '@/common/records';
import type { ForumRecord, SubForumRecord, TopicRecord } from '@/records/forums';
import { type AnyAction, isAction } from '@/store/actions';

import { forumCreator } from '../lists/forumsCache';

/** The forum that was loaded last, and the discussion that the member writes. */
interface SingleForumState {
  currentForum: ForumRecord | null;
  currentSubForum: SubForumRecord | null; // of a customer's screen that began with the entry alone
  loadingForum: Set<Id>;
  errorCode: string | null;
  newTopicLoading: boolean;
  newTopicResult: TopicRecord | null;
  newTopicErrorMessageCode: string | null;
}

declare module '@/store/state' {
  interface RootState {
    singleForum: SingleForumState;
  }
}

const nothingSent = { newTopicLoading: false, newTopicResult: null, newTopicErrorMessageCode: null };
const initial: SingleForumState = {
  currentForum: null,
  currentSubForum: null,
  loadingForum: Set(),
  errorCode: null,
  ...nothingSent,
};

/**
 * Null stays null, so nothing is counted while no forum is open. The counter is parsed before
 * adding, since a count may come as text: "12" becomes the number 13, where plain + would give
 * "121".
 */
const withOneMore = (forum: ForumRecord | null, field: 'total_topic_count' | 'total_reply_count') =>
  forum && { ...forum, [field]: parseIntSafe(forum[field]) + 1 };

export function singleForum(state = initial, action: AnyAction): SingleForumState {
  if (isAction(action, 'SINGLE_FORUM_STARTED')) {
    const { forumId, forum = null, subForum: currentSubForum = null } = action;
    // The same forum stays on show while it is asked for again. With another id and no record in
    // the action, the old one is cleared rather than shown under the wrong screen.
    const isSame = (state.currentForum ?? state.currentSubForum)?.id === forumId;
    return { ...state, currentSubForum, currentForum: forum ?? (isSame ? state.currentForum : null) };
  }
  if (isAction(action, 'SINGLE_FORUM_LOADING'))
    return { ...state, errorCode: null, loadingForum: state.loadingForum.add(action.forumId) };
  // Ids are taken out by isSameId, because the Set itself tells 5 from "5" and a plain delete
  // could miss one.
  if (isAction(action, 'SINGLE_FORUM_LOADING_SUCCESS'))
    return {
      ...state,
      currentForum: action.forum,
      loadingForum: state.loadingForum.filter(id => !isSameId(id, action.forum.id)),
    };
  if (isAction(action, 'SINGLE_FORUM_LOADING_FAILURE'))
    return {
      ...state,
      errorCode: action.errorCode,
      loadingForum: state.loadingForum.filter(id => !isSameId(id, action.forumId)),
    };
  if (isAction(action, 'FORUM_SUBSCRIBE_SUCCESS', 'FORUM_UNSUBSCRIBE_SUCCESS')) {
    const { currentForum } = state;
    return currentForum?.id === action.forum.id
      ? { ...state, currentForum: forumCreator(currentForum, action.forum) }
      : state;
  }
  if (isAction(action, 'SINGLE_FORUM_UNMOUNT'))
    return state.currentForum?.id === action.forumId ? initial : state;
  // nothingSent has to be spread first, or its false would overwrite the true.
  if (isAction(action, 'NEW_TOPIC_IN_PROGRESS')) return { ...state, ...nothingSent, newTopicLoading: true };
  if (isAction(action, 'NEW_TOPIC_FAILURE'))
    return { ...state, newTopicLoading: false, newTopicErrorMessageCode: action.errorCode };
  if (isAction(action, 'NEW_TOPIC_SUCCESS')) {
    const { topic, args } = action;
    // A change adds no discussion, so the count moves for new ones alone.
    const currentForum =
      args.action === 'edit' ? state.currentForum : withOneMore(state.currentForum, 'total_topic_count');
    return { ...state, newTopicLoading: false, newTopicResult: topic, currentForum };
  }
  if (isAction(action, 'NEW_REPLY_SUCCESS') && !action.args.edit)
    return { ...state, currentForum: withOneMore(state.currentForum, 'total_reply_count') };
  if (isAction(action, 'NEW_TOPIC_START', 'NEW_TOPIC_LOADING_STOPPED')) return { ...state, ...nothingSent };
  if (isAction(action, 'TOPIC_MERGE_SUCCESS')) return { ...state, currentForum: null };
  if (isAction(action, 'CHANGE_URL', 'LOGOUT_SUCCESS')) return initial;
  return state;
}
