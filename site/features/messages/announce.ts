/*
 * Tells connected members about changes to conversations by publishing events on two kinds of
 * channels: one per conversation and one per member. A new message goes out as a record like the
 * one its sender gets, cut into pieces when it is too large for one event. Most functions only
 * publish; followGroup also changes who is in the conversation and then announces it. The
 * announcement of a deleted conversation counts what is still in the tables, so it has to come
 * after the removal.
 */
import type {
  AfterAjaxRecord,
  ChunkRecord,
  DeletedThreadRecord,
  GroupActionRecord,
  GroupThreadAction,
  LiveMediaRecord,
} from '@/records/live';
import type { MediaRecord } from '@/records/media';
import type { ThreadRecord } from '@/records/messages';

import type { Site } from '../../core/types';
import { memberChannel, memberHash, threadChannel, threadHash } from '../live/hashes';
import type { ThreadRow } from './rows';
import { threadsOf } from './rules';

const mostBytes = 8000; // of one event

/**
 * An undefined field is dropped by JSON.stringify, so an empty list costs no bytes of the event.
 */
const filled = <T>(list: T[]) => (list.length > 0 ? list : undefined);

/**
 * Flattens the stored file's addresses into the record itself. A missing list and an empty one
 * both give undefined.
 */
const mediaOf = (list: MediaRecord[] | undefined, message: number, thread: number) =>
  filled(
    (list ?? []).map(({ id, title, attachment_id, attachment_data: file }): LiveMediaRecord => ({
      id,
      title,
      attachment_id,
      message_id: message,
      thread_id: thread,
      thumbnail: file?.thumb,
      full: file?.full,
      meta: file?.meta,
      privacy: 'message',
    })),
  );

/** The newest message of the conversation, for those who have seen its live copy, or wait for it. */
function storedMessage(
  site: Site,
  hash: string,
  { id, messages, excerpt }: ThreadRecord,
): AfterAjaxRecord | undefined {
  // Messages are in order with the newest last; a conversation without any gives no record.
  const message = messages.at(-1);
  if (!message) return undefined;
  // A message without a GIF carries an empty list in `media_gif`, which is truthy; the test for
  // 'preview_url' below tells the two apart.
  const { sender_data: sender, media_gif: gif } = message;
  return {
    hash,
    message: {
      id: message.id,
      content: message.message.rendered ?? '',
      sender_id: message.sender_id,
      sender_name: sender?.sender_name,
      sender_avatar: sender?.user_avatars?.thumb,
      sender_is_you: false,
      is_deleted: false,
      is_user_blocked: false,
      is_user_suspended: false,
      is_new: true,
      date: site.db.messages.must(message.id).date,
      display_date: message.display_date,
      excerpt: excerpt?.raw ?? '',
      gif: gif && 'preview_url' in gif ? gif : undefined,
      media: mediaOf(message.bp_media_ids, message.id, id),
      video: mediaOf(message.bp_videos, message.id, id),
      document: filled(message.bp_documents ?? []),
    },
    recipient_inbox_unread_counts: [],
    thread_id: id,
  };
}

/** Pieces of a long text, each small enough for an event. */
function chunksOf(text: string): ChunkRecord[] {
  // Bytes decide the number of pieces and UTF-16 units their length. For 20,000 plain letters that
  // is 3 pieces: 6,667 characters, 6,667 again and the remaining 6,666.
  const total = Math.ceil(Buffer.byteLength(text) / mostBytes);
  const length = Math.ceil(text.length / total);
  // The pieces of one text share this id, so a receiver can tell them from those of another text
  // and put them in order by index.
  const id = Math.random();
  return Array.from({ length: total }, (_, index) => ({
    message_chunk_id: id,
    message_chunk_index: index,
    message_total_chunk: total,
    message_chunk_final: index === total - 1,
    message_chunk: text.slice(index * length, (index + 1) * length),
  }));
}

/**
 * Measures the record as JSON: up to and including 8,000 bytes it is published as an object under
 * the plain event name. Beyond that the JSON text itself is sent in pieces under the name with
 * 'chunked-' in front, so it has to be joined before it can be parsed. `hash` is passed through
 * unchanged to match the message with its live copy.
 */
export function announceMessage(site: Site, hash: string, thread: ThreadRecord): void {
  const record = storedMessage(site, hash, thread);
  const text = JSON.stringify(record);
  const event = 'client-fx-pro-after-message-ajax-complete';
  if (Buffer.byteLength(text) <= mostBytes) site.live.publish(threadChannel(thread.id), event, record);
  else
    for (const chunk of chunksOf(text))
      site.live.publish(threadChannel(thread.id), `chunked-${event}`, chunk);
}

/**
 * Goes to the channel of each member, the creator included, and not to that of the conversation.
 * Every event lists all recipients as keys with empty objects.
 */
export function announceThread(site: Site, { id, group, members }: ThreadRow): void {
  const event = `client-fx-pro-${group ? 'new-group-message' : 'new-thread-create'}`;
  const recipients = Object.fromEntries(members.map(member => [memberHash(member), {}]));
  for (const member of members)
    site.live.publish(memberChannel(member), event, { thread_id: threadHash(id), recipients });
}

/**
 * Sends the id as it is, unlike the events that use threadHash.
 */
export const announceDeletedMessages = (site: Site, id: number): void =>
  site.live.publish(threadChannel(id), 'client-fx-pro-thread-delete-message', { thread_id: id });

/** Once the conversation is gone, so that the members' counts are those without it. */
export function announceDeletedThread(site: Site, { id, group, members }: ThreadRow): void {
  // Adds up the member's counts over the conversations still in the table; one without an entry
  // for the member adds 0. Counts of 3 and 2 and a missing one give 5.
  const unread = (member: number) =>
    threadsOf(site, member).reduce((count, thread) => count + (thread.unread[member] ?? 0), 0);
  const recipients = members.map(member => [
    memberHash(member),
    {
      user_id: memberHash(member),
      name: site.db.members.get(member)?.name ?? '',
      inbox_unread_count: unread(member),
    },
  ]);
  const event = `client-fx-pro-${group ? 'group-thread-deleted' : 'thread-delete'}`;
  const record: DeletedThreadRecord = { recipients: Object.fromEntries(recipients) };
  site.live.publish(threadChannel(id), event, record);
}

/** The conversations that two members are in, as live events name them. */
export const sharedThreads = (site: Site, one: number, other: number): string[] =>
  threadsOf(site, one).flatMap(({ id, members }) => (members.includes(other) ? [threadHash(id)] : []));

/**
 * Uses the member's own channel as well, so that someone who isn't on the conversation's channel
 * still hears of it.
 */
const tellGroup = (site: Site, { id }: ThreadRow, member: number, action: GroupThreadAction): void => {
  const record: GroupActionRecord = { thread_id: threadHash(id), sender_id: memberHash(member), action };
  for (const channel of [threadChannel(id), memberChannel(member)])
    site.live.publish(channel, 'client-fx-pro-group-message-group-update-notify', record);
};

/**
 * An action in neither this set nor `staying` counts as leaving.
 */
const entering = new Set<GroupThreadAction>(['group_message_group_joined', 'group_message_group_un_ban']);
const staying = new Set<GroupThreadAction>(['group_message_group_promoted', 'group_message_group_demoted']);

/** The conversation of a group has the group's members: who comes or goes does so there, too. */
export function followGroup(site: Site, group: number, member: number, action: GroupThreadAction): void {
  for (const row of site.db.threads.by('group', group)) {
    const isIn = row.members.includes(member);
    // Acts only when there is something to change. A promotion needs a member who is in; joining
    // needs one who is out, leaving one who is in. Someone who joins while already in has true on
    // both sides of the comparison, so nothing is stored or published twice.
    if (staying.has(action) ? isIn : isIn !== entering.has(action)) {
      const others = row.members.filter(id => id !== member);
      if (!staying.has(action))
        site.db.threads.change(row.id, { members: isIn ? others : [...others, member] });
      // The row is the one from before the change, which does no harm here since only its id is
      // read.
      tellGroup(site, row, member, action);
    }
  }
}
