/*
 * Checks which actions follow from live changes, and how a record is cut into events that fit a
 * size limit. A made-up state knows two conversations, one of which may be open, and the actions
 * are reduced to short strings for comparison. The reactions run against plain objects, without a
 * store or a network.
 */
import { Map } from 'immutable';
import { lastValueFrom, toArray } from 'rxjs';

import type { GroupThreadAction } from '@/records/live';
import type { Dependencies } from '@/store/epic';
import type { RootState } from '@/store/state';

import { groupActionObservable, messagesAndCurrentThreadRefreshObservable } from './reactions';
import { LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD, toEvents } from './threads/chunks';

const [open, other] = [7, 8];

/**
 * The hash tElse is left out on purpose: it stands for a conversation of others. The member is
 * known both as 3 and as 'mMe', and the tables use either.
 */
const stateWith = (currentId: number | null) =>
  ({
    thread: { currentId },
    messages: { currentFilter: 'all' },
    liveMessages: { currentUserThreadIdsHashMap: Map({ tOpen: open, tOther: other }) },
    pusherSettings: { alien_hash: 'mMe' },
    user: { userObject: { id: 3 } },
    messagesCache: { byId: Map({ [open]: { id: open, group_name: 'Rowing' }, [other]: { id: other } }) },
  }) as unknown as RootState;

/** The kinds of actions, and what they are about. */
const read = async (actions: ReturnType<typeof messagesAndCurrentThreadRefreshObservable>) =>
  (await lastValueFrom(actions.pipe(toArray()), { defaultValue: [] })).map(
    ({ type, id, data, threadIdHash }) =>
      [type, id, threadIdHash, (data as { type?: string } | undefined)?.type].filter(Boolean).join(' '),
  );

const list = 'MESSAGES_FETCH_REQUESTED';
/**
 * The id is part of the string, so a refresh of the wrong conversation would fail the test.
 */
const thread = `THREAD_REQUESTED ${open}`;

/**
 * Taken from the function's own parameters, so that each kind stays paired with the details it
 * allows.
 */
type Change =
  Parameters<typeof messagesAndCurrentThreadRefreshObservable> extends [unknown, ...infer C] ? C : never;

// A status change loads the open conversation only if its hash is listed. A setting change of any
// known group loads it too, which is why tOther gives both actions while 7 is open.
test.each<[string, number | null, Change, string[]]>([
  ['of a stranger', open, ['userStatusUpdate', { threadIdHashes: ['tElse'] }], []],
  ['without conversations', open, ['userStatusUpdate', {}], []],
  ['in another conversation', open, ['userStatusUpdate', { threadIdHashes: ['tElse', 'tOther'] }], [list]],
  ['in the open one', open, ['userStatusUpdate', { threadIdHashes: ['tOther', 'tOpen'] }], [list, thread]],
  ['of the site', open, ['settingUpdate'], [list, thread]],
  ['of the site, with nothing open', null, ['settingUpdate'], [list]],
  ['of a group', open, ['settingUpdate', { threadIdHash: 'tOther' }], [list, thread]],
  ['of a group of others', open, ['settingUpdate', { threadIdHash: 'tElse' }], []],
])('a change %s', async (_, currentId, change, expected) =>
  expect(await read(messagesAndCurrentThreadRefreshObservable(stateWith(currentId), ...change))).toEqual(
    expected,
  ),
);

/**
 * The cause appears only if the member was looking at the conversation; otherwise the data is the
 * bare thread, without a type.
 */
const removal = (cause = '') => ['DELETE_THREAD_LOADING', `DELETE_THREAD_SUCCESS${cause}`];

// Sender 9 is somebody else. Their ban refreshes the open conversation and does nothing for
// another one, while the member's own removal takes the conversation away.
test.each<[GroupThreadAction, who: string | number, hash: string, isShown: boolean, string[]]>([
  ['group_message_group_joined', 'mMe', 'tOpen', true, [list, 'LIVE_MESSAGE_NEW_THREAD_CREATED tOpen']],
  ['group_message_group_joined', 9, 'tOpen', true, [list, thread]],
  ['group_message_group_ban', 9, 'tOpen', true, [thread]],
  ['group_message_group_ban', 9, 'tOther', true, []],
  ['groups_remove_member', 3, 'tOpen', true, removal(' banGroupThread')],
  ['groups_remove_member', 'mMe', 'tOther', true, removal()],
  ['group_message_group_left', 3, 'tElse', true, []],
  ['group_message_group_promoted', 3, 'tOpen', false, [list, thread]],
])('%s of %s in %s', async (action, sender, hash, isShown, expected) => {
  const dispatch = jest.fn();
  const getCurrentRoute = () => ({ name: isShown ? 'MessagesCreatePostScreen' : 'MessagesScreen' });
  const navigation = { dispatch, getCurrentRoute } as unknown as Dependencies['navigationService'];
  const record = { thread_id: hash, sender_id: sender, action };
  expect(await read(groupActionObservable(stateWith(open), record, navigation))).toEqual(expected);
  // Navigation moves only when the removed conversation is the one on screen: the row with tOther
  // shows the same screen, but 7 is open there.
  expect(dispatch).toHaveBeenCalledTimes(expected.includes('DELETE_THREAD_SUCCESS banGroupThread') ? 1 : 0);
});

// The third column is the number of letters beyond the length that would fill the limit with
// one-byte letters.
test.each([
  ['fits', 'a', 0, 1],
  ['is one byte too long', 'a', 1, 2],
  ['has long letters', '€', 0, 3],
])('a record that %s', (_, letter, more, count) => {
  // The empty record is {"text":""}, 11 characters, so the first row lands exactly on the limit.
  const around = JSON.stringify({ text: '' }).length;
  const record = { text: letter.repeat(LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD - around + more) };
  const events = toEvents(record);
  expect(events).toHaveLength(count);
  // With T as the limit, T - 11 euro signs of three bytes each make 3T - 22 bytes, hence three
  // pieces. Joined in order they must parse back to the record.
  const joined = events.map(event => (event as { message_chunk?: string }).message_chunk).join('');
  expect(count === 1 ? events[0] : JSON.parse(joined)).toEqual(record);
});
