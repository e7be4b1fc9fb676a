/*
 * Turns the ids sent with a post into ids of media rows, keeping their order, and creates rows for
 * uploads that have none yet.
 */
import { stamp } from '../../core/clock';
import { ids } from '../../core/manners';
import type { Ask } from '../../core/types';
import { ofAttachment } from '../../core/uploads';
import { measure } from './kinds';
import type { MediaRow } from './rows';

type Place = Pick<MediaRow, 'activity' | 'privacy' | 'group'>;

/** What a post's body lists: ids of fresh uploads, and on a change also those of photos that it has already. */
export function attachMedia(
  { site, me }: Ask,
  sent: unknown,
  kind: MediaRow['kind'],
  place: Place,
): number[] {
  // An id may name a media row, an attachment, or an upload that this very post already shows; the
  // last keeps a repeated save from adding it twice. Rows without a post (activity 0) don't count
  // there. A row that is found stays as it is, without the new place.
  return ids(sent).map(id => {
    const present =
      site.db.media.get(id) ??
      site.db.media.get(ofAttachment(id)) ??
      site.db.media.by('upload', id).find(row => row.activity !== 0 && row.activity === place.activity);
    if (present) return present.id;
    const { file, path } = site.uploads.claim(id, me?.id ?? 0, kind === 'photo' ? 'media' : 'video');
    const isVideo = kind === 'video';
    return site.db.media.add({
      kind,
      author: me?.id ?? 0,
      picture: isVideo ? `clip-${id}` : path,
      clip: isVideo ? path : '',
      ...(isVideo ? { width: 1280, height: 720 } : measure(file)),
      seconds: isVideo ? 3 : 0,
      title: file.name.replace(/\.\w+$/, ''),
      description: '',
      album: 0,
      date: stamp(site.now()),
      upload: id,
      ...place,
    }).id;
  });
}
