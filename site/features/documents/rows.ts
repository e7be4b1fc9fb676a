export type DocumentRow = {
  id: number;
  author: number;
  title: string;
  extension: string;
  path: string; // of a sent file; empty: written by code
  kilobytes: number;
  privacy: string;
  group: number;
  activity: number;
  folder: number;
  date: string;
};

declare module '../../core/types' {
  interface Tables {
    documents: DocumentRow;
  }
}
