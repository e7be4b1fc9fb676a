import type { ApiResponse, RequestDecorator } from '../request';
import { responseOf } from '../transport';

const signInCodes = [
  'rest_not_logged_in',
  'not_logged_in',
  'fxapp_rest_authorization_required',
  'bp_rest_authorization_required',
  'fxapp_rest_user_suspended',
  'fx_rest_authorization_required',
];
export const isSignInCode = (code: unknown): boolean => signInCodes.includes(String(code));

/** Screens load side by side, and every answer reports a lapsed sign-in: one check of the token is enough. */
const pauseSeconds = 30;

/** What a proxy says when it doesn't reach the site is for technicians. */
const isOwnWords = ({ data, headers }: ApiResponse) =>
  typeof data === 'string' ? data !== '' && /json/i.test(headers['content-type'] ?? '') : Boolean(data);

/**
 * Tells the app when the site no longer knows the member and when maintenance begins and ends. Whoever is
 * further out gets the site's own error record in place of the transport's error.
 */
export function AuthRevokationDecoratorBuilder(
  onExpire: () => void,
  onMaintenance: () => void,
  onMaintenanceEnd: () => void,
): RequestDecorator {
  let lastExpiry = -Infinity;

  function readHeaders({ status, headers }: ApiResponse) {
    if (status !== 200 && status !== 404) return;
    const now = Date.now();
    if (headers['fxapp-logged-in'] === 'no' && Math.floor((now - lastExpiry) / 1000) > pauseSeconds) {
      lastExpiry = now;
      onExpire();
    }
    if (headers['x-fenwix-app-maintenance-mode'] === 'yes') onMaintenance();
    else onMaintenanceEnd();
  }

  return next => async request => {
    try {
      const response = await next(request);
      readHeaders(response);
      return response;
    } catch (error) {
      const response = responseOf(error);
      if (!response) throw error;
      const { code } = Object(response.data) as { code?: unknown };
      if (isSignInCode(code)) onExpire();
      else readHeaders(response);
      return Promise.reject(isOwnWords(response) ? response.data : error);
    }
  };
}
