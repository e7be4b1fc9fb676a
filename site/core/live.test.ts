/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { RunningSite } from '../server';
import { liveKey } from './live';

/**
 * The payload travels as JSON text inside the JSON frame, so `data` has to be parsed a second
 * time, which `next` does.
 */
type Frame = { event: string; channel?: string; data: string };

let site: RunningSite;
beforeAll(async () => {
  site = await startSite();
});

/** A socket that hands over its frames one by one. */
async function connect(key = liveKey) {
  // Swapping the first `http` turns `https` into `wss` as well.
  const socket = new WebSocket(`${site.url.replace('http', 'ws')}/app/${key}?protocol=7`);
  const frames: Frame[] = [];
  // Does nothing until somebody waits: a frame that comes early just stays in the queue.
  let wake = () => {};
  socket.onmessage = ({ data }) => {
    frames.push(JSON.parse(String(data)) as Frame);
    wake();
  };
  const next = async (): Promise<{ event: string; channel?: string; data: Record<string, unknown> }> => {
    // The queue is checked again after a wake-up. There is one `wake` at a time, so a second
    // `next` begun while the first still waits would take its place; await them in turn.
    while (frames.length === 0)
      await new Promise<void>(resolve => {
        wake = resolve;
      });
    const frame = frames.shift() as Frame;
    return { ...frame, data: JSON.parse(frame.data) as Record<string, unknown> };
  };
  const send = (frame: object) => socket.send(JSON.stringify(frame));
  // The server speaks first. After a wrong key this frame is the error, without a `socket_id`, and
  // `id` becomes the text "undefined".
  const first = await next();
  const id = String(first.data.socket_id);
  // The grant is signed for this socket's id, so it is fetched per connection. If the site denies
  // it, `post` rejects and no subscribe frame leaves.
  const subscribe = async (login: string, channel: string) => {
    const { auth } = (await site.control
      .as(login)
      .post('fenwix/v1/pusher/auth', { socket_id: id, channel_name: channel })) as { auth: string };
    send({ event: 'pusher:subscribe', data: { channel, auth } });
    return next();
  };
  return { first, id, next, send, subscribe };
}

test('a wrong key is refused, a ping answered', async () => {
  expect((await connect('other')).first).toMatchObject({ event: 'pusher:error', data: { code: 4001 } });
  const { first, send, next } = await connect();
  expect(first).toMatchObject({ event: 'pusher:connection_established', data: { activity_timeout: 120 } });
  send({ event: 'pusher:ping', data: {} });
  expect((await next()).event).toBe('pusher:pong');
});

// The attempts share one socket: a forged grant brings error 4009 but leaves the connection open,
// and a denied one sends no frame, so the next frame answers the third attempt.
test('a member hears what concerns them, and only with a grant', async () => {
  const { send, next, subscribe } = await connect();
  const channel = 'private-fx-user-7';
  send({ event: 'pusher:subscribe', data: { channel, auth: `${liveKey}:forged` } });
  expect(await next()).toMatchObject({ event: 'pusher:error', data: { code: 4009 } });
  await expect(subscribe('ben', channel)).rejects.toMatchObject({ status: 403 });
  expect(await subscribe('nia', channel)).toMatchObject({
    event: 'pusher_internal:subscription_succeeded',
    channel,
  });
  await site.control.as('ben').post('fenwix/v1/friends', { initiator_id: 4, friend_id: 7 });
  expect(await next()).toMatchObject({
    event: 'client-fx-pro-member-connection-requested',
    channel,
    data: { initiator_user_id: 4, friend_user_id: 7 },
  });
});

test('events of members reach the others on the channel, never themselves', async () => {
  const channel = 'private-fx-pro-global';
  const [one, other] = [await connect(), await connect()];
  await one.subscribe('ben', channel);
  await other.subscribe('lea', channel);
  one.send({ event: 'client-hello', channel, data: { text: 'Ahoy' } });
  expect(await other.next()).toMatchObject({ event: 'client-hello', data: { text: 'Ahoy' } });
  // The ping proves a silence without waiting: frames are handled in order, so an echo of
  // `client-hello` would arrive before the pong.
  one.send({ event: 'pusher:ping', data: {} });
  expect((await one.next()).event).toBe('pusher:pong');
  expect(await site.control.sockets()).toContainEqual(
    expect.objectContaining({ events: [{ channel, event: 'client-hello', data: { text: 'Ahoy' } }] }),
  );
});
