import type { HeaderRecord } from '../types';

export interface FilePart {
  uri: string;
  name: string;
  type?: string;
  size?: number;
}

export type FormField = { name: string; value: string } | { name: string; file: FilePart };

/** A form as plain data: it can be read, added to and kept in the store. The order stays, names may repeat. */
export interface FormBody {
  readonly form: readonly FormField[];
}

export interface Progress {
  loaded: number;
  total?: number;
}

export interface HttpRequest {
  method: 'get' | 'post' | 'put' | 'patch' | 'delete';
  url: string;
  headers?: HeaderRecord;
  body?: string | FormBody | object; // an object goes out as JSON, also with "delete"
  timeout?: number; // ms without a sign of life; else a minute
  signal?: AbortSignal;
  mayLeave?: boolean; // a redirect may lead it to another host, without the member's token
  onUpload?(progress: Progress): void;
  onDownload?(progress: Progress): void;
}

export interface HttpResponse {
  status: number;
  headers: Record<string, string>; // lower-case names
  data: unknown; // parsed when it is JSON, else the text
  url: string;
}

/**
 * Adds no cookie of its own. What carries the member's token is answered by its own host, never by a phone's cache, or fails
 * with code "network": another host is no part of the site. A status outside 200 to 299 rejects with code "status" and the
 * response; the other codes are "network", "timeout" and "canceled".
 */
export interface Http {
  send(request: HttpRequest): Promise<HttpResponse>;
}
