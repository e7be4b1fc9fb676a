/*
 * Turns media and album records into the flat objects that the screens draw. Both builders work in
 * two steps: the outer call takes the context and prepares the date formatters once, and the
 * function it returns is mapped over the records. Ages are measured against the clock at the
 * moment of mapping, so a finished view model does not grow older by itself.
 */
import { durationToDaysHours, formatDate } from '@/common/dates';
import { parseIntSafe } from '@/common/records';
import { titleTrim } from '@/common/text';
import type { AlbumRecord, MediaFileData, MediaRecord } from '@/records/media';

type Language = { language?: string | null };

interface PhotoContext {
  config: Language;
  currentUser?: { id?: number } | null;
  group?: { is_admin?: unknown; is_mod?: unknown } | null;
}

/**
 * The length in meta wins. A missing key, undefined or null there falls back to the one beside it,
 * but an empty string counts as a value and stays.
 */
const lengthOf = ({ meta, length_formatted: beside }: MediaFileData): string | undefined =>
  (meta && 'length_formatted' in meta ? meta.length_formatted : undefined) ?? beside;

const sinceText = (date: string | undefined) =>
  date ? durationToDaysHours(Date.now() - new Date(date).getTime()) : '';

/** What a tile of the grids shows, and whether the member may do something with it. */
export function photoToViewModel({ config, currentUser, group }: PhotoContext) {
  const relative = formatDate(config.language);
  // The check for undefined in can_edit matters: without it a record with no user_id would equal a
  // missing currentUser, and anyone not logged in could edit it.
  return ({ id, type, privacy, attachment_id, attachment_data: photo = {}, ...record }: MediaRecord) => ({
    id,
    type,
    privacy,
    attachment_id,
    duration: lengthOf(photo),
    activityId: record.activity_id,
    albumId: record.album_id,
    photo,
    dateCreated: record.date_created ? relative(record.date_created) : '',
    dateCreatedLong: sinceText(record.date_created),
    actions: {},
    can_edit:
      (record.user_id !== undefined && record.user_id === currentUser?.id) ||
      Boolean(group?.is_admin || group?.is_mod),
  });
}

export type PhotoViewModel = ReturnType<ReturnType<typeof photoToViewModel>>;

export function albumToViewModel({ config: { language } }: { config: Language }) {
  const written = (pattern: string, isRaw = false) => formatDate(language, false, pattern, isRaw);
  // The names take their formatters by position, so a new pattern has to be added at the same
  // place on both sides.
  const [short, long, medium] = [written('ll'), written('DD MMMM YYYY', true), written('DD MMM YYYY', true)];
  return ({ id, title, privacy, media, date_created: date, ...record }: AlbumRecord) => ({
    id,
    title,
    privacy,
    userId: record.user_id,
    groupId: record.group_id,
    dateCreated: date ? short(date) : '',
    dateCreatedLong: sinceText(date),
    dateCreatedFormatted: date ? long(date) : '',
    dateCreatedFormattedShort: date ? medium(date) : '',
    photos: media?.medias ?? [],
    photoCount: media?.total_media ?? 0,
    videosCount: parseIntSafe(media?.total_video),
    author: {
      email: record.user_email,
      name: titleTrim(record.display_name),
      niceName: record.user_nicename,
    },
    actions: {},
  });
}
