/*
 * Checks that a sent item counts as missing until a list has it, and that the end of the session
 * empties the memory.
 */
import { endSession } from '@/api/session';

import { createJustSent } from './justSent';

test('what a member has just sent is added until a list has it, and never to the next member’s lists', () => {
  const sent = createJustSent<{ id: number }>();
  for (const id of [1, 2]) sent.note({ id });
  expect(sent.missing(({ id }) => id === 1)).toEqual([{ id: 2 }]);
  endSession();
  return Promise.resolve().then(() => expect(sent.missing(() => false)).toEqual([]));
});
