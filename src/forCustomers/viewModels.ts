import type { Id } from '@/common/records';
import type { AlbumRecord, MediaRecord } from '@/records/media';
import { photoToViewModel } from '@/store/viewModels/media';

/** For moving it: an album itself lies in its `parent`. */
export const photoToMoveViewModel = (photo: Partial<MediaRecord> & Pick<AlbumRecord, 'parent'>) => ({
  ...photoToViewModel(photo),
  parent: 'album_id' in photo ? photo.album_id : photo.parent,
});

/** What the comments of a lesson, topic or assignment need to know of it. */
export const commentsToViewModel = <R extends { id?: Id; title?: unknown }>(record: R) => ({
  ...record,
  id: String(record.id ?? ''),
  title: (record.title as { rendered?: string } | null | undefined)?.rendered ?? '',
});
