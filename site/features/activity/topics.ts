/*
 * Answers requests about activity topics: listing, adding, changing, removing and reordering them.
 * A topic belongs to one group, with group 0 standing for the site as a whole, and that number
 * decides both who may manage it and which others it is sorted with. Listing needs the right to
 * read the group, while the four changing requests pass checkManager before they write anything.
 * For an existing topic the group comes from its stored row and not from what the request claims.
 */
import { forbid, list, number, page, reject, sorted, text } from '../../core/manners';
import type { Answer, Ask, Site } from '../../core/types';
import { mayInGroup, mayReadGroup } from '../groups/rules';
import type { ActivityTopicRow } from './rows';

const topicsOf = (site: Site, group: number) =>
  sorted(site.db.activityTopics.by('group', group), ({ order }) => order);

/**
 * Within a group the group's own rules decide; for group 0 the member has to be an administrator
 * of the site. A visitor who isn't signed in has no role and is turned away there.
 */
function checkManager({ site, me }: Ask, group: number): void {
  const row = group ? site.db.groups.must(group) : undefined;
  if (row ? !mayInGroup(row, me, 'admins') : me?.role !== 'admin') forbid('You may not change topics here.');
}

export function topics(ask: Ask): Answer {
  const { site, me, query } = ask;
  const group = query.item_type === 'groups' ? number(query.item_id) : 0;
  if (group && !mayReadGroup(site.db.groups.must(group), me)) forbid();
  const rows = topicsOf(site, group);
  // Anything but desc, including a missing order, means ascending.
  const isUp = text(query.order).toLowerCase() !== 'desc';
  return page(ask, isUp ? rows : rows.toReversed(), row => site.show.activityTopic(row, ask));
}

/**
 * An unknown or missing value becomes members, the widest setting.
 */
const posting = (sent: unknown): ActivityTopicRow['posting'] =>
  sent === 'mods' || sent === 'admins' ? sent : 'members';

/**
 * A name of nothing but spaces is empty after trimming and is refused.
 */
const nameOf = (sent: unknown): string => text(sent).trim() || reject({ title: 'Please write a name.' });
/**
 * Runs of anything but letters and digits become one hyphen, so "Lost & Found" gives lost-found.
 * Letters of all scripts are kept, which leaves Arabic or accented names readable.
 */
const slugOf = (name: string) => name.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, '-');

export function addTopic(ask: Ask) {
  const { site, body } = ask;
  const group = body.item_type === 'groups' ? number(body.item_id) : 0;
  checkManager(ask, group);
  const name = nameOf(body.title);
  // New topics go to the end of their group: after five topics the next gets order 6.
  const order = topicsOf(site, group).length + 1;
  const row = { name, slug: slugOf(name), order, group, posting: posting(body.permission_type) };
  return site.show.activityTopic(site.db.activityTopics.add(row), ask);
}

export function changeTopic(ask: Ask) {
  const { site, params, body } = ask;
  const row = site.db.activityTopics.must(params.id);
  checkManager(ask, row.group);
  // A missing title keeps the name, whereas a title that is sent but blank is refused by nameOf.
  const name = body.title === undefined ? row.name : nameOf(body.title);
  site.db.activityTopics.change(row.id, { name, slug: slugOf(name), posting: posting(body.permission_type) });
  return site.show.activityTopic(row, ask);
}

/** The posts move to another topic or stay without one. */
export function removeTopic(ask: Ask) {
  const { site, params, body, query } = ask;
  const row = site.db.activityTopics.must(params.id);
  checkManager(ask, row.group);
  const topic = number(body.new_topic_id ?? query.new_topic_id);
  // Posts are moved before the topic goes, so that none is left pointing to a removed row. This
  // walks through all posts of the site.
  for (const post of site.db.activity.all())
    if (post.topic === row.id) site.db.activity.change(post.id, { topic });
  // The answer shows the topic as it was, so it has to be built before the row is removed.
  const previous = site.show.activityTopic(row, ask);
  site.db.activityTopics.remove(row.id);
  return { deleted: true, previous };
}

export function orderTopics(ask: Ask): Answer {
  const { site, body } = ask;
  const group = number(body.item_id);
  checkManager(ask, group);
  list(body.topics).forEach((sent, index) => {
    const id = typeof sent === 'object' && sent !== null ? (sent as { topic_id?: unknown }).topic_id : sent;
    // Ids that are unknown or belong to another group are skipped but still use up their position.
    // If the second of three ids is foreign, the others get the orders 1 and 3, which sort just as
    // well.
    if (site.db.activityTopics.get(id)?.group === group)
      site.db.activityTopics.change(id, { order: index + 1 });
  });
  // The query is replaced so that the answer holds up to 100 topics in their new order, whatever
  // paging the request asked for.
  return page({ ...ask, query: { per_page: 100 } }, topicsOf(site, group), row =>
    site.show.activityTopic(row, ask),
  );
}
