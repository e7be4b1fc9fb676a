/*
 * Sends each kind of error through the helpers and checks its code, the text kept in the store and
 * the text shown to members. The stored text then goes through `messageToShow` once more, since it
 * has to lead to the same words as the error itself. A second test covers programming faults,
 * which are logged and shown only as the usual message.
 */
import { HttpError } from '@/platform/http/errors';

import {
  errorToAction,
  errorToActionWithMessage,
  getErrorCode,
  messageToShow,
  messageToStore,
} from './errors';
import type { Translate } from './text';

/**
 * `common:default` is a trap: "default" is also the code of errors without one, and looking it up
 * like other codes would show "Default" instead of the usual message.
 */
const texts: Record<string, string> = {
  'toasts:noConnection': 'You are offline',
  'common:failDefaultMessage': 'Something went wrong',
  'common:notOffered': 'Not here',
  'empty:contentUnavailableTitle': 'Gone',
  'common:rest_not_allowed': 'Not yours',
  'common:default': 'Default', // a word of its own, no text for errors
};
/**
 * Takes one key or a list and gives the text of the first known key, else the last key itself. For
 * the code "odd" the list is `common:odd` and then the usual message, so the second one answers.
 */
const t = ((keys: string | string[]) => {
  const known = [keys].flat().find(key => key in texts);
  return known ? texts[known] : [keys].flat().at(-1);
}) as Translate;

/**
 * The token travels with the error, so the comparison of whole actions below also shows that
 * nothing but text gets into them.
 */
const request = { method: 'get' as const, url: 'https://a.org', headers: { accessToken: 'secret' } };
const response = { status: 502, headers: {}, data: '', url: request.url };
/**
 * Without a response the code "network" counts as no connection.
 */
const offline = new HttpError('network', 'Network Error', request);
const failed = new HttpError('status', 'Request failed with status code 502', request, response);
const usual = 'Something went wrong';

// A failed fetch is a `TypeError` too, but is recognised as a missing connection before
// programming faults are looked for. Of the validation error the store keeps the first line alone;
// as that is still technical, members read the usual message.
test.each<[what: string, error: unknown, code: string, stored: string, shown: string]>([
  ['no answer', offline, 'no_connection', 'no_connection', 'You are offline'],
  ['failed fetch', new TypeError('Failed to fetch'), 'no_connection', 'no_connection', 'You are offline'],
  [
    'refusal with words',
    { code: 'rest_x', message: '<b>Wait</b> 5 &amp; try' },
    'rest_x',
    'Wait 5 & try',
    'Wait 5 & try',
  ],
  [
    'refusal of several fields',
    { code: 'bp_rest', message: { name: 'Too short', email: 'Taken' } },
    'bp_rest',
    'Too short\nTaken',
    'Too short\nTaken',
  ],
  [
    'code alone, with a text',
    { code: 'rest_not_allowed' },
    'rest_not_allowed',
    'rest_not_allowed',
    'Not yours',
  ],
  ['code alone, without', { code: 'odd' }, 'odd', 'odd', usual],
  [
    'part of the site that is off',
    { code: 'rest_no_route', message: 'No route was found matching the URL and request method.' },
    'rest_no_route',
    'rest_no_route',
    'Not here',
  ],
  [
    'something that is gone',
    { code: 'bp_rest_invalid_id', message: 'Invalid activity ID.' },
    'bp_rest_invalid_id',
    'bp_rest_invalid_id',
    'Gone',
  ],
  [
    'words for developers',
    { code: 'rest_invalid_param', message: 'Invalid parameter(s): per_page' },
    'rest_invalid_param',
    'rest_invalid_param',
    usual,
  ],
  [
    'wrong kind of answer',
    'API response validation error: no list\n  at 3',
    'default',
    'API response validation error: no list',
    usual,
  ],
  ['page', '<!DOCTYPE html><html><body>Sign in to the hotel</body></html>', 'default', 'default', usual],
  ['empty error answer', failed, 'status', 'Request failed with status code 502', usual],
  [
    'address that no app takes',
    { code: 'EUNSPECIFIED', message: 'Unable to open URL: shop:12' },
    'EUNSPECIFIED',
    'Unable to open URL: shop:12',
    usual,
  ],
  ['own words', new Error('Choose a file'), 'default', 'Choose a file', 'Choose a file'],
  ['nothing', null, 'default', 'default', usual],
  ['empty record', {}, 'default', 'default', usual],
  ['empty text', '', 'default', 'default', usual],
])('%s', (_what, error, code, stored, shown) => {
  expect(getErrorCode(error)).toBe(code);
  expect(errorToAction(error, text => ({ type: 'FAILED', text }))).toEqual({ type: 'FAILED', text: stored });
  // The creator returns its arguments as they come, which fixes their order: code first, then
  // message.
  expect(errorToActionWithMessage(error, (...both) => both)).toEqual([code, stored]);
  expect(messageToShow(error, t)).toBe(shown);
  // Screens show what the store kept. Only a code that looks like a word can't be told from words then.
  if (code !== 'odd') expect(messageToShow(stored, t)).toBe(shown);
});

test('a fault of our own is told to the console, not to the member', () => {
  // The empty implementation keeps the expected fault out of the test output while the calls are
  // still recorded.
  const log = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // The message mentions neither "fetch" nor "network request"; with either it would pass for a
  // lost connection and not be logged.
  const fault = new TypeError("Cannot read properties of undefined (reading 'id')");
  expect(messageToStore(fault)).toBe('default');
  expect(messageToShow(fault, t)).toBe(usual);
  expect(log).toHaveBeenCalledWith(fault);
  // Gives `console.error` back to whatever runs after this test.
  log.mockRestore();
});
