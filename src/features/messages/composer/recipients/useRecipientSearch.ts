/*
 * Offers recipients for a new message while its query is being typed. What is known is matched on
 * each render that changes it, so rows show before any request; the effect then asks the site for
 * members and conversations and merges both answers into what is known. Merged answers feed the
 * next matching, and loading ends once both requests for the current query have settled.
 */
import { useEffect, useMemo, useState } from 'react';

import { getApi } from '@/api/getApi';
import type { Id } from '@/common/records';
import type { Thread } from '@/kits/messages/records';
import type { RecipientSearchRecord } from '@/records/messages';
import { useAppSelector, useAppStore } from '@/store/hooks';

import { getMessages } from '../../data/messageSelectors';
import { isEligible, matching, type Recipient, suggestionsOf } from './suggestions';

const calm = 500; // ms without typing, then the site is asked
const recent = 10; // conversations that are offered at first

/**
 * Keys are strings, so 5 and '5' are one record. A found record replaces the known one but keeps
 * its place in the order, so rows don't jump.
 */
const byId = <T extends { id: Id }>(
  known: ReadonlyMap<string, T>,
  found: readonly T[],
): ReadonlyMap<string, T> =>
  new Map([...known, ...found.map(record => [String(record.id), record] as const)]);

const noMembers: ReadonlyMap<string, RecipientSearchRecord> = new Map();
const noThreads: ReadonlyMap<string, Thread> = new Map();
const unanswered = { query: '', count: 0 };
const kinds = 2; // members and conversations

interface Wanted {
  query: string;
  chosen: readonly Recipient[];
  isAddingMore: boolean;
}

/** Looks for members and conversations, first among those that it knows, then on the site. */
export function useRecipientSearch({ query, chosen, isAddingMore }: Wanted) {
  const store = useAppStore();
  const online = useAppSelector(state => state.network.online);
  // The inbox may still be loading. Once it is there, the rows stay as they are.
  const listed = useAppSelector(state => getMessages(state, 'all'));
  const [initial, setInitial] = useState<Thread[]>([]);
  // Set during render, which React repeats at once. The check for an eligible conversation keeps
  // the list from staying empty, which would repeat it endlessly.
  if (initial.length === 0 && listed.some(isEligible)) setInitial(listed.filter(isEligible).slice(0, recent));
  const [members, setMembers] = useState(noMembers);
  const [found, setFound] = useState(noThreads);
  const threads = useMemo(() => byId(byId(noThreads, initial), [...found.values()]), [initial, found]);
  const [answered, setAnswered] = useState(unanswered);

  useEffect(() => {
    if (query === '') return undefined;
    let isHere = true;
    // A failed request counts as an empty answer, otherwise loading would never end.
    const ask = async <T>(request: PromiseLike<readonly T[]>, keep: (answer: readonly T[]) => void) => {
      const answer = await Promise.resolve(request).catch((): readonly T[] => []);
      if (!isHere) return;
      keep(answer);
      setAnswered(before => ({ query, count: before.query === query ? before.count + 1 : 1 }));
    };
    const timer = setTimeout(() => {
      const api = getApi(store.getState().config);
      const known = matching(query, { members: members.values(), threads: threads.values() });
      const without = (list: readonly { id: Id }[]) =>
        list.length > 0 ? { exclude: list.map(({ id }) => id) } : {};
      // The same query is asked again when `online` changes. Without this reset its count would go
      // from 2 to 3 and 4, and never equal `kinds` again.
      setAnswered(unanswered);
      void ask(api.searchRecipients({ term: query, ...without(known.members) }), answer =>
        setMembers(before => byId(before, answer)),
      );
      void ask(api.fetchMessages({ search: query, ...without(known.threads) }), answer =>
        setFound(before => byId(before, answer.filter(isEligible))),
      );
    }, calm);
    // Drops the answers of an earlier query, and its request if the pause isn't over yet.
    return () => {
      isHere = false;
      clearTimeout(timer);
    };
    // oxlint-disable-next-line react/exhaustive-deps -- what is found begins no new search
  }, [query, store, online]);

  const suggestions = useMemo(() => {
    // Recent conversations go away with the first chosen recipient, unless more are being added.
    const isRecent = isAddingMore || chosen.length === 0;
    const offered =
      query === ''
        ? { members: [], threads: isRecent ? initial : [] }
        : matching(query, { members: members.values(), threads: threads.values() });
    return suggestionsOf(offered, chosen);
  }, [query, members, threads, initial, isAddingMore, chosen]);
  const isAnswered = answered.query === query && answered.count === kinds;
  return { suggestions, threads, isLoading: query !== '' && !isAnswered };
}
