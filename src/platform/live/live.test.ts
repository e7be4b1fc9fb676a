/**
 * @jest-environment ./site/testing/environment.ts
 */

import { createLiveClient } from './index';
import type { LiveClient } from './types';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
const clients: LiveClient[] = [];

beforeAll(async () => {
  // One site serves all tests here, while each test makes its own clients.
  site = await startSite();
});
// splice(0) empties the list as it hands the clients over, so each is disconnected once and no
// connection outlives its test.
afterEach(() => clients.splice(0).forEach(client => client.disconnect()));

function connect(login: string) {
  const { hostname, port } = new URL(site.url);
  const client = createLiveClient('harbour-live', {
    cluster: 'eu',
    server: { host: hostname, port: Number(port), tls: false },
    // Asks for the grant as the given member, so the site decides by login who may join a channel.
    authorizer: (channel_name, socket_id) =>
      site.control.as(login).post('fenwix/v1/pusher/auth', { channel_name, socket_id }) as Promise<{
        auth: string;
      }>,
    userAuthentication: { endpoint: `${site.url}/wp-json/fenwix/v1/pusher/user-auth` },
  });
  clients.push(client);
  return client;
}

/**
 * Resolves with the data of the first such event; later ones change nothing, as a promise settles
 * once. Bind before the event can come, for the channel doesn't repeat what has passed.
 */
const next = (channel: ReturnType<LiveClient['subscribe']>, event: string, context?: object) =>
  new Promise<unknown>(resolve => channel.bind(event, resolve, context));

test('members hear each other on a channel that was asked for before the library had loaded', async () => {
  const channels = ['ben', 'lea'].map(login => connect(login).subscribe('private-fx-pro-global'));
  const [ben, lea] = channels as [(typeof channels)[0], (typeof channels)[0]];
  expect(ben.subscribed).toBe(false);
  // Both have to be in before anyone speaks: a client event reaches only those subscribed at that
  // moment, and not its sender.
  await Promise.all(channels.map(channel => next(channel, 'pusher:subscription_succeeded')));
  expect(ben.subscribed).toBe(true);

  // `resolve` makes no use of its context; it is there for `contexts` to give back.
  const context = { uniqueHandlerKey: 'a' };
  const heard = next(lea, 'client-hello', context);
  expect(lea.contexts('client-hello')).toEqual([context]);
  expect(ben.trigger('client-hello', { text: 'Ahoy' })).toBe(true);
  expect(await heard).toEqual({ text: 'Ahoy' });
  // Removes the bindings of this event alone; the one for the subscription stays.
  lea.unbind('client-hello');
  expect(lea.contexts('client-hello')).toEqual([]);
});

test('a refused channel reports it and stays unsubscribed', async () => {
  const channel = connect('ben').subscribe('private-fx-user-7');
  // The rejected authorizer reaches the library through `done`, which makes it emit this event.
  await next(channel, 'pusher:subscription_error');
  expect(channel.subscribed).toBe(false);
});

test('a client without key or cluster is refused at once', () => {
  const options = { cluster: '', authorizer: jest.fn(), userAuthentication: { endpoint: '' } };
  // The check comes before the library is loaded and throws directly, so no client exists that
  // would need a disconnect.
  expect(() => createLiveClient('key', options)).toThrow('key and the cluster');
  expect(() => createLiveClient('', { ...options, cluster: 'eu' })).toThrow('key and the cluster');
});
