/*
 * Defines the shapes of a group's topics and builds the actions to fetch, create, update, delete
 * and reorder them. Each operation has four actions: a request, which the epics listen for, then
 * loading, then success or failure. All carry the group's id, and those about one existing topic
 * carry its id too, so that progress and errors can be tied to the right topic.
 */
import type { Id } from '@/common/records';
import type { ActivityTopicRecord } from '@/records/activity';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './groupTopicActions';

type Topics = readonly ActivityTopicRecord[];

/**
 * The same three words as a group's own permission settings, each naming the least role that is
 * let in.
 */
export type TopicPermission = 'members' | 'mods' | 'admins';

/**
 * What is sent to the site for a new or changed topic. The name is called `title` here but `name`
 * in the records that come back, so the two need translating when compared.
 */
export interface TopicData {
  title: string;
  permission_type: TopicPermission;
  item_type: 'groups';
  item_id: Id; // the group
}

/** A topic's place, from "1" on. */
export interface TopicPlace {
  topic_id: number;
  menu_order: string;
}

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * Without further arguments this asks for the first page and doesn't count as a refresh.
 */
export const fetchTopicsRequest = (groupId: Id, page = 1, refresh = false) =>
  make('GROUP_FETCH_TOPICS_REQUEST', { groupId, page, refresh });
export const fetchTopicsLoading = (groupId: Id, refresh = false) =>
  make('GROUP_FETCH_TOPICS_LOADING', { groupId, refresh });
/**
 * `count` comes from the answer's headers and `isLastPage` from the number of records received, so
 * they are worked out independently.
 */
export const fetchTopicsSuccess = (
  groupId: Id,
  data: Topics,
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh: boolean,
  count: number,
) => make('GROUP_FETCH_TOPICS_SUCCESS', { groupId, data, lastLoadedPage, isLastPage, refresh, count });
export const fetchTopicsFailure = (groupId: Id, error: string) =>
  make('GROUP_FETCH_TOPICS_FAILURE', { groupId, error });

export const createTopicRequest = (groupId: Id, topicData: TopicData) =>
  make('GROUP_CREATE_TOPIC_REQUEST', { groupId, topicData });
export const createTopicLoading = (groupId: Id) => make('GROUP_CREATE_TOPIC_LOADING', { groupId });
/**
 * Carries the topic as the site returned it, with the id that the request couldn't know yet.
 */
export const createTopicSuccess = (groupId: Id, topic: ActivityTopicRecord) =>
  make('GROUP_CREATE_TOPIC_SUCCESS', { groupId, topic });
export const createTopicFailure = (groupId: Id, error: string) =>
  make('GROUP_CREATE_TOPIC_FAILURE', { groupId, error });

/** The site wants name and permission together: what the member has left `untouched` goes along as it is by now. */
export const updateTopicRequest = (
  groupId: Id,
  topicId: number,
  topicData: TopicData,
  untouched?: readonly (keyof TopicData)[],
) => make('GROUP_UPDATE_TOPIC_REQUEST', { groupId, topicId, topicData, untouched });
/**
 * The topic's id lets one topic show as busy while the others stay usable.
 */
export const updateTopicLoading = (groupId: Id, topicId: number) =>
  make('GROUP_UPDATE_TOPIC_LOADING', { groupId, topicId });
export const updateTopicSuccess = (groupId: Id, topicId: number, topic: ActivityTopicRecord) =>
  make('GROUP_UPDATE_TOPIC_SUCCESS', { groupId, topicId, topic });
export const updateTopicFailure = (groupId: Id, topicId: number, error: string) =>
  make('GROUP_UPDATE_TOPIC_FAILURE', { groupId, topicId, error });

/** `newTopicId` gets the posts of the deleted topic; null leaves them without one. */
export const deleteTopicRequest = (groupId: Id, topicId: number, newTopicId: number | null) =>
  make('GROUP_DELETE_TOPIC_REQUEST', { groupId, topicId, newTopicId });
export const deleteTopicLoading = (groupId: Id, topicId: number) =>
  make('GROUP_DELETE_TOPIC_LOADING', { groupId, topicId });
/**
 * The ids are enough for removing the topic; the site's answer isn't passed on.
 */
export const deleteTopicSuccess = (groupId: Id, topicId: number) =>
  make('GROUP_DELETE_TOPIC_SUCCESS', { groupId, topicId });
export const deleteTopicFailure = (groupId: Id, topicId: number, error: string) =>
  make('GROUP_DELETE_TOPIC_FAILURE', { groupId, topicId, error });

/**
 * The places are text, as in "1", "2", so comparing them as they are would put "10" before "2".
 */
export const reorderTopicsRequest = (groupId: Id, topics: readonly TopicPlace[]) =>
  make('GROUP_REORDER_TOPICS_REQUEST', { groupId, topics });
export const reorderTopicsLoading = (groupId: Id) => make('GROUP_REORDER_TOPICS_LOADING', { groupId });
/**
 * `data` holds full topic records from the answer, not the bare places that were requested.
 */
export const reorderTopicsSuccess = (groupId: Id, data: Topics) =>
  make('GROUP_REORDER_TOPICS_SUCCESS', { groupId, data });
export const reorderTopicsFailure = (groupId: Id, error: string) =>
  make('GROUP_REORDER_TOPICS_FAILURE', { groupId, error });
