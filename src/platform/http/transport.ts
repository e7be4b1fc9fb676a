import { HttpError } from './errors';
import type { FilePart, FormBody, HttpRequest, HttpResponse, Progress } from './types';

/** What the forms of the service differ in. */
export interface Kind {
  headers(headers: Readonly<Record<string, string>>): Record<string, string>;
  file(file: FilePart): Promise<Blob> | Blob | FilePart;
}

const isForm = (body: HttpRequest['body']): body is FormBody =>
  typeof body === 'object' && 'form' in body && Array.isArray(body.form);

async function toFormData({ form }: FormBody, kind: Kind): Promise<FormData> {
  const data = new FormData();
  for (const field of form) {
    if ('value' in field) data.append(field.name, field.value);
    else {
      const part = await kind.file(field.file);
      if (part instanceof Blob) data.append(field.name, part, field.file.name);
      else data.append(field.name, part as never); // the phones' form data takes the file's address
    }
  }
  return data;
}

function readHeaders(text: string): Record<string, string> {
  const lines = text
    .trim()
    .split(/[\r\n]+/)
    .filter(Boolean);
  return Object.fromEntries(
    lines.map(line => {
      const colon = line.indexOf(':');
      return [line.slice(0, colon).trim().toLowerCase(), line.slice(colon + 1).trim()];
    }),
  );
}

function readBody(text: string): unknown {
  if (text === '') return '';
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return text;
  }
}

const progressOf = ({ loaded, total, lengthComputable }: ProgressEvent): Progress => ({
  loaded,
  ...(lengthComputable && { total }),
});

/** One exchange by XMLHttpRequest, which both phones and browsers have with progress in both directions. */
export async function exchange(request: HttpRequest, kind: Kind): Promise<HttpResponse> {
  const { body, signal } = request;
  const canceled = () => new HttpError('canceled', 'canceled', request);
  if (signal?.aborted) throw canceled();
  const isForms = isForm(body);
  const payload = isForms
    ? await toFormData(body, kind)
    : typeof body === 'string' || body === undefined
      ? body
      : JSON.stringify(body);

  return new Promise((resolve, reject) => {
    const xhr = new XMLHttpRequest();
    xhr.open(request.method.toUpperCase(), request.url);
    xhr.withCredentials = false;
    xhr.timeout = request.timeout ?? 0;

    const headers = kind.headers(request.headers ?? {});
    const names = new Set(Object.keys(headers).map(name => name.toLowerCase()));
    if (typeof body === 'object' && !isForms && !names.has('content-type'))
      xhr.setRequestHeader('Content-Type', 'application/json');
    for (const [name, value] of Object.entries(headers))
      // The type of a form names its boundary, which only the sender knows.
      if (!(isForms && name.toLowerCase() === 'content-type')) xhr.setRequestHeader(name, value);

    const abort = () => xhr.abort();
    const settle = (work: () => void) => {
      signal?.removeEventListener('abort', abort);
      work();
    };
    signal?.addEventListener('abort', abort);
    if (request.onUpload) xhr.upload.onprogress = event => request.onUpload?.(progressOf(event));
    if (request.onDownload) xhr.onprogress = event => request.onDownload?.(progressOf(event));

    xhr.onload = () =>
      settle(() => {
        const response: HttpResponse = {
          status: xhr.status,
          headers: readHeaders(xhr.getAllResponseHeaders()),
          data: readBody(xhr.responseText),
          url: xhr.responseURL || request.url,
        };
        if (xhr.status >= 200 && xhr.status < 300) resolve(response);
        else
          reject(new HttpError('status', `Request failed with status code ${xhr.status}`, request, response));
      });
    xhr.onerror = () => settle(() => reject(new HttpError('network', 'Network Error', request)));
    xhr.ontimeout = () => settle(() => reject(new HttpError('timeout', 'Timeout', request)));
    xhr.onabort = () => settle(() => reject(canceled()));
    xhr.send(payload as XMLHttpRequestBodyInit | undefined);
  });
}
