/*
 * Sets the contract that the phone's and the browser's push code both fulfil. Messaging covers
 * tokens, topics and pushed messages, Notifications what the device itself shows. Methods that
 * subscribe return the function that ends the subscription.
 */
import type { KitRecord, Unsubscribe } from '../types';

export interface PushMessage {
  notification?: { title?: string; body?: string };
  data?: Record<string, string>;
}

export interface Messaging {
  readonly available: boolean;
  requestPermission(): Promise<number>; // 1: allowed
  register(): Promise<void>;
  token(): Promise<string>;
  apnsToken(): Promise<string | null>;
  onToken(listener: (token: string) => void): Unsubscribe;
  deleteToken(): Promise<void>;
  subscribeTopic(topic: string): Promise<void>;
  unsubscribeTopic(topic: string): Promise<void>;
  initial(): Promise<PushMessage | null>; // once per process
  /**
   * Background messages that came before the first such listener are replayed to it on the phone.
   */
  on(how: 'foreground' | 'background' | 'opened', listener: (message: PushMessage) => void): Unsubscribe;
}

export interface LocalNotification {
  title?: string;
  message?: string;
  data?: KitRecord;
  /**
   * Goes before data when a notification is posted with both.
   */
  userInfo?: KitRecord;
  showLocal?: boolean;
  /**
   * A number as text, put on the app's badge on iPhones only.
   */
  number?: string;
  channel?: string;
}

export interface Notifications {
  createChannel(channel: {
    id: string;
    name: string;
    description: string;
    importance: 'high';
    vibrate: boolean;
    sound: boolean;
  }): Promise<void>;
  post(notification: LocalNotification): void;
  /** The one whose press has started the app, while no listener has heard of it; told once. */
  initial(): LocalNotification | null;
  onTap(listener: (notification: LocalNotification) => void): Unsubscribe;
  setBadge(count: number): void;
  clearAll(): void;
}
