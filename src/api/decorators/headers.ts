import { ofThisSession } from '@/api/session';

import type { ApiRequest, ApiResponse, HeaderValues, RequestDecorator } from '../request';
import { mayCarryToken } from '../token';
import { isSignInCode } from './signIn';

/** The filled headers of all records; of two with the same name, whatever its letter case, the later wins. */
export function mergeHeaders(...records: readonly HeaderValues[]): HeaderValues {
  const merged = new Map<string, [name: string, value: HeaderValues[string]]>();
  for (const [name, value] of records.flatMap(record => Object.entries(record))) {
    if (value) merged.set(name.toLowerCase(), [name, value]);
  }
  return Object.fromEntries(merged.values());
}

export interface SiteHeaders {
  headers: HeaderValues;
  serverUrl: string | null | undefined; // of the site that gave the token among them
}

/** How the member's access token is kept good. */
export interface TokenRenewal {
  due(): Promise<unknown> | undefined; // nothing while the token is good
  underWay(): Promise<unknown> | undefined;
}

/** These begin, renew and end the session themselves. */
const isAboutSession = ({ url }: ApiRequest) => /\/jwt\/(?:login|logout|access-token)$/.test(url);

export const isReading = ({ method, url }: ApiRequest) => method === 'get' || url.endsWith('/v1/batch');

/** Whether the site has taken the member for a guest. */
const asGuest = (answer: Promise<ApiResponse>, request: ApiRequest) =>
  answer.then(
    ({ headers }) => isReading(request) && headers['fxapp-logged-in'] === 'no',
    (error: unknown) => isSignInCode((Object(error) as { code?: unknown }).code),
  );

/**
 * Adds the app's headers; the member's token among them only on the way to the site that gave it. What a member asks
 * for is never answered as a guest's only because the token has run out.
 */
export const buildHeaderDecorator =
  (getCustom: () => SiteHeaders, getRenewal: () => TokenRenewal | null | undefined): RequestDecorator =>
  next =>
  async request => {
    const tokenOfNow = () => {
      const { headers, serverUrl } = getCustom();
      return mayCarryToken(request.url, serverUrl) ? headers.accessToken : undefined;
    };
    const send = (accessToken: HeaderValues[string]) => {
      const { accessToken: _token, ...others } = getCustom().headers;
      return next({ ...request, headers: mergeHeaders(request.headers, others, { accessToken }) });
    };
    if (!tokenOfNow() || isAboutSession(request)) return send(tokenOfNow());
    const due = getRenewal()?.due();
    if (due) await ofThisSession(due);
    const token = tokenOfNow();
    const answer = send(token);
    if (!token || !(await asGuest(answer, request))) return answer;
    // By the site's clock it ran out earlier than by the phone's, and its answer has started a renewal.
    const underWay = getRenewal()?.underWay();
    if (underWay) await ofThisSession(underWay);
    return tokenOfNow() === token ? answer : send(tokenOfNow());
  };

export const keepAliveDecorator: RequestDecorator = next => request =>
  next({ ...request, headers: { ...request.headers, 'keep-alive': true, Connection: 'keep-alive' } });
