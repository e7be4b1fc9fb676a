import type { Cancelable } from '@/api/cancelable';
import type { getApi } from '@/api/getApi';
import { getUTCDateTime, utcTime } from '@/common/dates';
import type { Id } from '@/common/records';
import type { ThreadMessage } from '@/kits/messages/records';
import type { MessageRecord, ThreadRecord } from '@/records/messages';

type Api = ReturnType<typeof getApi>;

/** What has been read of a conversation. */
interface Read<M> {
  data: Iterable<M>; // oldest first
  lastLoadedTimestamp: string; // asks for what is older
}

/** A moment as sites write it, a second later. */
function secondAfter(moment: string): string {
  const separator = /^\d{4}-\d\d-\d\d([ T])\d\d:\d\d:\d\d$/.exec(moment)?.[1];
  return separator === undefined
    ? moment
    : getUTCDateTime(new Date(utcTime(moment) + 1000)).replace('T', separator);
}

const idsOf = (messages: Iterable<ThreadMessage>) => new Set(Array.from(messages, ({ id }) => id));

/**
 * The site names the moment before which it goes on. Messages of that same second may stand on both sides of it: they are
 * asked for once more, and what is there already falls away.
 */
export function fetchOlder(api: Api, id: Id, { lastLoadedTimestamp: before, data }: Read<ThreadMessage>) {
  const known = idsOf(data);
  return api.fetchThread(id, { before: secondAfter(before) }).then(response => {
    const { messages } = response;
    const isStuck = messages.length > 0 && messages.every(message => known.has(message.id));
    return isStuck ? api.fetchThread(id, { before }) : response;
  });
}

const furthest = 10; // pages

/** Goes on with older messages until all are there that were written since, in ms. */
export async function readBack<M extends ThreadMessage>(
  api: Api,
  id: Id,
  read: Read<M>,
  since: number,
  pages = furthest,
): Promise<(M | MessageRecord)[]> {
  const messages = [...read.data];
  const [oldest] = messages;
  if (!oldest?.date_sent || utcTime(oldest.date_sent) < since || pages === 0) return messages;
  const { messages: page, next_messages_timestamp: lastLoadedTimestamp = '' } = await fetchOlder(
    api,
    id,
    read,
  );
  const known = idsOf(messages);
  const older = page.filter(message => !known.has(message.id));
  if (older.length === 0) return messages;
  return readBack(api, id, { data: [...older, ...messages], lastLoadedTimestamp }, since, pages - 1);
}

/** A conversation with its newest messages, and all others that were written since. */
export const fetchSince = (api: Api, id: Id, since: number): Cancelable<ThreadRecord> =>
  api.fetchThread(id).then(async thread => {
    const { messages: data, next_messages_timestamp: lastLoadedTimestamp = '' } = thread;
    return { ...thread, messages: await readBack(api, id, { data, lastLoadedTimestamp }, since) };
  });
