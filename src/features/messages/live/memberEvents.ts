/*
 * Joins the member's own private channel once the Pusher settings are in, and turns the events
 * heard there into store actions. A confirmed channel gives an action of its own, and that one
 * starts the listeners, so joining has to come first. The table of reactions is built anew at each
 * start of listening, while the reactions read the state again as events arrive. Some of them load
 * the site's own data before they act, since an event alone proves little.
 */
import {
  concat,
  defer,
  EMPTY,
  filter,
  from,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  takeUntil,
} from 'rxjs';

import type { Id } from '@/common/records';
import { threadRequested } from '@/kits/messages/messageActions';
import { userOnlineStatusUpdate } from '@/kits/people/presence/presenceActions';
import { shouldShowOnlineStatusForUserId } from '@/kits/people/presence/userPresence';
import { getAnyUserRequested } from '@/kits/people/users/userActions';
import type { GroupActionRecord } from '@/records/live';
import type { AnyAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { on } from '@/store/requests';

import { liveMessageNewThreadCreated, retryPusherConnectionAction } from '../data/liveActions';
import {
  EVENT_GROUP_THREAD_ACTION_NOTIFY,
  EVENT_MEMBER_BLOCKED,
  EVENT_MEMBER_UNBLOCKED,
  EVENT_NEW_CONNECTION_ACCEPTED,
  EVENT_NEW_CONNECTION_REJECTED,
  EVENT_NEW_CONNECTION_REQUESTED,
  EVENT_NEW_CONNECTION_WITHDRAWN,
  EVENT_NEW_GROUP_THREAD_CREATED,
  EVENT_NEW_THREAD_CREATED,
  EVENT_PUSHER_SUBSCRIPTION_SUCCESS,
  EVENT_RECONNECT_PUSHER,
  getPrivateUserEventsChannelName,
} from './channels';
import { channelEvents } from './connection/channelEvents';
import { freshPusherData } from './connection/pusherData';
import { isChannelSubscribedToPusher } from './connection/PusherManager';
import { type Reaction, reacting } from './reacting';
import {
  createIsMember,
  getPrivateUserEventsChannelUnsubscriptionFinder,
  groupActionObservable,
  listRefresh,
  messagesAndCurrentThreadRefreshObservable,
} from './reactions';
import { pusherUserEventsChannelSubscriptionSuccess } from './state/liveActions';
import { getCurrentUsersThreadIdByHash } from './state/liveMessages';
import { getCurrentUserIdHash } from './state/pusherSettings';

/**
 * One reaction serves both blocking and unblocking, so it tries all three ids. A missing one
 * becomes the text 'undefined' in the comparison and names nobody.
 */
interface BlockEvent {
  creator_id?: Id;
  blocked_id?: Id;
  unblocked_id?: Id;
  thread_ids?: string[];
}
interface ConnectionEvent {
  initiator_user_id?: Id; // who acted
  friend_user_id?: Id;
  thread_ids?: string[];
}
interface ThreadEvent {
  recipients: Readonly<Record<string, object>>;
  thread_id: string;
}

/**
 * Undefined until the user object is there; both epics below then do nothing for that action.
 */
const ownChannel = ({ getState }: StoreAccess) => {
  const id = getState().user.userObject?.id;
  return id === undefined ? undefined : getPrivateUserEventsChannelName(id);
};

/**
 * Settings can arrive more than once in a session. mergeMap leaves the earlier stream alone when
 * they do, so a later confirmation of the same channel still becomes an action, which the
 * listeners count on to notice a gap.
 */
export const subscribeToUserEventsChannel: Epic = (actions, store) =>
  actions.pipe(
    filter(on('PUSHER_SETTINGS_SUCCESS')),
    filter(() => store.getState().auth.isLoggedIn),
    mergeMap(() => {
      const channel = ownChannel(store);
      // Without this check, every new arrival of settings would subscribe to the same channel
      // again.
      if (!channel || isChannelSubscribedToPusher(channel, store.getState())) return EMPTY;
      return channelEvents(store.getState, channel, EVENT_PUSHER_SUBSCRIPTION_SUCCESS);
    }),
    map(pusherUserEventsChannelSubscriptionSuccess),
  );

/** A request, an answer to one, or its end: between the member and somebody else. */
export function memberConnectionActionObservable(
  { initiator_user_id: by, friend_user_id: other, thread_ids: threadIdHashes }: ConnectionEvent,
  { getState }: StoreAccess,
): Observable<AnyAction> {
  const state = getState();
  const isMember = createIsMember(state);
  // Both ids are tried, because the member may have acted or be the one acted upon.
  if (!isMember(by) && !isMember(other)) return EMPTY;
  // Only somebody else with a numeric id counts as the actor. For member 3, an event by 9 to 3
  // gives 9; an event by 3 to 9 gives undefined, and then only the list and the open conversation
  // are refreshed.
  const actor = typeof by === 'number' && !isMember(by) ? by : undefined;
  const isListed = actor !== undefined && shouldShowOnlineStatusForUserId(state, actor);
  // The parts are independent: when none of the hashes is known the middle one is empty, and the
  // actor's status and record are still asked for.
  return concat(
    isListed ? of(userOnlineStatusUpdate(actor)) : EMPTY,
    messagesAndCurrentThreadRefreshObservable(state, 'userStatusUpdate', { threadIdHashes }),
    // Buttons on screens that show them follow, and the answer brings the member's new count of notifications.
    actor === undefined ? EMPTY : of(getAnyUserRequested(actor)),
  );
}

function reactionsOf(store: StoreAccess, dependencies: Dependencies): Readonly<Record<string, Reaction>> {
  const { getState } = store;
  const { getApi, navigationService } = dependencies;
  const isMember = createIsMember(getState());
  const ownHash = getCurrentUserIdHash(getState());
  // The next stream is subscribed only when the fresh data has completed, but its argument is
  // built before that. Whatever must see the new data therefore has to sit in a defer.
  const afterData = (next: Observable<AnyAction>) => concat(freshPusherData(store, getApi), next);

  // The hashes are checked against the conversations known when the event arrives, before the
  // load. Data that can't be destructured throws here, and reacting drops that event alone.
  const block: Reaction = data => {
    const { creator_id, blocked_id, unblocked_id, thread_ids: threadIdHashes } = data as BlockEvent;
    if (![creator_id, blocked_id, unblocked_id].some(isMember)) return EMPTY;
    return afterData(
      messagesAndCurrentThreadRefreshObservable(getState(), 'userStatusUpdate', { threadIdHashes }),
    );
  };
  const connection: Reaction = data => memberConnectionActionObservable(data as ConnectionEvent, store);
  const newThread: Reaction = data => {
    const { recipients, thread_id: hash } = data as ThreadEvent;
    // Recipients are keyed by the hash of a member, not by the id, so nothing can be matched while
    // the own hash is unknown.
    if (ownHash === undefined || !(ownHash in recipients)) return EMPTY;
    // What is written to members of a group may go on in a conversation that they have, and look at.
    const openThreadRefresh = defer(() => {
      // Read after the load, since the hash may have become known only through it. An unknown hash
      // gives -1, which doesn't equal the id of an open conversation.
      const { currentId } = getState().thread;
      const isOpen =
        currentId !== null && getCurrentUsersThreadIdByHash(getState(), hash) === Number(currentId);
      return isOpen ? of(threadRequested(currentId, 'threadId', true)) : EMPTY;
    });
    return afterData(
      concat(from([liveMessageNewThreadCreated(hash), listRefresh(getState())]), openThreadRefresh),
    );
  };
  // One stream is opened for each entry, so an event is heard as soon as it has a line here.
  return {
    [EVENT_MEMBER_BLOCKED]: block,
    [EVENT_MEMBER_UNBLOCKED]: block,
    [EVENT_NEW_CONNECTION_REQUESTED]: connection,
    [EVENT_NEW_CONNECTION_WITHDRAWN]: connection,
    [EVENT_NEW_CONNECTION_ACCEPTED]: connection,
    [EVENT_NEW_CONNECTION_REJECTED]: connection,
    [EVENT_NEW_THREAD_CREATED]: newThread,
    [EVENT_NEW_GROUP_THREAD_CREATED]: newThread,
    // Deferred because being out of a group is judged by the site's list: with the state from
    // before the load, a removed member would still count as kept.
    [EVENT_GROUP_THREAD_ACTION_NOTIFY]: data =>
      isMember((data as GroupActionRecord).sender_id)
        ? afterData(
            defer(() => groupActionObservable(getState(), data as GroupActionRecord, navigationService)),
          )
        : EMPTY,
    [EVENT_RECONNECT_PUSHER]: () => of(retryPusherConnectionAction()),
  };
}

/**
 * A request to change the view ends the listeners, so its failure has to start them again.
 */
const beginnings = new Set([
  'PUSHER_PRIVATE_USER_CHANNEL_SUBSCRIBED',
  // Nobody else's view: everything stays as it was.
  'VIEW_AS_SWITCH_FAILURE',
  'VIEW_AS_RESTORE_FAILURE',
]);

/** Hears what happens to the member. A channel that is confirmed once more has had a gap. */
export const setUserEventsListeners: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(({ type }) => beginnings.has(type)),
    switchMap((_, count) => {
      // switchMap drops the listeners of the previous beginning, otherwise one event would be
      // handled twice.
      const channel = ownChannel(store);
      if (!channel) return EMPTY;
      const state = store.getState();
      const isListShown = state.messages.all.lastLoadedPage > 0;
      // The first beginning has count 0 and has missed nothing. From count 1 on the list is loaded
      // again, but only if a page of it was loaded before.
      const missed = count > 0 && isListShown ? of(listRefresh(state)) : EMPTY;
      const events = Object.entries(reactionsOf(store, dependencies)).map(([event, react]) =>
        channelEvents(store.getState, channel, event).pipe(reacting(react)),
      );
      const end = actions.pipe(filter(getPrivateUserEventsChannelUnsubscriptionFinder()));
      // Placed after the merge, takeUntil ends all the listeners together, while the outer stream
      // waits for the next beginning.
      return merge(missed, ...events).pipe(takeUntil(end));
    }),
  );
