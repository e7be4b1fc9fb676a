import { concat, defer, EMPTY, type Observable, of } from 'rxjs';

import type { DeletedThreadRecord, GroupActionRecord } from '@/api/records/live';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import {
  deleteThreadLoading,
  deleteThreadSuccess,
  messagesCountChange,
  messagesRequested,
  threadRequested,
} from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import { type AnyAction, isAction } from '@/store/actions';
import type { Dependencies, StoreAccess } from '@/store/epic';
import { currentSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import { liveMessageNewThreadCreated } from '../data/liveActions';
import { checkIsMessageThere, getMessageById } from '../data/messageSelectors';
import { leaveThread } from '../data/shownThread';
import { getPusherSettingsFetchObservable } from './connection/pusherData';
import { getCurrentUsersThreadIdByHash, getCurrentUserThreadHashById } from './state/liveMessages';
import { getCurrentUserIdHash } from './state/pusherSettings';

/** Why a conversation closes under the member's eyes; the toast's words follow from it. */
export const ThreadDeleteCause = {
  default: 'deleteThread',
  bannedFromGroup: 'banGroupThread',
  groupMessagingDisabled: 'disabledGroupsMessages',
} as const;
type Cause = (typeof ThreadDeleteCause)[keyof typeof ThreadDeleteCause];

type Navigation = Dependencies['navigationService'];

export const listRefresh = (state: RootState) => messagesRequested(state.messages.currentFilter, null, true);

/** Whether a field of an event names the signed-in member, who has an id and a hash. */
export const createIsMember = (state: RootState) => {
  const names = [state.user.userObject?.id, getCurrentUserIdHash(state)].filter(Boolean).map(String);
  return (name: unknown) => names.includes(String(name));
};

type Change =
  | [kind: 'userStatusUpdate', of: { threadIdHashes?: unknown }]
  | [kind: 'settingUpdate', of?: { threadIdHash?: string }];

/** Loads the list anew, and the open conversation, when a change concerns the member. */
export function messagesAndCurrentThreadRefreshObservable(
  state: RootState,
  ...[kind, change]: Change
): Observable<AnyAction> {
  const { currentId } = state.thread;
  const isKnown = (hash: unknown) => getCurrentUsersThreadIdByHash(state, String(hash)) !== -1;
  let isOpenConcerned = Boolean(currentId);
  if (kind === 'userStatusUpdate') {
    const hashes: unknown[] = Array.isArray(change.threadIdHashes) ? change.threadIdHashes : [];
    if (!hashes.some(isKnown)) return EMPTY;
    isOpenConcerned &&= hashes.includes(getCurrentUserThreadHashById(state, currentId));
  } else if (change?.threadIdHash && !isKnown(change.threadIdHash)) return EMPTY;
  return currentId && isOpenConcerned
    ? of(listRefresh(state), threadRequested(currentId, 'threadId', true))
    : of(listRefresh(state));
}

/**
 * Takes a conversation away that the member is no longer in. Whoever is looking at it is led back at once and told why.
 */
export function threadRemoval(
  state: RootState,
  navigation: Navigation,
  id: number,
  { type, recipient }: { type: Cause; recipient: (thread: Thread) => string | undefined },
): AnyAction[] {
  const isShown = leaveThread(state, navigation, id);
  const thread = getMessageById(state)(String(id));
  if (!thread) return [];
  const data = isShown ? { ...thread, type, recipient: recipient(thread) } : thread;
  return [deleteThreadLoading(), deleteThreadSuccess(thread, data)];
}

const groupName = ({ group_name: name = '' }: Thread) => name;

const entering = new Set(['group_message_group_joined', 'group_message_group_un_ban']);
const leaving = new Set(['group_message_group_left', 'groups_remove_member', 'group_message_group_ban']);
const changing = new Set(['group_message_group_promoted', 'group_message_group_demoted']);

/** Somebody's place in a group with a conversation has changed. */
export function groupActionObservable(
  state: RootState,
  { thread_id: hash, sender_id: sender, action }: GroupActionRecord,
  navigation: Navigation,
): Observable<AnyAction> {
  const id = getCurrentUsersThreadIdByHash(state, hash);
  const isOwn = createIsMember(state)(sender);
  const threadRefresh = Number(state.thread.currentId) === id ? [threadRequested(id, 'threadId', true)] : [];
  if (entering.has(action))
    return of(listRefresh(state), ...(isOwn ? [liveMessageNewThreadCreated(hash)] : threadRefresh));
  if (changing.has(action)) return of(listRefresh(state), ...threadRefresh);
  if (!leaving.has(action)) return EMPTY;
  const removal = { type: ThreadDeleteCause.bannedFromGroup, recipient: groupName };
  return of(...(isOwn ? threadRemoval(state, navigation, id, removal) : threadRefresh));
}

/** The conversation of a channel was deleted. */
export function getThreadDeleteActionObservable(
  { recipients }: DeletedThreadRecord,
  { getState }: StoreAccess,
  id: number,
  { getApi, navigationService, buildConfig }: Dependencies,
): Observable<AnyAction> {
  const state = getState();
  const ownHash = getCurrentUserIdHash(state) ?? '';
  const people = Object.values(recipients ?? {}).filter(({ user_id: hash }) => hash !== ownHash);
  const removal = threadRemoval(state, navigationService, id, {
    type: ThreadDeleteCause.default,
    recipient: thread =>
      thread.is_group_thread ? groupName(thread) : people.map(({ name }) => name).join(', '),
  });
  if (removal.length === 0) return EMPTY;
  const count = recipients?.[ownHash]?.inbox_unread_count;
  const counted =
    count === undefined
      ? listRefresh(state)
      : messagesCountChange(count, buildConfig.server_url, currentSiteId(state));
  // Whoever has deleted it themselves may have heard so meanwhile.
  const isThere = () => checkIsMessageThere(getState())(id);
  return concat(
    getPusherSettingsFetchObservable(state, getApi),
    defer(() => of(...(isThere() ? removal : []), counted)),
  );
}

type Finder = (action: AnyAction) => boolean;

/** An administrator is about to see the app as somebody else, or as themselves again. */
export const getPrivateUserEventsChannelUnsubscriptionFinder = (): Finder => action =>
  action.type === 'VIEW_AS_SWITCH_REQUEST' || action.type === 'VIEW_AS_RESTORE_REQUEST';

export const getAppInitializedLiveMessageDisabledFinder =
  ({ getState }: StoreAccess): Finder =>
  action =>
    action.type === 'APP_INITIALISATION_FINISHED' && !isLiveMessagingEnabled(getState());

export const getThreadChannelUnsubscriptionNotifyFinder =
  ({ getState }: StoreAccess, id: number): Finder =>
  action =>
    isAction(action, 'LIVE_MESSAGE_THREAD_NOTIFY') &&
    action.action === 'unsubscribe' &&
    getCurrentUsersThreadIdByHash(getState(), action.threadIdHash) === id;
