/*
 * Decides who may see, edit, delete, manage and comment on posts. Sight needs blocks, friends,
 * groups and reports, so sightOf gathers these once for a request and hands back a function to
 * test row after row. The other rules look at one row at a time and build on mayManage.
 */
import { stamp } from '../../core/clock';
import type { Ask, Site } from '../../core/types';
import { mayInGroup, mayReadGroup } from '../groups/rules';
import type { MemberRow } from '../members/rows';
import { friendsOf, isStaff, may } from '../members/rules';
import { isHidden } from '../moderation/rules';
import type { ActivityRow } from './rows';

/**
 * Both the flag and a later date are needed. Once the date is reached the post counts as
 * published, though the flag stays set.
 */
export const isWaiting = (site: Site, row: ActivityRow): boolean =>
  row.isScheduled === true && row.date > stamp(site.now());

type Sight = (row: ActivityRow) => boolean;
/**
 * The key is the Ask object itself: a copy of it starts afresh, and an entry can be collected
 * along with its request.
 */
const sights = new WeakMap<Ask, Sight>();

/** What the asking member may see; worked out once for each request. */
export function sightOf(ask: Ask): Sight {
  const sight = sights.get(ask) ?? makeSight(ask);
  sights.set(ask, sight);
  return sight;
}

function makeSight({ site, me }: Ask): Sight {
  // Blocks count in both directions, whoever made them. For a guest the set is built from
  // undefined and stays empty.
  const apart = new Set(
    me && [
      ...site.db.blocks.by('by', me.id).map(({ member }) => member),
      ...site.db.blocks.by('member', me.id).map(({ by }) => by),
    ],
  );
  const friends = new Set(me && friendsOf(site, me.id));
  // Group 0 means no group and is readable from the start. The answer for any other group is kept
  // after the first row that needs it, a refusal too.
  const readable = new Map<number, boolean>([[0, true]]);
  const mayRead = (id: number) => {
    const known = readable.get(id);
    if (known !== undefined) return known;
    const group = site.db.groups.get(id);
    const may = group !== undefined && mayReadGroup(group, me);
    readable.set(id, may);
    return may;
  };
  const now = stamp(site.now());
  const reported = new Set(
    site.db.reports.all().flatMap(({ kind, item }) => (isHidden(site, kind, item) ? [item] : [])),
  );
  const mayMeet = (row: ActivityRow) =>
    !apart.has(row.author) && (!reported.has(row.id) || isStaff(me)) && mayRead(row.group);

  const maySee = (row: ActivityRow): boolean => {
    // A comment is seen only if its post is, and must also pass the tests for its own author,
    // reports and group. Its own privacy isn't consulted. If the post no longer exists, the
    // comment is hidden.
    if (row.root !== 0) {
      const post = site.db.activity.get(row.root);
      return post !== undefined && mayMeet(row) && maySee(post);
    }
    // This comes before all other tests, so authors see their own posts even when private,
    // scheduled or reported.
    if (row.author === me?.id) return true;
    if (row.isScheduled && row.date > now) return false;
    if (row.privacy === 'onlyme') return false;
    if (row.privacy === 'friends' && !friends.has(row.author)) return false;
    if (row.privacy === 'loggedin' && !me) return false;
    return mayMeet(row);
  };
  return maySee;
}

/** Moderators everywhere, organisers in their own group. */
export function mayManage(site: Site, me: MemberRow | undefined, row: ActivityRow): boolean {
  const group = row.group ? site.db.groups.get(row.group) : undefined;
  return isStaff(me) || (group !== undefined && mayInGroup(group, me, 'admins'));
}

export const isDiscussion = ({ type }: ActivityRow): boolean => type.startsWith('bbp_');
const isWritten = ({ type }: ActivityRow) => type === 'activity_update' || type === 'activity_comment';

export function mayEdit(site: Site, me: MemberRow | undefined, row: ActivityRow): boolean {
  // Being the author isn't enough: a member who has lost the right to post can't edit old posts
  // either, unless mayManage allows it.
  const isOwn = row.author === me?.id && may(me, 'post');
  // Entries such as 'new_member' have no text to edit, so even staff are refused; mayDelete has no
  // such limit.
  return isWritten(row) && (isOwn || mayManage(site, me, row));
}

export const mayDelete = (site: Site, me: MemberRow | undefined, row: ActivityRow): boolean =>
  (row.author === me?.id && may(me, 'post')) || mayManage(site, me, row);

export function mayComment(site: Site, me: MemberRow | undefined, row: ActivityRow): boolean {
  // A comment is judged by its post, so closing the post also stops replies further down.
  const post = row.root ? site.db.activity.get(row.root) : row;
  return (
    post !== undefined && may(me, 'post') && !post.isClosed && !isDiscussion(post) && !isWaiting(site, post)
  );
}
