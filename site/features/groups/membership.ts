/*
 * Lets people into a group, out of it and up or down in it, and lists its members and join
 * requests. Each action fetches the row, checks rights and state, and only then writes whole new
 * lists with change; answer and manage fetch the row again, so that the reply is built from what
 * is stored. An accepted request and a direct join both go through enter. Organisers and
 * moderators stand in members as well as in admins or mods, because roleIn looks at members first,
 * so the lists have to change together.
 */
import type { GroupMembershipRecord, GroupRequestRecord } from '@/records/groups';
import type { GroupMemberRecord } from '@/records/members';

import { inBothTimes, stamp } from '../../core/clock';
import { chosen, finds, forbid, isTrue, number, page, refuse, sorted, text } from '../../core/manners';
import type { Answer, Ask } from '../../core/types';
import type { MemberRow } from '../members/rows';
import { friendsOf, isListed, may } from '../members/rules';
import { followGroup } from '../messages/announce';
import { notify } from '../notifications/notify';
import { admits, requestId } from './present';
import type { GroupRole, GroupRow } from './rows';
import { maySeeGroup, mayInGroup, mayReadGroup, roleIn } from './rules';

const asked = ({ site, params }: Ask) => site.db.groups.must(params.id);
/**
 * Gives a new list and drops every copy of the id; an id that isn't there changes nothing. Taking
 * somebody out before appending him keeps the lists free of duplicates.
 */
const without = (list: readonly number[], id: number) => list.filter(each => each !== id);

/** The group as it is now; a hidden one is gone for those who have left it. */
function answer(ask: Ask, id: number): GroupMembershipRecord {
  const row = ask.site.db.groups.must(id);
  // A hidden group is still shown to staff and to whoever has an open invitation, as maySeeGroup
  // counts both. Others get the bare id.
  return maySeeGroup(row, ask.me) ? { id, _embedded: { group: [ask.site.show.group(row, ask)] } } : { id };
}

/**
 * Shared by join and settleRequest, which do the checking; nothing is checked here. The member
 * goes to the end of the list: with members 4, 9, 6, letting 9 in gives 4, 6, 9. The open request
 * and all invitations to him go in the same change. The lists are built from the row handed in, so
 * it has to be a fresh one.
 */
export function enter({ site }: Ask, row: GroupRow, member: number): void {
  site.db.groups.change(row.id, {
    members: [...without(row.members, member), member],
    joined: { ...row.joined, [member]: stamp(site.now()) },
    requests: without(row.requests, member),
    invited: row.invited.filter(({ to }) => to !== member),
  });
  followGroup(site, row.id, member, 'group_message_group_joined');
}

export function join(ask: Ask): GroupMembershipRecord {
  const { me } = ask;
  const row = asked(ask);
  // A matching profile type opens a private or hidden group too, without a request.
  const isOpen = row.status === 'public' || admits(row, me);
  if (!me || !may(me, 'joinGroups') || !isOpen || row.members.includes(me.id))
    return refuse(500, 'bp_rest_group_member_failed_to_join', 'You can’t join this group.');
  // A ban outlasts leaving, since leave doesn't touch the banned list. One who is banned but still
  // in members is already refused above.
  if (row.banned.includes(me.id))
    return refuse(403, 'bp_rest_authorization_required', 'You can’t come back to this group.');
  enter(ask, row, me.id);
  return answer(ask, row.id);
}

/** A member goes, or an organiser sends one away. */
export function leave(ask: Ask): GroupMembershipRecord | GroupMemberRecord {
  const { site, me, params } = ask;
  const row = asked(ask);
  const member = number(params.member);
  // Going oneself needs no role; sending another away takes an organiser or staff.
  if (member !== me?.id && !mayInGroup(row, me, 'admins')) return forbid();
  if (!row.members.includes(member))
    return refuse(500, 'bp_rest_group_member_failed_to_remove', 'Only members can leave a group.');
  // Holds for both ways out. With admins 5 and 8 either may go, but the one who remains may not
  // until manage has named another.
  if (row.admins.includes(member) && row.admins.length === 1)
    return refuse(400, 'bp_rest_group_member_cannot_leave', 'A group needs an organiser.');
  // All three lists change at once, so nobody keeps a role without belonging. The joined date
  // stays until enter writes a new one.
  site.db.groups.change(row.id, {
    members: without(row.members, member),
    admins: without(row.admins, member),
    mods: without(row.mods, member),
  });
  followGroup(site, row.id, member, member === me?.id ? 'group_message_group_left' : 'groups_remove_member');
  return answer(ask, row.id);
}

const roles: Record<string, GroupRole> = { admin: 'admins', mod: 'mods', member: 'members' };

/** Gives a member another role, or keeps him out. */
export function manage(ask: Ask): GroupMemberRecord {
  const { site, me, params, body } = ask;
  const row = asked(ask);
  const member = number(params.member);
  if (!mayInGroup(row, me, 'admins')) return forbid();
  const action = text(body.action);
  // A ban or its lifting also works on somebody who isn't in members; a change of role doesn't.
  const isBan = action === 'ban' || action === 'unban';
  if (!isBan && !row.members.includes(member))
    return refuse(
      500,
      `bp_rest_group_member_cannot_${action}`,
      'Only members of the group have a role in it.',
    );
  // A missing or unknown role counts as plain member, which is also what a ban without a role
  // comes to.
  const role = roles[text(body.role)] ?? 'members';
  const admins = without(row.admins, member);
  // Looks at the organisers left once this member is taken out. With admins holding only 5, making
  // 5 a moderator leaves none and is refused, and so is banning 5 with no role in the body.
  if (admins.length === 0 && role !== 'admins')
    return refuse(400, 'bp_rest_group_member_cannot_demote', 'A group needs an organiser.');
  const banned = without(row.banned, member);
  // Banning leaves the member in members but takes both higher roles, so after the ban is lifted
  // he is a plain member. Each action other than "ban" takes him off the banned list, a new role
  // included.
  site.db.groups.change(row.id, {
    banned: action === 'ban' ? [...banned, member] : banned,
    admins: role === 'admins' && !isBan ? [...admins, member] : admins,
    mods: role === 'mods' && !isBan ? [...without(row.mods, member), member] : without(row.mods, member),
  });
  // The word follows from the action and the new role alone; the role he had before doesn't count.
  const change = action === 'ban' ? 'ban' : isBan ? 'un_ban' : role === 'members' ? 'demoted' : 'promoted';
  followGroup(site, row.id, member, `group_message_group_${change}`);
  return groupMember(ask, site.db.groups.must(row.id), member);
}

/**
 * The order here is the order in which members lists the roles.
 */
const ranks: readonly GroupRole[] = ['admins', 'mods', 'members'];
const names: Record<GroupRole, [string, string]> = {
  admins: ['Organizer', 'Organizers'],
  mods: ['Moderator', 'Moderators'],
  members: ['Member', 'Members'],
};

function groupMember(ask: Ask, row: GroupRow, id: number): GroupMemberRecord {
  const member = ask.site.db.members.must(id);
  // Outsiders listed for an invitation have no role and are shown as plain members.
  const role = roleIn(row, member) ?? 'members';
  // Stands in where no joining date is kept. It follows from the place in the list, so it stays
  // the same between calls while the list does: place 0 gives 3 * 37 = 111 days, place 5 gives 296
  // % 290 = 6, and an outsider, at -1, gives 74.
  const usualAge = `${((row.members.indexOf(id) + 3) * 37) % 290}d` as const;
  return {
    ...ask.site.show.member(member, ask),
    role: names[role][0],
    plural_role: names[role][1],
    is_admin: role === 'admins',
    is_mod: role === 'mods',
    is_banned: row.banned.includes(id),
    send_group_message: !member.isSuspended && may(member, 'message'),
    ...inBothTimes('date_modified', row.joined?.[id] ?? stamp(ask.site.ago(usualAge))),
  };
}

/** Everybody who could still be invited; scope "invite-friends": whom the asking member knows of them. */
function outsiders({ site, me, query }: Ask, row: GroupRow): readonly MemberRow[] {
  const friends = new Set(me ? friendsOf(site, me.id) : []);
  const isOut = ({ id }: MemberRow) =>
    !row.members.includes(id) && !row.banned.includes(id) && !row.invited.some(({ to }) => to === id);
  const rows = site.db.members.all().filter(member => isOut(member) && isListed(site, me, member));
  const isOnlyFriends = query.scope === 'invite-friends';
  // Here row is a member, not the group. Friends always stay; others drop out under
  // "invite-friends", or if they take invitations from friends only.
  const known = rows.filter(row => friends.has(row.id) || !(isOnlyFriends || row.isInvitedByFriendsOnly));
  return sorted(known, ({ name }) => name.toLowerCase());
}

/** By role: organisers first. */
export function members(ask: Ask): Answer {
  const { site, me, query } = ask;
  const row = asked(ask);
  if (!mayReadGroup(row, me)) return forbid();
  const isInviting = text(query.scope).startsWith('invite');
  // A function, so that nothing is gathered when outsiders are wanted. roleIn gives one role at
  // most, so nobody appears twice, and an id without a member row matches no role and drops out.
  const insiders = () =>
    ranks
      .flatMap(role => row.members.filter(id => roleIn(row, site.db.members.get(id)) === role))
      .flatMap(id => site.db.members.get(id) ?? [])
      .filter(({ id }) => !isTrue(query.exclude_admins) || !row.admins.includes(id));
  const rows = chosen(ask, isInviting ? outsiders(ask, row) : insiders());
  // Searching comes before paging, so that page divides up the matches only.
  const found = rows.filter(({ name }) => finds(query.search, name));
  return page(ask, found, ({ id }) => groupMember(ask, row, id));
}

const request = (ask: Ask, group: GroupRow, member: number): GroupRequestRecord => ({
  id: requestId(group, member),
  user_id: member,
  group_id: group.id,
});

export function requests(ask: Ask): Answer {
  const row = ask.site.db.groups.must(ask.query.group_id);
  if (!mayInGroup(row, ask.me, 'admins')) return forbid();
  return page(
    ask,
    row.requests.map(id => ({ id })),
    ({ id }) => request(ask, row, id),
  );
}

export function askToJoin(ask: Ask) {
  const { site, me, body } = ask;
  const row = site.db.groups.must(body.group_id);
  // Only a private group takes requests, and one from each person at a time.
  if (!me || row.status !== 'private' || row.members.includes(me.id) || row.requests.includes(me.id))
    return refuse(500, 'bp_rest_group_membership_requests_cannot_create_item', 'You can’t ask to join.');
  site.db.groups.change(row.id, { requests: [...row.requests, me.id] });
  for (const organiser of row.admins)
    notify(ask, organiser, {
      component: 'groups',
      text: `wants to join the group ${row.name}`,
      link: `/groups/${row.slug}/`,
    });
  // answer brings the group's number as id and would cover that of the request, so the request's
  // is set again at the end.
  return { ...request(ask, row, me.id), ...answer(ask, row.id), id: requestId(row, me.id) };
}

/** An organiser lets somebody in or turns them down; whoever has asked takes it back. */
export const settleRequest = (isAccepted: boolean) => (ask: Ask) => {
  const { site, me, params } = ask;
  const id = number(params.id);
  // Request numbers aren't stored: the number is worked out for each open request until one fits.
  // A settled request is no longer found and ends in the 404.
  const row = site.db.groups.all().find(group => group.requests.some(each => requestId(group, each) === id));
  const member = row?.requests.find(each => requestId(row, each) === id);
  if (!row || !member)
    return refuse(
      404,
      'bp_rest_group_membership_requests_invalid_id',
      'Invalid group membership request ID.',
    );
  // Only taking back counts as one's own affair; accepting needs an organiser or staff even when
  // the request is one's own.
  const isOwn = member === me?.id && !isAccepted;
  if (!isOwn && !mayInGroup(row, me, 'admins')) return forbid();
  // enter removes the request along with letting the member in, so only the other branch has to do
  // it.
  if (isAccepted) enter(ask, row, member);
  else site.db.groups.change(row.id, { requests: without(row.requests, member) });
  return { ...answer(ask, row.id), id };
};
