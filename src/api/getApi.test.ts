/*
 * Checks the API client from outside: requests go to a recorder that keeps what arrives and gives
 * the answer each test sets. The tests cover the reuse of a client, failures, the signals that
 * answers carry to listeners, the headers sent, and what becomes of an answer when the member
 * signs out or something is sent meanwhile. The client and its listeners, headers and session live
 * in modules, so state passes from test to test unless it is reset. Date.now follows a clock moved
 * by hand, while timers run in real time.
 */
import { onNewPushLive } from '@/config/remoteUpdates';
import { getExternalCodeSetup } from '@/hooks/registry';

import * as api from './getApi';
import type { RequestDecorator } from './request';
import { endSession } from './session';
import { startRecorder } from './testing/recorder';

// Jest lifts this above the imports, so the client gets the mock as well.
jest.mock('@/config/remoteUpdates', () => ({ onNewPushLive: jest.fn() }));

let site: Awaited<ReturnType<typeof startRecorder>>;
let time = Date.UTC(2026, 0, 1);
const passSeconds = (seconds: number) => {
  time += seconds * 1000;
};

// Only Date.now is replaced. The waits by setTimeout and the measuring by performance.now below
// still need real time to pass.
beforeAll(async () => {
  site = await startRecorder();
  jest.spyOn(Date, 'now').mockImplementation(() => time);
});
afterAll(() => site.stop());
// Emptying the list in place keeps it the same array that the recorder fills.
beforeEach(() => {
  passSeconds(3600); // the times of the last signals live as long as the process
  api.setIsViewingUserId(null);
  api.setCustomHeaders({}, null);
  site.requests.length = 0;
  site.answer(() => ({ data: {} }));
});

/**
 * The result can be awaited like a promise, but also has `promise` and `cancel`, which a later
 * test uses.
 */
const ask = (path = 'a') => api.getApi({ server_url: site.url }).customRequest(path, 'get');
const headersOf = (index: number) => site.requests[index]?.headers;

// Only the latest client is kept: going from a to b and back to a builds a third one.
test('one client for a site, a new one for another', () => {
  const makeDecorator = jest.fn((): RequestDecorator => next => next);
  const { axiosApi } = getExternalCodeSetup();
  axiosApi.addCustomRequestDecorator(makeDecorator);
  const first = api.getApi({ server_url: 'https://a.example' });
  expect(api.getApi({ server_url: 'https://a.example' })).toBe(first);
  api.getApi({ server_url: 'https://b.example' });
  expect(api.getApi({ server_url: 'https://a.example' })).not.toBe(first);
  // One call for each client built: a, b, and a again. The repeated request for a adds none.
  expect(makeDecorator).toHaveBeenCalledTimes(3);
  axiosApi.customRequestDecorator = null;
});

test('a customer’s decorator that fails leaves the words to the app, the site’s refusals come through', async () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const { axiosApi } = getExternalCodeSetup();
  // A decorator is taken up when a client is built. Asking for another site in between pushes out
  // the kept client, so that ask() builds one with the new decorator.
  const open = (decorator: RequestDecorator) => {
    axiosApi.addCustomRequestDecorator(() => decorator);
    api.getApi({ server_url: 'https://other.example' });
    return ask().catch((error: unknown) => error);
  };
  const fault = new Error('No such tide');
  const fail = () => {
    throw fault;
  };
  // The three ways to fail: when given `next`, when the request is made, and by a rejected
  // promise.
  for (const decorator of [fail, () => fail, () => () => Promise.reject(fault)])
    expect(await open(decorator)).toMatchObject({ message: '', cause: fault });
  expect(logged.mock.calls).toEqual([[fault], [fault], [fault]]);
  site.answer(() => ({ status: 403, data: { code: 'no', message: 'No.' } }));
  expect(await open(next => next)).toMatchObject({ message: 'No.' });
  // Still three, so a refusal by the site isn't logged as a fault of the decorator.
  expect(logged).toHaveBeenCalledTimes(3);
  axiosApi.customRequestDecorator = null;
  // Pushes out the client that still has the decorator, or the next test would go on using it.
  api.getApi({ server_url: 'https://other.example' });
  logged.mockRestore();
});

// The form of the error depends on the body: an object with a code and message comes through as
// such, a JSON text becomes the error itself, and plain or empty text leaves an error with the
// response's status.
describe('failures', () => {
  test.each([
    [
      { status: 403, data: { code: 'no', message: 'No.', data: { status: 403 } } },
      { code: 'no', message: 'No.' },
    ],
    [{ status: 502, data: 'upstream connect error' }, { response: { status: 502 } }],
    [{ status: 400, headers: { 'content-type': 'application/json' }, data: '"You are in."' }, 'You are in.'],
    [{ status: 500, data: '' }, { response: { status: 500 } }],
  ])('%j', async (answer, failure) => {
    site.answer(() => answer);
    const error: unknown = await ask().catch(reason => reason);
    // toMatchObject accepts objects only, so a text is compared directly.
    if (typeof failure === 'string') expect(error).toBe(failure);
    else expect(error).toMatchObject(failure);
  });
});

describe('signals in the answers', () => {
  const listeners = {
    notifications: jest.fn(),
    messages: jest.fn(),
    expired: jest.fn(),
    maintenance: jest.fn(),
    maintenanceEnd: jest.fn(),
    viewAs: jest.fn(),
    noRoute: jest.fn(),
  };
  // Keeps the listeners that were called, with the arguments of all calls in one list. An empty
  // list thus means called without arguments, and an absent name means not called.
  const heard = () =>
    Object.fromEntries(
      Object.entries(listeners).flatMap(([name, { mock }]) =>
        mock.calls.length ? [[name, mock.calls.flat()]] : [],
      ),
    );

  beforeEach(() => {
    for (const listener of Object.values(listeners)) listener.mockClear();
    api.setOnNotificationChangeListener(listeners.notifications);
    api.setOnMessageChangeListener(listeners.messages);
    api.setOnExpireListener(listeners.expired);
    api.setMaintenanceModeListener(listeners.maintenance);
    api.setMaintenanceModeDisabledListener(listeners.maintenanceEnd);
    api.setOnViewAsSwitchListener(listeners.viewAs);
    api.setRestNoRouteListener(listeners.noRoute);
  });

  // An answer can set off several signals: the first row tells both counts and, lacking the
  // maintenance header, the end of maintenance. The same header that counts with 200 and 404 tells
  // nothing with 201.
  test.each<[status: number, headers: Record<string, string>, code: string | undefined, signals: object]>([
    [
      200,
      { 'fxapp-unread-notifications': '3', 'fxp-unread-messages': '0' },
      undefined,
      { notifications: [3, 'URL/a'], messages: [0, 'URL/a'], maintenanceEnd: [] },
    ],
    [200, { 'x-fenwix-app-maintenance-mode': 'yes' }, undefined, { maintenance: [] }],
    [404, { 'x-fenwix-app-maintenance-mode': 'yes' }, 'gone', { maintenance: [] }],
    [201, { 'x-fenwix-app-maintenance-mode': 'yes' }, undefined, {}],
    [200, { 'fxapp-logged-in': 'no' }, undefined, { expired: [], maintenanceEnd: [] }],
    [404, { 'fxapp-logged-in': 'yes' }, 'rest_not_logged_in', { expired: [] }],
    [404, {}, 'rest_no_route', { noRoute: [], maintenanceEnd: [] }],
    [200, { 'fxapp-switched-user': '12' }, undefined, { viewAs: ['12'], maintenanceEnd: [] }],
  ])('%i %j %s', async (status, headers, code, signals) => {
    site.answer(() => ({ status, headers, data: { code } }));
    // Some rows are refusals, and only the signals matter here.
    await ask().catch(() => {});
    // The table is built before the recorder has an address, so its rows say URL, which is
    // replaced here in their JSON text.
    expect(heard()).toEqual(
      JSON.parse(JSON.stringify(signals).replaceAll('URL', site.url)) as Record<string, unknown>,
    );
  });

  test('a view as another member that the app knows of is no news', async () => {
    // A number here and a text in the header: the two must count as the same member.
    api.setIsViewingUserId(12);
    site.answer(() => ({ headers: { 'fxapp-switched-user': '12' }, data: {} }));
    await ask();
    expect(listeners.viewAs).not.toHaveBeenCalled();
  });

  // The seconds are pauses before each request, not times since the start. The lapsed sign-in is
  // asked about at 0, 10, 30.9 and 31 seconds and told at 0 and 31, so the quiet time runs from
  // the last telling, not from the last answer. A refusal with 401 is told each time.
  test.each<[what: string, answer: object, seconds: number[], calls: number[]]>([
    ['a lapsed sign-in', { headers: { 'fxapp-logged-in': 'no' } }, [0, 10, 20.9, 0.1], [1, 1, 1, 2]],
    ['a refused sign-in', { status: 401, data: { code: 'not_logged_in' } }, [0, 0], [1, 2]],
    ['a missing route', { status: 404, data: { code: 'rest_no_route' } }, [0, 20, 40], [1, 1, 2]],
  ])('%s, told after %j at %j seconds', async (what, answer, seconds, calls) => {
    const listener = what === 'a missing route' ? listeners.noRoute : listeners.expired;
    site.answer(() => ({ data: {}, ...answer }));
    const told: number[] = [];
    for (const pause of seconds) {
      passSeconds(pause);
      await ask().catch(() => {});
      // The running total, so an unchanged number means that the listener stayed quiet.
      told.push(listener.mock.calls.length);
    }
    expect(told).toEqual(calls);
  });

  test('listeners that fail cost nobody the answer, and are reported', async () => {
    const report = jest.fn();
    api.setErrorListener(report);
    // This one answer calls both: it has a notification count and no maintenance header.
    for (const listener of [listeners.notifications, listeners.maintenanceEnd]) {
      listener.mockImplementationOnce(() => {
        throw new Error('broken');
      });
    }
    site.answer(() => ({ headers: { 'fxapp-unread-notifications': '3' }, data: { id: 1 } }));
    await expect(ask()).resolves.toMatchObject({ data: { id: 1 } });
    expect(report).toHaveBeenCalledTimes(2);
  });

  test('a new configuration needs both its headers', async () => {
    // The rejection must not reach the request, or the second ask() would fail.
    jest.mocked(onNewPushLive).mockRejectedValue(new Error('no signature'));
    site.answer(() => ({ headers: { 'app-update': '7/2.18.0' }, data: {} }));
    await ask();
    expect(onNewPushLive).not.toHaveBeenCalled();
    site.answer(() => ({
      headers: { 'app-update': '7/2.18.0', 'app-update-android': 'https://a.example/7' },
      data: {},
    }));
    await ask();
    expect(onNewPushLive).toHaveBeenCalledWith('7/2.18.0', 'https://a.example/7');
  });
});

describe('headers', () => {
  const custom = { accessToken: 'stored', appid: 5, appLang: 'de', apptype: '' };

  // The last three arguments are the call's own token, app id and version. The stored token is
  // empty, so 'own' is sent; the stored 5 beats '9'; the type and version are empty wherever they
  // are given, so their headers are missing.
  test("filled ones of the app win over the call's own, empty ones leave them alone", async () => {
    api.setCustomHeaders({ ...custom, accessToken: '' }, site.url);
    const client = api.getApi({ server_url: site.url });
    await client.requestGet('a', {}, undefined, 'own', '9', '');
    expect(headersOf(0)).toMatchObject({ accesstoken: 'own', appid: '5', applang: 'de' });
    expect(headersOf(0)).not.toHaveProperty('apptype');
    expect(headersOf(0)).not.toHaveProperty('appversion');
  });

  test('the stored token goes to the site that gave it, and nowhere else', async () => {
    const other = await startRecorder();
    // One answer with the fields for both the GIFs and the settings.
    other.answer(() => ({ data: { data: [], languages: {} } }));
    api.setCustomHeaders(custom, site.url);
    const client = api.getApi({ server_url: site.url });
    // The empty answer may not suit this call; only the headers of its request are looked at.
    await client.getSignupFields().catch(() => {});
    await client.getGifs({}, { base_url: `${other.url}/gif`, api_key: 'key' });
    await api.getApi({ server_url: other.url }).loadSettings('42');
    await other.stop();
    expect(headersOf(0)).toMatchObject({ accesstoken: 'stored' });
    // Without this count the loop below would pass even if nothing had arrived.
    expect(other.requests).toHaveLength(2);
    for (const { headers } of other.requests) {
      expect(headers).toMatchObject({ appid: '5' });
      expect(headers).not.toHaveProperty('accesstoken');
    }
  });
});

test('an answer asked for by a member who has signed out since reaches nobody', async () => {
  const heard = jest.fn();
  api.setOnNotificationChangeListener(heard);
  let answerNow = () => {};
  site.answer(
    () =>
      new Promise(resolve => {
        answerNow = () => resolve({ headers: { 'fxapp-unread-notifications': '3' }, data: {} });
      }),
  );
  // The same mock listens for the signal, the answer and the failure, so one check at the end
  // covers all three.
  void ask('late').then(heard, heard);
  // The session must end while the request is under way, so it has to have arrived first.
  while (site.requests.length === 0) await new Promise(resolve => setTimeout(resolve, 5));
  endSession();
  answerNow();
  site.answer(() => ({ data: {} }));
  await ask('next');
  // Leaves time for a late call, which the last check would otherwise miss.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(heard).not.toHaveBeenCalled();
});

describe('an answer on its way while something is sent', () => {
  const client = () => api.getApi({ server_url: site.url });
  // Also gives each answer its id, so the id tells which reading the caller received.
  const readings = () => site.requests.filter(({ method }) => method === 'GET').length;
  const until = async (isSo: () => boolean) => {
    while (!isSo()) await new Promise(resolve => setTimeout(resolve, 5));
  };

  /** The site answers the first reading, and what is sent, when it is told to. */
  async function begin(path: string, send: () => PromiseLike<unknown>) {
    // The function that releases the held answer, by method.
    const answers: Partial<Record<string, () => void>> = {};
    site.answer(async ({ method }) => {
      const data = { id: readings() };
      // Only the first request of each method is held. A repeated reading finds the entry filled
      // and is answered at once.
      if (!answers[method]) await new Promise<void>(resolve => (answers[method] = resolve));
      return { data };
    });
    const reading = ask(path);
    await until(() => readings() === 1);
    const sent = Promise.resolve(send()).catch(() => undefined); // the answer isn't what it should be
    await until(() => site.requests.length === 2);
    return { reading, sent, answerReading: () => answers.GET?.(), answerSent: () => answers.POST?.() };
  }
  const like = () => client().favoriteActivity(1);

  // The last number is how many readings the site should see: 2 if what was sent may have changed
  // what is being read, 1 if not. Marking a conversation as read (unread 0) outdates the list but
  // not the conversation just opening; marking it as unread outdates both.
  test.each<[what: string, path: string, send: () => PromiseLike<unknown>, readings: number]>([
    ['a like', 'wp-json/fenwix/v1/activity', like, 2],
    [
      'a conversation opened from the list',
      'wp-json/fenwix/v1/messages',
      () => client().threadAction(1, 'unread', 0),
      2,
    ],
    [
      'a conversation that opens',
      'wp-json/fenwix/v1/messages/1',
      () => client().threadAction(1, 'unread', 0),
      1,
    ],
    [
      'a conversation marked as unread',
      'wp-json/fenwix/v1/messages/1',
      () => client().threadAction(1, 'unread', 1),
      2,
    ],
    [
      'a notification that leads there',
      'wp-json/fenwix/v1/activity',
      () => client().markNotification({ id: 1, is_new: 0 }),
      1,
    ],
    ['who is there', 'wp-json/fenwix/v1/members', () => client().updateUserPresence({ ids: [1] }), 1],
    [
      'who is there, at an address of the site’s own',
      'wp-json/fenwix/v1/members',
      () => client().updateUserPresence({ ids: [1] }, '/wp-content/online.php'),
      1,
    ],
    ['the state of a quiz', 'wp-json/fenwix/v1/activity', () => client().saveQuiz(1, 2, {}), 1],
  ])('%s: %s', async (_what, path, send, expected) => {
    const { reading, sent, answerReading, answerSent } = await begin(path, send);
    // What was sent is finished first, so the reading's answer arrives when it may already be out
    // of date. With 2 expected, the caller must get id 2, not the held id 1.
    answerSent();
    await sent;
    answerReading();
    await expect(reading).resolves.toMatchObject({ data: { id: expected } });
    expect(readings()).toBe(expected);
  });

  test('what is left before all is taken asks for nothing more', async () => {
    const { reading, sent, answerReading, answerSent } = await begin('a', () =>
      client().customRequest('wp-json/a', 'post'),
    );
    // Attached before the cancelling, so that the rejection is handled and can be checked as a
    // value.
    const end = reading.promise.catch((error: unknown) => error);
    answerReading();
    // Time for the answer to arrive and the reading to wait for the sending, which is still open.
    await new Promise(resolve => setTimeout(resolve, 50));
    reading.cancel();
    answerSent();
    await sent;
    expect(await end).toMatchObject({ code: 'canceled' });
    expect(readings()).toBe(1);
  });

  test('what a former member has sent holds up no reading', async () => {
    const { answerReading, answerSent } = await begin('a', like);
    endSession();
    const began = performance.now();
    // One reading starts at once and one a step later, as both must be free of the former member's
    // open sending.
    await Promise.all([ask('at-once'), Promise.resolve().then(() => ask('later'))]);
    expect(performance.now() - began).toBeLessThan(4000);
    // Lets go of the two held requests so that neither stays open into the next test.
    answerReading();
    answerSent();
  });

  test('what the site doesn’t take holds up no reading for long', async () => {
    const { reading, answerReading, answerSent } = await begin('a', like);
    // Taken before the spy is set, since the replacement calls it and would otherwise call itself.
    const realTimeout = setTimeout;
    const quick = jest
      .spyOn(globalThis, 'setTimeout')
      .mockImplementation((run, time = 0) => realTimeout(run, time / 100));
    answerReading();
    // The sending is still unanswered, so the client has given up waiting and hands over the first
    // reading.
    await expect(reading).resolves.toMatchObject({ data: { id: 1 } });
    quick.mockRestore();
    answerSent();
  });
});
