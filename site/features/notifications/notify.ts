import { stamp } from '../../core/clock';
import type { Ask } from '../../core/types';
import type { NotificationRow } from './rows';

type News = Pick<NotificationRow, 'component' | 'text' | 'link'>;

/** Tells a member what the asking one has done. Nobody hears of their own doings. */
export function notify({ site, me }: Ask, member: number, news: News): void {
  if (!me || me.id === member || !site.db.members.get(member)) return;
  site.db.notifications.add({ ...news, member, from: me.id, isNew: true, date: stamp(site.now()) });
}
