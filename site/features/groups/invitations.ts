/*
 * Handles invitations to groups, and the setting for who may send them. There is no table of
 * invitations: they sit in the "invited" list of the group row, and their ids are worked out from
 * the group and the invited member. Reading or settling one therefore means flattening the lists
 * of all groups first, and a change writes a new list back to the group. Accepting goes through
 * the membership module, while sending also notifies the invited.
 */
import type { FormAnswerRecord, FormFieldRecord } from '@/records/common';
import type { GroupInviteRecord } from '@/records/groups';

import { inBothTimes, stamp } from '../../core/clock';
import { finds, forbid, ids, isTrue, number, page, refuse, text } from '../../core/manners';
import type { Answer, Ask, Fields } from '../../core/types';
import { notify } from '../notifications/notify';
import { enter } from './membership';
import { inviteId } from './present';
import type { GroupRow, Invitation } from './rows';
import { mayInGroup } from './rules';

type Sent = Invitation & { id: number; group: GroupRow };

/**
 * The id depends on group and invited member alone, so a group must not hold two invitations for
 * the same person, or they would share an id.
 */
const allOf = ({ site }: Ask): Sent[] =>
  site.db.groups
    .all()
    .flatMap(group =>
      group.invited.map(invitation => ({ ...invitation, id: inviteId(group, invitation.to), group })),
    );

/**
 * The inviter and the group are added only if the request asks for embedded records; an inviter
 * who can't be found leaves an empty list.
 */
function invitation(ask: Ask, { id, group, to, from, message, date }: Sent): GroupInviteRecord {
  const { site } = ask;
  const inviter = site.db.members.get(from);
  return {
    id,
    user_id: to,
    group_id: group.id,
    message: { raw: message, rendered: `<p>${message}</p>` },
    ...inBothTimes('date_modified', date),
    ...(ask.embed && {
      _embedded: {
        inviter: inviter ? [site.show.member(inviter, ask)] : [],
        group: [site.show.group(group, ask)],
      },
    }),
  };
}

/** Those that a group has sent, or those that a member has got. */
export function invitations(ask: Ask): Answer {
  const { site, me, query } = ask;
  const group = number(query.group_id);
  const member = number(query.user_id);
  // With a group, the asker needs the right that "members" stands for there. Without one, user_id
  // must be the asker's own id, so leaving out both is refused.
  if (group ? !mayInGroup(site.db.groups.must(group), me, 'members') : member !== me?.id) return forbid();
  // The search goes by the name of the invited member, not by the group or the message.
  const rows = allOf(ask).filter(
    sent =>
      (group === 0 || sent.group.id === group) &&
      (member === 0 || sent.to === member) &&
      finds(query.search, site.db.members.get(sent.to)?.name),
  );
  return page(ask, rows, row => invitation(ask, row));
}

export function invite(ask: Ask): GroupInviteRecord[] {
  const { site, me, body } = ask;
  const row = site.db.groups.must(body.group_id);
  if (!me || !mayInGroup(row, me, 'members')) return forbid();
  // People who are in the group or already invited are skipped without an error: of 3, 4 and 5
  // with 4 a member, two invitations are made and returned.
  const added = ids(body.user_id)
    .filter(to => !row.members.includes(to) && !row.invited.some(each => each.to === to))
    .map(to => ({ to, from: me.id, message: text(body.message), date: stamp(site.now()) }));
  // Old and new invitations are written together in one change, and the notices go out after it.
  const group = site.db.groups.change(row.id, { invited: [...row.invited, ...added] });
  for (const { to } of added)
    notify(ask, to, {
      component: 'groups',
      text: `invited you to the group ${row.name}`,
      link: `/groups/${row.slug}/`,
    });
  return added.map(each => invitation(ask, { ...each, id: inviteId(group, each.to), group }));
}

/** Accepted by the invited member; ended by either side. */
export const settleInvitation = (isAccepted: boolean) => (ask: Ask) => {
  const { site, me, params } = ask;
  const sent = allOf(ask).find(({ id }) => id === number(params.id));
  if (!sent) return refuse(404, 'bp_rest_group_invite_invalid_id', 'Invalid group invitation ID.');
  const { group, to } = sent;
  const isOwn = to === me?.id;
  // Accepting is for the invited member alone. Ending is also open to the one who sent it and to
  // those with admin rights in the group.
  if (!isOwn && (isAccepted || (sent.from !== me?.id && !mayInGroup(group, me, 'admins')))) return forbid();
  if (isAccepted) enter(ask, group, to);
  else site.db.groups.change(group.id, { invited: group.invited.filter(each => each.to !== to) });
  // The invitation itself comes from the copy taken earlier, as it may be gone from the list by
  // now; the group is read again to show its new state.
  return invitation(ask, { ...sent, group: site.db.groups.must(group.id) });
};

/**
 * Used both as the name in the form and as the key looked for on saving, so the two can't drift
 * apart.
 */
const onlyFriends = 'nav_group_invites_friends';

/** Who may invite the member, as a page of the account settings. */
export const inviteSettings = ({ site, me }: Ask): FormFieldRecord[] => [
  {
    name: onlyFriends,
    label: 'Only my connections may invite me to groups',
    type: 'checkbox',
    value: site.db.members.get(me?.id)?.isInvitedByFriendsOnly ?? false,
  },
];

export function saveInviteSettings(ask: Ask): FormAnswerRecord {
  const fields = (ask.body.fields ?? {}) as Fields;
  // The setting changes only if the field was sent, so saving other fields leaves it alone.
  if (onlyFriends in fields)
    ask.site.db.members.change(ask.me?.id, { isInvitedByFriendsOnly: isTrue(fields[onlyFriends]) });
  return { data: inviteSettings(ask), error: [] };
}
