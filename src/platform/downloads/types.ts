import type { HeaderRecord } from '../types';

export interface DownloadRequest {
  url: string;
  path: string;
  headers?(url: string): HeaderRecord; // asked again for each redirect
  resume?: boolean; // goes on with the partial file and leaves it there, at `path` + ".download"
  background?: boolean; // goes on while the app is in the background (iOS)
  onProgress?(received: number, total?: number): void; // at most 10 times
  onLife?(isFile: boolean): void; // whenever anything has come: of the file, or of what leads to it
}

export interface DownloadTask {
  readonly done: Promise<{ status: number; path: string; headers: Record<string, string> }>;
  cancel(): void;
}

export interface Downloads {
  start(request: DownloadRequest): DownloadTask;
}
