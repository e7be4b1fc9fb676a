/*
 * Builds the actions for visiting a discussion, loading its replies and writing one, and declares
 * what they carry. A load goes from request through loading to success or failure, and a written
 * reply takes the same course. Both exported ways to request a page meet in one private function
 * and so give the same action. Loaded records are normalized here, which hands reducers an ordered
 * list of ids for the discussion and the records by id for the cache.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { ReplyRecord, TopicRecord } from '@/records/forums';
import { make, type PayloadsOf } from '@/store/creators';
import { replies as repliesSchema } from '@/store/schemas';

import type { SentAttachments } from '../writing/attached';
import type * as creators from './singleTopicActions';

export type Direction = 'top' | 'bottom';
/**
 * The result keeps the order of the answer. For an empty page normalizr adds no entities, so
 * replies may be missing.
 */
export type NormalizedReplies = NormalizedSchema<{ replies?: Record<string, ReplyRecord> }, number[]>;

/** What the composer sends. */
export interface WrittenReply extends SentAttachments {
  topicId: number;
  replyTo: number;
  content?: string; // undefined: the edited reply keeps it
  subscribe: boolean;
  subscribeBefore?: boolean; // as the member found it: unchanged, it stays as it is by now
  tags?: string; // the discussion's; undefined: they stay
  tagsBefore?: string; // as the member found them: what others have tagged since stays, too
  edit?: boolean;
  edit_reply_id?: number;
}

declare module '@/store/actions' {
  // These two have no creator in this module, so their payloads are written out by hand.
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    SINGLE_TOPIC_CLEAR: Record<never, never>;
    REPLY_TRASH_SUCCESS: { reply: ReplyRecord };
  }
}

export const singleTopicStarted = (topic: TopicRecord) => make('SINGLE_TOPIC_STARTED', { topic });
export const singleTopicStopped = (topic: TopicRecord) => make('SINGLE_TOPIC_STOPPED', { topic });
export const repliesExit = () => make('SINGLE_TOPIC_EXIT', {});

/**
 * Not exported, so the payload type of REPLIES_REQUESTED comes from the two functions below.
 */
const request = (
  currentTopic: Pick<TopicRecord, 'id'>,
  direction: Direction,
  pendingReplyId?: Id,
  replyPageNumber?: Id,
) => make('REPLIES_REQUESTED', { currentTopic, direction, pendingReplyId, replyPageNumber });

/**
 * With neither a reply nor a number, the page follows from the direction and the loaded bounds.
 */
export const repliesRequested = (currentTopic: Pick<TopicRecord, 'id'>, direction: Direction = 'bottom') =>
  request(currentTopic, direction);
/** The page with this reply, whose number is asked of the site unless it is known. */
export const repliesRequestedWithPendingReply = (
  currentTopic: Pick<TopicRecord, 'id'>,
  pendingReplyId: Id,
  replyPageNumber?: Id,
) => request(currentTopic, 'bottom', pendingReplyId, replyPageNumber);
/**
 * Begins again at page 1 and, unlike an ordinary request, isn't held back by a load that is under
 * way.
 */
export const replyRefresh = (currentTopic: Pick<TopicRecord, 'id'>) =>
  make('REPLIES_REFRESH_REQUEST', { currentTopic });
export const repliesLoading = (direction: Direction, isRefresh: boolean, pendingReplyId?: Id) =>
  make('REPLIES_LOADING', { direction, isRefresh, pendingReplyId });
/**
 * The direction must be the one that the loading action had, or that end would stay in its loading
 * state and refuse further requests.
 */
export const repliesLoadingFailure = (errorCode: string, direction: Direction, isRefresh: boolean) =>
  make('REPLIES_LOADING_FAILURE', { errorCode, direction, isRefresh });
/**
 * The pendingReplyId goes back into the state, which tells the screen that the page for this reply
 * has come even if the reply isn't on it.
 */
export const repliesLoadingSuccess = (
  records: readonly ReplyRecord[],
  isLastPage: boolean,
  page: number,
  direction: Direction,
  pendingReplyId: Id | undefined,
  isRefresh: boolean,
) =>
  make('REPLIES_LOADING_SUCCESS', {
    response: normalize(records, repliesSchema) as NormalizedReplies,
    isLastPage,
    page,
    direction,
    pendingReplyId,
    isRefresh,
  });

export const newReply = (args: WrittenReply) => make('NEW_REPLY_REQUESTED', { args });
export const newReplyLoading = () => make('NEW_REPLY_IN_PROGRESS', {});
/**
 * The arguments travel along because the epic that reloads the list reads the discussion's id from
 * them.
 */
export const newReplySuccess = (reply: ReplyRecord, args: WrittenReply) =>
  make('NEW_REPLY_SUCCESS', { reply, args });
export const newReplyFailure = (errorCode = 'default') => make('NEW_REPLY_FAILURE', { errorCode });
export const newReplyStart = () => make('NEW_REPLY_START', {});
export const newReplyStopped = () => make('NEW_REPLY_LOADING_STOPPED', {});
export const newReplyExit = () => make('NEW_REPLY_EXIT', {});
