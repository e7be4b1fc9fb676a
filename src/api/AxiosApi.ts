import { ofThisSession } from '@/api/session';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { FormBody, HttpRequest } from '@/platform/http/types';
import type { BatchRequestBody } from '@/records/common';

import { isBatch, readBatch } from './batch';
import { type Cancelable, toCancelable } from './cancelable';
import { type ClientMethods, withMethods } from './clientMethods';
import { buildUrl } from './headers';
import {
  type ApiRequest,
  type ApiResponse,
  type Handler,
  type HeaderValues,
  type HttpMethod,
  type RequestBody,
  type RequestDecorator,
  type Validator,
  isForm,
} from './request';
import { readSiteClock } from './siteClock';
import { toSiteScheme } from './token';
import { sendHttp, toHttpRequest } from './transport';

type OnProgress = HttpRequest['onUpload'];
type SignedArguments = [
  accessToken?: string | null,
  appId?: string | null,
  appVersion?: string | null,
  validator?: Validator,
  headers?: HeaderValues,
];

/**
 * The client of one site. A call that fails rejects with the site's own error record, with the text of a
 * validator, or, when no answer came, with the transport's error.
 */
export class RestClient {
  readonly serverUrl_: string;
  readonly decorators: RequestDecorator[] = [];

  constructor(serverUrl: string) {
    this.serverUrl_ = serverUrl;
  }

  /** The last one added is the outermost: it sees a request first and its outcome last. */
  addRequestDecorator(decorator: RequestDecorator): void {
    this.decorators.push(decorator);
  }

  // Async, so that a decorator that throws makes the request fail instead of its caller.
  async decorateRequest(request: ApiRequest, transport: Handler): Promise<ApiResponse> {
    return this.decorators.reduce((next, decorate) => decorate(next), transport)(request);
  }

  request(
    method: HttpMethod,
    path: string,
    data: RequestBody = {},
    signal?: AbortSignal,
    validator?: Validator,
    headers: HeaderValues = {},
    isAbsolute = false,
    onUpload?: OnProgress,
    onDownload?: OnProgress,
    onLeave?: () => void,
  ): Promise<ApiResponse> {
    const request: ApiRequest = {
      method,
      url: isAbsolute ? toSiteScheme(path, this.serverUrl_) : buildUrl(this.serverUrl_, path),
      headers,
      signal,
      onUpload,
      onDownload,
      ...(method === 'get' ? { query: uncached(data as object) } : { body: data }),
    };
    return this.decorateRequest(request, async decorated => {
      onLeave?.();
      const answer = sendHttp(toHttpRequest(decorated));
      // Innermost, so that the counts in a former member's answers are dropped with them. Renewed tokens outlive
      // a look through another member's eyes: many sites take the old ones only once.
      const response = await (path.endsWith('/jwt/access-token') ? answer : ofThisSession(answer));
      if (isBatch(path)) readBatch(data as BatchRequestBody, response.data);
      readSiteClock(response.headers);
      const complaint = validator?.(request, response);
      return complaint ? Promise.reject(complaint) : response;
    });
  }

  requestGet(
    path: string,
    query: RequestBody | undefined,
    signal: AbortSignal | undefined,
    ...[accessToken, appId, appVersion, validator]: SignedArguments
  ): Promise<ApiResponse> {
    return this.request('get', path, query, signal, validator, {
      accessToken,
      appid: appId,
      appversion: appVersion,
    });
  }

  requestPost(
    path: string,
    body: RequestBody | undefined,
    signal: AbortSignal | undefined,
    ...[accessToken, appId, appVersion, validator, headers]: SignedArguments
  ): Promise<ApiResponse> {
    const data = typeof body === 'string' || isForm(body) ? body : { ...body, app_id: appId };
    return this.request('post', path, data, signal, validator, {
      ...headers,
      accessToken,
      appid: appId,
      appversion: appVersion,
    });
  }

  requestPostMultipart(
    path: string,
    form: FormBody,
    signal?: AbortSignal,
    validator?: Validator,
    onUpload?: OnProgress,
  ): Promise<ApiResponse> {
    return this.request('post', path, form, signal, validator, {}, false, onUpload);
  }

  /** For callers that work out their own path, or with `isAbsolute` a whole address. */
  customRequest<T = unknown>(
    path: string,
    method: HttpMethod,
    data?: RequestBody,
    validator?: Validator,
    headers?: HeaderValues,
    isAbsolute?: boolean,
  ): Cancelable<ApiResponse<T>> {
    const source = new AbortController();
    const response = this.request(method, path, data, source.signal, validator, headers, isAbsolute);
    return toCancelable(() => source.abort(), response as Promise<ApiResponse<T>>);
  }
}

/** With the hook on, no two GET requests look alike to a cache on the way. */
const uncached = (query: object) =>
  getExternalCodeSetup().axiosApi.isClearCacheEnabled ? { ...query, clearCache: Date.now() } : query;

export type AxiosApi = RestClient & ClientMethods;
export const AxiosApi = withMethods(RestClient);
