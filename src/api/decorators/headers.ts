import type { HeaderValues, RequestDecorator } from '../request';
import { mayCarryToken } from '../token';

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

/** Adds the app's headers; the member's token among them only on the way to the site that gave it. */
export const buildHeaderDecorator =
  (getCustom: () => SiteHeaders): RequestDecorator =>
  next =>
  request => {
    const { headers, serverUrl } = getCustom();
    const { accessToken, ...others } = headers;
    const token = mayCarryToken(request.url, serverUrl) ? { accessToken } : {};
    return next({ ...request, headers: mergeHeaders(request.headers, others, token) });
  };

export const keepAliveDecorator: RequestDecorator = next => request =>
  next({ ...request, headers: { ...request.headers, 'keep-alive': true, Connection: 'keep-alive' } });
