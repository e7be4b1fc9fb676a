/*
 * Handles what members change in the forums: writing and editing discussions and replies,
 * subscribing, favourites and moderation. Where an id in the address is optional, its presence
 * means an edit and its absence a new row; an edit keeps the stored value of each field that the
 * request leaves out. The handlers load the row, check the member's rights, write, and answer with
 * the freshly presented record. Subscriptions and favourites are kept in tables of their own, and
 * the presenters read them from there again for the answer.
 */
import type { ForumRecord, ReplyRecord, TopicRecord } from '@/records/forums';

import { stamp } from '../../core/clock';
import { forbid, isTrue, number, reject, text } from '../../core/manners';
import type { Ask } from '../../core/types';
import { cleaned, stripped } from '../activity/html';
import { attachDocuments } from '../documents/attach';
import { attachMedia } from '../media/attach';
import { isStaff, may } from '../members/rules';
import { favouriteOf, subscriptionTo } from './present';
import type { Attached, DiscussionRow } from './rows';
import { mayReadDiscussion, mayReadForum } from './rules';

/** The site answers to changes without what it embeds elsewhere. */
const bare = (ask: Ask): Ask => ({ ...ask, embed: false });

/**
 * Goes along with every forum attachment, so that the file is stored with the 'forums' privacy.
 */
const place = { activity: 0, privacy: 'forums' as const, group: 0 };

/** What is attached. A change that names no list, or no GIF, leaves it as it is. */
function attached(ask: Ask, old?: Attached): Attached {
  const { bbp_media, bbp_videos, bbp_documents, bbp_media_gif } = ask.body;
  // A null is turned into an empty object, so reading url from it can't throw. Null, or an object
  // without a url, then takes the GIF away.
  const { url, mp4 } = (bbp_media_gif ?? {}) as { url?: unknown; mp4?: unknown };
  // Lists that were not sent are missing from the result, so spreading it over the old row leaves
  // them alone. gif is always present as a key, even when undefined, and would wipe the stored
  // one; that is why the old value is filled in here.
  return {
    ...(bbp_media !== undefined && { media: attachMedia(ask, bbp_media, 'photo', place) }),
    ...(bbp_videos !== undefined && { videos: attachMedia(ask, bbp_videos, 'video', place) }),
    ...(bbp_documents !== undefined && { documents: attachDocuments(ask, bbp_documents, place) }),
    gif: bbp_media_gif === undefined ? old?.gif : text(url) ? { url: text(url), mp4: text(mp4) } : undefined,
  };
}

/**
 * An empty list counts as nothing, because its length of 0 is falsy.
 */
const isEmpty = ({ media, videos, documents, gif }: Attached): boolean =>
  !media?.length && !videos?.length && !documents?.length && !gif;

/**
 * Sets a state and does not toggle it: asking twice for a subscription adds one row, and ending
 * one that doesn't exist does nothing. Without a signed-in member nothing is added.
 */
function follow(ask: Ask, type: 'forum' | 'topic', item: number, isWanted: boolean) {
  const { site, me } = ask;
  const row = subscriptionTo(ask, type, item);
  if (row && !isWanted) site.db.subscriptions.remove(row.id);
  if (!row && isWanted && me) site.db.subscriptions.add({ member: me.id, type, item });
}

/** "a,b" and "a, b" are the same two tags. */
const tagsOf = (sent: unknown): string =>
  text(sent)
    .split(',')
    .map(tag => tag.trim())
    .filter(Boolean)
    .join(', ');

export function writeReply(ask: Ask): ReplyRecord {
  const { site, me, body, params } = ask;
  const old = params.id === undefined ? undefined : site.db.replies.must(params.id);
  // On an edit the discussion comes from the stored reply and topic_id is ignored, so editing
  // can't move a reply elsewhere.
  const discussion = site.db.discussions.must(old?.discussion ?? body.topic_id);
  // The return lets the compiler see that `me` exists from here on. The checks below call forbid()
  // without a return, so they rely on it never coming back.
  if (!me || !may(me, 'discuss') || !mayReadDiscussion(ask, discussion)) return forbid();
  // Applies to edits as well: once a discussion is closed, only staff can still change its
  // replies.
  if (discussion.isClosed && !isStaff(me)) forbid('This discussion is closed to new replies.');
  if (old && old.author !== me.id && !isStaff(me)) forbid();
  // Leaving content out of an edit keeps the text, while sending an empty string clears it.
  const content = body.content === undefined && old ? old.text : cleaned(text(body.content)).trim();
  const carried = attached(ask, old);
  // Judges the reply as it will be after the change. Clearing the text is fine as long as an old
  // or new attachment remains. Markup without any words counts as empty, since the tags are
  // stripped first.
  if (stripped(content) === '' && isEmpty({ ...old, ...carried }))
    reject({ content: 'Please write something first.' });
  // Reply rows hold no tags, so tags sent with a reply replace those of the discussion.
  if (body.tags !== undefined) site.db.discussions.change(discussion.id, { tags: tagsOf(body.tags) });
  if (body.subscribe !== undefined) follow(ask, 'topic', discussion.id, isTrue(body.subscribe));
  // An edit touches only text and attachments. Author, date and parent stay, also when staff edit
  // somebody else's reply.
  const row = old
    ? site.db.replies.change(old.id, { text: content, ...carried })
    : site.db.replies.add({
        discussion: discussion.id,
        replyTo: number(body.reply_to),
        author: me.id,
        text: content,
        date: stamp(site.now()),
        ...carried,
      });
  // Unlike the other answers here, this one asks for the embedded author.
  return site.show.reply(row, { ...ask, embed: true });
}

export function writeDiscussion(ask: Ask): TopicRecord {
  const { site, me, body, params } = ask;
  const old = params.id === undefined ? undefined : site.db.discussions.must(params.id);
  // A parent sent with an edit moves the discussion. The checks that follow then look at the forum
  // it is going to, not the one it comes from.
  const forum = site.db.forums.must(body.parent ?? old?.forum);
  if (!me || !may(me, 'discuss') || !mayReadForum(ask, forum)) return forbid();
  if (forum.isClosed && !isStaff(me)) forbid('This forum is closed to new discussions.');
  if (old && old.author !== me.id && !isStaff(me)) forbid();
  const title = body.title === undefined && old ? old.title : text(body.title).trim();
  if (title === '') reject({ title: 'Please give the discussion a title.' });
  // Author and date are left out of the type, so an edit can't overwrite them. A status that is
  // sent sets all three flags at once: 'closed' gives isClosed true and the other two false.
  // Without one, an edit keeps all three.
  const fields: Omit<DiscussionRow, 'id' | 'author' | 'date'> = {
    forum: forum.id,
    title,
    text: body.content === undefined && old ? old.text : cleaned(text(body.content)).trim(),
    tags: body.topic_tags === undefined && old ? old.tags : tagsOf(body.topic_tags),
    ...(body.status === undefined && old
      ? { isClosed: old.isClosed, isSpam: old.isSpam, isTrashed: old.isTrashed }
      : {
          isClosed: body.status === 'closed',
          isSpam: body.status === 'spam',
          isTrashed: body.status === 'trash',
        }),
    stick: body.type === undefined && old ? old.stick : body.type === 'stick' ? 'forum' : undefined,
    ...attached(ask, old),
  };
  const row = old
    ? site.db.discussions.change(old.id, fields)
    : site.db.discussions.add({ author: me.id, date: stamp(site.now()), ...fields });
  // Comes after the write, because a new discussion has no id before it.
  if (body.subscribe !== undefined) follow(ask, 'topic', row.id, isTrue(body.subscribe));
  return site.show.topic(row, bare(ask));
}

export function subscribeForum(ask: Ask): { data: ForumRecord } {
  const row = ask.site.db.forums.must(ask.params.id);
  if (!mayReadForum(ask, row)) return forbid();
  // Toggles: the request carries no value, so the member is subscribed if there was no
  // subscription, and unsubscribed otherwise.
  follow(ask, 'forum', row.id, subscriptionTo(ask, 'forum', row.id) === undefined);
  return { data: ask.site.show.forum(row, bare(ask)) };
}

export function discussionAction(ask: Ask): TopicRecord {
  const { site, me, body } = ask;
  const row = site.db.discussions.must(ask.params.id);
  const isWanted = isTrue(body.value);
  const action = text(body.action);
  if (!me || !mayReadDiscussion(ask, row)) return forbid();
  // Subscribing and favourites concern only the member's own rows, so reading rights are enough.
  // The remaining actions change the discussion for everybody and need staff.
  if (action === 'subscribe') follow(ask, 'topic', row.id, isWanted);
  else if (action === 'favorite') {
    const known = favouriteOf(ask, row.id);
    if (known && !isWanted) site.db.favouriteDiscussions.remove(known.id);
    if (!known && isWanted) site.db.favouriteDiscussions.add({ member: me.id, discussion: row.id });
  } else {
    if (!isStaff(me)) forbid();
    // sticky and super_sticky write the same field, so one replaces the other, and switching
    // either off unpins the discussion altogether.
    const changes: Record<string, Partial<DiscussionRow>> = {
      close: { isClosed: isWanted },
      sticky: { stick: isWanted ? 'forum' : undefined },
      super_sticky: { stick: isWanted ? 'site' : undefined },
      spam: { isSpam: isWanted },
      trash: { isTrashed: isWanted },
    };
    site.db.discussions.change(row.id, changes[action] ?? reject({ action: 'There is no such action.' }));
  }
  // Reads the row again, so the answer shows the new state and not the row loaded at the start.
  return site.show.topic(site.db.discussions.must(row.id), bare(ask));
}

export function replyAction(ask: Ask): ReplyRecord {
  const { site, me, body } = ask;
  const { id } = site.db.replies.must(ask.params.id);
  if (!isStaff(me)) forbid();
  // A false value takes the mark off again, which brings the reply back.
  const isWanted = isTrue(body.value);
  const change = body.action === 'trash' ? { isTrashed: isWanted } : { isSpam: isWanted };
  return site.show.reply(site.db.replies.change(id, change), bare(ask));
}
