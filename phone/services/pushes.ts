/*
 * Stands in for the native halves of React Native Firebase and Expo's notifications. Token, badge,
 * topics and posted notifications live in `disk.pushes`, which the script's modules and the
 * returned methods both read and change. Firebase's events pass through `tell`, which holds them
 * back until their name has a listener. Presses on posted notifications take the other way,
 * through Expo's emitter and `lastResponse`. What started the app comes in as `startedBy` and can
 * be asked for from either half.
 */
import { type Scope, taken } from '../engine';
import type { NativeModule } from '../expo';
import type { Inside, Native } from '../inside';
import type { AppState } from './device';

export interface Push {
  notification?: { title?: string; body?: string };
  data?: Record<string, string>;
}
/** What stands in the phone's list of notifications, posted by the app itself. */
export interface Posted {
  id: string;
  content: Scope;
}

/**
 * The date is the moment of this call, thus of the press or the start, not of the posting.
 */
const toResponse = ({ id, content }: Posted) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: { date: Date.now(), request: { identifier: id, content, trigger: null } },
});

/** Push messages, and notifications that the app posts itself. */
export function pushes(inside: Inside, startedBy: { push?: Push; posted?: Posted }) {
  const { system, disk } = inside;
  const isIos = system === 'ios';
  const kept = disk.pushes;
  // These two are changed in place, so a reference is enough. Token and badge get replaced, and
  // must be read through `kept` each time, or an old value would be returned.
  const { posted, topics } = kept;
  // Unset until Expo creates its module; a press before that is only remembered in `lastResponse`.
  let emitter: NativeModule | undefined;
  let lastResponse = startedBy.posted && toResponse(startedBy.posted);
  /** Firebase's half keeps events until somebody listens. */
  const heard = new Set<string>();
  const waiting: [event: string, value: object][] = [];
  // `heard` and `waiting` hold bare event names; the prefix is added only on the way out.
  const tell = (event: string, value: object) => {
    if (heard.has(event)) inside.emit(`rnfb_${event}`, value);
    else waiting.push([event, value]);
  };
  // No value means that nobody has decided yet: `hasPermission` counts it as 0, while a request
  // turns it into a yes.
  const permission = () => disk.permissions.get('notifications');

  const modules: Record<string, Native> = {
    NativeRNFBTurboApp: {
      getConstants: () => ({
        NATIVE_FIREBASE_APPS: [
          {
            appConfig: { name: '[DEFAULT]', automaticDataCollectionEnabled: true },
            options: { apiKey: 'key', appId: '1:1:android:1', messagingSenderId: '1', projectId: 'harbour' },
          },
        ],
        FIREBASE_RAW_JSON: '{}',
      }),
      eventsAddListener: (event: string) => {
        heard.add(event);
        // The queue is emptied before the loop, because `tell` puts back what still has no
        // listener; walking `waiting` itself would then never end. With A and B waiting and a
        // listener for B, B is emitted and A queued again.
        for (const [name, value] of waiting.splice(0)) tell(name, value);
      },
    },
    NativeRNFBTurboMessaging: {
      getConstants: () => ({
        isAutoInitEnabled: true,
        isDeliveryMetricsExportToBigQueryEnabled: false,
        isRegisteredForRemoteNotifications: false,
      }),
      getToken: async () => kept.token,
      deleteToken: async () => {
        inside.note('push token deleted', kept.token);
        // The next `getToken` must give another token: `abc` becomes `abc+`.
        kept.token = `${kept.token}+`;
      },
      getAPNSToken: async () => (isIos ? 'a1b2c3d4e5f60718' : null),
      getInitialNotification: async () => startedBy.push ?? null,
      hasPermission: async () => (permission() ? 1 : 0),
      requestPermission: async () => {
        inside.note('asked for notifications');
        // `??` keeps an earlier refusal: a stored false stays false and answers 0, while no value
        // becomes true and answers 1.
        disk.permissions.set('notifications', permission() ?? true);
        return permission() ? 1 : 0;
      },
      registerForRemoteNotifications: async () => {},
      subscribeToTopic: async (topic: string) => void topics.add(topic),
      unsubscribeFromTopic: async (topic: string) => void topics.delete(topic),
      getIsHeadless: async () => false,
    },
    NativeRNFBTurboAnalytics: {},
    NativeRNFBTurboUtils: { getConstants: () => ({}) },
  };

  const expo: Record<string, Native> = {
    ExpoNotificationsEmitter: {
      // The system hands over what started the app as soon as its module is there, before anybody listens.
      onCreate: (module: NativeModule) => {
        if (lastResponse) module.emit('onDidReceiveNotificationResponse', inside.engine.copy(lastResponse));
        emitter = module;
      },
      // Still has the press that `onCreate` emitted before anybody listened, until it is cleared
      // or a newer press replaces it.
      getLastNotificationResponse: () => lastResponse ?? null,
      clearLastNotificationResponse: () => {
        lastResponse = undefined;
      },
    },
    ExpoNotificationScheduler: {
      scheduleNotificationAsync: async (id: string, content: Scope) => {
        // Posted at once, whatever the trigger, so the list of scheduled ones stays empty.
        posted.push({ id, content: taken(content) });
        return id;
      },
      getAllScheduledNotificationsAsync: async () => [],
    },
    ExpoNotificationPresenter: {
      getPresentedNotificationsAsync: async () => [],
      // Emptied in place, because the disk and the returned `posted` share this array.
      dismissAllNotificationsAsync: async () => void posted.splice(0),
      dismissNotificationAsync: async () => {},
    },
    ExpoNotificationChannelManager: {
      setNotificationChannelAsync: async (id: string) => ({ id }),
      getNotificationChannelsAsync: async () => [],
    },
    ExpoNotificationsHandlerModule: { handleNotificationAsync: async () => {} },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: async () => ({
        granted: permission() ?? false,
        status: 'undetermined',
        canAskAgain: true,
      }),
      requestPermissionsAsync: async () => {
        inside.note('asked for notifications');
        disk.permissions.set('notifications', permission() ?? true);
        return { granted: permission(), status: 'granted', canAskAgain: true };
      },
    },
    ExpoBadgeModule: {
      getBadgeCountAsync: async () => kept.badge,
      setBadgeCountAsync: async (count: number) => {
        kept.badge = count;
        return true;
      },
    },
    NotificationsServerRegistrationModule: { getRegistrationInfoAsync: async () => null },
  };

  return {
    modules,
    expo,
    posted,
    topics,
    get badge() {
      return kept.badge;
    },
    get token() {
      return kept.token;
    },
    /** A message from the site, as it meets the app in this state. */
    arrive(push: Push, state: AppState) {
      // A fresh id on each arrival makes the same push, sent twice, two messages.
      const message = { messageId: crypto.randomUUID(), ...push };
      // Any state but active counts as background. Without a listener for that event the message
      // waits.
      tell(
        state === 'active' ? 'messaging_message_received' : 'messaging_message_received_background',
        message,
      );
    },
    /** The member presses a message that the system has shown while the app was away. */
    press: (push: Push) => tell('messaging_notification_opened', push),
    pressPosted(pressed: Posted) {
      // Remembered before emitting and also without an emitter, so the script can still ask for it
      // later.
      lastResponse = toResponse(pressed);
      emitter?.emit('onDidReceiveNotificationResponse', inside.engine.copy(lastResponse));
    },
    /** Firebase changes the token now and then. */
    renewToken(next: string) {
      // Stored first, so that a listener which calls `getToken` gets the new one.
      kept.token = next;
      tell('messaging_token_refresh', { token: next });
    },
  };
}
