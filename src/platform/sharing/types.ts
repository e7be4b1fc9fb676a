export interface Sharing {
  link(share: { title?: string; url: string }): Promise<void>; // closing the sheet is no error
  file(share: { title?: string; uri: string; saveToFiles?: boolean }): Promise<void>; // a path's uri or a data address
  open(path: string): Promise<void>;
  saveToPhotos(path: string, kind: 'image' | 'video'): Promise<void>;
  copy(text: string): void;
}
