/*
 * Turns the two requested actions into calls to the site and reports their progress through the
 * creators in passwordActions. The slices store those reports, and the screens read them from
 * there.
 */
import { getErrorCode, messageToStore } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on, unlessLeft } from '@/store/requests';

import * as actions from './passwordActions';

/** Has the site send the e-mail with the link. */
export const forgot = createEpic({
  trigger: on('FORGOT_REQUESTED'),
  loadingActionBuilder: actions.forgotInProcess,
  requestPromiseBuilder: ({ data }, _state, api, _token, appId, appVersion) =>
    api.forgotPassword(data, appId, appVersion),
  successActionBuilder: actions.forgotSuccess,
  // Just the message is stored here, as the forgot screen does not tell errors apart.
  errorActionBuilder: error => actions.forgotFailure(messageToStore(error)),
  afterModifications: unlessLeft(actions.forgotExit, 'FORGOT_EXIT', 'LOGIN_REQUEST'),
});

export const resetPassword = createEpic({
  trigger: on('RESET_PASSWORD_REQUESTED'),
  loadingActionBuilder: actions.resetPasswordInProcess,
  requestPromiseBuilder: ({ data }, _state, api) => api.resetPasswordPassword(data),
  successActionBuilder: actions.resetPasswordSuccess,
  // The code goes along so that the screen can recognise a lost connection and a spent link.
  errorActionBuilder: error => actions.resetPasswordFailure(messageToStore(error), getErrorCode(error)),
  afterModifications: unlessLeft(actions.resetPasswordExit, 'RESET_PASSWORD_EXIT', 'LOGIN_REQUEST'),
});
