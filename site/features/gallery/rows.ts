export type AlbumRow = {
  id: number;
  title: string;
  author: number;
  group: number;
  privacy: string;
  parent: number;
  date: string;
};

declare module '../../core/types' {
  interface Tables {
    albums: AlbumRow;
  }
}
