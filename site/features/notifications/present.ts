/*
 * Turns a stored notification into the record that the app receives. When the link ends in the
 * path of the connection requests, the friendship between the two members is looked up, and its
 * state decides both the actions offered and whether the row still counts as unread. That state is
 * read afresh on each call, so an answer given elsewhere shows here without a change to the row.
 */
import type { NotificationRecord } from '@/records/notifications';

import { inBothTimes } from '../../core/clock';
import type { Ask, Site } from '../../core/types';
import { avatarOf } from '../members/present';
import { friendshipOf } from '../members/rules';
import type { NotificationRow } from './rows';

declare module '../../core/types' {
  interface Presenters {
    notification(row: NotificationRow, ask: Ask): NotificationRecord;
  }
}

const requestLink = /\/friends\/requests\/$/;

/** A request to connect is answered from its notification too, as long as nobody has answered it elsewhere. */
function requestOf(site: Site, { component, link, from, member }: NotificationRow) {
  if (component !== 'friends' || !requestLink.test(link)) return undefined;
  // The row itself keeps no state of the request. No friendship between the two means rejected, a
  // confirmed one means accepted, and an open one yields two actions on the same endpoint, told
  // apart by method alone.
  const friendship = friendshipOf(site, from, member);
  if (!friendship) return { status: 'Rejected' };
  if (friendship.isConfirmed) return { status: 'Accepted' };
  const endpoint = `${site.url}/wp-json/fenwix/v1/friends/${friendship.id}`;
  return {
    status: 'Pending',
    accept: { endpoint, method: 'PUT' },
    reject: { endpoint, method: 'DELETE' },
  };
}

/** What has been answered is no news. */
export const isUnread = (site: Site, row: NotificationRow): boolean =>
  row.isNew && (requestOf(site, row)?.status ?? 'Pending') === 'Pending';

export function notification(row: NotificationRow, ask: Ask): NotificationRecord {
  const { site } = ask;
  const from = site.db.members.get(row.from);
  const name = from?.name ?? 'A former member';
  // A group that can't be found counts as none: object, object_id and the avatar then fall back to
  // the member who caused the notification.
  const group = row.group === undefined ? undefined : site.db.groups.get(row.group);
  return {
    id: row.id,
    ...inBothTimes('date', row.date),
    is_new: isUnread(site, row) ? 1 : 0,
    readonly: row.isFixed ?? false,
    object: group ? 'group' : 'user',
    object_id: group?.id ?? row.from,
    component: row.component,
    ...(row.isByHand && { action: 'manual_push' }),
    ...(row.title && { title: row.title }),
    description: { rendered: row.isByHand ? row.text : `<strong>${name}</strong> ${row.text}` },
    link_url: row.link && `${site.url}${row.link}`,
    avatar_urls: group ? site.show.group(group, ask).avatar_urls : avatarOf(site, from),
    user: { id: row.from, name },
    user_id: row.member,
    rest_actions: requestOf(site, row) ?? [],
    ...(ask.embed && { _embedded: { user: from ? [site.show.member(from, ask)] : [] } }),
  };
}
