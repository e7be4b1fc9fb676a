/*
 * Builds the actions for fetching and revoking invitations: the screen dispatches the two plain
 * requests, the epics answer with the others, and the reducer takes those in.
 */
import type { Id } from '@/common/records';
import type { EmailInviteRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './inviteActions';

/**
 * Derives the payload types from the creators below, so a new creator needs no entry here. The
 * module imports itself as types alone, which leaves no cycle at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const emailInvitesRequest = () => make('EMAIL_INVITES_REQUEST', {});
export const emailInvitesLoading = () => make('EMAIL_INVITES_REQUEST_LOADING', {});
export const emailInvitesSuccess = (emailInvites: readonly EmailInviteRecord[]) =>
  make('EMAIL_INVITES_REQUEST_SUCCESS', { emailInvites });
export const emailInvitesFailure = (error: string) => make('EMAIL_INVITES_REQUEST_FAILURE', { error });

export const emailInviteRevoke = (id: Id) => make('EMAIL_INVITE_REVOKE_REQUEST', { id });
export const emailInviteRevokeLoading = (id: Id) => make('EMAIL_INVITE_REVOKE_REQUEST_LOADING', { id });
export const emailInviteRevokeSuccess = (id: Id) => make('EMAIL_INVITE_REVOKE_REQUEST_SUCCESS', { id });
/**
 * Carries the id as well, since the reducer needs it to end that row's busy state.
 */
export const emailInviteRevokeFailure = (id: Id, error: string) =>
  make('EMAIL_INVITE_REVOKE_REQUEST_FAILURE', { id, error });
