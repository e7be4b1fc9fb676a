/*
 * Runs the link reader over both shapes of link, the plain path and the Base64 record, and expects
 * undefined for another action, unreadable Base64, another path, a path without data and an empty
 * text.
 */
import { readActivationLink } from './activationLink';

const launch = (payload: object) => `myapp://app-launch-code=${btoa(JSON.stringify(payload))}`;
const found = { email: 'a@b.de', code: '123456' };

test.each([
  ['myapp://activation/a@b.de:123456', found],
  ['myapp://activation/a@b.de:123456/', found],
  [launch({ action: 'activation', email: 'a@b.de', code: 123456 }), found],
  [launch({ action: 'other', email: 'a@b.de', code: 123456 }), undefined],
  ['myapp://app-launch-code=%%%', undefined],
  ['myapp://invitation/a@b.de:123456', undefined],
  ['myapp://activation', undefined],
  ['', undefined],
])('%s', (url, expected) => expect(readActivationLink(url)).toEqual(expected));
