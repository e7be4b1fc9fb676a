/*
 * Keeps one record per group, keyed by the id as text, and brings it up to date from the answers
 * of many unrelated requests. A table maps each action type to a small pure function that takes
 * the map and the action and returns the next map. Whole records are stored or merged in, while
 * partial news is applied only to groups already cached. A function with nothing to change hands
 * back the very map it was given, and the reducer relies on that to keep its state.
 */
import { Map } from 'immutable';

import { parseIntSafe, type Id } from '@/common/records';
import type { WidgetLoaded } from '@/kits/blocks/data/pageActions';
import type { AvatarUrls } from '@/records/common';
import type { GroupRecord } from '@/records/groups';
import type { AnyAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

export type GroupsById = Map<string, GroupRecord>;

/** The latest copy of every group that the app has seen, by its id as text. */
interface GroupsCacheState {
  byId: GroupsById;
}

declare module '@/store/state' {
  interface RootState {
    groupsCache: GroupsCacheState;
  }
}

/** Records that tell of a group carry it along. */
interface WithGroup {
  _embedded?: { group?: readonly Partial<GroupRecord>[] };
}

type Change<A> = (byId: GroupsById, action: A) => GroupsById;

/**
 * The group comes as a list, of which the first entry counts; a missing record, list or entry
 * gives undefined.
 */
const embedded = (record: WithGroup | undefined) => record?._embedded?.group?.[0];

/**
 * Fields that the new copy lacks survive from the cached one. Unlike `mergeIfCached`, this also
 * creates an entry for an unknown id, so it is meant for copies of a group rather than single
 * fields.
 */
const merge = (byId: GroupsById, id: Id | undefined, fields: Partial<GroupRecord> | undefined): GroupsById =>
  id === undefined || !fields
    ? byId
    : byId.update(String(id), cached => ({ ...(cached as GroupRecord), ...fields }));

/** Of a group that the app doesn't know, a few fields alone would look like a whole one. */
const mergeIfCached = (
  byId: GroupsById,
  id: Id | undefined,
  fields: (cached: GroupRecord) => Partial<GroupRecord>,
) => {
  // The callback gets the cached record, so that new values such as a count can be worked out from
  // old ones.
  const cached = byId.get(String(id));
  return cached ? byId.set(String(id), { ...cached, ...fields(cached) }) : byId;
};

interface Loaded {
  response: { entities: { groups?: Readonly<Record<string, GroupRecord>> } };
}
const store: Change<Loaded> = (byId, { response }) => storeRecords(byId, response.entities.groups);

/**
 * Blocks of other types pass through here too, and their answers hold no groups to store.
 */
const storeOfBlock: Change<WidgetLoaded> = (byId, { block, response }) =>
  block.type === 'fxapp/groups' ? store(byId, { response: response as Loaded['response'] }) : byId;

interface Threads {
  response: { entities: { messages?: Readonly<Record<string, WithGroup>> } };
}
const storeOfMessages: Change<Threads> = (byId, { response }) =>
  Object.values(response.entities.messages ?? {}).reduce((all, thread) => {
    // Threads without a group, or whose group has no numeric id, are skipped. The others replace
    // the cached record outright, so fields absent from the thread's copy are gone afterwards.
    const group = embedded(thread);
    return typeof group?.id === 'number' ? all.set(String(group.id), group as GroupRecord) : all;
  }, byId);

/**
 * The actions name the record either `group` or `response`; `group` wins if both are there. With
 * neither, the id is undefined and the map stays as it is.
 */
const update: Change<{ group?: GroupRecord; response?: GroupRecord }> = (byId, { group, response }) => {
  const copy = group ?? response;
  return merge(byId, copy?.id, copy);
};

interface Joined {
  groupId: Id;
  action: string;
  response?: WithGroup;
}
/** A hidden group that was left sends no copy: the member doesn't see it any more. */
const joinOrLeave: Change<Joined> = (byId, { groupId, action, response }) => {
  const group = embedded(response);
  // Leaving with a copy merges it, so a visible group stays cached with its new membership fields.
  // Leaving without one drops the entry. Joining without a copy changes nothing.
  if (action === 'leave_group') return group ? merge(byId, group.id, group) : byId.delete(String(groupId));
  return action === 'join_group' ? merge(byId, groupId, group) : byId;
};

/**
 * The count is parsed before adding, since "7" + 1 would give "71" on text; the stored result is a
 * number.
 */
const counted = ({ members_count: count }: GroupRecord) => ({ members_count: parseIntSafe(count) + 1 });

interface Requested {
  groupId: Id;
  modifyAction?: string;
  groupRequest?: WithGroup;
}
/**
 * Accepting adds one member to the cached count, 7 becoming 8, and rejecting leaves the count
 * alone. Cancelling, and creating a request, which has no `modifyAction`, merge the group embedded
 * in the request.
 */
const changeRequest: Change<Requested> = (byId, { groupId, modifyAction, groupRequest }) => {
  if (modifyAction === 'accept') return mergeIfCached(byId, groupId, counted);
  return modifyAction === 'reject' ? byId : merge(byId, groupId, embedded(groupRequest));
};

/**
 * Here the member accepts an invitation of their own, so membership is set along with the higher
 * count. An `invite_id` of 0 stands for no open invitation, after accepting as well as after
 * cancelling.
 */
const changeInvite: Change<{ parentId: Id; modifyAction: string }> = (byId, { parentId, modifyAction }) => {
  if (modifyAction === 'accept')
    return mergeIfCached(byId, parentId, group => ({ ...counted(group), is_member: true, invite_id: 0 }));
  return modifyAction === 'cancel' ? mergeIfCached(byId, parentId, () => ({ invite_id: 0 })) : byId;
};

/** Where a member was sent away, the answer carries the group and counts those who stay. */
const countAnew: Change<{ member?: object }> = (byId, { member }) => {
  // Other answers may lack the embedded group; then the id is undefined and `merge` returns the
  // map untouched.
  const group = embedded(member);
  return merge(byId, group?.id, group);
};

const unchangedBy = ['group-settings', 'forum', 'courses']; // their answers are no groups

/**
 * The answer replaces the cached record instead of being merged, so an answer of another shape
 * must have its tab listed above, or it would overwrite the group.
 */
const save: Change<{ tab: string; id: Id; data: object }> = (byId, { tab, id, data }) =>
  unchangedBy.includes(tab) ? byId : byId.set(String(id), data as GroupRecord);

/**
 * The whole set of avatar addresses is replaced, including its default flag. Deleting a photo runs
 * through here too, with `media` then describing what is left.
 */
const setAvatar: Change<{ groupId: Id; media: AvatarUrls }> = (byId, { groupId, media }) =>
  mergeIfCached(byId, groupId, () => ({ avatar_urls: media }));

interface Reported {
  response: WithGroup & { item_type?: string; item_id?: Id; hide_sitewide?: unknown };
}
const markReported: Change<Reported> = (byId, { response }) => {
  if (response.item_type !== 'groups') return byId;
  // A group now hidden on the whole site is marked by its id alone. Otherwise the two report
  // fields are copied from the embedded group, and the rest of that copy is ignored.
  if (response.hide_sitewide) return mergeIfCached(byId, response.item_id, () => ({ reported: true }));
  const group = embedded(response);
  if (!group) return byId;
  const { id, can_report, reported } = group;
  return mergeIfCached(byId, id, () => ({ can_report, reported }));
};

interface Subscribed {
  filter: string;
  subscription?: { id: number; item_id: Id };
}
/**
 * Subscriptions to other things share these actions, and their ids could equal a group's; the
 * filter keeps them from marking the wrong record.
 */
const subscribe: Change<Subscribed> = (byId, { filter, subscription }) =>
  filter === 'group' && subscription
    ? mergeIfCached(byId, subscription.item_id, () => ({
        is_subscribed: true,
        subscribed_id: subscription.id,
      }))
    : byId;
const unsubscribe: Change<{ filter: string; item_id?: Id }> = (byId, { filter, item_id: id }) =>
  filter === 'group' ? mergeIfCached(byId, id, () => ({ is_subscribed: false, subscribed_id: 0 })) : byId;

/**
 * The action types are the keys, so a new request that returns groups needs a line here before its
 * answer reaches the cache.
 */
const changes: Changes<GroupsById> = {
  GROUPS_FETCH_SUCCESS: store,
  SUBGROUP_REQUEST_SUCCESS: store,
  PROFILE_GROUPS_FETCH_SUCCESS: store,
  MP_LMS_FETCH_COURSE_GROUPS_SUCCESS: store,
  BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  MESSAGES_FETCH_SUCCESS: storeOfMessages,
  SOCIAL_GROUP_REQUEST_SUCCESS: update,
  // Only a group that is gone is dropped; after any other failure the last copy stays available.
  SOCIAL_GROUP_REQUEST_FAILURE: (byId, { id, isGone }) => (isGone ? byId.delete(String(id)) : byId),
  GROUP_JOIN_SUCCESS: update,
  GROUP_LEAVE_SUCCESS: update,
  GROUP_DELETE_SUCCESS: (byId, { groupId }) => byId.delete(String(groupId)),
  SOCIAL_GROUP_JOIN_SUCCESS: joinOrLeave,
  GROUP_REQUEST_CREATE_SUCCESS: changeRequest,
  GROUP_REQUEST_MODIFY_SUCCESS: changeRequest,
  GROUP_INVITE_MODIFY_SUCCESS: changeInvite,
  // The default flag has to change with the address, since the choice of cover reads both.
  GROUP_COVER_UPLOAD_SUCCESS: (byId, { groupId, media }) =>
    mergeIfCached(byId, groupId, () => ({ cover_url: media.image, cover_is_default: false })),
  GROUP_IMAGE_UPLOAD_SUCCESS: setAvatar,
  DELETE_PHOTO_SUCCESS: setAvatar,
  DELETE_COVER_SUCCESS: (byId, { groupId }) =>
    mergeIfCached(byId, groupId, () => ({ cover_url: '', cover_is_default: true })),
  GROUP_UPDATE_SUCCESS: save,
  PROMOTING_SUCCESS: countAnew,
  REPORT_CONTENT_SUCCESS: markReported,
  NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS: subscribe,
  NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS: unsubscribe,
};

const initialCache: GroupsCacheState = { byId: Map() };

function reduce(state = initialCache, action: AnyAction): GroupsCacheState {
  const byId = changedBy(changes, state.byId, action);
  // Returning the same state object for actions that change nothing spares the store's subscribers
  // needless updates.
  return byId === state.byId ? state : { byId };
}

export const groupsCache = withResetStateWithSettings(reduce);

/**
 * One shared empty map, so that selectors comparing by reference see the same value on every call.
 */
const noGroups: GroupsById = Map();
/** A build without the community features has no groups. */
export const getGroupsMap = (state: Partial<Pick<RootState, 'groupsCache'>>): GroupsById =>
  state.groupsCache?.byId ?? noGroups;
