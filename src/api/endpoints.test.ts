/*
 * Holds the members of the client against a recording server: what goes out for given arguments,
 * what the caller gets back, and which answers are refused. Members with an example in the call
 * lists run through `check`; the rest are called with plain numbers and have to reach a route that
 * `isKnown` lists. All share one recorder, whose requests are emptied before each test because the
 * first one is read as the test's own. Reading by record type is mocked, which leaves the judging
 * to the validators.
 */
import { isReadable } from '@/records/readRecord';

import { isKnown } from '../../site/core/known';
import type { Method } from '../../site/core/types';
import { AxiosApi } from './AxiosApi';
import { type ClientMethods, endpoints } from './clientMethods';
import { cleanName } from './endpoints/media';
import { type Call, type Calls, now } from './testing/call';
import { accountCalls } from './testing/calls/account';
import { activityCalls } from './testing/calls/activity';
import { blogCalls } from './testing/calls/blog';
import { coreCalls } from './testing/calls/core';
import { forumsCalls } from './testing/calls/forums';
import { groupsCalls } from './testing/calls/groups';
import { learndashCalls } from './testing/calls/learndash';
import { mediaCalls } from './testing/calls/media';
import { memberpressCalls } from './testing/calls/memberpress';
import { membersCalls } from './testing/calls/members';
import { messagesCalls } from './testing/calls/messages';
import { otherForms } from './testing/calls/otherForms';
import { purchasesCalls } from './testing/calls/purchases';
import { tutorCalls } from './testing/calls/tutor';
import { startRecorder } from './testing/recorder';

/** Headers that a call may bring; the others come from the decorators and the platform. */
const ownHeaders = [
  'accesstoken',
  'appid',
  'appversion',
  'authorization',
  'memberpress-api-key',
  'fxapp-cookie',
];

/** Of members that arrange their arguments by themselves, and some of the others. */
const allCalls = (server: string) => ({
  ...accountCalls,
  ...activityCalls,
  ...blogCalls,
  ...coreCalls(server),
  ...forumsCalls,
  ...groupsCalls,
  ...learndashCalls,
  ...mediaCalls,
  ...memberpressCalls,
  ...membersCalls,
  ...messagesCalls,
  ...purchasesCalls,
  ...tutorCalls,
});

// The answers below are of no record's type: they only tell whose they are.
jest.mock('@/records/readRecord', () => ({
  isReadable: jest.fn(() => true),
  // `Endpoint.call` turns this rejection into the code `no_connection`, whatever the error says.
  loadLaterTypes: () => Promise.reject(new Error('The script could not be loaded.')),
  // If this gave undefined, `reading` would call the answer unreadable wherever the validator has
  // no complaint.
  readAnswer: (_endpoint: string, answer: unknown) => answer,
}));

/**
 * Only the keys count here, so an empty address will do: `test.each` needs the names while the
 * file loads, before `beforeAll` has started the recorder.
 */
const calls: Calls = allCalls('');
const names = Object.keys(endpoints) as (keyof ClientMethods)[];
/**
 * A new member without an example lands in `plain` by itself, so it is still tested.
 */
const [arranged, plain] = [names.filter(name => name in calls), names.filter(name => !(name in calls))];

/** Fits no check: tells which one a member has. */
const wrongAnswer = 'neither a list nor a record';
/** Says that everything is done. */
const record = {
  id: 1,
  data: 'inner',
  deleted: true,
  created: true,
  result: 0,
  favorite_count: 0,
  album: { id: 1 },
  previous: { id: 1 },
  order_id: 1,
  topic_id: 1,
  upload_id: 1,
  item_id: 1,
  uuid: 'u',
  access_token: 't',
  auth: 'a',
  feedback: 'Pinned',
  image: 'i',
  full: 'f',
  filelink: 'l',
};
const rightAnswers = { list: [record], record };
/**
 * `change` is for calls that name no check, so it fits the wording for records as well as for
 * lists.
 */
const complaints = {
  record: /^API response validation error\. JSON Object /,
  list: /^API response validation error\. JSON Array or Objects is expected/,
  change: /^API response validation error\. JSON /,
};
/** Nobody waits for what these answer, or they change nothing. */
const unjudged: readonly string[] = ['logout', 'deleteDevice', 'updateUserPresence'];

describe('members of the client', () => {
  let site: Awaited<ReturnType<typeof startRecorder>>;

  beforeAll(async () => {
    site = await startRecorder();
    jest.spyOn(Date, 'now').mockReturnValue(now);
    // jsdom can't open the address of a picked file.
    window.fetch = () => Promise.resolve({ blob: () => Promise.resolve(new Blob(['file'])) } as Response);
  });
  afterAll(() => site.stop());
  beforeEach(() => {
    site.requests.length = 0;
  });

  // Calls the member twice: with a right answer to compare request and result, then with plain
  // text to see whether it is refused. For `DELETE fenwix/v1/activity/5` the recorder must have
  // seen `/wp-json/fenwix/v1/activity/5`; an address with a leading slash is taken as it stands.
  async function check(name: keyof ClientMethods, call: Call) {
    const { args, sends, body, headers = {}, checks, gives } = call;
    const client = new AxiosApi(site.url);
    const ask = client[name] as (...all: readonly unknown[]) => PromiseLike<unknown>;

    const data = rightAnswers[checks ?? 'record'];
    site.answer(() => ({ headers: { 'x-wp-total': '7' }, data }));
    const result = await ask.call(client, ...args);
    const [request] = site.requests;

    const [method, address = ''] = sends.split(' ');
    expect(`${request?.method} ${request?.url}`).toBe(
      `${method} ${address.startsWith('/') ? address : `/wp-json/${address}`}`,
    );
    expect(request?.body).toEqual(body ?? (method === 'GET' ? '' : {}));
    const own = ownHeaders.flatMap(header => {
      const value = request?.headers[header];
      return value === undefined ? [] : [[header, value]];
    });
    // Compared as a whole, so a token that the call shouldn't bring fails as well as a missing
    // one.
    expect(Object.fromEntries(own)).toEqual(headers);
    if (gives === 'response') expect(result).toMatchObject({ data, headers: { 'x-wp-total': '7' } });
    else expect(result).toEqual(gives === 'data field' ? 'inner' : data);

    site.answer(() => ({ data: wrongAnswer }));
    const second = Promise.resolve(ask.call(client, ...args));
    const isChange = method !== 'GET' && !unjudged.includes(name);
    // A GET without `checks` and the changes in `unjudged` must accept even this answer: a
    // rejection fails the test.
    if (checks || isChange) await expect(second).rejects.toMatch(complaints[checks ?? 'change']);
    else await second;
  }

  // The lists are built anew inside the test, when the recorder's address is known.
  test.each(arranged)('%s', name => check(name, (allCalls(site.url) as Calls)[name] as Call));

  // The numbers fill whatever the row takes: `activity/:/comment/:` gets 1 and 2 as ids, 3 as data
  // and 4 as headers.
  test.each(plain)('%s asks for something that sites have', async name => {
    const client = new AxiosApi(site.url);
    const ask = client[name] as (...all: readonly unknown[]) => PromiseLike<unknown>;
    site.answer(() => ({ data: wrongAnswer }));
    const isDone = await ask.call(client, 1, 2, 3, 4).then(
      () => true,
      () => false,
    );
    const { method, url } = site.requests[0] ?? { method: '', url: '' };
    const [path = ''] = url.replace('/wp-json/', '').split('?');
    const isListed = isKnown(method.toLowerCase() as Method, path);
    // Method and path equal themselves; they are here so that a failure shows which route isn't
    // listed.
    expect({ method, path, 'listed in site/core/known.ts': isListed }).toEqual({
      method,
      path,
      'listed in site/core/known.ts': true,
    });
    if (method !== 'GET' && !unjudged.includes(name)) expect(isDone).toBe(false);
  });

  // Further argument forms of members, which the call lists can't hold because they have one entry
  // per name.
  test.each(otherForms)('%s: %s', (_title, name, call) => check(name, call));

  test('nothing is changed whose answer could not be read', async () => {
    jest.mocked(isReadable).mockReturnValueOnce(false);
    const deletion = new AxiosApi(site.url).deleteActivity(5);
    await expect(deletion.promise).rejects.toBe('no_connection');
    expect(site.requests).toHaveLength(0);
  });
});

// A run of other characters becomes one hyphen, but the word "fenwix", in either case, gets a
// hyphen of its own: with the spaces around it that makes three.
test.each([
  ['My File (1).pdf', 'My-File-1-.pdf'],
  ['report#3 final?.docx', 'report-3-final-.docx'],
  ['a fenwix b.txt', 'a---b.txt'],
  ['Fenwix Guide.pdf', '--Guide.pdf'],
  ['plain_name-2.pdf', 'plain_name-2.pdf'],
])('the document "%s" is sent as "%s"', (name, sent) => {
  expect(cleanName(name)).toBe(sent);
});
