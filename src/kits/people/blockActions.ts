/*
 * Builds the actions for blocking a member and lifting a block, each from request through loading
 * to success or failure. Their payload types are derived from this module's own exports, by an
 * import of types that is gone at run time.
 */
import type { Id } from '@/common/records';
import type { DeletedRecord } from '@/records/common';
import type { MemberRecord } from '@/records/members';
import type { BlockedMemberRecord } from '@/records/moderation';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './blockActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * Here `item_id` is the member's id, as no block exists yet; the block's own id is what unblocking
 * needs later.
 */
export const blockUser = (params: { item_id: Id; type: 'user' }) => make('BLOCK_USER_REQUEST', { params });
/**
 * Loading and failure don't say which member is meant.
 */
export const blockUserLoading = () => make('BLOCK_USER_LOADING', {});
export const blockUserSuccess = (response: BlockedMemberRecord) => make('BLOCK_USER_SUCCESS', { response });
export const blockUserFailure = (error: string) => make('BLOCK_USER_FAILURE', { error });

/** A block is lifted by its own id, not the member's; the member's record is then asked for anew. */
export const unblockUser = (id: Id, memberId?: Id) => make('UNBLOCK_USER_REQUEST', { id, memberId });
export const unblockUserLoading = () => make('UNBLOCK_USER_LOADING', {});
/** `user` is the signed-in member. */
export const unblockUserSuccess = (
  response: DeletedRecord<BlockedMemberRecord>,
  user: Partial<MemberRecord> | null,
) => make('UNBLOCK_USER_SUCCESS', { response, user });
export const unblockUserFailure = (error: string) => make('UNBLOCK_USER_FAILURE', { error });
