export interface Files {
  readonly documents: string;
  readonly cache: string;
  readonly publicDownloads: string | null; // Android; like the others without a slash at the end
  exists(path: string): Promise<boolean>; // a plain file
  size(path: string): Promise<number>;
  list(folder: string): Promise<string[]>;
  readText(path: string): Promise<string>;
  readBase64(path: string): Promise<string>;
  writeBase64(path: string, data: string): Promise<void>;
  move(from: string, to: string): Promise<void>; // replaces a file that is there, never a folder
  remove(path: string): Promise<void>; // folders too; what is absent is no error
  /** iPhones: what can be fetched again must not fill the member's iCloud. To be said anew for each file. */
  leaveOutOfBackup(path: string): Promise<void>;
  announce(path: string, mimeType?: string): Promise<void>; // Android: in its list of downloads, with a notification
  toUri(path: string): string; // "file:///" + path: what pictures, players and web pages get
}
