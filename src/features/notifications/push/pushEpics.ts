/** All side effects of push messages: they load together, after the start. */
export { setNativeBadgeValue } from './iconBadge';
export { loadNotificationsOnReceive, manageFirstNotification, manageNotifications } from './messageEpics';
export { notificationClickHandler } from './openedMessages';
export { deleteFirebaseToken, initializeFirebase, manageFirePushToken } from './registrationEpics';
export { updateFirebaseTopics } from './topics';
