import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { Audience } from '@/records/common';
import type { AlbumRecord, MediaRecord } from '@/records/media';
import { albums, photos } from '@/store/schemas';

export type NormalizedMedia = NormalizedSchema<{ photos?: Record<string, MediaRecord> }, number[]>;
export type NormalizedAlbums = NormalizedSchema<{ albums?: Record<string, AlbumRecord> }, number[]>;

export const normalizeMedia = (records: readonly MediaRecord[]) =>
  normalize(records, photos) as NormalizedMedia;
export const normalizeAlbums = (records: readonly AlbumRecord[]) =>
  normalize(records, albums) as NormalizedAlbums;

const ofIds = (ids: Iterable<Id> | null | undefined) => new Set([...(ids ?? [])].map(String));

/** Ids come as numbers from the site and as texts from selections. */
export const isAmong = (ids: Iterable<Id> | null | undefined) => {
  const texts = ofIds(ids);
  return ({ id }: { id: Id }) => texts.has(String(id));
};

/** Fields of a photo or video that a member changes, under the names that the site takes. */
export interface MediaUpdates {
  privacy?: Audience;
  content?: string;
  album_id?: number;
}
