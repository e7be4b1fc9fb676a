/*
 * Lets a query with `include` also reach photos, videos and documents attached to messages in the
 * asking member's conversations. Without `include` the wrapped list handler answers as before.
 * With it, the wrapper filters the whole table itself and hands the rows on to `chosen` and
 * `page`.
 */
import { chosen, page } from '../../core/manners';
import type { Ask, Handler } from '../../core/types';
import type { DocumentRow } from '../documents/rows';
import type { MediaRow } from '../media/rows';
import { messagesOf, threadsOf } from './rules';

/**
 * With nobody signed in, the threads of member 0 are looked up.
 */
const attachedTo = ({ site, me }: Ask) =>
  threadsOf(site, me?.id ?? 0).flatMap(({ id }) => messagesOf(site, id));

type Sight<R> = (ask: Ask) => (row: R) => boolean;

/** Asked for by their ids, photos, videos and documents may also be those of the member's conversations. */
export const orSentMedia =
  (list: Handler, sightOf: Sight<MediaRow>): Handler =>
  ask => {
    if (ask.query.include === undefined) return list(ask);
    const maySee = sightOf(ask);
    // Photos and videos share one set of ids because both are rows of the media table.
    const ids = new Set(attachedTo(ask).flatMap(({ media = [], videos = [] }) => [...media, ...videos]));
    const rows = ask.site.db.media.all().filter(row => ids.has(row.id) || maySee(row));
    return page(ask, chosen(ask, rows), row => ask.site.show.media(row, ask));
  };

export const orSentDocuments =
  (list: Handler, sightOf: Sight<DocumentRow>): Handler =>
  ask => {
    if (ask.query.include === undefined) return list(ask);
    const maySee = sightOf(ask);
    // A message without documents adds nothing, thanks to the default `[]`.
    const ids = new Set(attachedTo(ask).flatMap(({ documents = [] }) => documents));
    const rows = ask.site.db.documents.all().filter(row => ids.has(row.id) || maySee(row));
    return page(ask, chosen(ask, rows), row => ask.site.show.document(row, ask));
  };
