/*
 * Describes a stored album and adds the albums table to the site's tables.
 */
import type { Audience } from '@/records/common';

export type AlbumRow = {
  id: number;
  title: string;
  author: number;
  group: number;
  privacy: Audience;
  parent: number;
  date: string;
};

declare module '../../core/types' {
  interface Tables {
    albums: AlbumRow;
  }
}
