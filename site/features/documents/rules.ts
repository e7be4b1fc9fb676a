import type { Ask } from '../../core/types';
import { sightOf } from '../activity/rules';
import { mayPostIn, mayTidy } from '../groups/rules';
import { may } from '../members/rules';
import type { DocumentRow, FolderRow } from './rows';

type Owned = Pick<DocumentRow, 'id' | 'author' | 'group' | 'privacy' | 'date'> & { activity?: number };

/** Documents are seen by those who see posts of the same author, group and privacy. */
export const maySeeDocument = (ask: Ask) => {
  const maySee = sightOf(ask);
  return ({ id, author, group, privacy, date, activity = 0 }: Owned): boolean =>
    maySee({
      id,
      author,
      group,
      privacy,
      date,
      type: 'activity_update',
      component: group ? 'groups' : 'activity',
      text: '',
      root: 0,
      parent: 0,
      reactions: [],
      isScheduled: ask.site.db.activity.get(activity)?.isScheduled,
    });
};

export const mayChange = ({ site, me }: Ask, row: Pick<DocumentRow, 'author' | 'group'>) =>
  mayTidy(site, me, row);

/** Into a group's folders go documents of its members, into a member's folder that member's own. */
export function mayAdd({ site, me }: Ask, groupId: number, folder?: FolderRow): boolean {
  const group = site.db.groups.get(groupId);
  const isOpen = groupId ? group !== undefined && mayPostIn(group, me) : !folder || folder.author === me?.id;
  return may(me, 'documents') && isOpen;
}
