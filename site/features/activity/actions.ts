/*
 * Handles what members do to a post besides writing: reacting, pinning, closing its comments,
 * muting it, and listing who reacted. Each handler first gets the row through `asked`, and those
 * that write do so with `change` on the activity table. Reacting and pinning build their answer
 * from the row fetched before the change, so they rely on `change` updating that same object.
 * Reactions and mutes are lists of member ids inside the row, rebuilt without the member before
 * the new entry is added, which keeps one entry per member.
 */
import type { ActivityActionRecord, ReactionAnswerRecord } from '@/records/activity';

import { forbid, isTrue, number, page, reject, text } from '../../core/manners';
import type { Answer, Ask } from '../../core/types';
import { notify } from '../notifications/notify';
import { reactionsTo } from './present';
import { reactions } from './reactions';
import { mayManage } from './rules';
import { asked } from './write';

const known = new Set<number>(Object.values(reactions));

/** A named reaction sets or replaces; an empty body takes back what is there, else likes. */
export function react(ask: Ask): ReactionAnswerRecord {
  const { site, me, body } = ask;
  const row = asked(ask);
  const wanted = number(body.reaction_id);
  if (wanted !== 0 && !known.has(wanted)) reject({ reaction_id: 'Unknown reaction.' });
  const others = row.reactions.filter(({ member }) => member !== me?.id);
  // The list without the member is shorter exactly when a reaction of theirs was in it. With five
  // reactions, one of them mine, an empty body leaves four; a named one makes it five again.
  const isTakenBack = wanted === 0 && others.length < row.reactions.length;
  const own = { member: me?.id ?? 0, reaction: wanted || reactions.like };
  site.db.activity.change(row.id, { reactions: isTakenBack ? others : [...others, own] });
  if (!isTakenBack)
    notify(ask, row.author, {
      component: 'activity',
      text: 'reacted to your update',
      link: `/activity/${row.root || row.id}/`,
    });
  return reactionsTo(row, ask);
}

/** One pinned post for everybody and one for each group: the former one is let go. */
export function pin(ask: Ask): ActivityActionRecord {
  const { site, me, body } = ask;
  const row = asked(ask);
  if (row.root !== 0 || !mayManage(site, me, row)) forbid('You may not pin this.');
  const isPinned = !isTrue(body.remove_pin);
  // This must run before the post's own change below: pinning a post that is already pinned clears
  // it here and sets it again there.
  if (isPinned)
    for (const other of site.db.activity.by('parent', 0))
      if (other.isPinned && other.group === row.group) site.db.activity.change(other.id, { isPinned: false });
  site.db.activity.change(row.id, { isPinned });
  return {
    feedback: isPinned ? 'Your post has been pinned' : 'Your post has been unpinned',
    activity: site.show.activity(row, ask),
  };
}

export function closeComments(ask: Ask): ActivityActionRecord {
  const { site, me, body } = ask;
  const row = asked(ask);
  if (row.root !== 0 || !mayManage(site, me, row)) forbid('You may not close comments here.');
  const isClosed = text(body.action) !== 'open' && !isTrue(body.turn_on_comments);
  site.db.activity.change(row.id, { isClosed });
  return {
    feedback: isClosed ? 'Comments are turned off for this post.' : 'Comments are turned on for this post.',
  };
}

export function mute(ask: Ask): ActivityActionRecord {
  const { site, me, body } = ask;
  const row = asked(ask);
  if (!me) return forbid();
  // Any action but 'mute' switches notifications back on.
  const isMuted = text(body.action) === 'mute';
  const others = (row.mutedBy ?? []).filter(id => id !== me.id);
  site.db.activity.change(row.id, { mutedBy: isMuted ? [...others, me.id] : others });
  return {
    feedback: isMuted ? 'Notifications for this post are muted.' : 'Notifications for this post are back on.',
  };
}

export function whoReacted(ask: Ask): Answer {
  const { site, query } = ask;
  const row = asked(ask, query.item_id);
  const reaction = number(query.reaction_id);
  const given = row.reactions.filter(each => reaction === 0 || each.reaction === reaction);
  // The id is made from both numbers, so post 200001 and member 3 give 2000010003; it stays unique
  // while member ids are below 10,000.
  return page(ask, given, ({ member, reaction: id }) => {
    const who = site.db.members.get(member);
    return {
      id: row.id * 10_000 + member,
      reaction_id: id,
      _embedded: { user: who ? [site.show.member(who, ask)] : [] },
    };
  });
}
