/*
 * Keeps forum records in one Immutable map, so that lists, open screens and page blocks read the
 * same copy. The inner `byId` reducer folds actions into that map: loaded lists and blocks are
 * merged in, a single answer replaces its record, and subscription, report and new-topic actions
 * patch a record in place. The `forumsCache` reducer wraps the map in its state slice, and
 * `getForumsMap` is how other code reads it.
 */
import { Map } from 'immutable';

import { parseIntSafe } from '@/common/records';
import { BlockTypes } from '@/kits/blocks/data/blockTypes';
import type { ForumRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import { type AnyAction, isAction } from '@/store/actions';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { withReport } from './reported';

/**
 * Immutable tells the key 7 from the key '7', so a lookup with a bare number finds nothing; wrap
 * ids in `String` first.
 */
type ForumsById = Map<string, ForumRecord>;

/** The latest copy of every forum that the app has seen, by its id as text. */
interface ForumsCacheState {
  byId: ForumsById;
}

declare module '@/store/state' {
  interface RootState {
    forumsCache: ForumsCacheState;
  }
}

/** Answers to changes come without what a loaded record embeds. */
export const forumCreator = (old: ForumRecord, next: ForumRecord): ForumRecord => ({
  ...next,
  _embedded: next._embedded ?? old._embedded,
});

/**
 * Flips the flag and takes no direction, so one function serves both the start of a request and
 * its failure: from `subscribed: true` the start stores false and the failure stores true again. A
 * forum that is not in the map yet is taken from the action.
 */
const withSubscriptionTurned = (byId: ForumsById, forum: ForumRecord): ForumsById => {
  const known = byId.get(String(forum.id)) ?? forum;
  // A missing flag counts as not subscribed, so the first flip gives true.
  const { subscribed = false, ...states } = known.action_states ?? {};
  return byId.set(String(forum.id), { ...known, action_states: { ...states, subscribed: !subscribed } });
};

/**
 * Changes the group embedded in a forum. An unknown forum leaves the map as it is, and a forum
 * without an embedded group gets one that holds just these fields.
 */
const withGroup = (byId: ForumsById, forumId: unknown, fields: Partial<GroupRecord>): ForumsById => {
  const forum = byId.get(String(forumId));
  if (!forum) return byId;
  const group = { ...forum._embedded?.group?.[0], ...fields } as GroupRecord;
  return byId.set(String(forumId), { ...forum, _embedded: { ...forum._embedded, group: [group] } });
};

type BlockAnswer = { entities?: { forums?: Record<string, ForumRecord> } };

const ofBlock = (byId: ForumsById, { type }: { type?: string }, { entities }: BlockAnswer): ForumsById =>
  type === BlockTypes.NORVEL_FORUMS ? storeRecords(byId, entities?.forums) : byId;

function byId(state: ForumsById = Map(), action: AnyAction): ForumsById {
  // A refresh or a search keeps the others: open forums, tabs and blocks of pages show them.
  if (isAction(action, 'FORUMS_LOADING_SUCCESS')) return storeRecords(state, action.byId);
  if (isAction(action, 'SINGLE_FORUM_LOADING_SUCCESS')) {
    const { forum } = action;
    // A forum seen before keeps its old `_embedded` when the answer brings none; a new one is
    // stored as it came.
    return state.update(String(forum.id), old => (old ? forumCreator(old, forum) : forum));
  }
  // The success actions are left out on purpose of the flip: the start has already turned the
  // flag, and turning it again would undo that.
  if (
    isAction(
      action,
      'FORUM_SUBSCRIBE_IN_PROGRESS',
      'FORUM_SUBSCRIBE_FAILURE',
      'FORUM_UNSUBSCRIBE_IN_PROGRESS',
      'FORUM_UNSUBSCRIBE_FAILURE',
    )
  )
    return withSubscriptionTurned(state, action.forum);
  if (isAction(action, 'NEW_TOPIC_SUCCESS')) {
    const forum = state.get(String(action.topic.forum_id));
    // An edit adds no topic, so it must not raise the count.
    if (!forum || action.args.action === 'edit') return state;
    return state.set(String(forum.id), {
      ...forum,
      last_active_time: new Date().toISOString(),
      total_topic_count: parseIntSafe(forum.total_topic_count) + 1,
    });
  }
  if (isAction(action, 'BLOCK_CONTENT_DATA_SUCCESS', 'GROUP_BLOCK_CONTENT_DATA_SUCCESS'))
    return ofBlock(state, action.block, action.response as BlockAnswer);
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS') && action.filter === 'group')
    return withGroup(state, action.parent_id, {
      is_subscribed: true,
      subscribed_id: action.subscription?.id,
    });
  if (isAction(action, 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS') && action.filter === 'group')
    return withGroup(state, action.parent_id, { is_subscribed: false, subscribed_id: 0 });
  if (isAction(action, 'REPORT_CONTENT_SUCCESS')) return withReport(state, action.response, 'forum', 'forum');
  return state;
}

export const forumsCache = withResetStateWithSettings<ForumsCacheState>((state, action) => {
  const next = byId(state?.byId, action);
  // Returning the old state object when the map is the same one spares readers a needless update.
  // On the first call there is no state yet, and `byId` starts from an empty map.
  return state && next === state.byId ? state : { byId: next };
});

/**
 * Stands in while the state has no such slice, so callers can look up ids without a check.
 */
const noForums: ForumsById = Map();

export const getForumsMap = ({ forumsCache: cache }: RootState): ForumsById =>
  (cache as ForumsCacheState | undefined)?.byId ?? noForums;
