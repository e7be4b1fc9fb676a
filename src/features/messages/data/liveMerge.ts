import type { List } from 'immutable';

import { encodeEnt } from '@/common/text';
import type { LivePreview, StoredLiveMessage, Thread, ThreadMessage } from '@/kits/messages/records';

const mostKept = 10; // messages that a conversation carries in the list

/**
 * The site's order, in which a conversation stands when it is opened anew. The moment of writing says less: clocks
 * differ, and what was refused at first may be sent again an hour later.
 */
export const isNewer = (one: ThreadMessage, other: ThreadMessage): boolean =>
  Number(one.id) > Number(other.id);

/** What stands among the messages that are there, or below them, and came by no other way. */
export function missedOf(messages: readonly ThreadMessage[], held: List<ThreadMessage>): ThreadMessage[] {
  const known = new Set(held.map(({ id }) => String(id)));
  const oldest = held.first();
  return messages.filter(each => !known.has(String(each.id)) && oldest && isNewer(each, oldest));
}

/**
 * Where a message that came live belongs among those that are there, oldest first; -1 when it is there already, or
 * older than all of them.
 */
export function placeOf(messages: readonly ThreadMessage[], { message }: StoredLiveMessage): number {
  if (messages.some(({ id }) => id === message.id)) return -1;
  return messages.findLastIndex(other => isNewer(message, other)) + 1 || -1;
}

const filled = <T>(list: readonly T[] | undefined) => (list?.length ? list : null);

function previewOf({ message, hash }: StoredLiveMessage): LivePreview {
  const { content, excerpt = '', media, video, document, gif, sender_id } = message;
  return {
    hash,
    excerpt: content ? encodeEnt(excerpt) : '',
    media: filled(media),
    video: filled(video),
    document: filled(document),
    gif: gif && Object.keys(gif).length > 0 ? gif : null,
    sender_id,
  };
}

/** A conversation after one of its live messages has been stored; the same record when it has that already. */
export function withLiveMessage(thread: Thread, stored: StoredLiveMessage): Thread {
  const { message, hash } = stored;
  const at = placeOf(thread.messages, stored);
  if (at < 0) return thread;
  const messages = thread.messages.toSpliced(at, 0, { ...message, hash });
  const isNewest = at === thread.messages.length;
  return {
    ...thread,
    messages: messages.length > mostKept ? messages.slice(1) : messages,
    ...(isNewest && {
      date: message.date,
      unread_count: message.unread_count,
      liveMessage: previewOf(stored),
    }),
  };
}
