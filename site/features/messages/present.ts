/*
 * Turns rows of conversations and messages into the records that the app reads. `thread` is the
 * entry, reached as `site.show.thread`; it picks the messages to show and has the other functions
 * build messages, recipients and excerpt. The result depends on who asks: unread count, archive
 * state, avatars and permissions all follow from `ask.me`, so a record made for one member doesn't
 * suit another.
 */
import type { MessageRecord, RecipientRecord, ThreadRecord } from '@/records/messages';

import { inBothTimes } from '../../core/clock';
import { number, text } from '../../core/manners';
import type { Ask } from '../../core/types';
import { reworded, withPictures } from '../../core/wording';
import { rendered } from '../activity/html';
import { avatarOf, profileLink } from '../members/present';
import type { MessageRow, ThreadRow } from './rows';
import { isArchived, messagesOf, restrictionOf } from './rules';

/**
 * Merges into the shared interface, which gives `site.show.thread` its type; the signature has to
 * match the function below.
 */
declare module '../../core/types' {
  interface Presenters {
    thread(row: ThreadRow, ask: Ask): ThreadRecord;
  }
}

const perPage = 10;
const recipientsPerPage = 20;
const excerptLength = 75;

/**
 * An id without a member row still gives a full record, with a substitute name, an empty link and
 * every report flag false. Old conversations thus stay readable after someone has left.
 */
function recipient(ask: Ask, id: number): RecipientRecord {
  const { site } = ask;
  const row = site.db.members.get(id);
  const { full, thumb } = avatarOf(site, row);
  const shown = row && site.show.member(row, ask);
  return {
    user_id: id,
    name: row?.name ?? 'Former member',
    user_link: row ? profileLink(site, row) : '',
    user_avatars: { full, thumb },
    current_user_permissions: {
      can_report: shown?.can_report ?? false,
      reported: shown?.reported ?? false,
      can_user_report: shown?.can_user_report ?? false,
      user_reported: shown?.user_reported ?? false,
    },
  };
}

/**
 * An id whose row is gone is skipped, because flatMap drops the empty list. `embed` is switched
 * off for the attached records, whatever the request asked for. Without a GIF the field is an
 * empty list, not null.
 */
const attachments = (ask: Ask, { media = [], videos = [], documents = [], gif }: MessageRow) => {
  const { db, show } = ask.site;
  const plain = { ...ask, embed: false };
  const mediaOf = (ids: readonly number[]) => ids.flatMap(id => db.media.get(id) ?? []);
  return {
    bp_media_ids: mediaOf(media).map(row => show.media(row, plain)),
    bp_videos: mediaOf(videos).map(row => show.media(row, plain)),
    bp_documents: documents.flatMap(id => db.documents.get(id) ?? []).map(row => show.document(row, plain)),
    media_gif: gif ? { preview_url: gif.url, video_url: gif.mp4 } : [],
  };
};

/**
 * A notice gets two more fields, and its author leads the list of those who came or went: author 5
 * with `changed` 7 and 8 gives 5, 7, 8. Without `changed` the author stands alone.
 */
function message(ask: Ask, row: MessageRow): MessageRecord {
  const { site } = ask;
  const author = site.db.members.get(row.author);
  const { full, thumb } = avatarOf(site, author);
  return {
    id: row.id,
    thread_id: row.thread,
    sender_id: row.author,
    sender_data: { sender_name: author?.name ?? 'Former member', user_avatars: { full, thumb } },
    message: { rendered: withPictures(rendered(site, row.text)) },
    ...inBothTimes('date_sent', row.date),
    display_date: row.date.slice(0, 10),
    ...attachments(ask, row),
    ...(row.change && {
      group_member_action_type: row.change,
      group_message_left_join_memebers: [row.author, ...(row.changed ?? [])].map(id => recipient(ask, id)),
    }),
  };
}

/** Nothing stands where a tag stood: lines without line ends run together. */
function excerptOf(last: MessageRow | undefined): string {
  // Tags go before the length is measured, so they neither count nor get cut in half.
  const words = (last?.text ?? '').replace(/<[^>]*>/g, '').trim();
  // Exactly 75 characters stay whole. Of 80, the first 75 are kept, spaces at the cut are dropped
  // and the ellipsis is added, so the result can be longer than the limit.
  const start =
    words.length > excerptLength ? `${words.slice(0, excerptLength).trimEnd()} [&hellip;]` : words;
  return withPictures(reworded(start));
}

/** The members of a conversation by id: all, or a page of them. */
function recipientsOf(ask: Ask, { members }: ThreadRow): Partial<ThreadRecord> {
  const asked = number(ask.query.recipients_page);
  const first = asked ? (asked - 1) * recipientsPerPage : 0;
  // Pages start at 1: page 2 shows positions 20 to 39, and 45 members make 3 pages. Without a
  // page, or with page 0, everybody is listed and the paging fields are left out.
  const shown = members.slice(first, asked ? first + recipientsPerPage : undefined);
  // Number-like keys of an object come in ascending order, so the order of `members` is lost here.
  return {
    recipients: Object.fromEntries(shown.map(id => [id, recipient(ask, id)])),
    recipients_count: members.length,
    ...(asked && {
      recipients_total_pages: Math.ceil(members.length / recipientsPerPage),
      recipients_per_page: recipientsPerPage,
    }),
  };
}

/** A conversation as the asking member sees it, with the newest messages or those before a date. */
export function thread(row: ThreadRow, ask: Ask): ThreadRecord {
  const { site, me, query } = ask;
  const all = messagesOf(site, row.id);
  const before = text(query.before);
  // The comparison is strict: `next_messages_timestamp` is the date of the oldest message shown,
  // and passing it back as `before` must not repeat that message. With 25 messages at different
  // times the first answer holds 16 to 25, the next one 6 to 15.
  const older = before ? all.filter(({ date }) => date < before) : all;
  const messages = older.slice(-perPage);
  // Taken from all messages, not from the page, so excerpt and last sender stay the same while
  // someone reads back.
  const last = all.at(-1);
  const id = me?.id ?? 0;
  // Undefined means that nothing is in the way; otherwise the pair of code and text becomes the
  // `errors` of `can_send_message`.
  const restriction = me && restrictionOf(site, row, me);
  const group = site.db.groups.get(row.group);
  const groupRecord = group && site.show.group(group, ask);
  // Up to two of these lend their faces to a conversation without a group.
  const others = row.members.filter(other => other !== id);
  // `delete_messages` is offered when at least one message by the member isn't a notice, the same
  // test by which deleteOwn picks what to remove. `delete_thread` is false for group
  // conversations, even for an admin.
  return {
    id: row.id,
    is_group_thread: row.group !== 0,
    is_group: row.group,
    group_name: group?.name ?? '',
    avatar: groupRecord
      ? [{ thumb: groupRecord.avatar_urls?.thumb, full: groupRecord.avatar_urls?.full }]
      : others.slice(0, 2).map(other => {
          const { full, thumb } = avatarOf(site, site.db.members.get(other));
          return { full, thumb };
        }),
    ...inBothTimes('date', row.last),
    start_date: row.created,
    unread_count: row.unread[id] ?? 0,
    messages_count: all.length,
    messages_per_page: perPage,
    next_messages_timestamp: messages[0]?.date ?? '',
    recipients: {},
    ...recipientsOf(ask, row),
    current_user: id,
    last_sender_id: last?.author ?? 0,
    message: { rendered: withPictures(rendered(site, last?.text ?? '')) },
    excerpt: { raw: excerptOf(last), rendered: excerptOf(last) },
    is_hidden: isArchived(row, id),
    can_send_message: restriction ? { errors: { [restriction[0]]: [restriction[1]] } } : true,
    loggedin_user_permissions: {
      unread: true,
      hide_thread: true,
      delete_messages: all.some(({ author, change }) => author === id && !change),
      delete_thread: row.group === 0 && (row.creator === id || me?.role === 'admin'),
    },
    messages: messages.map(each => message(ask, each)),
    ...(ask.embed && groupRecord && { _embedded: { group: [groupRecord] } }),
  };
}
