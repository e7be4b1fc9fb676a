/*
 * Turns a place into what the view can show: text that scripts can be put into, a bare address, or
 * a file. An `html` source is framed at once; a `uri` is checked for refusal, then either handed
 * on as an address or fetched, as a get or, with `fields`, as a post. The answer's headers then
 * decide between page and file. The helpers for comparing sources and choosing headers keep no
 * state between calls.
 */
import { http, HttpError } from '../http';
import { sendable } from '../http/headers.web';
import type { FormBody, HttpResponse } from '../http/types';
import { isRefused } from '../links/schemes';
import type { HeaderRecord } from '../types';
import type { FormFields } from './bridge.web';
import { framePage } from './framePage.web';
import type { WebSource } from './types';

export type Place = WebSource & { fields?: FormFields; hasFiles?: boolean };

/** A page as text; a foreign page by its address, in which nothing can be injected; or a file to fetch. */
export type Shown =
  | { kind: 'page'; html: string; url: string }
  | { kind: 'address'; url: string }
  | { kind: 'file'; url: string };

export interface Loading {
  mark: string;
  before?: string;
  signal: AbortSignal;
}

export const urlOf = (source: WebSource): string =>
  'uri' in source ? source.uri : (source.baseUrl ?? 'about:blank');

/** Owners make the record anew each time they draw; the HTML in it can be long. */
export function isSameSource(one: WebSource, other: WebSource): boolean {
  if (one === other) return true;
  if ('html' in one) return 'html' in other && one.html === other.html && one.baseUrl === other.baseUrl;
  return 'uri' in other && one.uri === other.uri && isEqualRecord(one.headers, other.headers);
}
/**
 * Key order counts: the same headers in another order make another source. A missing record equals
 * an empty one.
 */
const isEqualRecord = (one: HeaderRecord = {}, other: HeaderRecord = {}) =>
  JSON.stringify(one) === JSON.stringify(other);

/** Headers belong to the site that they were given for, and to no other that its pages lead to. */
export function headersFor(url: string, source: WebSource): HeaderRecord | undefined {
  // Needs an absolute `url`, since `new URL` throws without a base; a relative source resolves
  // against the document.
  const isSameSite = 'uri' in source && new URL(url).origin === new URL(source.uri, document.baseURI).origin;
  return isSameSite ? source.headers : undefined;
}

async function post(
  { fields = [], hasFiles }: Place,
  send: (body: string | FormBody) => Promise<HttpResponse>,
) {
  if (!hasFiles)
    return send(String(new URLSearchParams(fields.map(([name, value]) => [name, String(value)]))));
  const addresses: string[] = [];
  const form = fields.map(([name, value]) => {
    if (typeof value === 'string') return { name, value };
    const uri = URL.createObjectURL(value);
    addresses.push(uri);
    return { name, file: { uri, name: value.name, type: value.type } };
  });
  try {
    // The await keeps `finally` back until the request has ended; without it the blob addresses
    // would be revoked while the body may still be read.
    return await send({ form });
  } finally {
    addresses.forEach(URL.revokeObjectURL);
  }
}

/**
 * By this image/svg+xml is text and application/pdf isn't.
 */
const isText = (type: string) => /^text\/|[/+](json|xml)\b/.test(type);
const asText = (data: unknown) => {
  const text = typeof data === 'string' ? data : JSON.stringify(data, null, 2);
  // `&` goes first, or the one in a new `&lt;` would be escaped again: `a<b` gives `a&lt;b`.
  return `<pre>${text.replace(/&/g, '&amp;').replace(/</g, '&lt;')}</pre>`;
};

export async function loadPage(place: Place, { mark, before, signal }: Loading): Promise<Shown> {
  if ('html' in place) {
    const { html, baseUrl } = place;
    return { kind: 'page', html: framePage({ html, baseUrl, mark, before }), url: urlOf(place) };
  }
  const { uri: url, headers, fields } = place;
  // Comes before the address case, which would otherwise hand a refused address to the view.
  if (isRefused(url))
    throw new HttpError('network', 'This kind of address is never opened', { method: 'get', url });
  if (!sendable(headers) && !fields) return { kind: 'address', url };

  // A form with files gets no type here: a multipart type has to name the boundary of its body.
  const type =
    fields && !place.hasFiles ? { 'Content-Type': 'application/x-www-form-urlencoded' } : undefined;
  const send = (body?: string | FormBody) =>
    http.send({
      method: fields ? 'post' : 'get',
      url,
      headers: { ...headers, ...type },
      body,
      signal,
      mayLeave: true,
    });
  const answer = await (fields ? post(place, send) : send()).catch((error: HttpError) => {
    if (error.response) return error.response; // a site's own page about what went wrong
    throw error;
  });
  const kind = answer.headers['content-type'] ?? 'text/html';
  const isAttached = /^attachment/i.test(answer.headers['content-disposition'] ?? '');
  if (isAttached || !isText(kind)) return { kind: 'file', url };
  const html = kind.includes('html') ? String(answer.data) : asText(answer.data);
  return { kind: 'page', html: framePage({ html, baseUrl: answer.url, mark, before }), url: answer.url };
}
