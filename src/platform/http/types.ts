import type { HeaderRecord } from '../types';

export interface FilePart {
  uri: string;
  name: string;
  type?: string;
  size?: number;
}

export type FormField = { name: string; value: string } | { name: string; file: FilePart };

// plain data: readable, appendable, may lie in the store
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
  body?: string | FormBody | object; // object: sent as JSON; also with "delete"
  timeout?: number;
  signal?: AbortSignal;
  onUpload?(progress: Progress): void;
  onDownload?(progress: Progress): void;
}

// lower-case names; data parsed when it is JSON
export interface HttpResponse {
  status: number;
  headers: Record<string, string>;
  data: unknown;
  url: string;
}

export interface Http {
  send(request: HttpRequest): Promise<HttpResponse>;
}
