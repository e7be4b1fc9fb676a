/*
 * Builds the plain actions for listing, creating and answering group invitations, and for toggling
 * a member picked for one. Each of the three requests has loading, success and failure
 * counterparts: the epics listen for the request and answer with the others, repeating the owner
 * or the ids. That way a reducer can find the right list or row from the action alone.
 */
import type { Id } from '@/common/records';
import type { GroupInviteRecord } from '@/records/groups';
import type { MemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';
import type { MemberViewModel } from '@/store/viewModels/members';

import type * as creators from './inviteActions';

/** Invitations that a group has sent, or that a member has got. */
export type InvitesFilter = 'pendingUsers' | 'pendingGroups';
/** Both sides cancel: whoever is invited declines, the group takes it back. */
export type InviteChange = 'accept' | 'cancel';

/** Whose list it is: that of a group, or that of a member. */
export interface InvitesOwner {
  /**
   * Also names the list within the owner's state: the epic looks up the next page by it.
   */
  filter: InvitesFilter;
  /**
   * `useInvites` sets just one of the two ids: `userId` for 'pendingGroups', otherwise `groupId`.
   * The epic sends 0 for the one left out.
   */
  groupId?: Id;
  userId?: Id;
}

declare module '@/store/actions' {
  // The module imports itself for its types alone, so the payload table follows the creators
  // exported here and nothing circular is loaded at run time.
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * With `refresh` the epic asks for page 1, without it for the page after those already loaded.
 */
export const fetchGroupInvites = (owner: InvitesOwner, refresh?: boolean, searchTerm?: string) =>
  make('GROUP_INVITES_FETCH_REQUESTED', { ...owner, refresh, searchTerm });
export const fetchGroupInvitesLoading = (owner: InvitesOwner, refresh?: boolean) =>
  make('GROUP_INVITES_FETCH_LOADING', { ...owner, refresh });
export const fetchGroupInvitesSuccess = (
  owner: InvitesOwner,
  answer: {
    data: readonly GroupInviteRecord[];
    /**
     * Just the members that the users cache lacked, so this may be empty although `data` is not.
     */
    members: readonly MemberRecord[];
    page: number;
    /**
     * True as soon as a page brings fewer than the 10 records asked for.
     */
    isLastPage: boolean;
    count: number;
  },
  refresh?: boolean,
  searchTerm?: string,
) => make('GROUP_INVITES_FETCH_SUCCESS', { ...owner, ...answer, refresh, searchTerm });
export const fetchGroupInvitesFailure = (owner: InvitesOwner, error: string) =>
  make('GROUP_INVITES_FETCH_FAILURE', { ...owner, error });

export const groupInviteCreate = (groupId: Id, message: string, memberIds: readonly Id[]) =>
  make('GROUP_INVITE_CREATE_REQUESTED', { groupId, message, memberIds });
export const groupInviteCreateLoading = (groupId: Id) => make('GROUP_INVITE_CREATE_LOADING', { groupId });
export const groupInviteCreateSuccess = (data: readonly GroupInviteRecord[], groupId: Id) =>
  make('GROUP_INVITE_CREATE_SUCCESS', { data, groupId });
export const groupInviteCreateFailure = (error: string, groupId: Id) =>
  make('GROUP_INVITE_CREATE_FAILURE', { error, groupId });
export const groupInviteCreateReset = () => make('GROUP_INVITE_CREATE_RESET', {});

/** `parentId` is the group. */
export const groupInviteModify = (modifyAction: InviteChange, parentId: Id, groupInviteId: Id) =>
  make('GROUP_INVITE_MODIFY_REQUESTED', { modifyAction, parentId, groupInviteId });
export const groupInviteModifyLoading = (modifyAction: InviteChange, parentId: Id, groupInviteId: Id) =>
  make('GROUP_INVITE_MODIFY_LOADING', { modifyAction, parentId, groupInviteId });
/**
 * The ids come before `modifyAction` here, unlike in the request and loading creators. Both ids
 * have the same type, so the compiler won't notice if they are swapped.
 */
export const groupInviteModifySuccess = (
  parentId: Id,
  groupInviteId: Id,
  modifyAction: InviteChange,
  isOwn: boolean, // the member himself was invited
) => make('GROUP_INVITE_MODIFY_SUCCESS', { parentId, groupInviteId, modifyAction, isOwn });
export const groupInviteModifyFailure = (
  error: string,
  modifyAction: InviteChange,
  parentId: Id,
  groupInviteId: Id,
  isGone: boolean, // answered or taken back meanwhile
) => make('GROUP_INVITE_MODIFY_FAILURE', { error, modifyAction, parentId, groupInviteId, isGone });

/** Picks a member for an invitation, or drops him again. */
export const groupSelectUser = (groupId: Id, user: MemberViewModel) =>
  make('TOGGLE_SELECTED_USER', { groupId, user });
