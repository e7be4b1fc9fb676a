/*
 * Lets members report items and block other members. A report is checked, stored and then counted,
 * so its answer already tells whether the item is hidden from everybody. A block is stored in one
 * direction, ends a friendship between the two, and is told to both sides over their live
 * channels, as is its removal. Blocks leave through `blocked`, which embeds the blocked member.
 */
import type { BlockedMemberRecord, ReportItemType } from '@/records/moderation';

import { stamp } from '../../core/clock';
import { forbid, number, page, refuse, reject, sorted, text } from '../../core/manners';
import type { Ask, Feature } from '../../core/types';
import { firstGenerated, lastGenerated, members } from '../members/names';
import { friendshipOf } from '../members/rules';
import { sharedThreads } from '../messages/announce';
import type { BlockRow } from './rows';
import { isHidden, reportFlags } from './rules';

/**
 * The name in lower case becomes the value that a report sends, so renaming 'Other' would break
 * the check for `other` in `report`. The first entry is offered as the default.
 */
const categories = [
  ['Offensive', 'Insults, hate or threats'],
  ['Inappropriate', 'Doesn’t belong into a community for all ages'],
  ['Misinformation', 'Claims that are plainly wrong'],
  ['Suspicious', 'Looks like a trick or an advertisement'],
  ['Other', 'Something else; please tell us more'],
];

/** What the embedded record of a reported item is called. */
const relations: Record<ReportItemType, string> = {
  activity: 'activity',
  activity_comment: 'activity',
  comment: 'comment',
  document: 'document',
  media: 'media',
  video: 'media',
  groups: 'group',
  forum: 'forum',
  forum_topic: 'topic',
  forum_reply: 'reply',
  user_report: 'user',
};

function report(ask: Ask) {
  const { site, me, body } = ask;
  const kind = text(body.item_type) as ReportItemType;
  const item = number(body.item_id);
  const category = text(body.report_category);
  // The cast above proves nothing: an unknown kind finds no relation here and is rejected by the
  // next line.
  const relation = relations[kind];
  if (!relation || item === 0) reject({ item_type: 'Unknown kind of item.' });
  if (category === '') reject({ report_category: 'Please choose a reason.' });
  if (category === 'other' && text(body.note).trim() === '') reject({ note: 'Please tell us more.' });
  // Items of different kinds may have the same number, which is why the kind is compared as well.
  const earlier = site.db.reports.by('item', item);
  if (!me || earlier.some(row => row.kind === kind && row.by === me.id))
    refuse(400, 'bp_rest_moderation_already_reported', 'You have reported this already.');
  // Must come before `isHidden` below, so that the third report already answers with
  // `hide_sitewide` true.
  site.db.reports.add({ by: me?.id ?? 0, kind, item, category, note: text(body.note) });
  // The number is looked up among members whatever the kind, so a hit counts only for
  // `user_report`.
  const reported = site.db.members.get(item);
  const record =
    kind === 'user_report' && reported
      ? site.show.member(reported, ask)
      : { id: item, ...reportFlags(ask, kind, item, 0) };
  return {
    item_type: kind,
    item_id: item,
    hide_sitewide: isHidden(site, kind, item),
    _embedded: { [relation]: [record] },
  };
}

/**
 * If the member can't be found, the list of users is empty and the block can still be shown and
 * lifted.
 */
const blocked = (row: BlockRow, ask: Ask): BlockedMemberRecord => {
  const member = ask.site.db.members.get(row.member);
  return {
    id: row.id,
    last_updated: row.date,
    hide_sitewide: false,
    _embedded: { user: member ? [ask.site.show.member(member, ask)] : [] },
  };
};

/**
 * Both sides get the same data. The key follows the change: `blocked_id` or `unblocked_id`.
 */
function tell({ site }: Ask, change: 'blocked' | 'unblocked', { by, member }: BlockRow): void {
  const data = { creator_id: by, [`${change}_id`]: member, thread_ids: sharedThreads(site, by, member) };
  for (const id of [by, member])
    site.live.publish(`private-fx-user-${id}`, `client-fx-pro-member-${change}`, data);
}

function block(ask: Ask): BlockedMemberRecord {
  const { site, me, body } = ask;
  const other = site.db.members.must(body.item_id);
  // Neither oneself nor an admin can be blocked.
  if (!me || other.id === me.id || other.role === 'admin') forbid('This member can’t be blocked.');
  const by = me?.id ?? 0;
  // Looks at the asking member's own blocks, so two members may block one another.
  if (site.db.blocks.by('by', by).some(({ member }) => member === other.id))
    refuse(400, 'bp_rest_moderation_already_blocked', 'You have blocked this member already.');
  const friendship = friendshipOf(site, by, other.id);
  // Lifting the block later doesn't bring the friendship back.
  if (friendship) site.db.friendships.remove(friendship.id);
  const row = site.db.blocks.add({ by, member: other.id, date: stamp(site.now()) });
  tell(ask, 'blocked', row);
  return blocked(row, ask);
}

export const feature: Feature = {
  name: 'moderation',
  firstIds: { blocks: 3_700_001, reports: 3_800_001 },
  // The first two rows are a pair who have blocked each other.
  seed({ db, ago }) {
    const { maya, kurt } = members;
    db.blocks.add({ by: kurt, member: maya, date: stamp(ago('90d')) });
    db.blocks.add({ by: maya, member: kurt, date: stamp(ago('88d')) });
    // With a `lastGenerated` of 60 this runs from 42 to 60 and adds 19 blocks. The id also serves
    // as the age in days, so higher ids were blocked longer ago. If the start isn't above
    // `firstGenerated`, the loop adds nothing.
    for (let member = lastGenerated - 18; member <= lastGenerated && member > firstGenerated; member++)
      db.blocks.add({ by: maya, member, date: stamp(ago(`${member}d`)) });
  },
  routes(on) {
    const path = 'fenwix/v1/moderation';
    on.get(`${path}/report`, 'member', () => [
      {
        options: categories.map(([name = '', description = ''], index) => ({
          name,
          description,
          value: name.toLowerCase(),
          is_default_option: index === 0,
          show_when: 'content_members',
        })),
      },
    ]);
    on.post(`${path}/report`, 'member', report);
    on.get(path, 'member', ask => {
      const rows = ask.site.db.blocks.by('by', ask.me?.id ?? 0);
      return page(
        ask,
        sorted(rows, ({ date }) => date, 'desc'),
        row => blocked(row, ask),
      );
    });
    on.post(path, 'member', block);
    on.delete(`${path}/:id`, 'member', ask => {
      const row = ask.site.db.blocks.must(ask.params.id);
      // Just the member who set the block may lift it.
      if (row.by !== ask.me?.id) forbid();
      ask.site.db.blocks.remove(row.id);
      tell(ask, 'unblocked', row);
      // `row` was read before the removal, so the answer can still show it.
      return { deleted: true, previous: blocked(row, ask) };
    });
  },
};
