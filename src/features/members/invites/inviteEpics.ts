/*
 * Runs the two invitation requests against the API and turns their progress and outcome into the
 * actions that the `emailInvites` reducer takes in.
 */
import { orGone } from '@/api/orGone';
import { errorToAction } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import {
  emailInviteRevokeFailure,
  emailInviteRevokeLoading,
  emailInviteRevokeSuccess,
  emailInvitesFailure,
  emailInvitesLoading,
  emailInvitesSuccess,
} from './inviteActions';

export const getEmailInvites = createEpic({
  trigger: on('EMAIL_INVITES_REQUEST'),
  loadingActionBuilder: emailInvitesLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getEmailInvites(),
  successActionBuilder: (_action, invites) => emailInvitesSuccess(invites),
  errorActionBuilder: error => errorToAction(error, emailInvitesFailure),
});

/**
 * A request whose id is empty or 0 does not pass the trigger, so it brings neither a call nor a
 * loading action.
 */
export const revokeEmailInvite = createEpic({
  trigger: on('EMAIL_INVITE_REVOKE_REQUEST', ({ id }) => Boolean(id)),
  loadingActionBuilder: ({ id }) => emailInviteRevokeLoading(id),
  // The answer's content is not used: the success action takes its id from the request, so an
  // empty object will do as the fallback.
  requestPromiseBuilder: ({ id }, _state, api) => orGone<unknown>(api.revokeEmailInvite(id), {}),
  successActionBuilder: ({ id }) => emailInviteRevokeSuccess(id),
  errorActionBuilder: (error, _state, { id }) =>
    errorToAction(error, message => emailInviteRevokeFailure(id, message)),
});
