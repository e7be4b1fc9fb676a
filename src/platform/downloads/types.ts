import type { HeaderRecord } from '../types';

// at most 10 times
export interface DownloadRequest {
  url: string;
  path: string;
  headers?(url: string): HeaderRecord; // asked again for each redirect
  resume?: boolean;
  background?: boolean;
  notification?: string; // title: Android's own download manager shows it
  onProgress?(received: number, total?: number): void;
}

export interface DownloadTask {
  readonly done: Promise<{ status: number; path: string; headers: Record<string, string> }>;
  cancel(): void;
}

export interface Downloads {
  start(request: DownloadRequest): DownloadTask;
}
