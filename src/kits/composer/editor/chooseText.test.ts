/*
 * Checks that a member is asked about a newer text on the site only when somebody else wrote it.
 * The reader is user 3 in both rows; only the writer of the noted correction changes.
 */
import { dialogs } from '@/platform/dialogs';
import { noteCorrection } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';

import { chooseText } from './chooseText';

const as = (userId: number) =>
  ({ config: {}, auth: { user: { user_id: userId } }, user: {} }) as unknown as RootState;

test.each([
  ['one’s own last correction, whose answer got lost', 3, false],
  ['what another member of this phone has saved', 4, true],
])('a begun correction meets %s', async (_name, writer, isAsked) => {
  // Presses the first button at once, or the awaited choice would never settle.
  const alert = jest.spyOn(dialogs, 'alert').mockImplementation((_title, _text, buttons) => {
    buttons?.[0]?.onPress?.();
  });
  noteCorrection(as(writer), '<p>At six</p>', '<p>At seven</p>');
  const draft = {
    read: () => ({ text: '<p>At eight</p>', begunOn: '<p>At six</p>', wasOnItsWay: false }),
    keep: jest.fn(),
    forget: jest.fn(),
  };
  // The site's text comes without paragraph tags and must still match the noted one.
  await chooseText(draft, { text: 'At seven' }, as(3));
  expect(alert).toHaveBeenCalledTimes(Number(isAsked));
  expect(draft.forget).toHaveBeenCalledTimes(Number(isAsked)); // the first answer takes the newer one
  alert.mockRestore();
  window.localStorage.clear();
});
