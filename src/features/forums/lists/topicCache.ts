/*
 * Holds the topic records that lists, blocks and single requests bring in, in one Immutable map.
 * The `changes` table ties each action type to a small function from the old map to the new one,
 * and `topicCache` runs it through `changedBy`. Switches such as favorite and subscription are
 * turned before the site answers, then either confirmed by the record in the success action or
 * turned back by the failure. Lists elsewhere hold ids only, so a change made here shows wherever
 * the topic is listed.
 */
import { Map } from 'immutable';

import { parseIntSafe, type Id } from '@/common/records';
import { BlockTypes } from '@/kits/blocks/data/blockTypes';
import type { WidgetLoaded } from '@/kits/blocks/data/pageActions';
import type { TopicRecord } from '@/records/forums';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { withReport } from './reported';
import type { NormalizedTopics } from './topicActions';

type TopicsById = Map<string, TopicRecord>;

/** The latest copy of every discussion that the app has seen, by its id as text. */
interface TopicCacheState {
  byId: TopicsById;
}

declare module '@/store/state' {
  interface RootState {
    topicCache: TopicCacheState;
  }
}

/** Answers to changes come without author, forum and group: those stay. */
export const topicCreator = (old: TopicRecord, next: TopicRecord): TopicRecord => ({
  ...next,
  _embedded: next._embedded ?? old._embedded,
});

/**
 * A change returns the map it was given when it has nothing to do; `topicCache` relies on this to
 * keep its state object.
 */
type Change<A> = (byId: TopicsById, action: A) => TopicsById;
interface OfTopic {
  topic: TopicRecord;
}
interface Destination {
  destinationTopic: TopicRecord;
}

/**
 * Patches a known topic and ignores an unknown one, so a partial record never enters the map
 * through here.
 */
const change = (byId: TopicsById, id: Id | undefined, fields: (old: TopicRecord) => Partial<TopicRecord>) => {
  const old = byId.get(String(id));
  return old ? byId.set(String(id), { ...old, ...fields(old) }) : byId;
};

const storeList: Change<{ response: NormalizedTopics }> = (byId, { response }) =>
  storeRecords(byId, response.entities.topics);

/**
 * The block's type must be checked before the cast, since the response of another kind of block
 * need not hold topics.
 */
const storeBlock: Change<WidgetLoaded> = (byId, { block, response }) =>
  block.type === BlockTypes.NORVEL_TOPICS
    ? storeList(byId, { response: response as NormalizedTopics })
    : byId;

/**
 * Replaces the whole record and does not merge it field by field; only `_embedded` is carried over
 * when the answer lacks it.
 */
const store: Change<OfTopic> = (byId, { topic }) =>
  byId.update(String(topic.id), old => (old ? topicCreator(old, topic) : topic));

/** It has more replies than before. */
const storeDestination: Change<Destination> = (byId, { destinationTopic: topic }) => store(byId, { topic });

/** A request turns the switch at once, its failure turns it back. */
const turn =
  (state: 'favorited' | 'subscribed'): Change<OfTopic> =>
  (byId, { topic }) =>
    change(byId, topic.id, ({ action_states: states }) => ({
      action_states: { ...states, [state]: !states?.[state] },
    }));

/**
 * The count is stored as text and never falls below zero: "5" with 1 gives "6", and "0" with -1
 * stays "0".
 */
const recount = (byId: TopicsById, id: Id, difference: number) =>
  change(byId, id, ({ total_reply_count: count }) => ({
    total_reply_count: String(Math.max(0, parseIntSafe(count) + difference)),
  }));

/**
 * Starting and failing share this function in both directions. From `favorited: false` the start
 * gives true and a failure gives false again, so each failure must follow exactly one start.
 */
const favourite = turn('favorited');
const subscription = turn('subscribed');

/**
 * The success of a favorite or subscription request goes to `store` and not to the switch: the
 * flag was turned at the start, and the site's record now replaces the assumed one.
 */
const changes: Changes<TopicsById> = {
  TOPICS_LOADING_SUCCESS: storeList,
  PROFILE_TOPICS_REQUEST_SUCCESS: storeList,
  TAG_TOPICS_REQUEST_SUCCESS: storeList,
  BLOCK_CONTENT_DATA_SUCCESS: storeBlock,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: storeBlock,
  TOPIC_FAVOURITE_IN_PROGRESS: favourite,
  TOPIC_FAVOURITE_FAILURE: favourite,
  TOPIC_UNFAVOURITE_IN_PROGRESS: favourite,
  TOPIC_UNFAVOURITE_FAILURE: favourite,
  TOPIC_SUBSCRIBE_IN_PROGRESS: subscription,
  TOPIC_SUBSCRIBE_FAILURE: subscription,
  TOPIC_UNSUBSCRIBE_IN_PROGRESS: subscription,
  TOPIC_UNSUBSCRIBE_FAILURE: subscription,
  SINGLE_TOPIC_REQUEST_SUCCESS: store,
  TOPIC_OPEN_SUCCESS: store,
  TOPIC_CLOSE_SUCCESS: store,
  TOPIC_STICK_SUCCESS: store,
  TOPIC_UNSTICK_SUCCESS: store,
  TOPIC_SUPERSTICK_SUCCESS: store,
  TOPIC_SPAM_SUCCESS: store,
  TOPIC_UNSPAM_SUCCESS: store,
  NEW_TOPIC_SUCCESS: store,
  TOPIC_FAVOURITE_SUCCESS: store,
  TOPIC_UNFAVOURITE_SUCCESS: store,
  TOPIC_SUBSCRIBE_SUCCESS: store,
  TOPIC_UNSUBSCRIBE_SUCCESS: store,
  // Other failures keep the copy, so a topic that could not be refreshed can still be shown.
  SINGLE_TOPIC_REQUEST_FAILURE: (byId, { topicId, isGone }) => (isGone ? byId.delete(String(topicId)) : byId),
  TOPIC_TRASH_SUCCESS: (byId, { topic }) => byId.delete(String(topic.id)),
  // The merged topic disappears under its own id, and the topic that took it in is stored from the
  // answer.
  TOPIC_MERGE_SUCCESS: (byId, action) => storeDestination(byId.delete(String(action.topicId)), action),
  TOPIC_SPLIT_SUCCESS: storeDestination,
  TOPIC_MOVE_SUCCESS: storeDestination,
  // An edited reply leaves the count alone, while a new one adds 1 to the topic named by
  // `reply.parent`. Tags that are undefined keep the topic's tags; any other value, even an empty
  // one, replaces them.
  NEW_REPLY_SUCCESS: (byId, { reply, args }) => {
    const counted = args.edit ? byId : recount(byId, reply.parent, 1);
    return args.tags === undefined
      ? counted
      : change(counted, reply.parent, () => ({ topic_tags: args.tags }));
  },
  // Only an explicit `trash: false` counts as bringing back. A reply without `action_states` is
  // taken as trashed and lowers the count.
  REPLY_TRASH_SUCCESS: (byId, { reply: { parent, action_states: states } }) =>
    recount(byId, parent, states?.trash === false ? 1 : -1), // the same request brings a reply back
  // The two names differ for topics: the answer's type is `forum_topic`, but the record is
  // embedded under `topic`.
  ['REPORT_CONTENT_SUCCESS']: (byId, { response }) => withReport(byId, response, 'forum_topic', 'topic'),
};

export const topicCache = (state: TopicCacheState = { byId: Map() }, action: AnyAction): TopicCacheState => {
  const byId = changedBy(changes, state.byId, action);
  // An unchanged map keeps the same state object, so readers that compare by reference are not
  // woken.
  return byId === state.byId ? state : { byId };
};

const noTopics: TopicsById = Map();

export const getTopicsMap = ({ topicCache: cache }: RootState): TopicsById =>
  (cache as TopicCacheState | undefined)?.byId ?? noTopics;
