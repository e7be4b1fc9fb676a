import { blobOfUri, isFileUri } from '../files/blobs.web';
import { observe } from '../testing/observe';
import { HttpError } from './errors';
import { sendable } from './headers.web';
import { homeFetch } from './homeFetch.web';
import { withLimit } from './limit';
import { accept, carriesToken, exchange, headersOf, type Kind, readBody, toPayload } from './transport';
import type { Http, HttpRequest, HttpResponse } from './types';

const browser: Kind = {
  headers: headers => sendable(headers) ?? {},
  async file({ uri, type }) {
    const blob = isFileUri(uri) ? await blobOfUri(uri) : await (await fetch(uri)).blob();
    return type && blob.type !== type ? new Blob([blob], { type }) : blob;
  },
  form: () => new FormData(),
};

/**
 * Unlike the usual exchange it can keep the member's token from following a redirect, but tells of an upload only that
 * it is done.
 */
async function exchangeAtHome(request: HttpRequest): Promise<HttpResponse> {
  const { method, url, signal } = request;
  const body = await toPayload(request, browser);
  const headers = Object.fromEntries(headersOf(request, browser));
  const send = () =>
    method === 'get'
      ? homeFetch(url, headers, signal)
      : fetch(url, {
          method: method.toUpperCase(),
          headers,
          body,
          signal,
          credentials: 'omit',
          redirect: 'error',
        });
  const read = async (): Promise<HttpResponse> => {
    const answer = await send();
    request.onUpload?.({ loaded: 1, total: 1 });
    const data = readBody(await answer.text());
    return {
      status: answer.status,
      headers: Object.fromEntries(answer.headers),
      data,
      url: answer.url || url,
    };
  };
  const response = await read().catch((error: unknown) => {
    throw signal?.aborted
      ? new HttpError('canceled', 'canceled', request)
      : new HttpError('network', String(error), request);
  });
  return accept(request, response);
}

/** The window of unit tests can't fetch: there the usual exchange does. */
function send(request: HttpRequest, onLife: () => void): Promise<HttpResponse> {
  // Pages answer a form with a redirect to the next page, which only the usual exchange follows.
  const isForm = request.mayLeave && request.method === 'post';
  return carriesToken(request) && !request.onDownload && !isForm && typeof Response === 'function'
    ? exchangeAtHome(request)
    : exchange(request, browser, onLife);
}

export { HttpError } from './errors';
export const http: Http = observe('http', { send: withLimit(send, { uploadsTell: false }) }, { send: true });
