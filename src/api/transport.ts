import { http } from '@/platform/http';
import type { HttpRequest, HttpResponse } from '@/platform/http/types';

import { withQuery } from './query';
import type { ApiRequest } from './request';

/** Sees every exchange of the app's client, whatever becomes of it. `request` is one object in both calls. */
export interface HttpWatcher {
  sending(request: HttpRequest): void;
  ended(request: HttpRequest, response: HttpResponse | undefined): void; // none: no answer came
}

const watchers = new Set<HttpWatcher>();

/** For the developers' network log. */
export function watchHttp(watcher: HttpWatcher) {
  watchers.add(watcher);
  return () => {
    watchers.delete(watcher);
  };
}

function tell(report: (watcher: HttpWatcher) => void) {
  for (const watcher of watchers) {
    try {
      report(watcher);
    } catch {
      // A broken log must not cost the request.
    }
  }
}

export const responseOf = (error: unknown): HttpResponse | undefined =>
  (error as { response?: HttpResponse } | null | undefined)?.response;

/** The client that all requests share, also those outside the site's API. */
export async function sendHttp(request: HttpRequest): Promise<HttpResponse> {
  tell(watcher => watcher.sending(request));
  try {
    const response = await http.send(request);
    tell(watcher => watcher.ended(request, response));
    return response;
  } catch (error) {
    tell(watcher => watcher.ended(request, responseOf(error)));
    throw error;
  }
}

/** Since iOS 17 one bracket in a query makes the system encode all of it again, "%" too. Sites read both forms alike. */
const withoutBrackets = (url: string) =>
  url.replace(/\?.*/, query => query.replace(/[[\]]/g, encodeURIComponent));

export function toHttpRequest({ headers, query, body, ...request }: ApiRequest): HttpRequest {
  const sent: Record<string, string> = {};
  if (typeof body === 'string') sent['Content-Type'] = 'application/x-www-form-urlencoded';
  for (const [name, value] of Object.entries(headers)) {
    if (value === null || value === undefined) continue;
    if (/^content-type$/i.test(name)) delete sent['Content-Type'];
    sent[name] = String(value);
  }
  return { ...request, url: withoutBrackets(withQuery(request.url, query)), headers: sent, body };
}
