/*
 * Defines the actions that follow a promotion from request through loading to success or failure.
 * The creators just build them; sending and handling happen elsewhere.
 */
import type { Id } from '@/common/records';
import type { GroupMemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './promoteActions';

/** What organisers do with a member; after "_" stands the role that he gets. */
export type Promotion = 'ban' | 'unban' | 'promote_admin' | 'promote_mod' | 'demote_member' | 'remove';

/**
 * Derives the payload types from the creators below, so a new creator is added to the store's
 * action types by being exported.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const groupPromote = (groupId: Id, memberId: Id, action: Promotion) =>
  make('PROMOTING_REQUESTED', { groupId, memberId, action });
export const groupPromoteLoading = (groupId: Id, memberId: Id) =>
  make('PROMOTING_LOADING', { groupId, memberId });
/**
 * The member may be undefined, so the id is passed separately; the member lists rely on it to
 * remove somebody.
 */
export const groupPromoteSuccess = (
  groupId: Id,
  member: GroupMemberRecord | undefined,
  memberId: Id,
  action: Promotion,
) => make('PROMOTING_SUCCESS', { groupId, member, memberId, action });
/**
 * Carries the error code alone, so a reducer can't tell from it which member was meant.
 */
export const groupPromoteFailure = (errorCode: string) => make('PROMOTING_FAILURE', { errorCode });
