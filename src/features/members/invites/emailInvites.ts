/*
 * Keeps the list of sent invitations and the progress of fetching and revoking them. A request
 * moves from loading to success or failure, with revokes tracked by id so that several can
 * overlap. Of all this, the list alone is written to storage.
 */
import { Map } from 'immutable';

import { isSameId } from '@/common/records';
import type { EmailInviteRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';

interface EmailInvitesState {
  data: readonly EmailInviteRecord[]; // in the site's order
  loading: boolean;
  error: string | null;
  /**
   * Keys are strings because an Immutable map holds 1 and '1' apart, and an id may arrive as
   * either.
   */
  revokingIds: Map<string, true>;
  revokingError: string | null;
  revokingSuccess?: boolean; // of the last one
}

declare module '@/store/state' {
  interface RootState {
    emailInvites: EmailInvitesState;
  }
}

const initialState: EmailInvitesState = {
  data: [],
  loading: false,
  error: null,
  revokingIds: Map(),
  revokingError: null,
};

/** Whom the signed-in member has invited by e-mail. */
export function emailInvites(state = initialState, action: AnyAction): EmailInvitesState {
  // `data` stays, so a refresh does not empty the screen.
  if (isAction(action, 'EMAIL_INVITES_REQUEST_LOADING')) return { ...state, loading: true, error: null };
  if (isAction(action, 'EMAIL_INVITES_REQUEST_SUCCESS'))
    return { ...state, loading: false, data: action.emailInvites };
  if (isAction(action, 'EMAIL_INVITES_REQUEST_FAILURE'))
    return { ...state, loading: false, error: action.error };
  if (isAction(action, 'EMAIL_INVITE_REVOKE_REQUEST_LOADING'))
    return {
      ...state,
      revokingIds: state.revokingIds.set(String(action.id), true),
      revokingError: null,
      revokingSuccess: false,
    };
  if (isAction(action, 'EMAIL_INVITE_REVOKE_REQUEST_SUCCESS', 'EMAIL_INVITE_REVOKE_REQUEST_FAILURE')) {
    // Done before telling the outcomes apart, so the row stops being busy after a failure too.
    const revokingIds = state.revokingIds.delete(String(action.id));
    // The payload of a failure has an `error`, that of a success has none. A failure leaves the
    // invitation in the list.
    return 'error' in action
      ? { ...state, revokingIds, revokingError: action.error }
      : {
          ...state,
          revokingIds,
          revokingSuccess: true,
          data: state.data.filter(({ id }) => !isSameId(id, action.id)),
        };
  }
  return isAction(action, 'LOGOUT_SUCCESS') ? initialState : state;
}

/**
 * A stored `loading` or revoking id would come back after a restart with no request behind it, so
 * those start afresh; missing data becomes an empty list.
 */
export const persistorTransform = {
  beforeWrite: ({ data }: EmailInvitesState) => ({ data }),
  afterRead: ({ data = [] }: Partial<EmailInvitesState>): EmailInvitesState => ({ ...initialState, data }),
};
