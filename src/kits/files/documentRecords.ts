import { normalize, type NormalizedSchema } from 'normalizr';

import type { Audience } from '@/records/common';
import type { DocumentRecord } from '@/records/media';
import { documents } from '@/store/schemas';

export type DocumentKind = DocumentRecord['type'];
export type NormalizedDocuments = NormalizedSchema<
  { document?: Record<string, DocumentRecord> },
  string[] // keys such as "d57" and "f12"
>;

export const normalizeDocuments = (records: readonly DocumentRecord[]) =>
  normalize(records, documents) as NormalizedDocuments;

/** Fields that a member changes, under the names that the site takes. */
export interface DocumentUpdates {
  title?: string;
  group_id?: number;
  folder_id?: number;
  parent?: number; // where a folder goes
  privacy?: Audience;
  content?: string; // the description
}
