/*
 * Runs the site's live events over WebSockets in the manner of the Pusher protocol. `upgrade`
 * takes over an HTTP connection, `welcome` gives it an id and registers it, and from then on
 * `receive` hands its frames to `subscribe`, `signIn` or `publish`. The map `clients` inside
 * `makeLive` is the shared state that publishing, listing and dropping go through. A client must
 * hear its id first, because grants are signed over that id.
 */
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

import { type WebSocket, WebSocketServer } from 'ws';

import type { SocketEntry } from './control';
import { isSameText, sign } from './sessions';

/** What the settings name as the key of the live events. */
export const liveKey = 'harbour-live';

/**
 * For socket 1.1001 the signed text is `1.1001:private-fx-user-7`, with a colon and the data added
 * when there is some. `subscribe` computes the grant anew and compares, so whoever issues one must
 * build the same text.
 */
export const grantChannel = (socket: string, channel: string, data = ''): string =>
  `${liveKey}:${sign([socket, channel, ...(data ? [data] : [])].join(':'), 'hex')}`;

export const grantMember = (socket: string, userData: string): string =>
  `${liveKey}:${sign(`${socket}::user::${userData}`, 'hex')}`;

type Client = SocketEntry & { id: string; socket: WebSocket };
type Frame = { event?: string; channel?: string; data?: unknown };

const asRecord = (data: unknown): Record<string, unknown> => {
  // Payloads come as JSON text or as plain objects. Empty text, null and numbers give an empty
  // record; malformed text throws, which the message handler answers with error 4200.
  const read = typeof data === 'string' && data !== '' ? (JSON.parse(data) as unknown) : data;
  return typeof read === 'object' && read !== null ? (read as Record<string, unknown>) : {};
};
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const needsGrant = (channel: string) => /^(private|presence)-/.test(channel);

export type Live = {
  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer): boolean; // false: not a live socket
  publish(channel: string, event: string, data: unknown, except?: string): void;
  sockets(): SocketEntry[];
  drop(refuse?: number): void;
  isRefusing(): boolean; // counts one authorisation down
  close(): void;
};

export function makeLive(): Live {
  const server = new WebSocketServer({ noServer: true });
  const clients = new Map<string, Client>();
  let count = 0;
  let refusals = 0;

  const send = (client: Client, event: string, data: unknown, channel?: string) =>
    client.socket.send(JSON.stringify({ event, ...(channel && { channel }), data: JSON.stringify(data) }));

  const publish: Live['publish'] = (channel, event, data, except) => {
    for (const client of clients.values())
      if (client.id !== except && client.channels.includes(channel)) send(client, event, data, channel);
  };

  const subscribe = (client: Client, data: Record<string, unknown>) => {
    const channel = textOf(data.channel);
    const grant = grantChannel(client.id, channel, textOf(data.channel_data));
    if (needsGrant(channel) && !isSameText(grant, textOf(data.auth))) {
      send(client, 'pusher:error', { code: 4009, message: 'Connection not authorized' });
      return;
    }
    if (!client.channels.includes(channel)) client.channels.push(channel);
    // On `private-fx-user-7` the socket is taken to belong to member 7. `||=` keeps a member
    // already known from a sign-in or an earlier channel.
    const own = /^(?:private-fx-user-|#server-to-user-)(\d+)$/.exec(channel);
    if (own?.[1]) client.member ||= own[1];
    send(client, 'pusher_internal:subscription_succeeded', {}, channel);
  };

  const signIn = (client: Client, data: Record<string, unknown>) => {
    const userData = textOf(data.user_data);
    if (!isSameText(grantMember(client.id, userData), textOf(data.auth))) {
      send(client, 'pusher:error', { code: 4009, message: 'Connection not authorized' });
      return;
    }
    client.member = String(asRecord(userData).id ?? '');
    send(client, 'pusher:signin_success', { user_data: userData });
  };

  const receive = (client: Client, { event = '', channel = '', data }: Frame) => {
    if (event === 'pusher:ping') send(client, 'pusher:pong', {});
    else if (event === 'pusher:signin') signIn(client, asRecord(data));
    else if (event === 'pusher:subscribe') subscribe(client, asRecord(data));
    else if (event === 'pusher:unsubscribe')
      client.channels = client.channels.filter(name => name !== asRecord(data).channel);
    else if (event.startsWith('client-') && needsGrant(channel) && client.channels.includes(channel)) {
      // Text is parsed first, as `send` encodes the content again for the listeners.
      const content = typeof data === 'string' ? asRecord(data) : data;
      client.events.push({ channel, event, data: content });
      publish(channel, event, content, client.id);
    }
  };

  const welcome = (socket: WebSocket, key: string) => {
    // The first socket gets the id `1.1001`, the second `2.1002`; the count rises for a wrong key
    // too.
    const client: Client = { id: `${++count}.${1000 + count}`, socket, member: '', channels: [], events: [] };
    // The handshake is already done, so the refusal can travel as a frame before the close. The
    // client is not registered and its messages are not read.
    if (key !== liveKey) {
      send(client, 'pusher:error', { code: 4001, message: 'Application does not exist' });
      socket.close(4001);
      return;
    }
    clients.set(client.id, client);
    socket.on('close', () => clients.delete(client.id));
    socket.on('message', raw => {
      try {
        receive(client, JSON.parse(String(raw)) as Frame);
      } catch {
        send(client, 'pusher:error', { code: 4200, message: 'Invalid message' });
      }
    });
    send(client, 'pusher:connection_established', { socket_id: client.id, activity_timeout: 120 });
  };

  const drop = () => {
    for (const { socket } of clients.values()) socket.terminate();
    // Empties the map at once instead of waiting for the close events, whose `delete` then finds
    // nothing.
    clients.clear();
  };

  return {
    upgrade(request, socket, head) {
      // `/app/harbour-live?protocol=7` gives `harbour-live`. For other paths the socket stays
      // untouched and the caller learns so by false.
      const [, key] = /^\/app\/([^/?]+)/.exec(request.url ?? '') ?? [];
      if (key === undefined) return false;
      server.handleUpgrade(request, socket, head, opened => welcome(opened, key));
      return true;
    },
    publish,
    // The lists are copied, so later frames do not alter a listing already handed out.
    sockets: () =>
      [...clients.values()].map(({ member, channels, events }) => ({
        member,
        channels: [...channels],
        events: [...events],
      })),
    drop(refuse = 0) {
      refusals = refuse;
      drop();
    },
    // After `drop(2)` two calls give true and the third false; the first comparison keeps the
    // count from sinking below zero.
    isRefusing: () => refusals > 0 && refusals-- > 0,
    close() {
      drop();
      server.close();
    },
  };
}
