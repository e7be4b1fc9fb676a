import { concat, defer, EMPTY, type Observable, of } from 'rxjs';

import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import {
  deleteThreadLoading,
  deleteThreadSuccess,
  messagesCountChange,
  messagesRequested,
  threadRequested,
} from '@/kits/messages/messageActions';
import type { DeletedThreadRecord, GroupActionRecord } from '@/records/live';
import { type AnyAction, isAction } from '@/store/actions';
import type { Dependencies, StoreAccess } from '@/store/epic';
import { currentSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import { getDisplayItemText } from '../data/displayText';
import { liveMessageNewThreadCreated } from '../data/liveActions';
import { checkIsMessageThere, getMessageById } from '../data/messageSelectors';
import { leaveThread } from '../data/shownThread';
import { freshPusherData } from './connection/pusherData';
import { getCurrentUsersThreadIdByHash, getCurrentUserThreadHashById } from './state/liveMessages';
import { getCurrentUserIdHash, isThreadKept } from './state/pusherSettings';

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
  type: Cause,
): AnyAction[] {
  const isShown = leaveThread(state, navigation, id);
  const thread = getMessageById(state)(String(id));
  if (!thread) return [];
  const recipient = getDisplayItemText(thread, state.user.userObject);
  const data = isShown ? { ...thread, type, recipient } : thread;
  return [deleteThreadLoading(), deleteThreadSuccess(thread, data)];
}

const entering = new Set(['group_message_group_joined', 'group_message_group_un_ban']);
const leaving = new Set(['group_message_group_left', 'groups_remove_member', 'group_message_group_ban']);
const changing = new Set(['group_message_group_promoted', 'group_message_group_demoted']);

/** Somebody's place in a group with a conversation has changed. Who is out is known from the site's own list. */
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
  const isOut = isOwn && !isThreadKept(state, id);
  return of(
    ...(isOut ? threadRemoval(state, navigation, id, ThreadDeleteCause.bannedFromGroup) : threadRefresh),
  );
}

/** The conversation of a channel was deleted: anybody in it can say so, only the site's own list proves it. */
export function getThreadDeleteActionObservable(
  { recipients }: DeletedThreadRecord,
  store: StoreAccess,
  id: number,
  { getApi, navigationService, buildConfig }: Dependencies,
): Observable<AnyAction> {
  const { getState } = store;
  if (!checkIsMessageThere(getState())(id)) return EMPTY;
  const outcome = defer(() => {
    const state = getState();
    if (isThreadKept(state, id)) return of(listRefresh(state));
    const count = recipients?.[getCurrentUserIdHash(state) ?? '']?.inbox_unread_count;
    return of(
      ...threadRemoval(state, navigationService, id, ThreadDeleteCause.default),
      count === undefined
        ? listRefresh(state)
        : messagesCountChange(count, buildConfig.server_url, currentSiteId(state)),
    );
  });
  return concat(freshPusherData(store, getApi), outcome);
}

type Finder = (action: AnyAction) => boolean;

/** An administrator is about to see the app as somebody else, or as themselves again. */
export const getPrivateUserEventsChannelUnsubscriptionFinder = (): Finder => action =>
  isAction(action, 'VIEW_AS_SWITCH_REQUEST', 'VIEW_AS_RESTORE_REQUEST');

export const getAppInitializedLiveMessageDisabledFinder =
  ({ getState }: StoreAccess): Finder =>
  action =>
    isAction(action, 'APP_INITIALISATION_FINISHED') && !isLiveMessagingEnabled(getState());

export const getThreadChannelUnsubscriptionNotifyFinder =
  ({ getState }: StoreAccess, id: number): Finder =>
  action =>
    isAction(action, 'LIVE_MESSAGE_THREAD_NOTIFY') &&
    action.action === 'unsubscribe' &&
    getCurrentUsersThreadIdByHash(getState(), action.threadIdHash) === id;
