/*
 * Turns the site's records of documents and media into the objects that views draw. Both
 * converters first spread what all files have in common from one helper and then add fields of
 * their own, so a field of the same name written after the spread would win. Embedded activities,
 * users and groups come as lists, of which the first entry is taken; where there is none, the
 * field is undefined.
 */
import { formatDate } from '@/common/dates';
import { i18n } from '@/config/languages/i18n';
import type { DocumentRecord, MediaRecord } from '@/records/media';

import { byRecord } from './byRecord';

/**
 * A missing or empty date gives an empty string and never reaches the formatter. The language is
 * read at each call, so an object made before a change of language keeps its old text.
 */
const writtenDate = (date: string | undefined) =>
  date ? formatDate(i18n.language, false, 'MMM DD, YYYY', true)(date) : '';

const ofAnyFile = (record: Partial<DocumentRecord> | Partial<MediaRecord>) => ({
  id: record.id,
  activityId: record.activity_id,
  title: record.title,
  description: record.description,
  displayName: record.display_name,
  privacy: record.privacy,
  visibility: record.visibility,
  groupId: record.group_id,
  groupName: record.group_name,
  userId: record.user_id,
  dateCreatedFormatted: writtenDate(record.date_created),
  userPermissions: record.user_permissions,
  activity: record._embedded?.activity?.[0],
  user: record._embedded?.user?.[0],
  group: record._embedded?.group?.[0],
});

/** A document or a folder. */
export const documentToViewModel = byRecord((document: Partial<DocumentRecord>) => ({
  ...ofAnyFile(document),
  size: document.size,
  extension_description: document.extension_description,
  parent: document.folder_id,
  count: document.count,
  filename: document.filename,
  extension: document.extension,
  type: document.type,
  dateModified: document.date_modified,
  downloadUrl: document.download_url,
  can_report: document.can_report,
  reported: document.reported,
  report_button_text: document.report_button_text,
  report_type: document.report_type,
  folderId: document.folder_id,
  groupStatus: document.group_status,
  svgIcon: document.svg_icon,
}));

export type DocumentViewModel = ReturnType<typeof documentToViewModel>;

/**
 * A photo's parent is its album, where a document's is its folder.
 */
export const photoToViewModel = byRecord((photo: Partial<MediaRecord>) => ({
  ...ofAnyFile(photo),
  type: photo.type,
  parent: photo.album_id,
}));

export type PhotoViewModel = ReturnType<typeof photoToViewModel>;
