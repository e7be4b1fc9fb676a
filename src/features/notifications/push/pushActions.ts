import type { Id } from '@/common/records';
import type { DeviceRecord } from '@/records/auth';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './pushActions';
import type { PushRecord } from './pushRecord';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Every answer of the site tells how many notifications are unread. */
export const notificationsCountChange = (count: number, apiUrl: string, siteId: Id) =>
  make('NOTIFICATIONS_COUNT_CHANGE', { count, siteId, apiUrl });

/** The site has registered this phone. */
export const saveDevice = ({ device_token, secret_key, uuid }: DeviceRecord) =>
  make('SAVE_DEVICE', { device_token, secret_key, uuid });
export const deleteDevice = (uuid: string | null) => make('DELETE_DEVICE', { uuid });
export const firebaseInitialized = (permission: number | string) =>
  make('FIREBASE_INITIALIZED', { permission });

/** A message was shown, or came while the app was in the background. */
export const onReceiveNotification = (notification: PushRecord) =>
  make('ON_RECEIVE_NOTIFICATION', { notification });
/** What an opened message is about is being asked for. */
export const onLoadingNotification = (notification: PushRecord) =>
  make('LOADING_NOTIFICATION_CONTENT', { notification });
export const onNotificationLoadedAfterClick = (notification: PushRecord) =>
  make('ON_LOAD_NOTIFICATION_AFTER_CLICK', { notification });
/** For a customer's code; the app opens the notifications instead. */
export const onLoadingNotificationError = (notification: PushRecord, error: unknown) =>
  make('LOADING_NOTIFICATION_CONTENT_ERROR', { notification, error });
