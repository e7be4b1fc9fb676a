/*
 * Lets members follow groups, forums and discussions, and shows them what they follow. Every
 * request starts from the asking member's own rows or checks a row against that member, and rows
 * leave through one presenter that looks up the followed item by its type. The seed gives one
 * member a first set to look at.
 */
import type { SubscriptionRecord, SubscriptionTypeRecord } from '@/records/notifications';

import { forbid, number, page, refuse, text } from '../../core/manners';
import type { Answer, Ask, Site } from '../../core/types';
import { groups } from '../groups/names';
import { members } from '../members/names';
import { avatarOf } from '../members/present';
import type { SubscriptionRow, SubscriptionType } from './rows';

/**
 * The keys double as the list of known types: isType checks against them, and subscriptionTypes
 * answers one entry for each, in this order.
 */
const labels: Readonly<Record<SubscriptionType, string>> = {
  forum: 'Forums',
  topic: 'Discussions',
  group: 'Groups',
};
const isType = (type: string): type is SubscriptionType => type in labels;

/**
 * With nobody signed in it looks under member 0.
 */
const own = ({ site, me }: Ask) => site.db.subscriptions.by('member', me?.id ?? 0);

/**
 * Types that the member follows nothing of are listed too, with a count of 0.
 */
export const subscriptionTypes = (ask: Ask): SubscriptionTypeRecord[] =>
  Object.entries(labels).map(([type, label]) => ({
    type,
    label,
    count: own(ask).filter(row => row.type === type).length,
  }));

function subscription(row: SubscriptionRow, ask: Ask): SubscriptionRecord {
  const { site } = ask;
  const { id, type, item } = row;
  const base = { id, type, item_id: item };
  // Title, icon and link come from the group's own presenter, so they look the same here as
  // wherever a group is shown.
  if (type === 'group') {
    const group = site.show.group(site.db.groups.must(item), ask);
    const { name, avatar_urls: icon, link } = group;
    return {
      ...base,
      title: name,
      icon,
      link,
      description_html: `<strong>${group.members_count}</strong> members`,
    };
  }
  // The remainder picks one of nine pictures, 0 to 8, and a forum keeps its own: item 31 gives
  // harbour-4, since 31 % 9 is 4.
  if (type === 'forum') {
    const forum = site.show.forum(site.db.forums.must(item), ask);
    const icon = { thumb: `${site.url}/wp-content/uploads/photo/harbour-${item % 9}-150x150.jpg` };
    return { ...base, title: site.db.forums.must(item).title, icon, _embedded: { forum: [forum] } };
  }
  // Only topics get this far. The icon is the author's avatar, and parent_html stays empty when
  // the forum can't be found.
  const discussion = site.db.discussions.must(item);
  const topic = site.show.topic(discussion, ask);
  const parent = site.db.forums.get(discussion.forum)?.title ?? '';
  return {
    ...base,
    title: discussion.title,
    icon: avatarOf(site, site.db.members.get(discussion.author)),
    parent_html: parent,
    _embedded: { topic: [topic] },
  };
}

export function subscriptions(ask: Ask): Answer {
  const rows = own(ask).filter(({ type }) => type === text(ask.query.type));
  return page(ask, rows, row => subscription(row, ask));
}

export function subscribe(ask: Ask): SubscriptionRecord {
  const type = text(ask.body.type);
  const item = number(ask.body.item_id);
  if (!isType(type)) return refuse(400, 'rest_invalid_param', 'There is nothing of that kind to follow.');
  // Following the same thing twice adds no second row; the one that exists is answered again.
  const known = own(ask).find(row => row.type === type && row.item === item);
  return subscription(known ?? ask.site.db.subscriptions.add({ member: ask.me?.id ?? 0, type, item }), ask);
}

export function unsubscribe(ask: Ask) {
  const row = ask.site.db.subscriptions.must(ask.params.id);
  // Without a signed-in member the right side is undefined, which no row's member equals, so this
  // refuses as well.
  if (row.member !== ask.me?.id) return forbid();
  // Built before the row goes: if its item can't be presented, the failure comes while the
  // subscription still stands.
  const previous = subscription(row, ask);
  ask.site.db.subscriptions.remove(row.id);
  return { deleted: true, previous };
}

/**
 * The group ids are fixed names, but forums and discussions are taken from the tables as they are
 * now, so those must be filled first. Where there are fewer than 3 or 24, slice takes what there
 * is.
 */
export function seedSubscriptions({ db }: Site): void {
  const follow = (type: SubscriptionType, items: readonly number[]) => {
    for (const item of items) db.subscriptions.add({ member: members.maya, type, item });
  };
  follow('group', [groups.harbour, groups.boatShed, groups.choir]);
  follow(
    'forum',
    db.forums
      .all()
      .slice(0, 3)
      .map(({ id }) => id),
  );
  follow(
    'topic',
    db.discussions
      .all()
      .slice(0, 24)
      .map(({ id }) => id),
  );
}
