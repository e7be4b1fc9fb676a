import { extensionOfType } from '@/common/files';
import { fileOf } from '@/kits/files/collage/attachments';
import type { MediaFileData, MediaMeta } from '@/records/media';
import type { ShownMedia } from '@/ui/modals/imageCollection';

const metaOf = ({ meta }: MediaFileData): MediaMeta => (meta && !Array.isArray(meta) ? meta : {});

const firstOf = (...texts: (string | undefined)[]) => texts.find(Boolean) ?? '';

/** The addresses of a photo, whichever list it comes from. */
export function photoPageOf(media: ShownMedia): { thumb: string; full: string } {
  const file = fileOf(media);
  return {
    thumb: firstOf(media.thumbnail, media.thumb, file.thumb),
    full: firstOf(file.media_theatre_popup, media.full, media.large, file.full, file.large),
  };
}

interface VideoPage {
  url: string;
  poster: string;
  isStream: boolean;
  isPlayable: boolean;
}

const streams = ['application/x-mpegurl', 'application/vnd.apple.mpegurl'];
const playable = ['video/mp4', 'video/ogg', 'video/mov', 'video/quicktime', ...streams];

/** Which kind of video it is, in small letters. */
export function mimeOf(media: ShownMedia): string {
  const file = fileOf(media);
  return firstOf(
    metaOf(file).mime_type,
    file.mime_type,
    media.mime_type,
    media.ext && `video/${media.ext}`,
  ).toLowerCase();
}

/** Addresses come encoded or as typed: only the latter still need it. */
export function encodedUrl(url: string): string {
  try {
    return decodeURI(url) === url ? encodeURI(url) : url;
  } catch {
    return encodeURI(url);
  }
}

/** What plays depends on the phone: an iPhone knows no WebM. */
export function videoPageOf(media: ShownMedia, os: 'android' | 'ios'): VideoPage {
  const file = fileOf(media);
  const url = firstOf(media.url, media.vid_ids_fake);
  const mime = mimeOf(media);
  const isStream = url.toLowerCase().includes('.m3u8') || streams.includes(mime);
  const isKnown = playable.includes(mime) || (mime === 'video/webm' && os === 'android');
  return {
    url,
    poster: firstOf(media.full, file.full),
    isStream,
    isPlayable: url !== '' && (isStream || isKnown),
  };
}

const endingOf = (file: string) => (file.includes('.') ? file.slice(file.lastIndexOf('.')) : '');

/** The name under which the member keeps the file: its title, with the ending of what is downloaded. */
export function fileNameOf(media: ShownMedia): string {
  const { title = '', type, attachment_data: data } = media;
  if (!data || typeof data !== 'object') return '';
  const meta = metaOf(data);
  if (type === 'video') {
    const kind = extensionOfType(meta.mime_type) ?? (meta.mime_type ?? '').replace('video/', '');
    return kind ? `${title}.${kind}` : title;
  }
  if (type !== 'photo') return '';
  const sizes = Object.values(meta.sizes ?? {});
  const file =
    sizes.length > 1
      ? sizes.map(size => size.file).find(name => typeof name === 'string')
      : firstOf(data.full, data.thumb, data.activity_thumb, meta.file);
  return `${title}${endingOf(file ?? '')}` || '.jpg';
}

export const isVideo = (media: ShownMedia, mediaType?: string): boolean =>
  (mediaType ?? media.type) === 'video';
