/*
 * Checks with plain data, without a store or a server, which suggestions a query brings, when an
 * earlier conversation is taken up and when a thread fits the chosen members. The cases share
 * three members and threads in which user 3, the one who writes, also takes part.
 */
import type { Thread } from '@/kits/messages/records';

import { isAmong } from '../audience';
import { conversationOf, matching, suggestionsOf } from './suggestions';

const names: Readonly<Record<number, string>> = { 3: 'Maya', 4: 'Ben', 5: 'Léa', 6: 'Greta (she)' };
/**
 * The writer is counted, too: talk(2, 4, 5) has a recipients_count of 3.
 */
const talk = (id: number, ...others: number[]): Thread => ({
  id,
  messages: [],
  recipients_count: others.length + 1,
  recipients: Object.fromEntries(
    [3, ...others].map(user => [user, { user_id: user, name: names[user] ?? '' }]),
  ),
});
const [withBen, withBoth, withAll] = [talk(1, 4), talk(2, 4, 5), talk(3, 4, 5, 6)];
const [ben, lea, greta] = [4, 5, 6].map(id => ({ id, text: names[id] ?? '' }));
const members = [ben, lea, greta].filter(member => member !== undefined);

/**
 * Members appear by name and threads by number, so ['Léa', 2, 3] shows both kind and order.
 */
const label = (suggestion: ReturnType<typeof suggestionsOf>[number]) =>
  'member' in suggestion ? suggestion.member.text : suggestion.thread.id;

// Case does not matter, and '(' and '.*' are plain text, not patterns. Once Ben is chosen, thread
// 1 drops out, as it has nobody else to offer.
test.each([
  { query: 'be', chosen: [], shown: [1, 2, 3] }, // Ben is there as the conversation with him
  { query: 'LÉA', chosen: [], shown: ['Léa', 2, 3] },
  { query: '(', chosen: [], shown: ['Greta (she)', 3] },
  { query: '.*', chosen: [], shown: [] },
  { query: 'be', chosen: members.slice(0, 1), shown: [2, 3] },
])('"$query" with $chosen.length chosen offers $shown', ({ query, chosen, shown }) => {
  const found = matching(query, { members, threads: [withBen, withBoth, withAll] });
  expect(suggestionsOf(found, chosen).map(label)).toEqual(shown);
});

// In the first case thread 1 lacks member 5 and thread 3 has 6 besides, which leaves 2. Two
// threads with the same people give no answer.
test.each([
  { name: 'exactly these members', threads: [withBen, withBoth, withAll], chosen: [4, 5], found: 2 },
  { name: 'not clear which', threads: [withBoth, talk(9, 4, 5)], chosen: [4, 5], found: undefined },
  {
    name: 'a group has its own way',
    threads: [{ ...withBoth, is_group_thread: true }],
    chosen: [4, 5],
    found: undefined,
  },
  { name: 'one member alone', threads: [withBen], chosen: [4], found: undefined },
])('an earlier conversation: $name', ({ threads, chosen, found }) => {
  expect(
    conversationOf(
      threads,
      chosen.map(id => ({ id })),
    ),
  ).toBe(found);
});

test('a message goes on in a conversation only when it has the chosen members', () => {
  // Ids may be text or numbers, in any order; the last argument is the writer's own id, which the
  // chosen do not include.
  expect(isAmong(withBoth, ['5', 4], 3)).toBe(true);
  expect(isAmong(withBoth, [4], 3)).toBe(false);
  expect(isAmong(withAll, [4, 5], 3)).toBe(false);
});
