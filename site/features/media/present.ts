/*
 * Turns a media row into the record that the app shows, with addresses in several sizes, the
 * viewer's permissions and, on request, author and entry. Showing a row isn't a pure read: entryOf
 * may add an activity entry and note it on the row the first time.
 */
import type { MediaRecord } from '@/records/media';

import type { Ask, Site } from '../../core/types';
import { attachmentIdOf } from '../../core/uploads';
import { mayTidy } from '../groups/rules';
import { reportFlags } from '../moderation/rules';
import { entryOf } from './entries';
import type { MediaRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    media(row: MediaRow, ask: Ask): MediaRecord;
  }
}

const uploads = (site: Site) => `${site.url}/wp-content/uploads`;

/** The picture no wider than so many pixels. Sent and odd ones exist in one size only. */
function sized(site: Site, { picture, width, height }: MediaRow, most: number): string {
  if (picture.startsWith('/')) return `${site.url}${picture}`;
  if (picture.startsWith('bad/')) return `${uploads(site)}/${picture}`;
  // Scales down but not up, and rounds both sides: 1280 by 720 at most 400 wide gives 400x225,
  // while a picture of 300 stays at 300.
  const scale = Math.min(1, most / width);
  return `${uploads(site)}/photo/${picture}-${Math.round(width * scale)}x${Math.round(height * scale)}.jpg`;
}

/**
 * Sent clips are stored as a path from the site's root, the others as a bare name in the clip
 * folder.
 */
export const clipOf = (site: Site, { clip }: Pick<MediaRow, 'clip'>): string =>
  clip.startsWith('/') ? `${site.url}${clip}` : `${uploads(site)}/clip/${clip}`;

/**
 * 75 seconds give "1:15", and 3 give "0:03".
 */
const minutes = (seconds: number) =>
  `${Math.floor(seconds / 60)}:${String(Math.round(seconds % 60)).padStart(2, '0')}`;

function embedded(row: MediaRow, ask: Ask): MediaRecord['_embedded'] {
  const { site } = ask;
  const author = site.db.members.get(row.author);
  // The entry is shown with embed off, so that it doesn't embed its own records in turn. A missing
  // author or entry leaves its key out.
  const entry = site.db.activity.get(entryOf(site, row));
  return {
    ...(author && { user: [site.show.member(author, ask)] }),
    ...(entry && { activity: [site.show.activity(entry, { ...ask, embed: false })] }),
  };
}

export function media(row: MediaRow, ask: Ask): MediaRecord {
  const { site, me } = ask;
  const isVideo = row.kind === 'video';
  const author = site.db.members.get(row.author);
  const group = site.db.groups.get(row.group);
  const isOwn = me?.id === row.author;
  const mayChange = mayTidy(site, me, row);
  // The row's own width as the limit gives a scale of 1, hence the full size.
  const [thumb, large, full] = [sized(site, row, 400), sized(site, row, 1024), sized(site, row, row.width)];
  // Moving, describing and privacy belong to the author, while deleting follows mayTidy, which can
  // differ. Privacy can be edited here only without a post; otherwise edit_post_privacy names the
  // post where it has to be changed.
  return {
    id: row.id,
    type: row.kind,
    title: row.title,
    description: row.description,
    privacy: row.privacy,
    visibility: row.privacy === 'public' ? 'Public' : 'Members',
    user_id: row.author,
    display_name: author?.name ?? '',
    group_id: row.group,
    group_name: group?.name ?? '',
    activity_id: entryOf(site, row),
    album_id: row.album,
    attachment_id: attachmentIdOf(row),
    date_created: row.date,
    url: isVideo ? clipOf(site, row) : full,
    download_url: isVideo ? clipOf(site, row) : full,
    attachment_data: {
      full,
      thumb,
      large,
      activity_thumb: large,
      media_theatre_popup: large,
      meta: {
        width: row.width,
        height: row.height,
        mime_type: isVideo ? (row.clip.endsWith('.mov') ? 'video/quicktime' : 'video/mp4') : 'image/png',
        ...(isVideo && { length_formatted: minutes(row.seconds) }),
      },
    },
    user_permissions: {
      download: me !== undefined,
      copy_download_link: me !== undefined,
      delete: mayChange,
      move: isOwn,
      edit_description: isOwn,
      upload_poster: isOwn && isVideo,
      edit_privacy: isOwn && !row.activity ? 1 : 0,
      ...(isOwn && row.activity && { edit_post_privacy: row.activity }),
    },
    ...reportFlags(ask, isVideo ? 'video' : 'media', row.id, row.author),
    ...(ask.embed && { _embedded: embedded(row, ask) }),
  };
}
