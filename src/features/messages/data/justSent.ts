import type { getApi } from '@/api/getApi';
import { getUTCDateTime } from '@/common/dates';
import { isOutOfSight } from '@/common/errors';
import type { Id } from '@/common/records';
import type { ThreadRecord } from '@/records/messages';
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

/** What a page of the inbox or the archive lacks, as far as the phone knows. */
const missingIn = (threads: readonly ThreadRecord[], isHidden: boolean, state: RootState) =>
  missingInLists
    .missing(sent => threads.some(thread => thread.id === sent.threadId && holds(thread, sent)))
    .flatMap(sent => {
      const known = knownThread(state, sent.threadId);
      const isHere = known && holds(known, sent) && Boolean(known.is_hidden) === isHidden;
      return isHere ? [{ sent, known }] : [];
    });

type Api = ReturnType<typeof getApi>;

const day = 24 * 60 * 60 * 1000;

/** The newest page of a conversation under an address that no cache knows. */
export const askAnew = (api: Api, threadId: Id) =>
  api.fetchThread(threadId, { before: getUTCDateTime(new Date(Date.now() + day)).replace('T', ' ') });

/** What a list lacks may have been archived or deleted elsewhere: the site is asked for the conversation itself. */
export const forgetMoved = (
  api: Api,
  threads: readonly ThreadRecord[],
  isHidden: boolean,
  state: RootState,
): Promise<unknown> =>
  Promise.all(
    missingIn(threads, isHidden, state).map(({ sent }) =>
      askAnew(api, sent.threadId).promise.then(
        now => (Boolean(now.is_hidden) !== isHidden || !holds(now, sent)) && missingInLists.forget(sent),
        (error: unknown) => isOutOfSight(error) && missingInLists.forget(sent),
      ),
    ),
  );

/** The first page of the inbox or the archive: conversations in which the member has just written stand on top. */
export const withJustSentIn = (
  threads: ThreadRecord[],
  isHidden: boolean,
  state: RootState,
): ThreadRecord[] =>
  missingIn(threads, isHidden, state).reduce(
    (all, { known }) => [known, ...all.filter(({ id }) => id !== known.id)],
    threads,
  );

const missingOf = (thread: Partial<ThreadRecord>) =>
  missingInThreads
    .missing(sent => sent.threadId === thread.id && holds(thread, sent))
    .filter(({ threadId }) => threadId === thread.id);

/** Members delete their messages on another device, too. */
export async function forgetDeleted(api: Api, thread: Partial<ThreadRecord>): Promise<void> {
  const missing = missingOf(thread);
  if (missing.length === 0 || thread.id === undefined) return;
  const now = await askAnew(api, thread.id).promise.catch(() => undefined);
  for (const sent of missing) if (now && !holds(now, sent)) missingInThreads.forget(sent);
}

/** The newest page of a conversation, with what the member has just written there. */
export function withJustSent(thread: Partial<ThreadRecord>, state: RootState): Partial<ThreadRecord> {
  const { id, messages = [], messages_count: count } = thread;
  const missing = missingOf(thread);
  const known = knownThread(state, id)?.messages ?? [];
  const added = known.filter(message => missing.some(sent => sent.id === message.id));
  // Without any message it has been emptied.
  if (messages.length === 0 || added.length === 0) return thread;
  return {
    ...thread,
    messages: [...messages, ...added],
    ...(count !== undefined && { messages_count: count + added.length }),
  };
}
