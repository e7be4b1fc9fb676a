/*
 * Turns document and folder rows into the records that clients get. Both presenters share
 * belongings for author, group, dates and privacy, and add their own permissions, which depend on
 * who is asking. For a document, addressOf also picks a download address that the routes for
 * uploaded and drawn files can answer.
 */
import type { DocumentRecord } from '@/records/media';

import type { Ask } from '../../core/types';
import { attachmentIdOf } from '../../core/uploads';
import { reworded } from '../../core/wording';
import { reportFlags } from '../moderation/rules';
import type { DocumentRow, FolderRow } from './rows';
import { maySeeDocument, mayChange } from './rules';

/**
 * Adds both presenters to the shared interface by declaration merging, so that calls such as
 * site.show.folder are typed wherever they are made.
 */
declare module '../../core/types' {
  interface Presenters {
    document(row: DocumentRow, ask: Ask): DocumentRecord;
    folder(row: FolderRow, ask: Ask): DocumentRecord;
  }
}

const kinds: Record<string, string> = {
  pdf: 'PDF document',
  doc: 'Word document',
  docx: 'Word document',
  rtf: 'Text',
  xls: 'Spreadsheet',
  xlsx: 'Spreadsheet',
  ppt: 'Presentation',
  pptx: 'Presentation',
  jpg: 'Picture',
  jpeg: 'Picture',
  png: 'Picture',
  gif: 'Picture',
  csv: 'Table',
  txt: 'Text',
  zip: 'Archive',
  mp3: 'Audio',
};

/**
 * A row that was never changed reports its creation date as the date of change. Author and group
 * are embedded only when the request asks for it, and the group is shown with embed off so that it
 * embeds nothing further. A missing member or group yields an empty name.
 */
function belongings(ask: Ask, { author, group, date, changed, privacy }: DocumentRow | FolderRow) {
  const { site } = ask;
  const user = site.db.members.get(author);
  const owner = site.db.groups.get(group);
  return {
    privacy,
    user_id: author,
    display_name: user?.name ?? '',
    group_id: group,
    group_name: owner?.name ?? '',
    date_created: date,
    date_modified: changed ?? date,
    ...(ask.embed && {
      _embedded: {
        ...(user && { user: [site.show.member(user, ask)] }),
        ...(owner && { group: [site.show.group(owner, { ...ask, embed: false })] }),
      },
    }),
  };
}

function addressOf({ site }: Ask, row: DocumentRow, filename: string): string {
  // A row with a path of its own is served from there; the rest of this method makes an address
  // from title and extension.
  if (row.path) return `${site.url}${row.path}`;
  // A group that can't be found counts as private too, because undefined differs from public.
  const isPrivate = row.group !== 0 && site.db.groups.get(row.group)?.status !== 'public';
  const uploads = `${site.url}/wp-content/uploads${isPrivate ? '/members-only' : ''}`;
  if (row.extension === 'mp3') return `${uploads}/track/bells.mp3`;
  // The size belongs to the address: the photo route reads the name and 1200x900 back out of it.
  // Slashes become hyphens, since the file must stay a single path segment; Moorings 2025/26.xls,
  // at the end of this method, becomes Moorings%202025-26.xls.
  if (['jpg', 'jpeg', 'png'].includes(row.extension))
    return `${uploads}/photo/${encodeURIComponent(row.title.replaceAll('/', '-'))}-1200x900.jpg`;
  if (row.extension === 'gif') return `${uploads}/gif/${encodeURIComponent(row.title)}.gif`;
  return `${uploads}/file/${encodeURIComponent(filename.replaceAll('/', '-'))}`;
}

export function document(row: DocumentRow, ask: Ask): DocumentRecord {
  const { me } = ask;
  const filename = `${row.title}.${row.extension}`;
  const url = addressOf(ask, row, filename);
  const isOwn = me?.id === row.author;
  const isChangeable = me !== undefined && mayChange(ask, row);
  // Sizes below 1024 stay in KB, and 1536 becomes 1.5 MB. Renaming, moving and deleting follow
  // mayChange, but description and privacy are for the author alone. A document in a post outside
  // groups has no privacy switch of its own; the id of that post is given instead.
  return {
    id: row.id,
    type: 'document',
    folder_id: row.folder,
    title: row.title,
    filename,
    extension: row.extension,
    extension_description: kinds[row.extension] ?? 'File',
    size: row.kilobytes < 1024 ? `${row.kilobytes} KB` : `${(row.kilobytes / 1024).toFixed(1)} MB`,
    description: row.description ?? '',
    download_url: url,
    url,
    activity_id: row.activity,
    attachment_id: attachmentIdOf(row),
    ...belongings(ask, row),
    user_permissions: {
      download: me !== undefined,
      copy_download_link: me !== undefined,
      rename: isChangeable,
      move: isChangeable,
      delete: isChangeable,
      edit_description: isOwn,
      edit_privacy: isOwn && !row.activity && !row.group ? 1 : 0,
      ...(isOwn && row.activity && !row.group && { edit_post_privacy: row.activity }),
    },
    ...reportFlags(ask, 'document', row.id, row.author),
  };
}

/**
 * The count covers only documents directly inside that the asker may see, so two members can get
 * different numbers for one folder.
 */
export function folder(row: FolderRow, ask: Ask): DocumentRecord {
  const { site, me } = ask;
  const isChangeable = me !== undefined && mayChange(ask, row);
  return {
    id: row.id,
    type: 'folder',
    folder_id: row.parent,
    title: reworded(row.title),
    extension: '',
    count: site.db.documents.by('folder', row.id).filter(maySeeDocument(ask)).length,
    download_url: `${site.url}/wp-content/uploads/folder/${row.id}`,
    ...belongings(ask, row),
    user_permissions: {
      download: me !== undefined,
      copy_download_link: me !== undefined,
      rename: isChangeable,
      move: isChangeable,
      delete: isChangeable,
      edit_privacy: me?.id === row.author && !row.group ? 1 : 0,
    },
  };
}
