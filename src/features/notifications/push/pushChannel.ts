/** Where Android shows the notifications that the app itself posts. */
export const LOCAL_NOTIFICATION_CHANNEL = 'local_notifications';
