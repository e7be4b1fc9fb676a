/** All that the live connection does for the app; it loads after the first screen. */
export {
  loadPusherSettings,
  subscribePusherConnectionEvents,
  unsubscribePusher,
} from './connection/connectionEpics';
export { setGlobalEventListeners, subscribeToGlobalChannel } from './globalEvents';
export { setUserEventsListeners, subscribeToUserEventsChannel } from './memberEvents';
export { loadStagedLiveMessageAfterAjax } from './threads/storedMessages';
export {
  batchSubscriptionToThreadChannels,
  handleChannelSubscriptionFailure,
  setMessagesThreadListeners,
  subscribeToThreadChannel,
  unsubscribeFarThreads,
  unsubscribeThreadChannel,
  unsubscribeThreadChannels,
} from './threads/threadChannels';
export { triggerTypingEventOnThread } from './threads/typing';
