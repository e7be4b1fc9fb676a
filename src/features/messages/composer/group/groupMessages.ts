/*
 * Keeps the members chosen to get a message, apart for each group. The reducer answers the toggle,
 * choose-all and clear actions, and getMembersToMessage reads the result. Both turn ids into text,
 * since an Immutable map tells 4 from '4'.
 */
import { Map, OrderedMap } from 'immutable';

import type { Id } from '@/common/records';
import type { GroupMemberRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { RootState } from '@/store/state';

type Members = OrderedMap<string, GroupMemberRecord>; // in the order of choice
type ByGroup = Map<string, Members>;

/** Who is to get the message that is begun in a group. */
interface GroupMessagesState {
  membersToMessage: ByGroup;
}

declare module '@/store/state' {
  interface RootState {
    groupMessages: GroupMessagesState;
  }
}

/**
 * One shared empty map: a group without an entry gives selectors the same reference on each call.
 */
const nobody: Members = OrderedMap();

function membersToMessage(groups: ByGroup = Map(), action: AnyAction): ByGroup {
  if (isAction(action, 'GROUP_MESSAGE_TOGGLE_SELECTED_USER')) {
    const { groupId, user } = action;
    const id = String(user.id);
    // A member removed and chosen again goes to the end, not back to the old place.
    return groups.update(String(groupId), nobody, chosen =>
      chosen.has(id) ? chosen.delete(id) : chosen.set(id, user),
    );
  }
  // Replaces the earlier choice instead of adding to it.
  if (isAction(action, 'GROUP_MESSAGE_SELECT_ALL_USERS'))
    return groups.set(String(action.groupId), OrderedMap(action.users.map(user => [String(user.id), user])));
  return isAction(action, 'GROUP_MESSAGE_UNSELECT_ALL_USERS')
    ? groups.set(String(action.groupId), nobody)
    : groups;
}

export const groupMessages = combineSlices<GroupMessagesState>({ membersToMessage });

export const getMembersToMessage = ({ groupMessages: state }: RootState, groupId: Id): Members =>
  state.membersToMessage.get(String(groupId)) ?? nobody;
