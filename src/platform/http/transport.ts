import type { HeaderRecord } from '../types';
import { HttpError, type HttpFailure } from './errors';
import { isAtHome } from './places';
import type { FilePart, FormBody, HttpRequest, HttpResponse, Progress } from './types';

/** What the forms of the service differ in. */
export interface Kind {
  headers(headers: HeaderRecord): HeaderRecord;
  file(file: FilePart): Promise<Blob> | FilePart;
  form(): FormData;
}

type Payload = string | FormData | undefined;

export const isForm = (body: HttpRequest['body']): body is FormBody =>
  typeof body === 'object' && 'form' in body && Array.isArray(body.form);

async function toFormData({ form }: FormBody, kind: Kind): Promise<FormData> {
  const data = kind.form();
  for (const field of form) {
    if ('value' in field) {
      data.append(field.name, field.value);
      continue;
    }
    const part = await kind.file(field.file);
    if (part instanceof Blob) data.append(field.name, part, field.file.name);
    else data.append(field.name, part as never); // the phones' form data takes the file's address
  }
  return data;
}

export async function toPayload(request: HttpRequest, kind: Kind): Promise<Payload> {
  const { body } = request;
  if (body === undefined || typeof body === 'string') return body;
  if (!isForm(body)) return JSON.stringify(body);
  return toFormData(body, kind).catch((error: unknown) => {
    throw new HttpError('network', `A file of the form can't be read: ${String(error)}`, request);
  });
}

export function headersOf({ headers = {}, body }: HttpRequest, kind: Kind): [name: string, value: string][] {
  const sent = Object.entries(kind.headers(headers));
  const isType = ([name]: readonly [string, string]) => name.toLowerCase() === 'content-type';
  // The type of a form names its boundary, which only the sender knows.
  if (isForm(body)) return sent.filter(header => !isType(header));
  return typeof body === 'object' && !sent.some(isType)
    ? [...sent, ['Content-Type', 'application/json']]
    : sent;
}

export const carriesToken = ({ headers = {} }: Pick<HttpRequest, 'headers'>): boolean =>
  Object.keys(headers).some(name => name.toLowerCase() === 'accesstoken');

/**
 * Phones keep answers by their address alone, and some hosts let those for guests be kept: what is asked in a member's
 * name passes their cache by.
 */
export const pastCache = (headers: HeaderRecord): HeaderRecord =>
  carriesToken({ headers }) ? { 'Cache-Control': 'no-cache, no-store', ...headers } : { ...headers };

/** The answer, when it is a good one. */
export function accept(request: HttpRequest, response: HttpResponse): HttpResponse {
  const { status, url } = response;
  if (carriesToken(request) && !request.mayLeave && !isAtHome(url, request.url))
    throw new HttpError('network', 'The site leads elsewhere', request);
  if (status >= 200 && status < 300) return response;
  throw new HttpError('status', `Request failed with status code ${status}`, request, response);
}

function readHeaders(text: string): Record<string, string> {
  const lines = text.split(/[\r\n]+/).filter(line => line.includes(':'));
  return Object.fromEntries(
    lines.map(line => {
      const colon = line.indexOf(':');
      return [line.slice(0, colon).trim().toLowerCase(), line.slice(colon + 1).trim()];
    }),
  );
}

/** Where a site shows the notices of its PHP, they stand before the answer. */
function readBehindNotices(text: string): unknown {
  const begins = /[}\]]\s*$/.test(text.slice(-9)) ? text.matchAll(/(?<=[\n>]\s*)[{[]/g) : [];
  for (const { index } of begins)
    try {
      return JSON.parse(text.slice(index)) as unknown;
    } catch {
      // A bracket of the notice's own.
    }
  return text;
}

export function readBody(answer: string): unknown {
  const text = answer.replace(/^\uFEFF+/, ''); // each PHP file that was saved with a byte order mark prints one
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return readBehindNotices(text);
  }
}

const progressOf = ({ loaded, total, lengthComputable }: ProgressEvent): Progress =>
  lengthComputable ? { loaded, total } : { loaded };

/** One exchange by XMLHttpRequest, which both phones and browsers have with progress in both directions. */
export async function exchange(request: HttpRequest, kind: Kind, onLife: () => void): Promise<HttpResponse> {
  const { signal, onUpload, onDownload } = request;
  const fail = (code: HttpFailure, message: string) => new HttpError(code, message, request);
  const canceled = () => fail('canceled', 'canceled');
  const payload = await toPayload(request, kind);
  if (signal?.aborted) throw canceled();

  const xhr = new XMLHttpRequest();
  const abort = () => xhr.abort();
  signal?.addEventListener('abort', abort);
  try {
    const response = await new Promise<HttpResponse>((resolve, reject) => {
      xhr.onload = () =>
        resolve({
          status: xhr.status,
          headers: readHeaders(xhr.getAllResponseHeaders()),
          data: readBody(xhr.responseText),
          url: xhr.responseURL || request.url,
        });
      xhr.onerror = () => reject(fail('network', 'Network Error'));
      xhr.ontimeout = () => reject(fail('timeout', 'The system has given up')); // iPhones, after a silent minute
      xhr.onabort = () => reject(canceled());
      if (onUpload) xhr.upload.onprogress = event => onUpload(progressOf(event));
      xhr.onprogress = event => {
        onLife();
        onDownload?.(progressOf(event));
      };
      try {
        xhr.open(request.method.toUpperCase(), request.url);
        xhr.withCredentials = false;
        for (const [name, value] of headersOf(request, kind)) xhr.setRequestHeader(name, value);
        xhr.send(payload);
      } catch (error) {
        reject(fail('network', String(error))); // an address or a header that can't be sent
      }
    });
    return accept(request, response);
  } finally {
    signal?.removeEventListener('abort', abort);
  }
}
