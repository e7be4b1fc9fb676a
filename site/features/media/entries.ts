import type { Site } from '../../core/types';
import type { MediaRow } from './rows';

/**
 * Where a photo or video is liked and commented on. The only one of a post shares the post's own entry; others get one
 * each, which no feed lists, when it is first asked for.
 */
export function entryOf(site: Site, row: MediaRow): number {
  if (row.entry && site.db.activity.get(row.entry)) return row.entry;
  const post = site.db.activity.get(row.activity);
  const count = (post?.media?.length ?? 0) + (post?.videos?.length ?? 0);
  if (row.activity && count <= 1) return row.activity;
  const { id } = site.db.activity.add({
    author: row.author,
    type: 'activity_update',
    component: row.group ? 'groups' : 'activity',
    text: row.description,
    date: row.date,
    privacy: 'media',
    group: row.group,
    root: 0,
    parent: 0,
    reactions: [],
    [row.kind === 'photo' ? 'media' : 'videos']: [row.id],
    isScheduled: post?.isScheduled,
  });
  site.db.media.change(row.id, { entry: id });
  return id;
}
