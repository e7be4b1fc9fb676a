/*
 * Keeps, for each owner, the ids of the topics in a list together with its loading state; the
 * records themselves live in the topic cache. `createTopicLists` builds such a reducer from a
 * filter name and a set of action types, and here it serves both forums and tags. The `topics`
 * slice adds the loading states of subscribing, favoriting and creating, from which the buttons
 * read their errors. Success actions add ids, removals take an id out of every list, and the types
 * in `resets` go to the nested list reducers.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import { without, withPage } from '@/kits/lists/idLists';
import type { AnyAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { withResetStateWithSettings } from '@/store/reducerHelpers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import { mapDefaultSubFilters, type SubFilterDefinitions } from '@/ui/filters/subFilters';

import type { NormalizedTopics } from './topicActions';

export const topicFilters = ['all'] as const;

/**
 * Owners are kept as text, as in the caches, while the topic ids in the lists stay numbers.
 */
type IdsByOwner = Map<string, List<number>>;

/** Discussions of a forum, or under 0 those of the whole site. */
export interface TopicLists extends NestedListState {
  ids: IdsByOwner;
}

/**
 * Each operation has a loading state of its own, so a failure to subscribe does not show as a
 * failure to unsubscribe.
 */
interface TopicsState extends Readonly<
  Record<'subscribe' | 'unsubscribe' | 'favorite' | 'unfavorite' | 'createNew', SimpleLoadingState>
> {
  all: TopicLists;
}

/**
 * These lists also name the subscription successes among their resets, which the forum lists do
 * not.
 */
interface TagTopicsState {
  recent: TopicLists;
}

declare module '@/store/state' {
  interface RootState {
    topics: TopicsState;
    tagTopics: TagTopicsState;
  }
}

/**
 * These take a topic out of the lists at once, without waiting for a reload. A merge is also in
 * `changes`, because the topic it went into may change its place as well.
 */
const removals: readonly string[] = ['TOPIC_MERGE_SUCCESS', 'TOPIC_TRASH_SUCCESS', 'TOPIC_SPAM_SUCCESS'];

/**
 * The types are plain text and are not checked against the action types, so a misspelled one
 * simply never matches.
 */
interface ListTypes {
  owner: 'forumId' | 'tagId' | 'userId'; // the field of the actions that names the owner
  request: string;
  loading: string;
  success: string;
  failure: string;
  resets: readonly string[];
}

/** One list of discussions for each owner. What moderators put away leaves them all. */
export const createTopicLists = (filter: string, types: ListTypes) =>
  combineOwnerLists<TopicLists>({
    ids(state: IdsByOwner = Map(), action: AnyAction): IdsByOwner {
      // The filter is compared too, since an action type alone does not say which of an owner's
      // lists it belongs to.
      if (action.type === types.success && action.filter === filter) {
        const { result } = action.response as NormalizedTopics;
        return state.update(String(action[types.owner]), List<number>(), before =>
          withPage(before, result, action.refresh as boolean | undefined),
        );
      }
      // Neither owner nor filter is checked for removals: one topic can stand in the lists of
      // several owners and has to leave them all.
      if (!removals.includes(action.type)) return state;
      const { topicId, topic } = action as { topicId?: Id; topic?: { id: Id } };
      // A merge names the vanished topic in `topicId`, while trash and spam carry the whole
      // `topic`. `topicId` is tried first, and 0 is the fallback when both are absent.
      return state.map(list => without(list, topicId ?? topic?.id ?? 0));
    },
    ...createNestedListReducers(
      filter,
      action => (action[types.owner] ?? 0) as Id,
      [types.request],
      [types.loading],
      [types.success],
      [types.failure],
      types.resets,
    ),
  });

/**
 * The prefix is completed to three types: `NEW_TOPIC` listens to `NEW_TOPIC_IN_PROGRESS`,
 * `NEW_TOPIC_SUCCESS` and `NEW_TOPIC_FAILURE`.
 */
const request = (prefix: string) =>
  createSimpleLoadingReducer(`${prefix}_IN_PROGRESS`, `${prefix}_SUCCESS`, `${prefix}_FAILURE`);

/** After these a list may hold other discussions than before, or in another order. */
export const changes: readonly string[] = [
  'NEW_TOPIC_SUCCESS',
  'TOPIC_MERGE_SUCCESS',
  'TOPIC_SPLIT_SUCCESS',
  'TOPIC_MOVE_SUCCESS',
  'TOPIC_UNSPAM_SUCCESS',
  'TOPIC_STICK_SUCCESS',
  'TOPIC_SUPERSTICK_SUCCESS',
  'TOPIC_UNSTICK_SUCCESS',
];

/**
 * The keys are read by name elsewhere, as in `topics.subscribe.error`. They are spelled
 * `favorite`, although the action types say `FAVOURITE`.
 */
const reduce = combineSlices<TopicsState>({
  all: createTopicLists('all', {
    owner: 'forumId',
    request: 'TOPICS_REQUESTED',
    loading: 'TOPICS_LOADING',
    success: 'TOPICS_LOADING_SUCCESS',
    failure: 'TOPICS_LOADING_FAILURE',
    resets: changes,
  }),
  subscribe: request('TOPIC_SUBSCRIBE'),
  unsubscribe: request('TOPIC_UNSUBSCRIBE'),
  favorite: request('TOPIC_FAVOURITE'),
  unfavorite: request('TOPIC_UNFAVOURITE'),
  createNew: request('NEW_TOPIC'),
});

export const topics = withResetStateWithSettings<TopicsState>((state, action) => reduce(state, action));

/** The discussions of a tag, by its name. */
export const tagTopics = combineSlices<TagTopicsState>({
  recent: createTopicLists('recent', {
    owner: 'tagId',
    request: 'TAG_TOPICS_REQUEST',
    loading: 'TAG_TOPICS_REQUEST_LOADING',
    success: 'TAG_TOPICS_REQUEST_SUCCESS',
    failure: 'TAG_TOPICS_REQUEST_FAILURE',
    resets: [...changes, 'TOPIC_SUBSCRIBE_SUCCESS', 'TOPIC_UNSUBSCRIBE_SUCCESS'],
  }),
});

/**
 * Filled on the first call and not on import, which gives customers' code time to register its
 * filter. A filter registered after that call has no effect.
 */
let subFilters: SubFilterDefinitions | undefined;

/** The orders to choose from. Customers' code is asked once. */
export const getTopicSubFilters = (): SubFilterDefinitions =>
  (subFilters ??= {
    orderby: mapDefaultSubFilters(
      getExternalCodeSetup().topicsApi.subFiltersFilter(['activity', 'date', 'title', 'popular']),
      'topics',
    ),
  });
