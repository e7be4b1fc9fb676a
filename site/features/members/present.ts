/*
 * Turns a member row into the record the API sends, as seen by whoever is asking. The member
 * presenter gathers the pieces: picture addresses, type labels, points and ranks, and the relation
 * between asker and member. Nothing is written here. Some helpers are exported because profile
 * links, avatars and type names are needed outside the full record too.
 */
import type { AvatarUrls } from '@/records/common';
import type { MemberRecord, MemberTypeLabel } from '@/records/members';

import { stamp } from '../../core/clock';
import type { Ask, Site } from '../../core/types';
import { coursesOfMember } from '../memberpress/rules';
import { reportFlags } from '../moderation/rules';
import { badgeImage, reachedRanks } from './badges';
import type { MemberRow } from './rows';
import { areApart, friendshipOf, isOnline, isStaff, may } from './rules';

/**
 * Adds member to the shared Presenters interface, which is what lets other features call
 * site.show.member with checked types. The function itself is registered in the feature's show.
 */
declare module '../../core/types' {
  interface Presenters {
    member(row: MemberRow, ask: Ask): MemberRecord;
  }
}

/**
 * The keys are what member rows store in their types; the names and colours are only for display.
 * Renaming a key cuts off the rows that use it.
 */
export const types: Record<string, { name: string; color: string; background: string }> = {
  neighbour: { name: 'Neighbour', color: '#1f5c3d', background: '#d8efdf' },
  gardener: { name: 'Gardener', color: '#5a5207', background: '#f3eebb' },
  boatbuilder: { name: 'Boat builder', color: '#17466b', background: '#d5e7f7' },
  singer: { name: 'Singer', color: '#5b2a6e', background: '#ecdcf3' },
  teacher: { name: 'Teacher', color: '#7a2f1c', background: '#f9dfd6' },
  sailor: { name: 'Sailor', color: '#0f4c52', background: '#cfeef0' },
};

export const profileLink = (site: Site, { login }: MemberRow): string => `${site.url}/members/${login}/`;

/**
 * A name starting with a slash is the path of an upload and is used as it is, whatever the size
 * asked for. Any other name is a stock picture: 'maya' at 150x150 becomes
 * /wp-content/uploads/avatar/maya-150x150.jpg.
 */
const picture = (site: Site, kind: 'avatar' | 'cover', name: string, size: string) =>
  name.startsWith('/') ? `${site.url}${name}` : `${site.url}/wp-content/uploads/${kind}/${name}-${size}.jpg`;

/** As Gravatar's stand in WordPress' records. */
const withoutScheme = (address: string) => address.replace(/^https?:/, '');

/**
 * Accepts undefined too, so a missing member still gets the stock picture 'nobody', marked as
 * default.
 */
export function avatarOf(
  site: Site,
  member: MemberRow | undefined,
): AvatarUrls & { full: string; thumb: string } {
  const name = member?.picture || 'nobody';
  return {
    full: withoutScheme(picture(site, 'avatar', name, '450x450')),
    thumb: withoutScheme(picture(site, 'avatar', name, '150x150')),
    is_default: !member?.picture,
  };
}

function typesOf({ types: own }: MemberRow): Record<string, MemberTypeLabel> {
  // A type on the row that is not in the table is dropped without an error.
  const known = own.flatMap(name => {
    const type = types[name];
    return type ? [[name, type] as const] : [];
  });
  return Object.fromEntries(
    known.map(([key, { name, color, background }]) => [
      key,
      {
        labels: { singular_name: name },
        label_colors: { color_type: 'custom', color, 'background-color': background },
      },
    ]),
  );
}

function badgesOf(site: Site, { id, points, badges }: MemberRow): Partial<MemberRecord> {
  const image = (name: string) => badgeImage(site, name);
  // The last rank reached is the highest. Below 500 points there is none, and the rank key is then
  // left out while the general image stays.
  const rank = reachedRanks({ points }).at(-1);
  return {
    points: { point: points },
    user_points: [
      {
        point: points,
        singular_name: 'shell',
        plural_name: 'shells',
        label_position: 'after',
        image: image('shell'),
      },
    ],
    user_ranks: [
      { ...(rank && { rank: { title: rank, thumbnail_url: image(rank) } }), image: image('rank') },
    ],
    user_achievements: Array.from({ length: badges }, (_, index) => ({
      achievement: [{ title: `Harbour badge ${index + 1}`, thumbnail_url: image(`badge-${id}-${index}`) }],
      image: image(`badge-${id}-${index}`),
    })),
  };
}

/**
 * Everything here depends on who asks. For one's own record and for signed-out visitors isOther is
 * false, which switches off the flags for following, connecting and messaging.
 */
function relationTo(ask: Ask, row: MemberRow): Partial<MemberRecord> {
  const { site, me } = ask;
  const isOther = me !== undefined && me.id !== row.id;
  const friendship = isOther ? friendshipOf(site, me.id, row.id) : undefined;
  // An open request reads differently from each side: if 3 asked 8, then 3 sees 'pending' and 8
  // sees 'awaiting_response'.
  const status = !friendship
    ? 'not_friends'
    : friendship.isConfirmed
      ? 'is_friend'
      : friendship.from === me?.id
        ? 'pending'
        : 'awaiting_response';
  const isApart = areApart(site, me, row.id);
  // The asker's half of the question: they need the right to message, and for anyone not yet a
  // friend the right to message strangers as well. The member's half is added in the record below,
  // where a row with 'messageStrangers' in its without list takes messages from friends only.
  const canMessage =
    isOther && may(me, 'message') && !isApart && (may(me, 'messageStrangers') || status === 'is_friend');
  const { can_report, reported } = reportFlags(ask, 'user_report', row.id, row.id);
  return {
    friendship_status: status,
    friendship_id: friendship?.id ?? 0,
    is_following: isOther && me.following.includes(row.id),
    can_follow: isOther && !isApart,
    create_friendship: isOther && !isApart,
    can_send_message: canMessage && (!row.without.includes('messageStrangers') || status === 'is_friend'),
    can_report: isOther && row.role !== 'admin' && !isApart,
    reported: isApart,
    can_user_report: isOther && can_report === true,
    user_reported: reported === true,
  };
}

/**
 * Followers are not stored but counted by going through every member's following list, once for
 * each record shown. The email address and the courses are added only when members look at
 * themselves, so keep private fields behind isOwn.
 */
export function member(row: MemberRow, ask: Ask): MemberRecord {
  const { site, me } = ask;
  const urls = avatarOf(site, row);
  const isOwn = me?.id === row.id;
  return {
    id: row.id,
    link: profileLink(site, row),
    name: row.name,
    profile_name: row.name,
    fullname: row.name,
    display_name: row.name,
    mention_name: row.login,
    user_nicename: row.login,
    avatar_urls: urls,
    avatar: { full: urls.full, thumb: urls.thumb },
    cover_url: picture(site, 'cover', row.cover || 'nobody', '1300x350'),
    cover_is_default: !row.cover,
    member_types: row.types.length > 0 ? typesOf(row) : [],
    is_wp_admin: row.role === 'admin',
    loggedin_user_permissions: { is_admin: me?.role === 'admin', can_moderate: isStaff(me) },
    last_activity: isOnline(site, row)
      ? 'Online'
      : `Active since ${stamp(new Date(row.seenAt)).slice(0, 10)}`,
    registered_date: row.joined,
    followers: site.db.members
      .all()
      .reduce((count, { following }) => count + Number(following.includes(row.id)), 0),
    following: row.following.length,
    ...badgesOf(site, row),
    ...relationTo(ask, row),
    ...(isOwn && { user_email: row.email }),
    ...(isOwn && { course_ids: coursesOfMember(site, row.id), wish_listed_courses: row.wishes.map(String) }),
  };
}
