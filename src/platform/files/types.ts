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
  move(from: string, to: string): Promise<void>; // replaces what is there
  remove(path: string): Promise<void>; // folders too; what is absent is no error
  toUri(path: string): string; // "file:///" + path: what pictures, players and web pages get
}
