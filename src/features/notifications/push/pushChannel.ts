/** Where Android shows the notifications that the app itself posts. */
export const LOCAL_NOTIFICATION_CHANNEL = 'local_notifications';

/** Where Android shows pushes by itself while the app is closed; `firebase.json` names it. */
export const PUSH_CHANNEL = 'messages';
