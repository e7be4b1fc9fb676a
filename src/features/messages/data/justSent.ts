import type { ThreadRecord } from '@/api/records/messages';
import { createJustSent } from '@/store/justSent';
import type { RootState } from '@/store/state';

import { getMessageById } from './messageSelectors';

interface Sent {
  id: number;
  threadId: number;
}

const missingInLists = createJustSent<Sent>();
const missingInThreads = createJustSent<Sent>();

export function noteSent({ id: threadId, messages }: Partial<ThreadRecord>) {
  const id = messages?.at(-1)?.id;
  if (id === undefined || threadId === undefined) return;
  missingInLists.note({ id, threadId });
  missingInThreads.note({ id, threadId });
}

const knownThread = (state: RootState, id: number | undefined) =>
  getMessageById(state)(String(id)) as ThreadRecord | undefined;

const holds = ({ messages = [] }: Partial<ThreadRecord>, { id }: Sent) =>
  messages.some(message => message.id >= id);

/** The first page of the inbox or the archive: conversations in which the member has just written stand on top. */
export function withJustSentIn(threads: ThreadRecord[], isHidden: boolean, state: RootState): ThreadRecord[] {
  const missing = missingInLists.missing(sent =>
    threads.some(thread => thread.id === sent.threadId && holds(thread, sent)),
  );
  return missing.reduce((all, sent) => {
    const known = knownThread(state, sent.threadId);
    const isHere = known && holds(known, sent) && Boolean(known.is_hidden) === isHidden;
    return isHere ? [known, ...all.filter(({ id }) => id !== known.id)] : all;
  }, threads);
}

/** The newest page of a conversation, with what the member has just written there. */
export function withJustSent(thread: Partial<ThreadRecord>, state: RootState): Partial<ThreadRecord> {
  const { id, messages = [], messages_count: count } = thread;
  const missing = missingInThreads.missing(sent => sent.threadId === id && holds(thread, sent));
  const known = knownThread(state, id)?.messages ?? [];
  const added = known.filter(message => missing.some(sent => sent.threadId === id && sent.id === message.id));
  // Without any message it has been emptied.
  if (messages.length === 0 || added.length === 0) return thread;
  return {
    ...thread,
    messages: [...messages, ...added],
    ...(count !== undefined && { messages_count: count + added.length }),
  };
}
