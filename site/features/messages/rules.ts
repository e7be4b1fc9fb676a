/*
 * Finds conversations and decides whether a member may write in them. restrictionOf starts from a
 * conversation, reasonAgainst from a list of recipients, and both end in pairReason when there is
 * a single one. The first reason found is returned as code and text; undefined means yes.
 */
import type { Site } from '../../core/types';
import type { MemberRow } from '../members/rows';
import { areFriends, hasBlocked, may } from '../members/rules';
import type { MessageRow, ThreadRow } from './rows';

/** Newest last. */
export const messagesOf = (site: Site, thread: number): readonly MessageRow[] =>
  site.db.messages.by('thread', thread);

/**
 * Includes archived and group conversations; callers filter further.
 */
export const threadsOf = (site: Site, member: number): ThreadRow[] =>
  site.db.threads.all().filter(({ members }) => members.includes(member));

export const isArchived = ({ archivedBy }: ThreadRow, member: number): boolean => archivedBy.includes(member);

/** The conversation of exactly these members. */
export function threadOf(site: Site, members: readonly number[]): ThreadRow | undefined {
  // Equal size and every member wanted make the sets equal, in any order: 9 and 3 find the row
  // with 3 and 9, but not one with 3, 9 and 12.
  const wanted = new Set(members);
  return site.db.threads
    .all()
    .find(row => !row.group && row.members.length === wanted.size && row.members.every(id => wanted.has(id)));
}

type Reason = [code: string, message: string];

/**
 * The order decides which reason is given: a friend who is suspended or blocked is refused before
 * friendship is looked at. Strangers need 'messageStrangers' on both sides.
 */
function pairReason(site: Site, me: MemberRow, other: number): Reason | undefined {
  const member = site.db.members.get(other);
  if (!member) return ['bp_rest_authorization_required', 'This member has left the community.'];
  if (member.isSuspended)
    return ['bp_rest_user_suspended', `${member.name} has been suspended and can’t read messages.`];
  if (hasBlocked(site, me.id, other))
    return ['bp_rest_user_blocked', 'You can’t write to a member whom you have blocked.'];
  if (hasBlocked(site, other, me.id))
    return ['bp_rest_user_blocked', `${member.name} doesn’t take messages from you.`];
  const isOpen = may(me, 'messageStrangers') && may(member, 'messageStrangers');
  return isOpen || areFriends(site, me.id, other)
    ? undefined
    : ['bp_rest_friendship_required', 'You have to be connected to write to each other.'];
}

/** Why a member can't write to these, if so. */
export function reasonAgainst(site: Site, me: MemberRow, others: readonly number[]): Reason | undefined {
  if (!may(me, 'message')) return ['bp_rest_authorization_required', 'You may not write messages.'];
  // With several recipients, or none, only the member's own right to write counts.
  const [other] = others;
  return others.length === 1 && other ? pairReason(site, me, other) : undefined;
}

export function restrictionOf(site: Site, row: ThreadRow, me: MemberRow): Reason | undefined {
  if (isArchived(row, me.id))
    return ['bp_rest_archived_conversation', 'You can’t write in archived conversations.'];
  // The empty list keeps the pair rules out of a group, even one with a single other member.
  return reasonAgainst(site, me, row.group ? [] : row.members.filter(id => id !== me.id));
}
