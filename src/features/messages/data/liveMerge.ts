import { encodeEnt } from '@/common/text';
import { hashOf } from '@/kits/messages/messageHash';
import type { LivePreview, StoredLiveMessage, Thread, ThreadMessage } from '@/kits/messages/records';

const mostKept = 10; // messages that a conversation carries in the list

/**
 * Where a message that came live belongs among those that are there, oldest first; -1 when it is there already, or
 * older than all of them.
 */
export function placeOf(messages: readonly ThreadMessage[], { message, hash }: StoredLiveMessage): number {
  for (let at = messages.length - 1; at >= 0; at--) {
    const other = messages[at];
    if (other?.id === message.id) return -1;
    if (other && hashOf(other) < hashOf({ hash })) return at + 1;
  }
  return -1;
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
  const isNewest = hashOf({ hash }) > hashOf(thread.liveMessage ?? {});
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
