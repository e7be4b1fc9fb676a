import type { DocumentRecord } from '@/api/records/media';

import type { Ask } from '../../core/types';
import { attachmentIdOf } from '../../core/uploads';
import { isStaff } from '../members/rules';
import { reportFlags } from '../moderation/rules';
import type { DocumentRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    document(row: DocumentRow, ask: Ask): DocumentRecord;
  }
}

const kinds: Record<string, string> = {
  pdf: 'PDF document',
  docx: 'Word document',
  xlsx: 'Spreadsheet',
  csv: 'Table',
  txt: 'Text',
  zip: 'Archive',
  mp3: 'Audio',
};

export function document(row: DocumentRow, ask: Ask): DocumentRecord {
  const { site, me } = ask;
  const filename = `${row.title}.${row.extension}`;
  const isPrivate = row.group !== 0 && site.db.groups.get(row.group)?.status !== 'public';
  const uploads = `${site.url}/wp-content/uploads${isPrivate ? '/members-only' : ''}`;
  const url = row.path
    ? `${site.url}${row.path}`
    : row.extension === 'mp3'
      ? `${uploads}/track/bells.mp3`
      : `${uploads}/file/${encodeURIComponent(filename)}`;
  const isOwn = me?.id === row.author;
  return {
    id: row.id,
    type: 'document',
    folder_id: row.folder,
    title: row.title,
    filename,
    extension: row.extension,
    extension_description: kinds[row.extension] ?? 'File',
    size: row.kilobytes < 1024 ? `${row.kilobytes} KB` : `${(row.kilobytes / 1024).toFixed(1)} MB`,
    svg_icon: `${site.url}/wp-content/uploads/icon/document.svg`,
    download_url: url,
    url,
    privacy: row.privacy,
    user_id: row.author,
    display_name: site.db.members.get(row.author)?.name ?? '',
    group_id: row.group,
    group_name: site.db.groups.get(row.group)?.name ?? '',
    date_created: row.date,
    date_modified: row.date,
    activity_id: row.activity,
    attachment_id: attachmentIdOf(row),
    user_permissions: {
      download: me !== undefined,
      copy_download_link: me !== undefined,
      rename: isOwn,
      move: isOwn,
      delete: isOwn || isStaff(me),
      edit_description: isOwn,
      edit_privacy: 0,
      edit_post_privacy: row.activity,
    },
    ...reportFlags(ask, 'document', row.id, row.author),
  };
}
