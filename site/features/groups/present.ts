/*
 * Turns a stored group into the record that is sent out, seen through the eyes of the asking
 * member. group gathers it all: it finds the active role first, and membership, management and the
 * wording of the role follow from that, while the posting and media flags come from the rules.
 * Addresses of pictures and the numbers of invitations and requests are worked out on each call
 * and not stored, so membership.ts has to use the same requestId to find a request again.
 */
import type { GroupRecord } from '@/records/groups';

import type { Ask, Site } from '../../core/types';
import { reworded } from '../../core/wording';
import { coursesOfGroup } from '../memberpress/rules';
import { avatarOf } from '../members/present';
import type { MemberRow } from '../members/rows';
import { isStaff, may } from '../members/rules';
import { reportFlags } from '../moderation/rules';
import type { GroupRow } from './rows';
import { activeRoleIn, mayInGroup, mayPostIn } from './rules';

/**
 * Adds group to the shared Presenters type, which lets other files call site.show.group with its
 * types checked.
 */
declare module '../../core/types' {
  interface Presenters {
    group(row: GroupRow, ask: Ask): GroupRecord;
  }
}

export const groupTypes: Record<string, string> = {
  crew: 'Crew',
  course: 'Evening class',
  project: 'Project',
  club: 'Club',
};

/** Sites name the role by how many have it: the app knows an only organiser by that. */
const rolesIn = ({ admins }: GroupRow) => ({
  admins: { role: 'Organizer', plural_role: admins.length === 1 ? 'Organizer' : 'Organizers' },
  mods: { role: 'Moderator', plural_role: 'Moderators' },
  members: { role: 'Member', plural_role: 'Members' },
});

export const groupLink = (site: Site, { slug }: GroupRow): string => `${site.url}/groups/${slug}/`;

/** A member has one invitation and one request for each group: both ids follow from the two. */
const pairId = (first: number) => (group: GroupRow, member: number) =>
  first + (group.id % 100_000) * 100_000 + member;
/**
 * Group 12 and member 7 give 1_000_000_000 + 12 * 100_000 + 7 = 1_001_200_007, and 1_501_200_007
 * as an invitation. Member ids have to stay below 100_000, or they run into the next group's
 * numbers. Requests and invitations keep apart while group.id % 100_000 is below 5_000, since
 * 5_000 * 100_000 is the distance between the two starts.
 */
export const requestId = pairId(1_000_000_000);
export const inviteId = pairId(1_500_000_000);

/** Some groups let members of a profile type in without asking. */
export const admits = (row: GroupRow, me: MemberRow | undefined): boolean =>
  me?.types.some(type => row.admits.includes(type)) ?? false;

const typeRecord = (row: GroupRow, me: MemberRow | undefined): GroupRecord['group_type'] => {
  if (row.types.length + row.admits.length === 0) return [];
  // Only those types of the member that open this group are named: a gardener asking about a group
  // that admits gardeners gets "gardener-type" ahead of the group's own types. A visitor gets
  // none.
  const own = me?.types.filter(type => row.admits.includes(type)).map(type => `${type}-type`) ?? [];
  return {
    types: [...own, ...row.types],
    member_type_join: row.admits.map(type => ({ name: `${type}-profile-type`, selected: true })),
  };
};

const uploadsOf = ({ url }: Site) => `${url}/wp-content/uploads`;
/** What a member has sent is kept by its path, a seeded picture by its name. */
const isSent = (picture: string) => picture.startsWith('/');

/**
 * A sent picture has one file, so full and thumb are the same address; a seeded one has a file for
 * each size. With no picture the address is that of "mystery-group", and is_default tells the app
 * so.
 */
export function groupAvatar(site: Site, { picture }: GroupRow) {
  const address = (size: string) => {
    if (isSent(picture)) return `${site.url}${picture}`;
    return `${uploadsOf(site)}/photo/${picture || 'mystery-group'}-${size}.jpg`;
  };
  return { full: address('450x450'), thumb: address('150x150'), is_default: !picture };
}

export function coverOf(site: Site, { cover }: GroupRow): string {
  if (isSent(cover)) return `${site.url}${cover}`;
  return cover && `${uploadsOf(site)}/cover/${cover}-1300x350.jpg`;
}

export function group(row: GroupRow, ask: Ask): GroupRecord {
  const { site, me } = ask;
  // A banned member has no active role, so is_member is false for him although members_count still
  // includes him.
  const role = activeRoleIn(row, me);
  // A type missing from groupTypes gets no label and is left out.
  const names = row.types.flatMap(type => groupTypes[type] ?? []);
  const subscription =
    me &&
    site.db.subscriptions.by('member', me.id).find(({ type, item }) => type === 'group' && item === row.id);
  // A site admin manages each group, even one he doesn't belong to; is_member and the role texts
  // still follow his place in the group.
  const isManager = role === 'admins' || me?.role === 'admin';
  // last_activity starts at the group's creation, which is what a group without activity shows.
  // can_join is true for a private group as well, where joining may mean asking first. invite_id
  // and request_id are 0 when there is none.
  return {
    id: row.id,
    name: reworded(row.name),
    description: { raw: row.description, rendered: `<p>${reworded(row.description)}</p>` },
    status: row.status,
    link: groupLink(site, row),
    creator_id: row.creator,
    parent_id: row.parent,
    subgroups_id: site.db.groups.by('parent', row.id).map(({ id }) => id),
    members_count: String(row.members.length),
    last_activity: site.db.activity
      .by('group', row.id)
      .reduce((last, { date }) => (date > last ? date : last), row.created),
    avatar_urls: groupAvatar(site, row),
    cover_url: coverOf(site, row),
    cover_is_default: !row.cover,
    admins: row.admins.flatMap(id => {
      // An organiser without a member row is passed over, so this list can be shorter than
      // row.admins.
      const admin = site.db.members.get(id);
      return admin ? [{ fullname: admin.name, avatar: avatarOf(site, admin) }] : [];
    }),
    is_member: role !== undefined,
    is_admin: isManager,
    is_mod: role === 'mods',
    ...(role ? rolesIn(row)[role] : { role: '', plural_role: '' }),
    loggedin_user_permissions: { is_admin: isManager },
    invite_id: me && row.invited.some(({ to }) => to === me.id) ? inviteId(row, me.id) : 0,
    request_id: me && row.requests.includes(me.id) ? requestId(row, me.id) : 0,
    is_subscribed: subscription !== undefined,
    subscribed_id: subscription?.id ?? 0,
    can_join: !role && may(me, 'joinGroups') && row.status !== 'hidden' && !row.banned.includes(me?.id ?? 0),
    can_post: mayPostIn(row, me),
    can_schedule: mayPostIn(row, me) && may(me, 'schedule') && (isStaff(me) || isManager),
    can_create_poll: mayPostIn(row, me) && may(me, 'polls'),
    create_media: mayPostIn(row, me) && may(me, 'photos'),
    create_video: mayPostIn(row, me) && may(me, 'videos'),
    create_document: mayPostIn(row, me) && may(me, 'documents'),
    create_album: mayInGroup(row, me, row.albums) && may(me, 'photos'),
    enable_forum: row.forum !== 0,
    forum: row.forum,
    course_ids: coursesOfGroup(site, row.id),
    types: names,
    group_type_label: names.join(', '),
    group_type: typeRecord(row, me),
    ...reportFlags(ask, 'groups', row.id, row.creator),
  };
}
