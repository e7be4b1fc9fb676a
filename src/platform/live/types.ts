/*
 * The contract between the live client and its callers: options go in, a client comes out, and the
 * client hands out channels that can be bound to at once, even before there is a connection.
 */
import type { HeaderRecord, Unsubscribe } from '../types';

export interface LiveChannel {
  readonly name: string;
  readonly subscribed: boolean;
  /**
   * False when nothing was sent, as before the library has loaded.
   */
  trigger(event: string, data: unknown): boolean;
  /**
   * Without an event, all bindings of the channel go.
   */
  unbind(event?: string): void;
  bind(event: string, handler: (data: unknown) => void, context?: object): void;
  contexts(event: string): readonly (object | undefined)[]; // of the bindings held
}

export type LiveGrant = { auth: string; channel_data?: string };

export interface LiveOptions {
  cluster: string;
  server?: { host: string; port: number; tls: boolean }; // the local site's
  authorizer(channel: string, socketId: string): Promise<LiveGrant>;
  userAuthentication: { endpoint: string; headers?: HeaderRecord };
}

export interface LiveClient {
  signIn(): void;
  subscribe(channel: string): LiveChannel;
  unsubscribe(channel: string): void;
  /**
   * "initialized" until the library is there.
   */
  state(): string;
  connect(): void;
  /**
   * Called before the library has loaded, it ends the client for good.
   */
  disconnect(): void;
  onConnection(event: string, handler: (data: unknown) => void): Unsubscribe;
}
