/*
 * Offers the pictures that can stand as a video's poster, and lets its author or staff choose,
 * send or remove one. The list is worked out from the media row on each request, and a client
 * names a poster by an id derived from its place in that list. The row's first picture is kept in
 * a field of its own as soon as the poster changes, so there is a way back.
 */
import type { PosterRecord } from '@/records/media';

import { forbid, number, refuse } from '../../core/manners';
import type { Ask } from '../../core/types';
import { checkFile } from '../media/kinds';
import type { MediaRow } from '../media/rows';
import { isStaff } from '../members/rules';

const sentFrom = 50; // suggestions are numbered below it

/** Frames that the site has taken out of a video, then the pictures that were sent for it. */
function postersOf({ site }: Ask, row: MediaRow): (PosterRecord & { picture: string })[] {
  // Until a poster has been changed there is no separate frame, and the row's picture is itself
  // the first one.
  const first = row.frame ?? row.picture;
  // For row 7 the frames get 701 to 703 and the first sent picture 750, so an id shows both the
  // video and the sort of picture.
  const poster = (picture: string, index: number, isSent: boolean) => ({
    attachment_id: row.id * 100 + index,
    picture,
    url: {
      full: isSent ? `${site.url}${picture}` : `${site.url}/wp-content/uploads/photo/${picture}-1280x720.jpg`,
    },
    can_delete: isSent,
  });
  return [
    ...[first, `${first}-later`, `${first}-last`].map((picture, index) => poster(picture, index + 1, false)),
    ...(row.posters ?? []).map((picture, index) => poster(picture, sentFrom + index, true)),
  ];
}

/**
 * The bare picture name serves for matching inside these functions and is dropped from the answer.
 */
const show = (ask: Ask, row: MediaRow): PosterRecord[] =>
  postersOf(ask, row).map(({ picture: _picture, ...poster }) => poster);

function own(ask: Ask): MediaRow {
  const row = ask.site.db.media.must(ask.params.id);
  return row.author === ask.me?.id || isStaff(ask.me) ? row : forbid();
}

const named = (ask: Ask, row: MediaRow) =>
  postersOf(ask, row).find(poster => poster.attachment_id === number(ask.body.attachment_id)) ??
  refuse(404, 'rest_video_invalid_poster', 'This picture is no longer here.');

export const posters = (ask: Ask) => show(ask, ask.site.db.media.must(ask.params.id));

export function changePoster(ask: Ask) {
  const { site, me, files } = ask;
  const row = own(ask);
  // On a second change the stored frame wins over the current picture, so the original is never
  // replaced by a sent one.
  const frame = row.frame ?? row.picture;
  // Without a file the request picks one of the listed posters by its attachment_id.
  if (!files.file)
    return show(ask, site.db.media.change(row.id, { frame, picture: named(ask, row).picture }));
  const { path } = site.uploads.keep('picture', me?.id ?? 0, checkFile(files.file, 'media'));
  // The new file becomes the only sent picture; an earlier one leaves the list.
  return show(ask, site.db.media.change(row.id, { frame, picture: path, posters: [path] }));
}

/** Without the picture that was sent the video shows its first frame again. */
export function removePoster(ask: Ask) {
  const row = own(ask);
  const { picture, can_delete: isSent } = named(ask, row);
  if (!isSent) refuse(400, 'rest_video_kept_poster', 'This picture belongs to the video.');
  const left = (row.posters ?? []).filter(path => path !== picture);
  // The video falls back to its frame only if the removed picture is the one on show.
  const shown = row.picture === picture ? (row.frame ?? '') : row.picture;
  return show(ask, ask.site.db.media.change(row.id, { posters: left, picture: shown }));
}
