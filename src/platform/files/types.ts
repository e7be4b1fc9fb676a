// "file:///" + path: what pictures, players and web pages get
export interface Files {
  readonly documents: string;
  readonly cache: string;
  readonly publicDownloads: string | null; // absolute, without a slash at the end; the last: Android
  exists(path: string): Promise<boolean>; // a plain file
  size(path: string): Promise<number>;
  list(folder: string): Promise<string[]>;
  readText(path: string): Promise<string>;
  readBase64(path: string): Promise<string>;
  writeBase64(path: string, data: string): Promise<void>;
  move(from: string, to: string): Promise<void>;
  remove(path: string): Promise<void>; // move replaces; remove also takes folders, absent is no error
  toUri(path: string): string;
}
