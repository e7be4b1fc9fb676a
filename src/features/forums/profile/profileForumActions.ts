/*
 * Defines the requests for a member's topics and replies and the loading, success and failure
 * answers that belong to them. Requests and answers share a base type name and carry the owner as
 * userId, by which the reducers file results. The answers are given a normaliser, so a success
 * holds ids in result and records in entities.
 */
import { normalize } from 'normalizr';

import type { Query } from '@/hooks/define';
import type { ReplyRecord } from '@/records/forums';
import type { PayloadsOf } from '@/store/creators';
import { createListAnswers, ownedListRequestOf } from '@/store/listActions';
import { replies } from '@/store/schemas';

import { normalizeTopics } from '../lists/topicActions';
import type { NormalizedReplies } from '../topic/singleTopicActions';
import type * as creators from './profileForumActions';

/**
 * Derives the payload types from this module's own exports, so a creator added here is typed
 * without a separate entry.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

const requestOf = ownedListRequestOf<Query | null>();
const normalizeReplies = (records: readonly ReplyRecord[]) =>
  normalize(records, replies) as NormalizedReplies;

export const profileTopicsRequested = requestOf('PROFILE_TOPICS_REQUEST', 'userId');
export const {
  loading: profileTopicsLoading,
  success: profileTopicsSuccess,
  failure: profileTopicsFail,
} = createListAnswers(normalizeTopics, 'error')('PROFILE_TOPICS_REQUEST', 'userId');

export const profileRepliesRequested = requestOf('PROFILE_REPLIES_REQUEST', 'userId');
export const {
  loading: profileRepliesLoading,
  success: profileRepliesSuccess,
  failure: profileRepliesFail,
} = createListAnswers(normalizeReplies, 'error')('PROFILE_REPLIES_REQUEST', 'userId');
