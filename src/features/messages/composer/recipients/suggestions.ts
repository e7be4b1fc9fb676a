import { type Id, isSameId } from '@/common/records';
import { titleTrim } from '@/common/text';
import type { Thread } from '@/kits/messages/records';
import type { RecipientSearchRecord } from '@/records/messages';

/** Somebody a new message goes to. */
export interface Recipient {
  id: Id;
  text?: string;
  profile_name?: string;
  image?: string;
  threadId?: number; // of the conversation with this member alone
}

export type Suggestion = { member: RecipientSearchRecord } | { thread: Thread };

export const nameOf = ({ text, profile_name: name }: Recipient) => titleTrim(text ?? name);

/** Conversations that can be written in, the archived ones included. */
export const isEligible = (thread: Thread): boolean =>
  Boolean(thread.is_hidden) || thread.can_send_message === true;

const isPair = ({ recipients_count: count }: Thread) => count === 2;
const holds = ({ recipients }: Thread, id: Id) => String(id) in recipients;
const isChosen = (chosen: readonly Recipient[], id: Id) => chosen.some(one => isSameId(one.id, id));
const includes = (text: string, query: string) => text.toLowerCase().includes(query.toLowerCase());

interface Known {
  members: Iterable<RecipientSearchRecord>;
  threads: Iterable<Thread>;
}

/** What is known already for a query. */
export const matching = (query: string, { members, threads }: Known) => ({
  members: [...members].filter(({ text }) => includes(text, query)),
  threads: [...threads].filter(({ recipients }) =>
    Object.values(recipients).some(({ name }) => includes(name, query)),
  ),
});

type Found = ReturnType<typeof matching>;

/** A member with whom there is a conversation shows as that conversation; nobody is offered twice. */
export function suggestionsOf({ members, threads }: Found, chosen: readonly Recipient[]): Suggestion[] {
  const isKnown = (id: Id) => threads.some(thread => isPair(thread) && holds(thread, id));
  const free = members.filter(({ id }) => !isChosen(chosen, id) && !isKnown(id));
  const open = threads.filter(thread => !isPair(thread) || !chosen.some(({ id }) => holds(thread, id)));
  return [...free.map(member => ({ member })), ...open.map(thread => ({ thread }))];
}

/** The one conversation that these members have already, if there is exactly one. */
export function conversationOf(threads: Iterable<Thread>, chosen: readonly Recipient[]): number | undefined {
  if (chosen.length < 2) return chosen[0]?.threadId;
  const [found, another] = [...threads].filter(
    thread =>
      !thread.is_group_thread &&
      thread.recipients_count === chosen.length + 1 &&
      chosen.every(({ id }) => holds(thread, id)),
  );
  return another ? undefined : found?.id;
}

/** The other member of a conversation between two. */
export function recipientOf(thread: Thread, userId: number | undefined): Recipient | undefined {
  const other = Object.values(thread.recipients).find(({ user_id: id }) => id !== userId);
  if (!isPair(thread) || !other) return undefined;
  const { user_id: id, name, user_avatars: urls } = other;
  return { id, text: name, image: urls?.thumb || urls?.full, threadId: thread.id };
}
