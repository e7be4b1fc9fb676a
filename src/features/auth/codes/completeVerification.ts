/*
 * Turns an answer with tokens into a session: the body becomes a token record, one batch request
 * goes out with its access token, and loginProcess gets tokens and data together.
 */
import type { Cancelable } from '@/api/cancelable';
import { messageToStore } from '@/common/errors';
import { toTokenRecord } from '@/kits/session/tokens';
import type { Thunk } from '@/store/epic';
import { settingsLoadingFailure } from '@/store/site/settings';

import { getRequests, loginProcess } from '../signIn';

/** Signs in with the tokens that the site has just given. `follow` may end the request. */
export const completeVerification =
  (body: unknown, follow: <T>(request: Cancelable<T>) => Promise<T>): Thunk<Promise<void>> =>
  async (dispatch, getState, { getApi }) => {
    // Read before the request, so loginProcess gets the settings as they were at the start.
    const { config, settings } = getState();
    try {
      const tokens = toTokenRecord(body);
      const requests = getRequests(tokens, config.app_id ?? '');
      const data = await follow(getApi(config).batchRequest({ requests }, tokens.access_token));
      loginProcess({ auth: { data: tokens }, data }, dispatch, settings);
    } catch (error) {
      dispatch(settingsLoadingFailure(messageToStore(error)));
      // Thrown on, because the caller has its own way to tell the outcome.
      throw error;
    }
  };
