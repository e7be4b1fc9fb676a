/*
 * Checks which toast a member gets when the state changes. Each case describes a change to some
 * slices; toldOf builds a state before and after it and has newMessages compare what the toast
 * selector reads from both. No action is dispatched and nothing is rendered, so the cases depend
 * on the shape of the slices alone.
 */
import { initLanguage } from '@/config/languages/i18n';
import { createSimpleStore } from '@/store/configureStore';
import { loadLateReducers } from '@/store/lateReducers';
import type { RootState, SliceKey } from '@/store/state';
import { newMessages } from '@/ui/toasts/StoreToasts';
import { toastsStateSelector } from '@/ui/toasts/toastTable';

import { registerFeatures } from './features';

registerFeatures();
beforeAll(async () => {
  // Both have to be done before a case runs, as toldOf builds a store and the expected texts are
  // those of the loaded language.
  await Promise.all([initLanguage(), loadLateReducers()]);
});

/**
 * The names of slices are checked, their fields are not, so a case can give just the part it is
 * about.
 */
type Change = { readonly [S in SliceKey]?: object };

/** What a member is told when these fields of the slices change. */
function toldOf(change: Change, online = true) {
  const before = { ...createSimpleStore({}).getState(), network: { online } } as RootState;
  // The merge is shallow: a given updatePost replaces the old one whole, while the other fields of
  // documents stay.
  const changed = Object.entries(change).map(([slice, fields]) => [
    slice,
    Object.assign({}, before[slice as SliceKey], fields),
  ]);
  const after = { ...before, ...Object.fromEntries(changed) } as RootState;
  // The state after the change goes first, the one before it second.
  return newMessages(toastsStateSelector(after), toastsStateSelector(before), online).map(({ text }) => text);
}

/**
 * Posts and comments are deleted through the same slice; the type decides between the two texts.
 */
const deleted = (type: string) => ({
  activities: { deleteState: { lastDeleted: { activity_status: 'published', type } } },
});

// Each case expects exactly one message, so an extra toast fails it too. Neighbouring cases often
// differ in one field: movingPath turns “Saved” into “Moved”, and isRejection turns “withdrawn”
// into “declined”.
test.each<[string, Change, string]>([
  ['moved document', { documents: { updatePost: { success: true }, movingPath: ['a'] } }, 'Moved'],
  ['renamed document', { documents: { updatePost: { success: true } } }, 'Saved'],
  ['deleted post', deleted('activity_update'), 'Post deleted'],
  ['deleted comment', deleted('activity_comment'), 'Comment deleted'],
  ['refused edit of a post', { activities: { editPost: { error: 'Too late' } } }, 'Too late'],
  ['refused deletion of a post', { activities: { deleteState: { error: 'Not yours' } } }, 'Not yours'],
  [
    'own invitation turned down',
    { groupInvites: { modify: { cancelSuccess: true, isRejection: true } } },
    'Invitation declined',
  ],
  ['invitation taken back', { groupInvites: { modify: { cancelSuccess: true } } }, 'Invitation withdrawn'],
  [
    'request turned down',
    { friendRequests: { modify: { cancelSuccess: true, isRejection: true } } },
    'Request declined',
  ],
  ['request taken back', { friendRequests: { modify: { cancelSuccess: true } } }, 'Request withdrawn'],
  ['closed discussion', { singleTopic: { closeResult: {} } }, 'Discussion closed'],
  ['spam', { singleTopic: { spamTopicResult: {} } }, 'Discussion marked as spam'],
  ['reported member', { reportUser: { successReportResponse: {} } }, 'Member reported. Thank you'],
  [
    'conversation of a closed group',
    { thread: { deleteThread: { success: true, data: { type: 'banGroupThread', recipient: 'Rowers' } } } },
    'You’re no longer part of Rowers',
  ],
  ['subscribing begins', { forums: { subscribe: { loading: true } } }, 'You’re following this forum'],
])('%s', (_case, change, text) => expect(toldOf(change)).toEqual([text]));

test('a subscription under way without a connection is no success', () => {
  // The same change as in the last case above, but offline: loading alone counts as done just
  // while there is a connection.
  expect(toldOf({ forums: { subscribe: { loading: true } } }, false)).toEqual([]);
});
