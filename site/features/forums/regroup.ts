/*
 * Rearranges discussions for staff: merges one into another, splits one from a given reply
 * onwards, or moves a single reply. Every exported function passes through discussionFor, which
 * holds the staff check, before anything is written. Split and move share regroup, which either
 * fills an existing discussion or turns the first reply into a new one; merge goes the other way
 * and turns a discussion into a reply. Merge and split then take along tags, subscribers and
 * favourites if the request asks for it.
 */
import type { TopicRecord } from '@/records/forums';

import { forbid, isTrue, number, refuse, reject, text } from '../../core/manners';
import type { Ask } from '../../core/types';
import { isStaff } from '../members/rules';
import type { DiscussionRow, ReplyRow } from './rows';

/**
 * Splits on exactly the comma and space that tags are joined with. The filter is needed because
 * splitting an empty string gives one empty tag.
 */
const tagsIn = ({ tags = '' }: DiscussionRow) => tags.split(', ').filter(Boolean);

/**
 * Permission is checked before the lookup, so members who are not staff learn nothing about which
 * ids exist. Trashed discussions count as gone, but spam is still accepted.
 */
function discussionFor(ask: Ask, id: unknown): DiscussionRow {
  if (!isStaff(ask.me)) forbid();
  const row = ask.site.db.discussions.must(id);
  return row.isTrashed ? refuse(404, 'bbp_rest_topic_invalid_id', 'This is no longer here.') : row;
}

/** The other discussions of the same forum. */
export function destinations(ask: Ask): Pick<TopicRecord, 'id' | 'title'>[] {
  const { id, forum } = discussionFor(ask, ask.params.id);
  return ask.site.db.discussions
    .by('forum', forum)
    .filter(row => row.id !== id && !row.isSpam && !row.isTrashed)
    .map(row => ({ id: row.id, title: { rendered: row.title, raw: row.title } }));
}

/** Takes along what the moderator has ticked; a discussion that stays keeps its own. */
function carry(ask: Ask, from: DiscussionRow, to: DiscussionRow) {
  const { site, body } = ask;
  const { subscriptions, favouriteDiscussions } = site.db;
  // A Set keeps the order of first appearance, so the target's own tags stay in front: 'ropes,
  // spring' with 'spring, course' gives 'ropes, spring, course'.
  if (isTrue(body.tags))
    site.db.discussions.change(to.id, { tags: [...new Set([...tagsIn(to), ...tagsIn(from)])].join(', ') });
  if (isTrue(body.subscribers)) {
    // Item alone is not enough here, since a forum subscription uses the same field.
    const followers = (id: number) =>
      subscriptions.all().filter(({ type, item }) => type === 'topic' && item === id);
    // Members who already follow the target are skipped, which keeps one subscription for each
    // member and discussion. Favourites below work the same way.
    const known = new Set(followers(to.id).map(({ member }) => member));
    for (const { member } of followers(from.id))
      if (!known.has(member)) subscriptions.add({ member, type: 'topic', item: to.id });
  }
  if (isTrue(body.favorites)) {
    const known = new Set(favouriteDiscussions.by('discussion', to.id).map(({ member }) => member));
    for (const { member } of favouriteDiscussions.by('discussion', from.id))
      if (!known.has(member)) favouriteDiscussions.add({ member, discussion: to.id });
  }
}

/** The discussion itself becomes a reply, and its replies follow it. */
export function mergeDiscussion(ask: Ask): { id: number } {
  const { discussions, replies } = ask.site.db;
  const from = discussionFor(ask, ask.params.id);
  const to = discussionFor(ask, ask.body.destination_id);
  // Has to stop here: with both ids equal, the later steps would end by removing the very
  // discussion that the replies were moved to.
  if (from.id === to.id) reject({ destination_id: 'A discussion can’t be merged with itself.' });
  carry(ask, from, to);
  const { author, date, media, videos, documents, gif } = from;
  // Only the discussion changes. The replies keep their ids and replyTo, so threads among them
  // stay intact.
  for (const { id } of replies.by('discussion', from.id)) replies.change(id, { discussion: to.id });
  // Takes the fields that a reply can hold; the title is dropped. With replyTo 0 the new reply
  // stands at the top level, beside the replies that came along and not above them.
  const moved = { author, date, media, videos, documents, gif, text: from.text };
  replies.add({ ...moved, discussion: to.id, replyTo: 0 });
  discussions.remove(from.id);
  return { id: to.id };
}

/** Puts replies into an existing discussion, or makes the first of them a new one. */
function regroup(ask: Ask, rows: readonly ReplyRow[], destination: number, title: string): DiscussionRow {
  const { discussions, replies } = ask.site.db;
  const [first] = rows;
  // Also tells the compiler that there is a first row, which the lines below need.
  if (!first) return reject({ reply_id: 'There is no such reply.' });
  const from = discussions.must(first.discussion);
  const { author, date, media, videos, documents, gif } = first;
  if (destination === 0 && title === '') reject({ title: 'Please give the discussion a title.' });
  // Destination 0 asks for a new discussion. It takes text, author, date and attachments from the
  // first reply and stays in the same forum. Any other number has to pass discussionFor, which
  // refuses trashed discussions.
  const to =
    destination === 0
      ? discussions.add({
          forum: from.forum,
          title,
          isClosed: false,
          text: first.text,
          author,
          date,
          media,
          videos,
          documents,
          gif,
        })
      : discussionFor(ask, destination);
  // A reply keeps its parent only if the parent moves too. If 20 and 30 move, where 30 answers 20
  // and 20 answers 10, then 30 keeps 20 and 20 gets 0, because 10 stays behind.
  const moved = new Set(rows.map(({ id }) => id));
  for (const { id, replyTo } of rows)
    replies.change(id, { discussion: to.id, replyTo: moved.has(replyTo) ? replyTo : 0 });
  // Replies that stay must not point to a parent in another discussion, so they go up to the top
  // level.
  for (const { id, replyTo } of replies.by('discussion', from.id))
    if (moved.has(replyTo)) replies.change(id, { replyTo: 0 });
  // The first reply has become the discussion itself, so its answers now stand directly below it.
  // In the example above, 30 ends with replyTo 0, and then row 20 is removed.
  if (destination === 0) {
    for (const { id } of replies.by('discussion', to.id).filter(({ replyTo }) => replyTo === first.id))
      replies.change(id, { replyTo: 0 });
    replies.remove(first.id);
  }
  return to;
}

export function splitDiscussion(ask: Ask): { id: number } {
  const { body, site } = ask;
  const from = discussionFor(ask, ask.params.id);
  const first = site.db.replies.must(number(body.reply_id));
  // The split goes by date, not by thread: everything written at the same moment as the chosen
  // reply or later goes along, whomever it answers.
  const later = site.db.replies
    .by('discussion', from.id)
    .filter(({ id, date }) => id !== first.id && date >= first.date);
  // Trimming makes a title of blanks count as none, which regroup turns down for a new discussion.
  const title = text(body.new_destination_title).trim();
  const to = regroup(ask, [first, ...later], number(body.destination_id), title);
  carry(ask, from, to);
  return { id: to.id };
}

export function moveReply(ask: Ask): { id: number } {
  const { body, site, params } = ask;
  const reply = site.db.replies.must(params.id);
  // Called for its checks alone: the member must be staff, and the reply's discussion must not be
  // in the trash.
  discussionFor(ask, reply.discussion);
  const title = text(body.destination_topic_title).trim();
  const { id } = regroup(ask, [reply], number(body.destination_topic_id), title);
  return { id };
}
