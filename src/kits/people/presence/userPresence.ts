/*
 * Remembers which members the app has come across and who of them is online. Successful lists,
 * blocks, messages and thread recipients add ids to userIdsForOnlineStatus; presenceEpic asks the
 * site about those ids, and its answers are merged into onlineUsers. The selectors at the end read
 * both parts.
 */
import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { PresenceRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { combineSlices } from '@/store/combineSlices';
import type { RootState } from '@/store/state';

/** Who is online, among the members whom the app has listed since the sign-in. */
interface UserPresenceState {
  /**
   * Keyed by strings while the set below holds numbers, so lookups here need String(id).
   */
  onlineUsers: Map<string, PresenceRecord>;
  userIdsForOnlineStatus: Set<number>;
}

declare module '@/store/state' {
  interface RootState {
    userPresence: UserPresenceState;
  }
}

interface WithRecipients {
  recipients?: object;
}
/**
 * Object keys are strings and have to become numbers to match the set: { '7': …, '12': … } gives
 * [7, 12], and missing recipients give [].
 */
const recipientsOf = ({ recipients }: WithRecipients) => Object.keys(recipients ?? {}).map(Number);

interface Page {
  result: readonly number[];
}

/**
 * These handlers only add: an id listed twice is kept once, and a new page doesn't push out the
 * members of an earlier one.
 */
const listed: Changes<Set<number>> = {
  MEMBERS_FETCH_SUCCESS: (ids, { response }) => ids.union(response.result),
  FRIENDS_FETCH_SUCCESS: (ids, { response }) => ids.union(response.result),
  // Blocks of other types also carry results, whose ids needn't be members, so the type is checked
  // first.
  BLOCK_CONTENT_DATA_SUCCESS: (ids, { response, block }) =>
    block.type === 'fxapp/members' ? ids.union((response as Page).result) : ids,
  GROUP_MEMBERS_FETCH_SUCCESS: (ids, { response }) => ids.union(response.map(({ id }) => id)),
  MESSAGES_FETCH_SUCCESS: (ids, { response }) =>
    ids.union(Object.values(response.entities.messages ?? {}).flatMap(recipientsOf)),
  THREAD_RECIPIENTS_SUCCESS: (ids, { response }) => ids.union(recipientsOf(response)),
};

function onlineUsers(state: Map<string, PresenceRecord> = Map(), action: AnyAction) {
  // Members absent from an answer keep their last record, because merge replaces just the keys it
  // is given.
  if (isAction(action, 'USER_PRESENCE_UPDATE')) return state.merge(action.onlineUsers);
  if (!isAction(action, 'USER_ONLINE_STATUS_UPDATE')) return state;
  const known = state.get(String(action.id));
  // A member without a record is ignored, as there is nothing to copy the other fields from; a
  // known one gets a new object, and the old stays unchanged.
  return known ? state.set(String(action.id), { ...known, status: 'online' }) : state;
}

export const userPresence = combineSlices<UserPresenceState>({
  onlineUsers,
  userIdsForOnlineStatus: (ids = Set<number>(), action) => changedBy(listed, ids, action),
});

type WithPresence = Partial<Pick<RootState, 'userPresence'>>;

/**
 * A missing slice, an unknown member and any status but 'online' all count as offline.
 */
export const getUserOnlineStatus = ({ userPresence: state }: WithPresence, id: Id): boolean =>
  state?.onlineUsers.get(String(id))?.status === 'online';

export const getUserIdsForOnlineStatus = ({ userPresence: state }: RootState): readonly number[] =>
  state.userIdsForOnlineStatus.toArray();

/**
 * Tells whether the member is among those asked about, not whether they are online.
 */
export const shouldShowOnlineStatusForUserId = ({ userPresence: state }: RootState, id: Id): boolean =>
  (state.userIdsForOnlineStatus as Set<Id>).has(id);

export const getLatestOnlineUser = ({ userPresence: state }: RootState) => state.onlineUsers.last();
