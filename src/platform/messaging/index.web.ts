/*
 * Plays the part of push messaging and notifications in the browser. Requests get fixed answers,
 * and posting shows nothing; tokens, messages and taps come only from events raised through
 * onRaised. The last argument of observe marks the methods that return promises.
 */
import { observe, onRaised } from '../testing/observe';
import type { Messaging, Notifications } from './types';

export const messaging: Messaging = observe(
  'messaging',
  {
    available: true,
    requestPermission: async () => 1,
    register: async () => {},
    token: async () => 'browser-push-token',
    apnsToken: async () => 'browser-apns-token',
    onToken: listener => onRaised('pushToken', listener),
    deleteToken: async () => {},
    subscribeTopic: async () => {},
    unsubscribeTopic: async () => {},
    initial: async () => null,
    // Each listener sees the raised event but passes on only its own sort: one with how 'opened'
    // is dropped by a 'foreground' listener.
    on: (how, listener) => onRaised('message', event => event.how === how && listener(event.message)),
  },
  {
    requestPermission: true,
    register: true,
    token: true,
    apnsToken: true,
    deleteToken: true,
    subscribeTopic: true,
    unsubscribeTopic: true,
    initial: true,
  },
);

export const notifications: Notifications = observe(
  'notifications',
  {
    createChannel: async () => {},
    post() {},
    initial: () => null,
    onTap: listener => onRaised('notificationTap', listener),
    setBadge() {},
    clearAll() {},
  },
  { createChannel: true },
);
