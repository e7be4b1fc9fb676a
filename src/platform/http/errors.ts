import { PlatformError } from '../errors';
import type { HttpRequest, HttpResponse } from './types';

export type HttpFailure = 'status' | 'network' | 'timeout' | 'canceled';

/** `response` is there when one came. `request` holds the headers: never store or report the error itself. */
export class HttpError extends PlatformError {
  readonly request: HttpRequest;
  readonly response?: HttpResponse;

  constructor(code: HttpFailure, message: string, request: HttpRequest, response?: HttpResponse) {
    super(code, message);
    this.name = 'HttpError';
    this.request = request;
    this.response = response;
  }
}
