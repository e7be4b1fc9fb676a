import type { Ask } from '../../core/types';
import { sightOf } from '../activity/rules';
import type { MediaRow } from '../media/rows';

/** Photos are seen by those who see posts of the same author, group and privacy. */
export const maySeeMedia = (ask: Ask) => {
  const maySee = sightOf(ask);
  return (row: MediaRow): boolean =>
    maySee({
      ...row,
      type: 'activity_update',
      component: row.group ? 'groups' : 'activity',
      text: '',
      root: 0,
      parent: 0,
      reactions: [],
      media: [],
      isScheduled: ask.site.db.activity.get(row.activity)?.isScheduled,
    });
};
