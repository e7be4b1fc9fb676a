/*
 * Answers what one member may do and how two members stand to each other, reading the site's
 * tables without changing them. A friendship is one directed row, so its lookups try both
 * directions; a block counts one way in hasBlocked and both ways in areApart. A missing member has
 * no rights and is apart from nobody.
 */
import type { Site } from '../../core/types';
import type { FriendshipRow, MemberRow, Right } from './rows';

export const isStaff = (member?: MemberRow): boolean => member !== undefined && member.role !== 'member';

/**
 * Staff pass whatever their `without` holds; for the others a right exists unless it is listed
 * there.
 */
export const may = (member: MemberRow | undefined, right: Right): boolean =>
  member !== undefined && (isStaff(member) || !member.without.includes(right));

/**
 * Also finds a request that still waits, so callers have to look at `isConfirmed` themselves, as
 * areFriends does.
 */
export const friendshipOf = (site: Site, one: number, other: number): FriendshipRow | undefined =>
  site.db.friendships.by('from', one).find(({ to }) => to === other) ??
  site.db.friendships.by('from', other).find(({ to }) => to === one);

export const areFriends = (site: Site, one: number, other: number): boolean =>
  friendshipOf(site, one, other)?.isConfirmed ?? false;

export const friendsOf = (site: Site, member: number): number[] => [
  ...site.db.friendships.by('from', member).flatMap(({ to, isConfirmed }) => (isConfirmed ? [to] : [])),
  ...site.db.friendships.by('to', member).flatMap(({ from, isConfirmed }) => (isConfirmed ? [from] : [])),
];

export const hasBlocked = (site: Site, one: number, other: number): boolean =>
  site.db.blocks.by('by', one).some(({ member }) => member === other);

/** Blocks count in both directions. */
export const areApart = (site: Site, me: MemberRow | undefined, other: number): boolean =>
  me !== undefined && (hasBlocked(site, me.id, other) || hasBlocked(site, other, me.id));

export const onlineFor = 5 * 60 * 1000; // ms

/**
 * Exactly five minutes after the last request already counts as offline.
 */
export const isOnline = (site: Site, member: MemberRow): boolean =>
  site.now().getTime() - member.seenAt < onlineFor;

/** Whom the directory shows. */
export const isListed = (site: Site, me: MemberRow | undefined, member: MemberRow): boolean =>
  !member.isSuspended && member.code === undefined && !areApart(site, me, member.id);

/**
 * A login wins over another member's equal e-mail address.
 */
export const byLogin = (site: Site, login: string): MemberRow | undefined => {
  const wanted = login.trim().toLowerCase();
  return site.db.members.by('login', wanted)[0] ?? site.db.members.by('email', wanted)[0];
};
