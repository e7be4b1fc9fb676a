import { hashOf } from '@/kits/messages/messageHash';
import type { ThreadMessage } from '@/kits/messages/records';

export interface MessageRow {
  message: ThreadMessage;
  day?: string; // of a message that begins one, as YYYY-MM-DD
  isContinued?: boolean; // the same member has written the one above
}

interface Messages {
  stored: readonly ThreadMessage[]; // oldest first
  live: Iterable<ThreadMessage>; // in the order of their coming
  isWhole: boolean; // nothing older is left to load
  dayOf(message: ThreadMessage): string;
}

/**
 * Puts messages that the site hasn't stored yet among the others: at the end, where it will store them, whatever the
 * clock of their writer says. One that it hasn't taken stays where it was written.
 */
function withLive(stored: readonly ThreadMessage[], live: Iterable<ThreadMessage>): ThreadMessage[] {
  const newestFirst = stored.toReversed();
  for (const message of live) {
    const hash = hashOf(message);
    if (newestFirst.some(other => hashOf(other) === hash)) continue;
    const place = message.ajaxFailed ? newestFirst.findIndex(other => hashOf(other) < hash) : 0;
    newestFirst.splice(Math.max(0, place), 0, message);
  }
  return newestFirst;
}

/** The rows of a conversation, newest first. */
export function messageRows({ stored, live, isWhole, dayOf }: Messages): MessageRow[] {
  const messages = withLive(stored, live);
  const days = messages.map(dayOf);
  return messages.map((message, index) => {
    const day = days[index];
    const isOldest = index === messages.length - 1;
    const isFirstOfDay = isOldest ? isWhole : day !== undefined && day > (days[index + 1] ?? '');
    if (isFirstOfDay) return { message, day };
    const above = messages[index + 1];
    const isNotice = Boolean(above?.group_member_action_type);
    return { message, isContinued: !isNotice && above?.sender_id === message.sender_id };
  });
}
