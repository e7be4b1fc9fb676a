/*
 * Turns events on the global channel into store actions. Loaded pusher settings lead to a
 * subscription, its success puts an action into the store, and that action binds a handler for
 * each entry of a table of reactions. Where an event claims that a conversation is over, the
 * reaction first has the site's settings fetched anew and then judges by the new state. The merged
 * reactions share one limit on how often they load.
 */
import { concat, defer, EMPTY, filter, map, merge, mergeMap, of, switchMap } from 'rxjs';

import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { on } from '@/store/requests';
import { appInitialisationRequested } from '@/store/site/appInitialisation';

import { notifyLiveMessageThread } from '../data/liveActions';
import { getMessageById } from '../data/messageSelectors';
import { isThreadOpen } from '../data/shownThread';
import {
  CHANNEL_PRIVATE_GLOBAL,
  EVENT_ACCESS_CONTROL_UPDATED,
  EVENT_ACTIVE_COMPONENTS,
  EVENT_GROUP_MESSAGE_STATUS_UPDATED,
  EVENT_LIVE_MESSAGE_THREAD_NOTIFY,
  EVENT_MEMBER_DELETED,
  EVENT_MEMBER_SUSPENDED,
  EVENT_MEMBER_UNSUSPENDED,
  EVENT_PUSHER_SETTINGS_CHANGE,
  EVENT_PUSHER_SUBSCRIPTION_SUCCESS,
  EVENT_SHOW_CONNECTED_THREADS,
} from './channels';
import { channelEvents } from './connection/channelEvents';
import { freshPusherData } from './connection/pusherData';
import { isChannelSubscribedToPusher } from './connection/PusherManager';
import { loadingSeldom, type Reaction, reacting } from './reacting';
import { messagesAndCurrentThreadRefreshObservable, ThreadDeleteCause, threadRemoval } from './reactions';
import { pusherGlobalEventsChannelSubscribed } from './state/liveActions';
import { getCurrentUsersThreadIdByHash } from './state/liveMessages';
import { isGroupThreadGone, isThreadKept } from './state/pusherSettings';

/**
 * Later settings answers come through here too, freshPusherData's among them; the second filter
 * stops them while the channel is subscribed. The listener stays bound, so a further success event
 * gives the action again.
 */
export const subscribeToGlobalChannel: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(on('PUSHER_SETTINGS_SUCCESS')),
    filter(() => !isChannelSubscribedToPusher(CHANNEL_PRIVATE_GLOBAL, getState())),
    mergeMap(() => channelEvents(getState, CHANNEL_PRIVATE_GLOBAL, EVENT_PUSHER_SUBSCRIPTION_SUCCESS)),
    map(pusherGlobalEventsChannelSubscribed),
  );

/**
 * The keys are event names, and several events share one reaction. Each reaction calls getState
 * when its event arrives, so the table can outlive many changes of the state.
 */
function reactionsOf(
  store: StoreAccess,
  { getApi, navigationService }: Dependencies,
): Readonly<Record<string, Reaction>> {
  const { getState } = store;
  const memberChange: Reaction = data =>
    messagesAndCurrentThreadRefreshObservable(getState(), 'userStatusUpdate', {
      threadIdHashes: (data as { thread_ids?: unknown }).thread_ids,
    });
  const settingsChange: Reaction = () =>
    messagesAndCurrentThreadRefreshObservable(getState(), 'settingUpdate');
  const appChange: Reaction = () => of(appInitialisationRequested());
  return {
    [EVENT_ACTIVE_COMPONENTS]: appChange,
    [EVENT_PUSHER_SETTINGS_CHANGE]: appChange,
    [EVENT_MEMBER_SUSPENDED]: memberChange,
    [EVENT_MEMBER_UNSUSPENDED]: memberChange,
    [EVENT_MEMBER_DELETED]: memberChange,
    [EVENT_ACCESS_CONTROL_UPDATED]: settingsChange,
    [EVENT_SHOW_CONNECTED_THREADS]: settingsChange,
    /** Groups may no longer talk: an open conversation of one closes, once the site no longer names it. */
    [EVENT_GROUP_MESSAGE_STATUS_UPDATED](data) {
      // The id is fixed when the event arrives. If the member moves to another conversation during
      // the fetch, isOpen turns false and nothing is removed.
      const before = getState();
      const id = Number(before.thread.currentId);
      const isOpen = () => isThreadOpen(getState(), navigationService, id);
      const mayBeOver =
        !(data as { updated?: unknown } | null)?.updated &&
        Boolean(getMessageById(before)(String(id))?.is_group_thread) &&
        isOpen();
      // The defer makes the state be read after the fetch; without it the removal would be decided
      // on the settings from before.
      const outcome = defer(() => {
        const state = getState();
        const removal =
          mayBeOver && isOpen() && isGroupThreadGone(state, id)
            ? threadRemoval(state, navigationService, id, ThreadDeleteCause.groupMessagingDisabled)
            : [];
        return concat(of(...removal), messagesAndCurrentThreadRefreshObservable(state, 'settingUpdate'));
      });
      // The site is asked only when an open group may have to close. The refresh follows in both
      // cases.
      return mayBeOver ? concat(freshPusherData(store, getApi), outcome) : outcome;
    },
    /** Whoever is in a conversation knows its name: it falls silent only when the site no longer names it. */
    [EVENT_LIVE_MESSAGE_THREAD_NOTIFY](data) {
      const { thread_id: hash, action } = data as { thread_id: string; action: string };
      const id = getCurrentUsersThreadIdByHash(getState(), hash);
      if (id === -1) return EMPTY;
      const notice = of(notifyLiveMessageThread(hash, action));
      if (action !== 'unsubscribe') return notice;
      // Other actions pass on at once; this one waits for the answer, and a conversation that is
      // kept gives no notice.
      return concat(
        freshPusherData(store, getApi),
        defer(() => (isThreadKept(getState(), id) ? EMPTY : notice)),
      );
    },
  };
}

/**
 * Applied once to the merged stream, so all events count together.
 */
const calm = 5000; // ms

/** What happens to everybody. */
export const setGlobalEventListeners: Epic = (actions, store, dependencies) => {
  const events = (event: string) => channelEvents(store.getState, CHANNEL_PRIVATE_GLOBAL, event);
  // A repeated subscription replaces the handlers. switchMap ends the old ones before it binds the
  // new, which matters because channelEvents binds nothing while a handler with the same key
  // exists.
  return actions.pipe(
    filter(on('PUSHER_GLOBAL_EVENTS_CHANNEL_SUBSCRIBED')),
    switchMap(() =>
      merge(
        ...Object.entries(reactionsOf(store, dependencies)).map(([event, react]) =>
          events(event).pipe(reacting(react)),
        ),
      ).pipe(loadingSeldom(calm)),
    ),
  );
};
