import type { Audience } from '@/records/common';

export type DocumentRow = {
  id: number;
  author: number;
  title: string;
  extension: string;
  path: string; // of a sent file; empty: written by code
  kilobytes: number;
  privacy: Audience;
  group: number;
  activity: number;
  folder: number;
  date: string;
  changed?: string; // date
  description?: string;
  upload?: number; // the file's own id, where a member sent it
};

export type FolderRow = {
  id: number;
  author: number;
  title: string;
  privacy: Audience;
  group: number;
  parent: number;
  date: string;
  changed?: string; // date
};

declare module '../../core/types' {
  interface Tables {
    documents: DocumentRow;
    folders: FolderRow;
  }
}
