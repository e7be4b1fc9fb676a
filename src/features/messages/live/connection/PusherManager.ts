import { createLiveClient } from '@/platform/live';
import type { LiveChannel, LiveClient } from '@/platform/live/types';
import type { Unsubscribe } from '@/platform/types';
import type { RootState } from '@/store/state';

import {
  getPusherConfig,
  hasPusherConfigChanged,
  isClientMade,
  type PusherConfig,
  setLatestConfig,
} from './config';

/** Binding again under the same key changes nothing, so each event is handled once. */
export interface HandlerContext {
  uniqueHandlerKey?: string;
}

/** The app's one connection to the live events, with the channels that it listens to. */
class PusherManager {
  readonly channels = new Map<string, LiveChannel>();
  pusher: LiveClient | undefined;

  constructor({ key, ...options }: PusherConfig) {
    try {
      this.pusher = createLiveClient(key, options);
      this.pusher.signIn();
      setLatestConfig({ key, ...options });
    } catch {
      // A site without live events. The next one who needs them tries again.
      this.pusher = undefined;
      setLatestConfig(undefined);
    }
  }

  subscribeToChannel(name: string) {
    if (this.pusher && !this.channels.has(name)) this.channels.set(name, this.pusher.subscribe(name));
  }

  isChannelSubscribed(name: string): boolean {
    return this.channels.get(name)?.subscribed ?? false;
  }

  unsubscribeChannel(name: string) {
    const channel = this.channels.get(name);
    if (!this.pusher || !channel) return;
    channel.unbind();
    this.pusher.unsubscribe(name);
    this.channels.delete(name);
  }

  /** Gives back how to end it. */
  bindEvent(
    name: string,
    event: string,
    handler: (data: unknown) => void,
    context: HandlerContext = {},
  ): Unsubscribe {
    const { uniqueHandlerKey: key } = context;
    const channel = this.channels.get(name);
    if (!channel || (key !== undefined && this.handlerExistsForUniqueKey(name, event, key))) return () => {};
    channel.bind(event, handler, context);
    return () => channel.unbind(event);
  }

  bindConnectionEvent(event: string, handler: () => void): Unsubscribe {
    return this.pusher?.onConnection(event, handler) ?? (() => {});
  }

  triggerEvent(name: string, event: string, data: unknown) {
    this.channels.get(name)?.trigger(event, data);
  }

  handlerExistsForUniqueKey(name: string, event: string, key: string): boolean {
    const contexts = (this.channels.get(name)?.contexts(event) ?? []) as readonly HandlerContext[];
    return contexts.some(context => context.uniqueHandlerKey === key);
  }

  disconnect() {
    const { pusher } = this;
    this.pusher = undefined; // first: who hears of the end must not connect again
    for (const channel of this.channels.values()) channel.unbind();
    this.channels.clear();
    setLatestConfig(undefined);
    pusher?.disconnect();
  }

  reconnect() {
    this.pusher?.connect();
  }
}

let manager: PusherManager | undefined;

export function disconnectPusher() {
  manager?.disconnect();
  manager = undefined;
}

/** Always give the state of now: another member's, or another site's, ends the connection and begins a new one. */
export function getPusherManager(state: RootState): PusherManager {
  if (manager && hasPusherConfigChanged(state)) disconnectPusher();
  if (!manager?.pusher) manager = new PusherManager(getPusherConfig(state));
  return manager;
}

/** Asking makes no client. */
export const isChannelSubscribedToPusher = (name: string, state: RootState): boolean =>
  isClientMade() && getPusherManager(state).isChannelSubscribed(name);
