/*
 * Builds the actions that load a member's record, the signed-in one's or anyone's, with payload
 * types derived from the creators themselves.
 */
import type { Id } from '@/common/records';
import type { MemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './userActions';

type Member = Partial<MemberRecord>;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    /**
     * Declared by hand, as userEpics.ts makes this action without a creator.
     */
    GET_USER_IN_PROCESS: Record<never, never>;
  }
}

/** Has the signed-in member's own record loaded anew. */
export const getUserRequested = (id: Id) => make('GET_USER_REQUESTED', { id });

/** The first callback gets the record before the store does. */
export const getAnyUserRequested = (
  id: Id,
  callbackAfterSuccess?: (member: MemberRecord) => void,
  onFailure?: (error: unknown) => void,
) => make('GET_ANY_USER_REQUESTED', { id, callbackAfterSuccess, onFailure });
export const getAnyUserInProcess = () => make('GET_ANY_USER_IN_PROCESS', {});
export const getAnyUserSuccess = (user: Member) => make('GET_ANY_USER_SUCCESS', { user });
/**
 * Puts the failure in the store; onFailure of the request gets the error itself.
 */
export const getAnyUserFailure = (errorCode = 'default') => make('GET_ANY_USER_FAILURE', { errorCode });
