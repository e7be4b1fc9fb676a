/*
 * Turns sent ids into ids of document rows. A row found by its own id, by the id ofAttachment
 * gives, or by the same upload in the same post is reused; otherwise the upload is claimed and a
 * new row added with the given place.
 */
import { stamp } from '../../core/clock';
import { ids } from '../../core/manners';
import type { Ask } from '../../core/types';
import { ofAttachment } from '../../core/uploads';
import type { DocumentRow } from './rows';

type Place = Pick<DocumentRow, 'activity' | 'privacy' | 'group'>;

export function attachDocuments({ site, me }: Ask, sent: unknown, place: Place): number[] {
  return ids(sent).map(id => {
    const present =
      site.db.documents.get(id) ??
      site.db.documents.get(ofAttachment(id)) ??
      site.db.documents.by('upload', id).find(row => row.activity !== 0 && row.activity === place.activity);
    if (present) return present.id;
    const { file, path } = site.uploads.claim(id, me?.id ?? 0, 'document');
    // Splits at the last dot: Plan.v2.PDF gives the title Plan.v2 and, lowercased below, the
    // extension pdf. A name without a dot stays whole as the title, with an empty extension.
    const [, title = file.name, extension = ''] = /^(.+)\.(\w+)$/.exec(file.name) ?? [];
    return site.db.documents.add({
      author: me?.id ?? 0,
      title,
      extension: extension.toLowerCase(),
      path,
      kilobytes: Math.max(1, Math.round(file.size / 1024)),
      folder: 0,
      date: stamp(site.now()),
      upload: id,
      ...place,
    }).id;
  });
}
