/*
 * Keeps the channels of the live client in step with the member's conversations and turns what is
 * heard on them into store actions. Loaded lists, new settings and actions about one conversation
 * lead to subscriptions; each confirmation then starts the listeners of that conversation. Leaving
 * a conversation, switching live messages off and reconnecting drop channels again. Which channels
 * exist is asked of the client each time and not remembered here, so the state has to be read
 * afresh in every step.
 */
import {
  concat,
  defer,
  EMPTY,
  filter,
  groupBy,
  ignoreElements,
  map,
  merge,
  mergeMap,
  Observable,
  of,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs';

import { removeDuplicates } from '@/common/records';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import { threadRequested } from '@/kits/messages/messageActions';
import { type AnyAction, isAction } from '@/store/actions';
import type { Epic, StoreAccess } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import {
  liveMessageThreadChannelSubscribed,
  liveMessageThreadChannelSubscriptionFaild,
} from '../../data/liveActions';
import { getIds, getMessageById } from '../../data/messageSelectors';
import {
  CHANNEL_PRIVATE_MESSAGES,
  EVENT_PUSHER_SUBSCRIPTION_SUCCESS,
  getPrivateThreadChannelName,
  PUSHER_CHANNEL_SUBSCRIPTION_FAILED,
} from '../channels';
import { channelEvents } from '../connection/channelEvents';
import { isClientMade } from '../connection/config';
import { freshPusherData } from '../connection/pusherData';
import { getPusherManager, isChannelSubscribedToPusher } from '../connection/PusherManager';
import { loadingSeldom, reacting } from '../reacting';
import {
  getAppInitializedLiveMessageDisabledFinder,
  getThreadChannelUnsubscriptionNotifyFinder,
  ThreadDeleteCause,
  threadRemoval,
} from '../reactions';
import { getCurrentUsersThreadIdByHash } from '../state/liveMessages';
import { getCurrentUserGroupThreadIds, isThreadGone } from '../state/pusherSettings';
import { threadReactions } from './threadEvents';

const isSubscribed = (state: RootState) => (id: number) =>
  isChannelSubscribedToPusher(getPrivateThreadChannelName(id), state);

/**
 * One id or none, as a list that can be spread. It is made a number because the lists it is
 * compared and joined with hold numbers.
 */
const openThread = ({ thread }: RootState) => (thread.currentId === null ? [] : [Number(thread.currentId)]);

/**
 * With 20 from each of the two lists and the open conversation, a new connection begins with at
 * most 41, to which threadIdsOf adds those of the member's groups.
 */
const first = 20; // of each list

/**
 * What a new connection begins with: each conversation costs a request. Others follow when they are loaded again. Lists kept
 * from the last time may hold some that are gone.
 */
const firstThreads = (state: RootState) =>
  [...getIds(state, 'all').take(first), ...getIds(state, 'archive').take(first), ...openThread(state)].filter(
    id => !isThreadGone(state, id),
  );

/** The conversations that an action brings to the member's notice. */
const threadIdsOf = (action: AnyAction, state: RootState): number[] =>
  removeDuplicates([
    ...(isAction(action, 'MESSAGES_FETCH_SUCCESS') ? action.response.result : firstThreads(state)),
    ...getCurrentUserGroupThreadIds(state),
  ]);

/** New data about the member come after each change of the connection, which leaves it without channels. */
const missingThreads = (actions: Observable<AnyAction>, { getState }: StoreAccess) =>
  actions.pipe(
    filter(action => isAction(action, 'MESSAGES_FETCH_SUCCESS', 'PUSHER_SETTINGS_SUCCESS')),
    filter(() => isLiveMessagingEnabled(getState())),
    mergeMap(action => threadIdsOf(action, getState()).filter(id => !isSubscribed(getState())(id))),
  );

/**
 * Listening through channelEvents is the only step taken here towards a subscription. A channel
 * that is confirmed again gives the action again, and setMessagesThreadListeners counts on that.
 */
const confirmations = ({ getState }: StoreAccess, id: number) =>
  channelEvents(getState, getPrivateThreadChannelName(id), EVENT_PUSHER_SUBSCRIPTION_SUCCESS).pipe(
    map(() => liveMessageThreadChannelSubscribed(id)),
  );

/**
 * mergeMap keeps the earlier conversations' streams alive; a switchMap would drop each one as soon
 * as the next id came.
 */
export const batchSubscriptionToThreadChannels: Epic = (actions, store) =>
  missingThreads(actions, store).pipe(mergeMap(id => confirmations(store, id)));

/** A conversation that went while the connection was lost is refused rightly: it closes, and the others go on. */
export const handleChannelSubscriptionFailure: Epic = (actions, store, { getApi, navigationService }) =>
  missingThreads(actions, store).pipe(
    mergeMap(id => {
      const { getState } = store;
      const channel = getPrivateThreadChannelName(id);
      // Put off with defer, so that the state is read only when concat gets here, after the fresh
      // settings are in. Read any earlier, it would judge by the list from before the refusal.
      const outcome = defer(() => {
        const state = getState();
        // Gone means that the site gave a list and this id isn't in it. When it gave none, the
        // refusal is reported as a plain failure and the conversation stays.
        if (!isThreadGone(state, id)) return of(liveMessageThreadChannelSubscriptionFaild());
        getPusherManager(state).unsubscribeChannel(channel);
        // Read before the removal actions go out, while the conversation can still be in the
        // store.
        const isOfGroup = getMessageById(state)(String(id))?.is_group_thread;
        const cause = isOfGroup ? ThreadDeleteCause.bannedFromGroup : ThreadDeleteCause.default;
        return of(...threadRemoval(state, navigationService, id, cause));
      });
      return channelEvents(getState, channel, PUSHER_CHANNEL_SUBSCRIPTION_FAILED).pipe(
        reacting(() => concat(freshPusherData(store, getApi), outcome)),
      );
    }),
  );

/**
 * Gives -1 for an action that concerns no conversation, so whole action streams can be passed
 * through it. Closing a conversation, with a null id, counts as none too.
 */
function threadIdOf(action: AnyAction, state: RootState): number {
  if (isAction(action, 'MESSAGE_SET_THREAD')) return action.id === null ? -1 : Number(action.id);
  if (isAction(action, 'DELETE_THREAD_SUCCESS')) return action.response.id;
  return isAction(action, 'LIVE_MESSAGE_THREAD_NOTIFY', 'LIVE_MESSAGE_NEW_THREAD_CREATED')
    ? getCurrentUsersThreadIdByHash(state, action.threadIdHash)
    : -1;
}

/**
 * A notice counts as leaving only when it says 'unsubscribe'; with another value it leads to a
 * subscription. DELETE_THREAD_SUCCESS must be caught here, since threadIdOf gives a real id for it
 * and subscribeToThreadChannel would ask for the channel again.
 */
const isLeaving = (action: AnyAction) =>
  isAction(action, 'DELETE_THREAD_SUCCESS') ||
  (isAction(action, 'LIVE_MESSAGE_THREAD_NOTIFY') && action.action === 'unsubscribe');

export const subscribeToThreadChannel: Epic = (actions, store) =>
  actions.pipe(
    filter(action => !isLeaving(action)),
    map(action => threadIdOf(action, store.getState())),
    filter(id => id !== -1 && isLiveMessagingEnabled(store.getState())),
    filter(id => !isSubscribed(store.getState())(id)),
    mergeMap(id => confirmations(store, id)),
  );

const calm = 1500; // ms

/** Hears what happens in each conversation. A channel that is confirmed once more has had a gap. */
export const setMessagesThreadListeners: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('PUSHER_THREAD_CHANNEL_SUBSCRIBED')),
    groupBy(({ threadId }) => threadId),
    mergeMap(ofThread =>
      ofThread.pipe(
        switchMap(({ threadId: id }, count) => {
          // The switchMap works within one conversation's group: a new confirmation replaces the
          // listeners of this conversation and leaves the others' alone, so no event is heard
          // twice.
          const channel = getPrivateThreadChannelName(id);
          const events = Object.entries(threadReactions(id, store, dependencies)).map(([event, react]) =>
            channelEvents(store.getState, channel, event).pipe(reacting(react)),
          );
          // `count` starts at 0 for each conversation and goes on after its listeners have ended.
          // So the second confirmation, with count 1, loads the conversation again if it is open,
          // even when the member had left it in between.
          const isBehind = count > 0 && openThread(store.getState()).includes(id);
          const end = actions.pipe(filter(getThreadChannelUnsubscriptionNotifyFinder(store, id)));
          const heard = merge(...events).pipe(loadingSeldom(calm));
          // takeUntil stands outside the merge, so leaving ends all listeners of the conversation
          // together.
          return merge(isBehind ? of(threadRequested(id)) : EMPTY, heard).pipe(takeUntil(end));
        }),
      ),
    ),
  );

/**
 * Works on the client alone: ignoreElements keeps the ids from reaching the store as if they were
 * actions.
 */
export const unsubscribeThreadChannel: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(isLeaving),
    map(action => threadIdOf(action, getState())),
    filter(id => isSubscribed(getState())(id)),
    tap(id => getPusherManager(getState()).unsubscribeChannel(getPrivateThreadChannelName(id))),
    ignoreElements(),
  );

function unsubscribeAllBut(ids: readonly number[], manager: ReturnType<typeof getPusherManager>) {
  const kept = new Set(ids.map(getPrivateThreadChannelName));
  // The client has other channels as well; the prefix keeps them out of this.
  for (const name of manager.channels.keys())
    if (name.startsWith(CHANNEL_PRIVATE_MESSAGES) && !kept.has(name)) manager.unsubscribeChannel(name);
}

/**
 * With an empty list nothing is kept, so every conversation's channel goes. The client is reached
 * only after both filters have passed.
 */
export const unsubscribeThreadChannels: Epic = (actions, store) =>
  actions.pipe(
    filter(getAppInitializedLiveMessageDisabledFinder(store)),
    filter(isClientMade),
    tap(() => unsubscribeAllBut([], getPusherManager(store.getState()))),
    ignoreElements(),
  );

/** After a loss of the connection the client asks anew for every channel that it has. */
export const unsubscribeFarThreads: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(on('PUSHER_SETTINGS_SUCCESS')),
    filter(() => isLiveMessagingEnabled(getState())),
    switchMap(action => {
      const manager = getPusherManager(getState());
      // Emits nothing; it exists for its teardown. What bindConnectionEvent returns is run when
      // the next settings arrive and switchMap lets go, so one handler at a time is bound. The
      // handler reads the state when 'connecting' comes, not when it is bound.
      return new Observable<never>(() =>
        manager.bindConnectionEvent('connecting', () =>
          unsubscribeAllBut(threadIdsOf(action, getState()), manager),
        ),
      );
    }),
  );
