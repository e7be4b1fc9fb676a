/*
 * Makes the actions for loading lists of topics, loading a single topic and opening the topic or
 * composer screen. Loaded lists pass through `normalizeTopics`, which splits them into records for
 * the cache and ids for the lists, so both reducers can work from one action.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { Query } from '@/hooks/define';
import type { ForumRecord, TopicRecord } from '@/records/forums';
import { make, type PayloadsOf } from '@/store/creators';
import { listedPage, type ListPage, type ListRequest } from '@/store/listActions';
import { topics } from '@/store/schemas';

import type * as creators from './topicActions';

/**
 * `result` keeps the ids in the order of the page. `entities.topics` is optional because
 * normalizing an empty page yields no entities at all.
 */
export type NormalizedTopics = NormalizedSchema<{ topics?: Record<string, TopicRecord> }, number[]>;

/**
 * Changing what a creator passes to `make` changes the action's type for its readers too. The
 * module imports itself for types only, so nothing circular is left at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const normalizeTopics = (records: readonly TopicRecord[]) =>
  normalize(records, topics) as NormalizedTopics;

/** `forumId` is the owner of the list; 0 is the whole site. */
export const topicsLoadRequest = (
  filter: string,
  subfilters?: Query | null,
  refresh?: boolean,
  searchTerm?: string,
  forumId: Id = 0,
) => make('TOPICS_REQUESTED', { filter, subfilters, refresh, searchTerm, forumId });
/**
 * `forumId` has no default here, unlike in the request: the epic passes on the one that the
 * request already carries.
 */
export const topicsLoading = (filter: string, refresh: boolean | undefined, forumId: Id) =>
  make('TOPICS_LOADING', { filter, refresh, forumId });
/**
 * `forumId` is copied from the request because the list reducer files the ids under it; the answer
 * itself does not name the list's owner.
 */
export const topicsLoadingSuccess = (request: ListRequest & { forumId: Id }, answer: ListPage<TopicRecord>) =>
  make('TOPICS_LOADING_SUCCESS', {
    ...listedPage(request, answer),
    forumId: request.forumId,
    response: normalizeTopics(answer.records),
  });
export const topicsLoadingFailure = (errorMessage: string, filter: string, forumId: Id) =>
  make('TOPICS_LOADING_FAILURE', { errorMessage, filter, forumId });

export const topicRequestSuccess = (topic: TopicRecord) => make('SINGLE_TOPIC_REQUEST_SUCCESS', { topic });
/**
 * When `isGone` is true the topic cache deletes its record; otherwise it keeps the last known
 * copy.
 */
export const topicRequestFailure = (error: string, topicId: Id, isGone: boolean) =>
  make('SINGLE_TOPIC_REQUEST_FAILURE', { error, topicId, isGone });

export const navigateToTopic = (topicId: Id, replyId?: Id) => make('NAVIGATE_TO_TOPIC', { topicId, replyId });
export const navigateToTopicSuccess = (topic: TopicRecord, replyId?: Id) =>
  make('NAVIGATE_TO_TOPIC_SUCCESS', { topic, replyId });

/**
 * `onActionComplete` is a function and travels inside the action to the composer screen, so this
 * action cannot be written out as plain data.
 */
export const navigateToAddTopic = (
  topicId: Id,
  forumId: Id,
  onActionComplete: (topic: TopicRecord) => void,
  action: string,
) => make('NAVIGATE_TO_ADD_TOPIC', { topicId, forumId, onActionComplete, action });
export const navigateToAddTopicSuccess = (topic: TopicRecord, forum: ForumRecord) =>
  make('NAVIGATE_TO_ADD_TOPIC_SUCCESS', { topic, forum });
