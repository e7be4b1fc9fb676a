import { chosen, page } from '../../core/manners';
import type { Ask, Handler } from '../../core/types';
import { messagesOf, threadsOf } from './rules';

const attachedTo = ({ site, me }: Ask) =>
  threadsOf(site, me?.id ?? 0).flatMap(({ id }) => messagesOf(site, id));

/** Asked for by their ids, photos, videos and documents are those of the member's conversations. */
export const orSentMedia =
  (list: Handler): Handler =>
  ask => {
    if (ask.query.include === undefined) return list(ask);
    const ids = new Set(attachedTo(ask).flatMap(({ media = [], videos = [] }) => [...media, ...videos]));
    const rows = ask.site.db.media.all().filter(({ id }) => ids.has(id));
    return page(ask, chosen(ask, rows), row => ask.site.show.media(row, ask));
  };

export const orSentDocuments =
  (list: Handler): Handler =>
  ask => {
    if (ask.query.include === undefined) return list(ask);
    const ids = new Set(attachedTo(ask).flatMap(({ documents = [] }) => documents));
    const rows = ask.site.db.documents.all().filter(({ id }) => ids.has(id));
    return page(ask, chosen(ask, rows), row => ask.site.show.document(row, ask));
  };
