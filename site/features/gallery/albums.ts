/*
 * Answers album requests: listing, opening, adding, renaming and removing. An album row holds no
 * list of its media; a media row points to its album by id, so contents are looked up anew and
 * filtered for the person asking. One shared builder turns a row into the record that goes out,
 * whichever handler found it. Adding must create the row first, because uploads are then placed
 * under its new id.
 */
import type { AlbumAnswerRecord, AlbumRecord } from '@/records/media';

import { stamp } from '../../core/clock';
import { audience, forbid, ids, isTrue, number, page, sorted, text } from '../../core/manners';
import type { Answer, Ask } from '../../core/types';
import { reworded } from '../../core/wording';
import { mayInGroup, mayReadGroup, mayTidy } from '../groups/rules';
import { may } from '../members/rules';
import { place } from './media';
import type { AlbumRow } from './rows';
import { maySeeMedia } from './sight';

/**
 * Newest first, and limited to what the asker may see, so two people can get different totals for
 * the same album.
 */
const contentOf = (ask: Ask, album: AlbumRow) =>
  sorted(ask.site.db.media.by('album', album.id), ({ date }) => date, 'desc').filter(maySeeMedia(ask));

/**
 * Pages count from 1: with first 2 and size 24 the slice runs from 24 up to 48. A page past the
 * end gives an empty list while the totals stay the same.
 */
function show(ask: Ask, album: AlbumRow, first = 1, size = 24): AlbumRecord {
  const { site } = ask;
  const author = site.db.members.get(album.author);
  const all = contentOf(ask, album);
  // Videos are counted as the rest: 25 visible items with 20 photos give a total_video of "5".
  const photos = all.filter(({ kind }) => kind === 'photo').length;
  return {
    id: album.id,
    title: reworded(album.title),
    user_id: album.author,
    group_id: album.group,
    date_created: album.date,
    privacy: album.privacy,
    parent: String(album.parent),
    display_name: author?.name ?? '',
    user_nicename: author?.login ?? '',
    media: {
      medias: all.slice((first - 1) * size, first * size).map(row => site.show.media(row, ask)),
      total_media: photos,
      total_video: String(all.length - photos),
    },
  };
}

export function albums(ask: Ask): Answer {
  const { site, me, query } = ask;
  const [user, group] = [number(query.user_id), number(query.group_id)];
  // A group in the query outweighs a user. Without a group, just the albums outside groups are
  // listed, narrowed to one author if a user is given.
  const rows = site.db.albums.all().filter(album => {
    const owner = album.group ? site.db.groups.get(album.group) : undefined;
    const isAsked = group ? album.group === group : album.group === 0 && (!user || album.author === user);
    return isAsked && (!owner || mayReadGroup(owner, me));
  });
  const shown = sorted(rows, ({ date }) => date, 'desc');
  // The short form skips paging and media. For hierarchical its mere presence is enough, whatever
  // its value.
  if (isTrue(query.all) || query.hierarchical !== undefined)
    return { body: shown.map(({ id, title, parent }) => ({ id, title, parent: String(parent) })) };
  return page(ask, shown, album => show(ask, album));
}

export function album(ask: Ask): Answer {
  const row = ask.site.db.albums.must(ask.params.id);
  const shown = show(ask, row, number(ask.query.media_page, 1), number(ask.query.media_per_page, 24));
  // The header counts the whole visible album, not the slice in the body, so a client can work out
  // how many pages there are.
  return { headers: { 'x-wp-total': String(contentOf(ask, row).length) }, body: shown };
}

export function addAlbum(ask: Ask): AlbumAnswerRecord {
  const { site, me, body } = ask;
  const group = number(body.group_id) ? site.db.groups.must(body.group_id) : undefined;
  // All checks come before the row is added, so a refused request leaves no empty album behind.
  if (!me || !may(me, 'photos') || (group && !mayInGroup(group, me, group.albums))) return forbid();
  const row = site.db.albums.add({
    title: text(body.title) || 'Album',
    author: me.id,
    group: group?.id ?? 0,
    privacy: audience(body.privacy) || 'public',
    parent: number(body.parent),
    date: stamp(site.now()),
  });
  place(ask, ids(body.upload_ids), { album: row.id, group: row.group, privacy: row.privacy });
  return { album: show(ask, row) };
}

export function changeAlbum(ask: Ask): AlbumAnswerRecord {
  const row = ask.site.db.albums.must(ask.params.id);
  if (!mayTidy(ask.site, ask.me, row)) forbid();
  // An empty title keeps the old one.
  ask.site.db.albums.change(row.id, { title: text(ask.body.title) || row.title });
  return { album: show(ask, row) };
}

/** The photos stay. */
export function removeAlbum(ask: Ask): object {
  const { site } = ask;
  const row = site.db.albums.must(ask.params.id);
  if (!mayTidy(ask.site, ask.me, row)) forbid();
  // Built before the media are unlinked below; afterwards the album would look empty in the
  // answer.
  const previous = show(ask, row);
  for (const media of site.db.media.by('album', row.id)) site.db.media.change(media.id, { album: 0 });
  site.db.albums.remove(row.id);
  return { deleted: true, previous };
}
