/*
 * Checks that isAmong recognises a text only when the member wrote the post and the whole text
 * agrees, markup and entities aside. Three of the four cases are near misses that must not match.
 */
import type { ReplyRecord } from '@/records/forums';
import type { RootState } from '@/store/state';

import { isAmong } from './keptPosts';

const me = 3;
const state = { auth: { user: { user_id: me } } } as RootState;

/** Whatever counts as posted is thrown away in the composer. */
test.each([
  ['posted, as the site marks it up', me, '<p>Take the &amp; blue rope</p>', true],
  ['said by somebody else', 4, 'Take the & blue rope', false],
  ['only begun by what was posted', me, 'Take the', false],
  ['only a part of what was posted', me, 'Take the & blue rope, please', false],
])('a reply that was %s', (_what, author, rendered, isThere) => {
  // Without content.raw the comparison has to use the rendered markup.
  const post = { content: { rendered }, _embedded: { user: [{ id: author }] } } as ReplyRecord;
  expect(isAmong([post], state)('Take the & blue rope')).toBe(isThere);
});
