/*
 * Builds the actions that toggle one member, choose a whole list or clear the choice; each carries
 * the group's id, because the choice is kept per group.
 */
import type { Id } from '@/common/records';
import type { GroupMemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './groupMessageActions';

/**
 * Adds the payload types of this module's own creators to the store's. The module's import of
 * itself is type-only, so no cycle is left at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const groupMessageSelectMember = (groupId: Id, user: GroupMemberRecord) =>
  make('GROUP_MESSAGE_TOGGLE_SELECTED_USER', { groupId, user });
export const groupMessageSelectAllMembers = (groupId: Id, users: readonly GroupMemberRecord[]) =>
  make('GROUP_MESSAGE_SELECT_ALL_USERS', { groupId, users });
export const groupMessageUnselectAllMembers = (groupId: Id) =>
  make('GROUP_MESSAGE_UNSELECT_ALL_USERS', { groupId });
