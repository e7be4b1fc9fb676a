/*
 * Turns live attachments into the shape of stored records, so that both can be handled alike.
 */
import type { LiveDocumentRecord, LiveMediaRecord } from '@/records/live';
import type { DocumentRecord, MediaRecord } from '@/records/media';

/** Live messages have a form of their own for what is attached to them. */
export function toMediaRecord(item: MediaRecord | LiveMediaRecord): MediaRecord {
  // A record with `attachment_data`, or without both live fields, is returned as the same object.
  if (!('thumbnail' in item || 'privacy' in item) || 'attachment_data' in item) return item as MediaRecord;
  const { id, title, full, thumbnail = full, meta, width, height } = item as LiveMediaRecord;
  const file = { full: thumbnail, thumb: thumbnail, meta: meta ?? { width, height } };
  return { id: Number(id), attachment_id: Number(id), title, url: full, attachment_data: file };
}

export function toDocumentRecord(item: DocumentRecord | LiveDocumentRecord): DocumentRecord {
  const { title } = item;
  // A `filename` of the item's own wins over the title; `type` is always overwritten.
  return { filename: title, ...item, id: Number(item.id), type: 'document' } as DocumentRecord;
}
