/*
 * Lists, counts, adds, moves, edits and removes photos and videos. Reading filters the media table
 * by kind, query, scope and what the asker may see. Adding goes in a circle: a feed post is made
 * first, the uploads are attached to it, and their ids are then written back into the post.
 * Removing has to undo both sides, so media rows and the lists in their posts stay in step.
 */
import type { DetailsRecord } from '@/records/common';
import type { MediaDeletedRecord, MediaRecord } from '@/records/media';

import { stamp } from '../../core/clock';
import { audience, finds, forbid, ids, list, number, page, sorted, text } from '../../core/manners';
import type { Answer, Ask } from '../../core/types';
import { removeWhole } from '../activity/write';
import { mayPostIn, mayTidy } from '../groups/rules';
import { attachMedia } from '../media/attach';
import type { MediaRow } from '../media/rows';
import { friendsOf, may } from '../members/rules';
import { maySeeMedia } from './sight';

type Kind = MediaRow['kind'];

/** What a tab of the site's photos holds. */
function inScope({ site, me }: Ask, scope: string): (row: MediaRow) => boolean {
  // Friends are gathered once here and not per row. For a visitor the set is empty, so the friends
  // scope matches nothing.
  const friends = scope === 'friends' && me ? new Set(friendsOf(site, me.id)) : new Set<number>();
  switch (scope) {
    case 'personal':
      return ({ author, group }) => author === me?.id && group === 0;
    case 'groups':
      return ({ group }) => group !== 0 && site.db.groups.get(group)?.members.includes(me?.id ?? 0) === true;
    case 'friends':
      return ({ author }) => friends.has(author);
    // An unknown or empty scope narrows nothing; the sight check is applied by the callers.
    default:
      return () => true;
  }
}

/**
 * The kind is fixed when the route is set up, and the inner function then answers each request.
 */
export const mediaList =
  (kind: Kind) =>
  (ask: Ask): Answer => {
    const { site, query } = ask;
    const [user, group] = [number(query.user_id), number(query.group_id)];
    // Just the first scope in the list counts.
    const [scope = ''] = list(query.scope).map(text);
    // Asking for a certain user or group switches the scope off, so the two can't contradict each
    // other.
    const isInScope = user || group ? () => true : inScope(ask, scope);
    const maySee = maySeeMedia(ask);
    // With a group, its media are listed; with a user alone, that author's media outside groups;
    // with neither, both sorts. Rows with the privacy "comment" stay out of the gallery. An
    // album_id of 0 is a real filter for media without an album, so it is compared with undefined
    // and not tested for truth.
    const rows = site.db.media
      .all()
      .filter(
        row =>
          row.kind === kind &&
          row.privacy !== 'comment' &&
          (!user || row.author === user) &&
          (group ? row.group === group : !user || row.group === 0) &&
          (query.album_id === undefined || row.album === number(query.album_id)) &&
          isInScope(row) &&
          maySee(row) &&
          finds(query.search, row.title, row.description),
      );
    return page(
      ask,
      sorted(rows, ({ date }) => date, 'desc'),
      row => site.show.media(row, ask),
    );
  };

/**
 * The keys are also the scopes handed to inScope, so a new tab needs a case there or it will count
 * everything.
 */
const names = { all: 'All', personal: 'My', groups: 'My Groups' };
const audiences = { public: 'Public', loggedin: 'All Members', friends: 'My Connections', onlyme: 'Only Me' };

export const details =
  (kind: Kind) =>
  (ask: Ask): DetailsRecord => {
    const seen = ask.site.db.media.all().filter(row => row.kind === kind && row.privacy !== 'comment');
    const shown = seen.filter(maySeeMedia(ask));
    const what = kind === 'photo' ? 'Photos' : 'Videos';
    // Visitors get the "all" tab alone, as the others depend on who is asking.
    const tabs = Object.entries(names).filter(([scope]) => scope === 'all' || ask.me);
    return {
      tabs: Object.fromEntries(
        tabs.map(([scope, name]) => [
          scope,
          { title: `${name} ${what}`, count: shown.filter(inScope(ask, scope)).length },
        ]),
      ),
      privacy: audiences,
    };
  };

type Place = Partial<Pick<MediaRow, 'album' | 'group' | 'privacy' | 'activity' | 'description' | 'title'>>;

/** Uploads and media that are there already; both may come in one list. */
export function place(ask: Ask, sent: readonly number[], to: Place, kind: Kind = 'photo'): MediaRow[] {
  // The defaults go to attachMedia alone. The change afterwards gets the place as it was passed
  // in, so a field left out there is not overwritten by a default.
  const { activity = 0, privacy = 'public', group = 0 } = to;
  return attachMedia(ask, sent, kind, { activity, privacy, group }).map(id =>
    ask.site.db.media.change(id, to),
  );
}

/** New photos are also told in the feed, in one post. */
export const addMedia =
  (kind: Kind) =>
  (ask: Ask): MediaRecord[] => {
    const { site, me, body } = ask;
    if (!me || !may(me, kind === 'photo' ? 'photos' : 'videos')) return forbid();
    const album = number(body.album_id) ? site.db.albums.must(body.album_id) : undefined;
    // The album decides the group, even when its group is 0: a group_id sent along with an album
    // is ignored.
    const group = album?.group ?? number(body.group_id);
    if (group && !mayPostIn(site.db.groups.must(group), me)) forbid();
    // In a group the post is "public" and a privacy that was sent has no effect. Elsewhere the
    // sent value comes first, then the album's, then "public".
    const privacy = group ? 'public' : audience(body.privacy) || album?.privacy || 'public';
    // The post has to exist before the media are placed, because their rows store its id.
    const post = site.db.activity.add({
      author: me.id,
      type: 'activity_update',
      component: group ? 'groups' : 'activity',
      text: text(body.content),
      date: stamp(site.now()),
      privacy,
      group,
      root: 0,
      parent: 0,
      reactions: [],
    });
    const title = text(body.title);
    // An empty title is left out altogether, so it can't overwrite the title that a row already
    // has.
    const to = { activity: post.id, group, album: album?.id ?? 0, privacy, ...(title && { title }) };
    const rows = place(ask, ids(body.upload_ids), to, kind);
    // The other half of the link: the post lists its media under the field for their kind.
    site.db.activity.change(post.id, { [kind === 'photo' ? 'media' : 'videos']: rows.map(({ id }) => id) });
    return rows.map(row => site.show.media(row, ask));
  };

/**
 * Looks up and checks in one step, so callers get a row that they may change or the request ends
 * here.
 */
const own = (ask: Ask, id: unknown): MediaRow => {
  const row = ask.site.db.media.must(id);
  return mayTidy(ask.site, ask.me, row) ? row : forbid();
};

export function moveMedia(ask: Ask): MediaRecord[] {
  const { site, body } = ask;
  // Album 0 takes the media out of their album, so the album needs to exist for other values only.
  const album = number(body.album_id);
  if (album) site.db.albums.must(album);
  return ids(body.media_ids).map(id =>
    site.show.media(site.db.media.change(own(ask, id).id, { album }), ask),
  );
}

export function changeMedia(ask: Ask): MediaRecord {
  const { site, body, params } = ask;
  const row = own(ask, params.id);
  if (number(body.album_id)) site.db.albums.must(body.album_id);
  // A field that wasn't sent stays as it is, while one sent empty is applied: empty content clears
  // the description, and album_id 0 takes the item out of its album.
  site.db.media.change(row.id, {
    ...(body.content !== undefined && { description: text(body.content) }),
    ...(body.privacy !== undefined && { privacy: audience(body.privacy) }),
    ...(body.album_id !== undefined && { album: number(body.album_id) }),
  });
  return site.show.media(row, ask);
}

/** A post that is left without media and words goes too. */
function leavePost(ask: Ask, row: MediaRow): void {
  const { site } = ask;
  const entry = row.entry ? site.db.activity.get(row.entry) : undefined;
  if (entry) removeWhole(site, entry);
  const post = site.db.activity.get(row.activity);
  if (!post) return;
  const others = (all: readonly number[] = []) => all.filter(id => id !== row.id);
  // The id is taken out of both lists, so the kind of the row needn't be known.
  const [media, videos] = [others(post.media), others(post.videos)];
  site.db.activity.change(post.id, { media, videos });
  if (media.length + videos.length === 0) removeWhole(site, post);
}

const kept = 'Under glass';

export function removeMedia(ask: Ask): MediaDeletedRecord {
  const { site, body } = ask;
  // Rights are checked for the whole list before anything is removed, so one foreign id stops the
  // request with everything still in place.
  const rows = ids(body.media_ids).map(id => own(ask, id));
  // The title decides, not an id: a row with exactly this title is refused, and the others in the
  // same request still go.
  const [refused, gone] = [
    rows.filter(({ title }) => title === kept),
    rows.filter(({ title }) => title !== kept),
  ];
  // The records are made while the rows and their posts still exist.
  const previous = gone.map(row => site.show.media(row, ask));
  for (const row of gone) {
    site.db.media.remove(row.id);
    leavePost(ask, row);
  }
  // Keyed by media id: removing 12 and being refused 14 gives true under 12 and an errors object
  // under 14.
  return {
    previous,
    deleted: Object.fromEntries([
      ...gone.map(({ id }) => [id, true] as const),
      ...refused.map(
        ({ id }) => [id, { errors: { media: ['This photo is part of the exhibition.'] } }] as const,
      ),
    ]),
  };
}
