/*
 * Ties the live connection to the store without loading its code at once: reducers and epics come
 * through dynamic imports. The action types beside each epic say what it starts from, and they
 * form a chain in which settings lead to subscribed channels and those to listeners.
 */
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * Shared because joining and leaving a conversation's channel both depend on these two.
 */
const threadNews = ['LIVE_MESSAGE_THREAD_NOTIFY', 'DELETE_THREAD_SUCCESS'] as const;

export function register() {
  registerLateReducers(() => import('./lateSlices'));
  // The keys have to match the names that the imported module exports. An epic that should react
  // to a further action needs its type listed here as well.
  registerEpics(
    lazyEpics(() => import('./liveEpics'), {
      loadPusherSettings: ['APP_INITIALISATION_FINISHED', 'LOGIN_SUCCESS', 'PUSHER_SETTINGS_REQUESTED'],
      subscribeToUserEventsChannel: 'PUSHER_SETTINGS_SUCCESS',
      setUserEventsListeners: 'PUSHER_PRIVATE_USER_CHANNEL_SUBSCRIBED',
      subscribeToGlobalChannel: 'PUSHER_SETTINGS_SUCCESS',
      setGlobalEventListeners: 'PUSHER_GLOBAL_EVENTS_CHANNEL_SUBSCRIBED',
      batchSubscriptionToThreadChannels: ['MESSAGES_FETCH_SUCCESS', 'PUSHER_SETTINGS_SUCCESS'],
      handleChannelSubscriptionFailure: ['MESSAGES_FETCH_SUCCESS', 'PUSHER_SETTINGS_SUCCESS'],
      subscribeToThreadChannel: ['MESSAGE_SET_THREAD', 'LIVE_MESSAGE_NEW_THREAD_CREATED', ...threadNews],
      setMessagesThreadListeners: 'PUSHER_THREAD_CHANNEL_SUBSCRIBED',
      triggerTypingEventOnThread: ['TYPING_STARTED_ON_THREAD', 'TYPING_ENDED_ON_THREAD'],
      loadStagedLiveMessageAfterAjax: 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE',
      unsubscribeThreadChannel: threadNews,
      unsubscribeThreadChannels: 'APP_INITIALISATION_FINISHED',
      unsubscribeFarThreads: 'PUSHER_SETTINGS_SUCCESS',
      subscribePusherConnectionEvents: 'TRY_RECONNECT_PUSHER',
      unsubscribePusher: 'PUSHER_SETTINGS_SUCCESS',
    }),
  );
  // Kept apart from the live epics, as these come from a module of their own.
  registerEpics(
    lazyEpics(() => import('../data/unsentReplies'), {
      dropArrivedReplies: 'LIVE_MESSAGE_AJAX_FAILED',
      bringBackReplies: ['APP_INITIALISATION_FINISHED', 'MESSAGES_FETCH_REQUESTED', 'THREAD_REQUESTED'],
    }),
  );
}
