import type Pusher from 'pusher-js';

import { throwLater } from '../emitter';
import { http } from '../http';
import type { LiveChannel, LiveClient, LiveOptions } from './types';

type PusherClass = typeof Pusher;
type UserData = { auth: string; user_data: string };
type Real = ReturnType<Pusher['subscribe']>;

interface Binding {
  event: string;
  handler(data: unknown): void;
  context?: object;
}

function createChannel(name: string) {
  let real: Real | undefined;
  let bindings: Binding[] = [];
  const channel: LiveChannel = {
    name,
    get subscribed() {
      return real?.subscribed ?? false;
    },
    trigger: (event, data) => real?.trigger(event, data) ?? false,
    bind(event, handler, context) {
      bindings = [...bindings, { event, handler, context }];
    },
    unbind(event) {
      bindings = event === undefined ? [] : bindings.filter(binding => binding.event !== event);
    },
    contexts: event => bindings.filter(binding => binding.event === event).map(binding => binding.context),
  };
  return {
    channel,
    attach(found: Real) {
      real = found;
      real.bind_global((event: string, data: unknown) => {
        for (const binding of bindings) {
          if (binding.event !== event) continue;
          try {
            binding.handler.call(binding.context, data);
          } catch (error) {
            throwLater(error); // the others still hear of it
          }
        }
      });
    },
  };
}

/**
 * The client of the live events. Its library is large and loads with the first client; what is asked of the
 * client before that is done in the same order afterwards.
 */
export function startLiveClient(
  load: () => PusherClass | Promise<PusherClass>,
  key: string,
  { cluster, server, authorizer, userAuthentication }: LiveOptions,
): LiveClient {
  if (!key || !cluster) throw new Error('Live events need the key and the cluster of the site');

  let pusher: Pusher | undefined;
  let isOver = false;
  let waiting: ((client: Pusher) => void)[] = [];
  const whenLoaded = (work: (client: Pusher) => void) => {
    if (pusher) work(pusher);
    else waiting.push(work);
  };
  const start = (Library: PusherClass) => {
    if (isOver) return;
    pusher = new Library(key, {
      cluster,
      channelAuthorization: {
        customHandler({ channelName, socketId }, done) {
          // After a loss of the connection the channels ask anew: what comes for the former one is void.
          const isCurrent = () => pusher?.connection.socket_id === socketId;
          authorizer(channelName, socketId).then(
            grant => isCurrent() && done(null, grant),
            (error: Error) => isCurrent() && done(error, null),
          );
        },
      },
      userAuthentication: {
        // The library's own request would take the member's token along on a redirect.
        customHandler({ socketId }, done) {
          http
            .send({
              method: 'post',
              url: userAuthentication.endpoint,
              headers: { ...userAuthentication.headers, 'Content-Type': 'application/x-www-form-urlencoded' },
              body: `socket_id=${encodeURIComponent(socketId)}`,
            })
            .then(
              ({ data }) => done(null, data as UserData),
              (error: Error) => done(error, null),
            );
        },
      },
      ...(server && {
        wsHost: server.host,
        wsPort: server.port,
        wssPort: server.port,
        forceTLS: server.tls,
        enabledTransports: ['ws', 'wss'],
      }),
    });
    for (const work of waiting) work(pusher);
    waiting = [];
  };

  const library = load();
  // Without the library (no connection at the first use) the client stays silent, as without a connection.
  if (library instanceof Promise) library.then(start, () => undefined);
  else start(library);

  return {
    signIn: () => whenLoaded(client => client.signin()),
    subscribe(name) {
      const { channel, attach } = createChannel(name);
      whenLoaded(client => attach(client.subscribe(name)));
      return channel;
    },
    unsubscribe: name => whenLoaded(client => client.unsubscribe(name)),
    state: () => pusher?.connection.state ?? 'initialized',
    connect: () => whenLoaded(client => client.connect()),
    disconnect() {
      isOver = pusher === undefined; // then it never begins
      pusher?.disconnect();
    },
    onConnection(event, handler) {
      let isHeard = true;
      const tell = (data: unknown) => {
        if (isHeard) handler(data);
      };
      whenLoaded(client => client.connection.bind(event, tell));
      return () => {
        isHeard = false;
        pusher?.connection.unbind(event, tell);
      };
    },
  };
}
