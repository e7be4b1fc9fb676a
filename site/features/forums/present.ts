/*
 * Turns stored forum, discussion and reply rows into the records that are sent to the client. Each
 * presenter takes a row and the Ask, which carries the site, the current member and the embed
 * flag, and looks up whatever else the record needs: counts, last activity, attachments, flags and
 * permissions. Reply counts go through repliesTo, so they depend on who is asking. Related records
 * are added under _embedded only when embed is set, and forums and groups nested there are
 * presented with embed off.
 */
import type { ForumRecord, ReplyRecord, TopicRecord } from '@/records/forums';

import type { Ask } from '../../core/types';
import { rendered, stripped } from '../activity/html';
import { isStaff, may } from '../members/rules';
import { reportFlags } from '../moderation/rules';
import type { Attached, DiscussionRow, ForumRow, ReplyRow } from './rows';
import { mayReadForum, repliesTo } from './rules';

/**
 * Merges these signatures into the shared Presenters interface, which has an effect on types only.
 * The functions below have to keep matching them.
 */
declare module '../../core/types' {
  interface Presenters {
    forum(row: ForumRow, ask: Ask): ForumRecord;
    topic(row: DiscussionRow, ask: Ask): TopicRecord;
    reply(row: ReplyRow, ask: Ask): ReplyRecord;
  }
}

/**
 * Forum and topic subscriptions share the item field, so type and item must both match. With
 * nobody signed in, the result is `me` itself; the presenters compare it with undefined, so they
 * count on `me` being undefined and not null.
 */
export const subscriptionTo = ({ site, me }: Ask, type: 'forum' | 'topic', item: number) =>
  me && site.db.subscriptions.by('member', me.id).find(row => row.type === type && row.item === item);

export const favouriteOf = ({ site, me }: Ask, discussion: number) =>
  me && site.db.favouriteDiscussions.by('member', me.id).find(row => row.discussion === discussion);

/**
 * Compares dates as strings, which works because they are all written in the same form with the
 * largest unit first. There is no start value, so an empty list would throw; both callers put the
 * row's own date in front.
 */
const latest = (dates: readonly string[]): string =>
  dates.reduce((one, other) => (one > other ? one : other));

export const lastActive = ({ site }: Ask, row: DiscussionRow): string =>
  latest([row.date, ...site.db.replies.by('discussion', row.id).map(({ date }) => date)]);

/**
 * Visits each discussion of the forum and the replies below it, so the cost grows with the forum.
 * A forum without discussions gives its own date.
 */
export const lastActiveIn = (ask: Ask, forum: ForumRow): string =>
  latest([
    forum.date,
    ...ask.site.db.discussions.by('forum', forum.id).map(discussion => lastActive(ask, discussion)),
  ]);

/**
 * Resolves stored ids into records and drops those whose row is gone: with ids 4 and 9, and no row
 * for 9, one record comes back and no gap is left.
 */
function attachments({ media, videos, documents, gif }: Attached, ask: Ask) {
  const { site } = ask;
  const plain = { ...ask, embed: false };
  const shown = (ids: readonly number[] = []) =>
    ids.flatMap(id => {
      const row = site.db.media.get(id);
      return row ? [site.show.media(row, plain)] : [];
    });
  // Without a GIF the field is an empty list, not null and not an empty object.
  return {
    bbp_media: shown(media),
    bbp_videos: shown(videos),
    bbp_documents: (documents ?? []).flatMap(id => {
      const row = site.db.documents.get(id);
      return row ? [site.show.document(row, plain)] : [];
    }),
    bbp_media_gif: gif ? { preview_url: gif.url, video_url: gif.mp4 } : [],
  };
}

/**
 * Spam and trashed discussions are left out for everybody, and the replies below them with them.
 * The replies of the other discussions are filtered by repliesTo, which lets staff see hidden
 * ones, so the reply count can be higher for staff than for members.
 */
const countsOf = (ask: Ask, forum: number) => {
  const topics = ask.site.db.discussions.by('forum', forum).filter(row => !row.isSpam && !row.isTrashed);
  return { topic: topics.length, reply: topics.reduce((sum, { id }) => sum + repliesTo(ask, id).length, 0) };
};

/** The group that owns a forum, and with it what the member may attach there. */
const ownerOf = (ask: Ask, row: ForumRow | undefined) => {
  // The row is undefined when a discussion's forum can't be found. The result is a list in either
  // case, because _embedded holds lists.
  const group = row && ask.site.db.groups.get(row.group);
  return group ? [ask.site.show.group(group, { ...ask, embed: false })] : [];
};

export function forum(row: ForumRow, ask: Ask): ForumRecord {
  const { site, me } = ask;
  const counts = countsOf(ask, row.id);
  const group = site.db.groups.get(row.group);
  // The row holds a bare name, and size and extension are added below: 'harbour-1' becomes
  // harbour-1-1200x800.jpg and harbour-1-150x150.jpg. Without a picture, the spread adds no
  // featured_media key at all.
  const picture = row.picture && `${site.url}/wp-content/uploads/photo/${row.picture}`;
  const mayRead = mayReadForum(ask, row);
  // Forum rows have no author, so reportFlags gets 0 in that place. They also hold a single date,
  // which serves as both the creation and the modification date.
  return {
    id: row.id,
    title: { rendered: row.title, raw: row.title },
    content: { rendered: `<p>${row.text}</p>` },
    short_content: row.text,
    date_gmt: row.date,
    modified_gmt: row.date,
    last_active_time: lastActiveIn(ask, row),
    is_closed: row.isClosed,
    total_topic_count: counts.topic,
    total_reply_count: counts.reply,
    ...(picture && { featured_media: { full: `${picture}-1200x800.jpg`, thumb: `${picture}-150x150.jpg` } }),
    group: group
      ? { id: group.id, name: group.name, avatar_urls: site.show.group(group, ask).avatar_urls }
      : null,
    action_states: { subscribed: subscriptionTo(ask, 'forum', row.id) !== undefined, favorited: false },
    user_permission: {
      create_topic: mayRead && may(me, 'discuss') && !row.isClosed,
      show_topics: mayRead,
      show_subforum: mayRead,
    },
    sub_forums: site.db.forums
      .by('parent', row.id)
      .map(({ id, title }) => ({ id, title, count: countsOf(ask, id) })),
    ...reportFlags(ask, 'forum', row.id, 0),
    ...(ask.embed && { _embedded: { group: ownerOf(ask, row) } }),
  };
}

export function topic(row: DiscussionRow, ask: Ask): TopicRecord {
  const { site, me } = ask;
  const author = site.db.members.get(row.author);
  const home = site.db.forums.get(row.forum);
  const html = rendered(site, row.text);
  // These are the replies that this member may see, and both counts and the voices come from them.
  // The Set counts each writer once: author 5 with replies by 7, 5 and 7 makes two voices.
  const replies = repliesTo(ask, row.id);
  // topic_status names one state although several flags can be set: trash wins over spam, and spam
  // over closed. A closed discussion in the trash is therefore 'trash', while is_closed stays
  // true. The total count goes out as a string, reply_count as a number.
  return {
    id: row.id,
    forum_id: row.forum,
    title: { rendered: row.title, raw: row.title },
    content: { rendered: html, raw: row.text },
    short_content: stripped(html).slice(0, 150),
    date_gmt: row.date,
    modified_gmt: row.date,
    last_active_time: lastActive(ask, row),
    is_closed: row.isClosed,
    topic_status: row.isTrashed ? 'trash' : row.isSpam ? 'spam' : row.isClosed ? 'closed' : 'publish',
    topic_tags: row.tags ?? '',
    total_reply_count: String(replies.length),
    reply_count: replies.length,
    voice_count: new Set([row.author, ...replies.map(reply => reply.author)]).size,
    action_states: {
      subscribed: subscriptionTo(ask, 'topic', row.id) !== undefined,
      favorited: favouriteOf(ask, row.id) !== undefined,
      open: !row.isClosed,
      sticky: row.stick !== undefined,
      super_sticky: row.stick === 'site',
      spam: row.isSpam === true,
      trash: row.isTrashed === true,
    },
    current_user_permissions: {
      show_replies: true,
      reply: may(me, 'discuss'),
      edit: me?.id === row.author || isStaff(me),
      moderate: isStaff(me),
      trash: isStaff(me),
    },
    ...attachments(row, ask),
    ...reportFlags(ask, 'forum_topic', row.id, row.author),
    ...(ask.embed && {
      _embedded: {
        user: author ? [site.show.member(author, ask)] : [],
        forum: home ? [site.show.forum(home, { ...ask, embed: false })] : [], // WordPress embeds one level deep
        group: ownerOf(ask, home),
      },
    }),
  };
}

/**
 * Climbs from parent to parent and counts the steps. A reply straight below the discussion has
 * replyTo 0, finds no row and gets depth 1; a reply to that one gets 2. A parent that no longer
 * exists ends the climb too. The chain must never form a circle, or the loop would not end.
 */
const depthOf = ({ site }: Ask, row: ReplyRow): number => {
  let depth = 1;
  for (let at = site.db.replies.get(row.replyTo); at; at = site.db.replies.get(at.replyTo)) depth++;
  return depth;
};

export function reply(row: ReplyRow, ask: Ask): ReplyRecord {
  const { site, me } = ask;
  const author = site.db.members.get(row.author);
  const html = rendered(site, row.text);
  // If the discussion can't be found, the title is just the prefix.
  const title = `Reply To: ${site.db.discussions.get(row.discussion)?.title ?? ''}`;
  // Flags that were never set are undefined in the row, and `=== true` makes them a plain false.
  // As with discussions, trash wins over spam in the status.
  return {
    id: row.id,
    parent: row.discussion,
    reply_to: row.replyTo,
    depth: depthOf(ask, row),
    title: { rendered: title, raw: title },
    content: { rendered: html, raw: row.text },
    short_content: stripped(html).slice(0, 150),
    date_gmt: row.date,
    status: row.isTrashed ? 'trash' : row.isSpam ? 'spam' : 'publish',
    action_states: { spam: row.isSpam === true, trash: row.isTrashed === true },
    current_user_permissions: {
      edit: me?.id === row.author || isStaff(me),
      move: isStaff(me),
      split: isStaff(me),
      spam: isStaff(me),
      trash: isStaff(me),
    },
    ...attachments(row, ask),
    ...reportFlags(ask, 'forum_reply', row.id, row.author),
    ...(ask.embed && { _embedded: { user: author ? [site.show.member(author, ask)] : [] } }),
  };
}
