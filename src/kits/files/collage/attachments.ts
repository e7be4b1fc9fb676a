import type { Size } from '@/platform/types';
import type { MediaFileData } from '@/records/media';
import type { ShownMedia } from '@/ui/modals/imageCollection';

export const fileOf = ({ attachment_data: data }: ShownMedia): MediaFileData =>
  typeof data === 'object' ? data : {};

export const thumbnailOf = (media: ShownMedia): string =>
  media.thumbnail || media.thumb || fileOf(media).thumb || '';

export function pictureOf(media: ShownMedia): string {
  const { large, full } = fileOf(media);
  return media.large || media.full || large || full || media.download_url || '';
}

/** Tells how high the only photo stands. */
export function sizingPictureOf(media: ShownMedia): string {
  const { media_theatre_popup: shown, large, full } = fileOf(media);
  return shown || media.large || large || full || '';
}

/** A single photo shows whole: as large as it is, up to a square of the given side. */
export function lonePictureHeight({ width, height }: Size, side: number): number | undefined {
  if (!width || !height) return undefined;
  return height > width ? Math.min(height, side) : (Math.min(width, side) * height) / width;
}
