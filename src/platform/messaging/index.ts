/*
 * Joins Firebase push messaging and Expo's notifications to the app's own two interfaces. Received
 * messages go through toMessage, local notifications and taps through toLocal, so listeners get
 * the app's own shapes. Background messages take a separate path: their handler is set while the
 * module loads, and what comes early is held in waiting until the first background listener takes
 * it over.
 */
import type * as MessagingKit from '@react-native-firebase/messaging';
import * as ExpoNotifications from 'expo-notifications';
import { Platform } from 'react-native';

import { createEmitter } from '../emitter';
import { attempt, optionalKit, quietly } from '../kit';
import type { LocalNotification, Messaging, Notifications, PushMessage } from './types';

const kit = optionalKit(
  'Push messaging',
  () => require('@react-native-firebase/messaging') as typeof MessagingKit,
  'getMessaging',
);

interface Received {
  notification?: { title?: string; body?: string };
  data?: Record<string, unknown>;
}
/**
 * A missing notification or data leaves its key out. Values that aren't strings are written as
 * JSON, so { count: 3 } arrives as { count: '3' }.
 */
const toMessage = ({ notification, data }: Received): PushMessage => ({
  ...(notification && { notification: { title: notification.title, body: notification.body } }),
  ...(data && {
    data: Object.fromEntries(
      Object.entries(data).map(([name, value]) => [
        name,
        typeof value === 'string' ? value : JSON.stringify(value),
      ]),
    ),
  }),
});

/**
 * A message may start the script without a screen. Its handler must be there when the bundle has loaded, long
 * before the app listens: until then messages wait.
 */
const inBackground = createEmitter<[PushMessage]>();
/**
 * A list until the first background listener comes, undefined from then on. It is never set back,
 * so messages that come after that listener has left are no longer kept here.
 */
let waiting: PushMessage[] | undefined = [];
kit.tell(({ getMessaging, setBackgroundMessageHandler }) =>
  setBackgroundMessageHandler(getMessaging(), async received => {
    const message = toMessage(received);
    if (waiting) waiting.push(message);
    else inBackground.emit(message);
  }),
);

export const messaging: Messaging = {
  get available() {
    return kit.available;
  },
  requestPermission: () =>
    kit.call(({ requestPermission, getMessaging }) => requestPermission(getMessaging())),
  register: () =>
    kit.call(
      async ({ getMessaging, isDeviceRegisteredForRemoteMessages, registerDeviceForRemoteMessages }) => {
        const client = getMessaging();
        // A device that is registered already is left as it is, so this may be called again.
        if (!isDeviceRegisteredForRemoteMessages(client)) await registerDeviceForRemoteMessages(client);
      },
    ),
  token: () => kit.call(({ getToken, getMessaging }) => getToken(getMessaging())),
  apnsToken: () => kit.call(({ getAPNSToken, getMessaging }) => getAPNSToken(getMessaging())),
  onToken(listener) {
    let stop = () => {};
    kit.tell(({ onTokenRefresh, getMessaging }) => {
      stop = onTokenRefresh(getMessaging(), listener);
    });
    // Reads stop at the time of the call. Returning stop itself would fix whichever function it
    // held at this moment, perhaps the empty one.
    return () => stop();
  },
  deleteToken: () => kit.call(({ deleteToken, getMessaging }) => deleteToken(getMessaging())),
  subscribeTopic: topic =>
    kit.call(({ subscribeToTopic, getMessaging }) => subscribeToTopic(getMessaging(), topic)),
  unsubscribeTopic: topic =>
    kit.call(({ unsubscribeFromTopic, getMessaging }) => unsubscribeFromTopic(getMessaging(), topic)),
  initial: () =>
    kit.call(async ({ getInitialNotification, getMessaging }) => {
      const received = await getInitialNotification(getMessaging());
      return received && toMessage(received);
    }),
  on(how, listener) {
    if (how === 'background') {
      // The list is taken and unset first, and the listener added before the replay, since the
      // emitter has no memory of its own here. Two messages held back reach the first listener in
      // the order they came; a second listener finds nothing to replay.
      const early = waiting ?? [];
      waiting = undefined;
      const stop = inBackground.add(listener);
      early.forEach(message => inBackground.emit(message));
      return stop;
    }
    let stop = () => {};
    kit.tell(({ getMessaging, onMessage, onNotificationOpenedApp }) => {
      const subscribe = how === 'foreground' ? onMessage : onNotificationOpenedApp;
      stop = subscribe(getMessaging(), received => listener(toMessage(received)));
    });
    return () => stop();
  },
};

// While the app is open it shows its own notifications; pushed ones come to it as messages.
ExpoNotifications.setNotificationHandler({
  handleNotification: async ({ request }) => {
    const { trigger } = request;
    // A notification without a trigger, as post makes on iPhones, counts as the app's own. A push
    // trigger turns banner, list and badge off, while the sound is off for both.
    const isOwn = !(trigger && 'type' in trigger && trigger.type === 'push');
    return { shouldShowBanner: isOwn, shouldShowList: isOwn, shouldPlaySound: false, shouldSetBadge: isOwn };
  },
});

const toLocal = ({ title, body, data }: ExpoNotifications.NotificationContent): LocalNotification => ({
  title: title ?? undefined,
  message: body ?? undefined,
  data,
});

export const notifications: Notifications = {
  createChannel: ({ id, name, description, vibrate, sound }) =>
    attempt(async () => {
      // The caller's importance isn't read: its type admits 'high' alone.
      await ExpoNotifications.setNotificationChannelAsync(id, {
        name,
        description,
        importance: ExpoNotifications.AndroidImportance.HIGH,
        enableVibrate: vibrate,
        sound: sound ? 'default' : null,
      });
    }),
  // userInfo wins over data, and with neither the content gets an empty record. On iPhones the
  // number '3' becomes badge 3. On Android the channel travels in the trigger; a null trigger
  // shows the notification at once.
  post({ title, message, data, userInfo, number, channel }) {
    quietly('Posting a notification', () =>
      ExpoNotifications.scheduleNotificationAsync({
        content: {
          title,
          body: message,
          data: { ...(userInfo ?? data) },
          ...(Platform.OS === 'ios' && number && { badge: Number(number) }),
        },
        trigger: Platform.OS === 'android' && channel ? { channelId: channel } : null,
      }),
    );
  },
  initial() {
    const pressed = ExpoNotifications.getLastNotificationResponse();
    // Cleared after reading, so the same press isn't told again by a later call.
    ExpoNotifications.clearLastNotificationResponse();
    return pressed && toLocal(pressed.notification.request.content);
  },
  onTap(listener) {
    const subscription = ExpoNotifications.addNotificationResponseReceivedListener(({ notification }) => {
      // Cleared before the listener runs, or initial would report this tap a second time.
      ExpoNotifications.clearLastNotificationResponse();
      listener(toLocal(notification.request.content));
    });
    return () => subscription.remove();
  },
  setBadge: count => quietly('Setting the badge', () => ExpoNotifications.setBadgeCountAsync(count)),
  clearAll: () => quietly('Clearing notifications', () => ExpoNotifications.dismissAllNotificationsAsync()),
};
