import type { HeaderRecord } from '../types';
import { HttpError, type HttpFailure } from './errors';
import type { FilePart, FormBody, HttpRequest, HttpResponse, Progress } from './types';

/** What the forms of the service differ in. */
export interface Kind {
  headers(headers: HeaderRecord): HeaderRecord;
  file(file: FilePart): Promise<Blob> | FilePart;
}

type Payload = string | FormData | undefined;

const isForm = (body: HttpRequest['body']): body is FormBody =>
  typeof body === 'object' && 'form' in body && Array.isArray(body.form);

async function toFormData({ form }: FormBody, kind: Kind): Promise<FormData> {
  const data = new FormData();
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

async function toPayload(body: HttpRequest['body'], kind: Kind): Promise<Payload> {
  if (body === undefined || typeof body === 'string') return body;
  return isForm(body) ? toFormData(body, kind) : JSON.stringify(body);
}

function setHeaders(xhr: XMLHttpRequest, { headers = {}, body }: HttpRequest, kind: Kind) {
  const sent = Object.entries(kind.headers(headers));
  const isType = ([name]: readonly [string, string]) => name.toLowerCase() === 'content-type';
  if (typeof body === 'object' && !isForm(body) && !sent.some(isType))
    xhr.setRequestHeader('Content-Type', 'application/json');
  for (const [name, value] of sent)
    // The type of a form names its boundary, which only the sender knows.
    if (!isForm(body) || !isType([name, value])) xhr.setRequestHeader(name, value);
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

function readBody(text: string): unknown {
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return text;
  }
}

const progressOf = ({ loaded, total, lengthComputable }: ProgressEvent): Progress =>
  lengthComputable ? { loaded, total } : { loaded };

/** One exchange by XMLHttpRequest, which both phones and browsers have with progress in both directions. */
export async function exchange(request: HttpRequest, kind: Kind): Promise<HttpResponse> {
  const { body, signal, onUpload, onDownload } = request;
  const fail = (code: HttpFailure, message: string) => new HttpError(code, message, request);
  const canceled = () => fail('canceled', 'canceled');
  const payload = await toPayload(body, kind).catch((error: unknown) => {
    throw fail('network', `A file of the form can't be read: ${String(error)}`);
  });
  if (signal?.aborted) throw canceled();

  const xhr = new XMLHttpRequest();
  const abort = () => xhr.abort();
  signal?.addEventListener('abort', abort);
  try {
    return await new Promise<HttpResponse>((resolve, reject) => {
      xhr.onload = () => {
        const { status } = xhr;
        const response: HttpResponse = {
          status,
          headers: readHeaders(xhr.getAllResponseHeaders()),
          data: readBody(xhr.responseText),
          url: xhr.responseURL || request.url,
        };
        if (status >= 200 && status < 300) resolve(response);
        else reject(new HttpError('status', `Request failed with status code ${status}`, request, response));
      };
      xhr.onerror = () => reject(fail('network', 'Network Error'));
      xhr.ontimeout = () => reject(fail('timeout', `No answer within ${request.timeout} ms`));
      xhr.onabort = () => reject(canceled());
      if (onUpload) xhr.upload.onprogress = event => onUpload(progressOf(event));
      if (onDownload) xhr.onprogress = event => onDownload(progressOf(event));
      try {
        xhr.open(request.method.toUpperCase(), request.url);
        xhr.withCredentials = false;
        xhr.timeout = request.timeout ?? 0;
        setHeaders(xhr, request, kind);
        xhr.send(payload);
      } catch (error) {
        reject(fail('network', String(error))); // an address or a header that can't be sent
      }
    });
  } finally {
    signal?.removeEventListener('abort', abort);
  }
}
