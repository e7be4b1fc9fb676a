/*
 * Keeps, per member, the ids of the topic and reply lists on a profile, together with their nested
 * list state. The topic lists come from one factory called once per filter and answer the same
 * request types; replies have a single list with its own id map.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';

import { changes, createTopicLists, type TopicLists } from '../lists/topicLists';

/**
 * The filter type is derived from this array, and the profile screen checks plain strings against
 * it. A name added here also needs a slice in profileTopics.
 */
export const profileTopicFilters = ['myTopics', 'favoriteTopics', 'subscribedTopics'] as const;
type ProfileTopicFilter = (typeof profileTopicFilters)[number];

interface ReplyLists extends NestedListState {
  ids: Map<string, List<number>>;
}

declare module '@/store/state' {
  interface RootState {
    profileTopics: Readonly<Record<ProfileTopicFilter, TopicLists>>;
    profileReplies: { allProfileReplies: ReplyLists };
  }
}

/**
 * Subscribing and marking a favourite change which topics belong in a list, so their successes
 * join the shared changes as resets.
 */
const topicsOf = (filter: ProfileTopicFilter) =>
  createTopicLists(filter, {
    owner: 'userId',
    request: 'PROFILE_TOPICS_REQUEST',
    loading: 'PROFILE_TOPICS_REQUEST_LOADING',
    success: 'PROFILE_TOPICS_REQUEST_SUCCESS',
    failure: 'PROFILE_TOPICS_REQUEST_FAILURE',
    resets: [
      ...changes,
      'TOPIC_SUBSCRIBE_SUCCESS',
      'TOPIC_UNSUBSCRIBE_SUCCESS',
      'TOPIC_FAVOURITE_SUCCESS',
      'TOPIC_UNFAVOURITE_SUCCESS',
    ],
  });

/** The discussions that a member began, marked or follows, by the member's id. */
export const profileTopics = combineSlices({
  myTopics: topicsOf('myTopics'),
  favoriteTopics: topicsOf('favoriteTopics'),
  subscribedTopics: topicsOf('subscribedTopics'),
});

const noIds = List<number>();

export const profileReplies = combineSlices({
  allProfileReplies: combineSlices<ReplyLists>({
    // Ids change on success alone. A member without an entry starts from noIds, and withPage
    // receives the refresh flag to combine the stored list with the new page.
    ids: (ids = Map<string, List<number>>(), action: AnyAction) =>
      isAction(action, 'PROFILE_REPLIES_REQUEST_SUCCESS')
        ? ids.update(String(action.userId), noIds, list =>
            withPage(list, action.response.result, action.refresh),
          )
        : ids,
    ...createNestedListReducers(
      'allProfileReplies',
      ({ userId }) => userId as Id,
      ['PROFILE_REPLIES_REQUEST'],
      ['PROFILE_REPLIES_REQUEST_LOADING'],
      ['PROFILE_REPLIES_REQUEST_SUCCESS'],
      ['PROFILE_REPLIES_REQUEST_FAILURE'],
      ['NEW_REPLY_SUCCESS', 'TOPIC_SPLIT_SUCCESS', 'TOPIC_MOVE_SUCCESS'],
    ),
  }),
});
