import type { FormBody, HttpRequest, HttpResponse } from '@/platform/http/types';

export type HttpMethod = HttpRequest['method'];

/** Values become text on the wire; null and undefined never travel. */
export type HeaderValues = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** A record goes out as JSON, a text as form text, a form as multipart. */
export type RequestBody = string | FormBody | object;

/** One request on its way through the decorators. */
export interface ApiRequest extends Pick<
  HttpRequest,
  'method' | 'url' | 'signal' | 'onUpload' | 'onDownload'
> {
  headers: HeaderValues;
  query?: object; // "get" only
  body?: RequestBody; // every other method
}

export interface ApiResponse<T = unknown> extends HttpResponse {
  data: T;
}

export type Handler = (request: ApiRequest) => Promise<ApiResponse>;

/** Takes the next step towards the site and gives the step to use in its place. */
export type RequestDecorator = (next: Handler) => Handler;

/** Gives nothing for a good answer, else what is wrong with it. */
export type Validator = (request: ApiRequest, response: ApiResponse) => string | undefined;

export function isForm(body: unknown): body is FormBody {
  return typeof body === 'object' && body !== null && 'form' in body && Array.isArray(body.form);
}
