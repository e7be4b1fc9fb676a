import { shortContent } from '@/common/text';
import type { Thread } from '@/kits/messages/records';
import type { ThreadRecord } from '@/records/messages';

type Searchable = Pick<Thread | ThreadRecord, 'group_name' | 'recipients' | 'messages'>;

/** All that a conversation can be found by on the phone, in lower case. */
export function searchContentOf({ group_name: group = '', recipients, messages }: Searchable): string {
  const names = Object.values(recipients ?? {}).map(({ name }) => name);
  const texts = Object.values(messages ?? []).map(({ message }) => shortContent(message?.rendered));
  return [group, names.join(' '), texts.join(' ')].join(' ').toLowerCase();
}

/** Records that didn't come with a list have no search text yet. */
export function findThreads(threads: readonly Thread[], searchTerm = ''): Thread[] {
  const wanted = searchTerm.toLowerCase();
  return threads.filter(thread => (thread.search_content ?? searchContentOf(thread)).includes(wanted));
}
