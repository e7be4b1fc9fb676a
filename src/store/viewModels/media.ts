import { formatDate } from '@/common/dates';
import { i18n } from '@/config/languages/i18n';
import type { DocumentRecord, MediaRecord } from '@/records/media';

import { byRecord } from './byRecord';

const writtenDate = (date: string | undefined) =>
  date ? formatDate(i18n.language, false, 'MMM DD, YYYY', true)(date) : '';

/** A document or a folder. */
export const documentToViewModel = byRecord((document: Partial<DocumentRecord>) => ({
  id: document.id,
  activityId: document.activity_id,
  size: document.size,
  extension_description: document.extension_description,
  parent: document.folder_id,
  count: document.count,
  title: document.title,
  filename: document.filename,
  extension: document.extension,
  description: document.description,
  type: document.type,
  dateModified: document.date_modified,
  displayName: document.display_name,
  downloadUrl: document.download_url,
  privacy: document.privacy,
  can_report: document.can_report,
  reported: document.reported,
  report_button_text: document.report_button_text,
  report_type: document.report_type,
  visibility: document.visibility,
  groupId: document.group_id,
  folderId: document.folder_id,
  groupName: document.group_name,
  groupStatus: document.group_status,
  userId: document.user_id,
  svgIcon: document.svg_icon,
  dateCreatedFormatted: writtenDate(document.date_created),
  userPermissions: document.user_permissions,
  activity: document._embedded?.activity?.[0],
  user: document._embedded?.user?.[0],
  group: document._embedded?.group?.[0],
}));

export type DocumentViewModel = ReturnType<typeof documentToViewModel>;

export const photoToViewModel = byRecord((photo: Partial<MediaRecord>) => ({
  activityId: photo.activity_id,
  type: photo.type,
  id: photo.id,
  parent: photo.album_id,
  title: photo.title,
  description: photo.description,
  displayName: photo.display_name,
  privacy: photo.privacy,
  visibility: photo.visibility,
  groupId: photo.group_id,
  groupName: photo.group_name,
  userId: photo.user_id,
  dateCreatedFormatted: writtenDate(photo.date_created),
  userPermissions: photo.user_permissions,
  activity: photo._embedded?.activity?.[0],
  user: photo._embedded?.user?.[0],
  group: photo._embedded?.group?.[0],
}));

export type PhotoViewModel = ReturnType<typeof photoToViewModel>;
