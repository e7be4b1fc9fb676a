/*
 * Decides who may read forums and discussions, and which replies a member gets to see. A
 * discussion must be visible itself and stand in a readable forum. repliesTo looks at each reply's
 * own flags only, so a caller has to check the discussion separately.
 */
import type { Ask } from '../../core/types';
import { mayReadGroup } from '../groups/rules';
import { isStaff } from '../members/rules';
import type { DiscussionRow, ForumRow, ReplyRow } from './rows';

/** Forums of private groups are for their members. */
export const mayReadForum = ({ site, me }: Ask, { group }: ForumRow): boolean => {
  // Group 0 means that no group owns the forum, so there is nothing to look up and everybody may
  // read it.
  const owner = group ? site.db.groups.get(group) : undefined;
  return !owner || mayReadGroup(owner, me);
};

/** What moderators have put away, they alone see. */
const isShown = ({ me }: Ask, row: DiscussionRow | ReplyRow): boolean =>
  isStaff(me) || (!row.isSpam && !row.isTrashed);

export const mayReadDiscussion = (ask: Ask, row: DiscussionRow): boolean => {
  const forum = ask.site.db.forums.get(row.forum);
  return isShown(ask, row) && (!forum || mayReadForum(ask, forum));
};

export const repliesTo = (ask: Ask, discussion: number): ReplyRow[] =>
  ask.site.db.replies.by('discussion', discussion).filter(row => isShown(ask, row));
