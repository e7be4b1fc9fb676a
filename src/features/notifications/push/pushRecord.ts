import type { Id } from '@/common/records';
import type { LocalNotification, PushMessage } from '@/platform/messaging/types';

/** Texts that the site sends along with a message. */
export interface PushData {
  component?: string; // "access_control": nothing to show, access rules have changed
  access_object?: string; // JSON: kinds of content whose rules they are
  link?: string; // address of what the message is about
  notification_id?: string;
  site_id?: string;
  badge_count?: string;
  component_name?: string;
  localNotification?: boolean; // one that the app itself has posted
}

/** A push message, wherever it came from. */
export interface PushRecord {
  title?: string;
  message?: string;
  data: PushData;
  site_id?: Id;
  showLocal?: boolean | number; // came while the app is open
  fromBackgroundHandler?: boolean;
}

export const formatFCMMessage = (
  { notification, data = {} }: PushMessage,
  flags?: Pick<PushRecord, 'showLocal' | 'fromBackgroundHandler'>,
): PushRecord => ({ title: notification?.title, message: notification?.body, data, ...flags });

export const formatDeviceNotification = (event: LocalNotification): PushRecord => ({
  title: event.title,
  message: event.message,
  data: event.data ?? event.userInfo ?? {},
  showLocal: event.showLocal,
});
