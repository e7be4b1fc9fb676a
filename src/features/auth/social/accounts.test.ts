/*
 * Checks the sign-in of each account provider against scripted answers of the phone's kits. One
 * table covers the exact result handed to the site, the other the error code when no account comes
 * out of it.
 */
import type { BuildConfig } from '@/config/build/types';

import { type AccountProvider, accounts } from './accounts';

/**
 * Only Facebook has an id here; the other sign-ins do without theirs because the kits are
 * scripted.
 */
const build = { social_login: { facebook_id: '1' } } as unknown as BuildConfig;
const phone = window.platformTest!;
afterEach(() => phone.reset());

test.each<[string, AccountProvider, () => void, object]>([
  [
    'an iPhone that tells both names',
    'apple',
    () =>
      phone.answer('apple', 'signIn', {
        identityToken: 'i',
        fullName: { givenName: 'Ada', familyName: 'Berg' },
      }),
    { service: 'apple', token: 'i', first_name: 'Ada', last_name: 'Berg' },
  ],
  [
    'an iPhone that tells one name',
    'apple',
    () => phone.answer('apple', 'signIn', { identityToken: 'i', fullName: { givenName: 'Ada' } }),
    { service: 'apple', token: 'i' },
  ],
  [
    'an Android',
    'apple',
    () =>
      phone.answer('apple', 'signIn', {
        id_token: 'i',
        user: { name: { firstName: 'Ada', lastName: 'Berg' }, email: 'ada@x.example' },
      }),
    { service: 'apple', token: 'i', first_name: 'Ada', last_name: 'Berg' },
  ],
  [
    'X',
    'twitter',
    () => phone.answer('twitter', 'logIn', { authToken: 't', authTokenSecret: 's' }),
    { service: 'twitter', token: 't', token_secret: 's' },
  ],
  [
    'Facebook',
    'facebook',
    () => {
      // Both answers are needed: the token is asked for only once the login wasn't cancelled.
      phone.answer('facebook', 'logIn', { isCancelled: false });
      phone.answer('facebook', 'accessToken', { accessToken: 't', userID: 'u' });
    },
    { service: 'facebook', token: 't' },
  ],
])('%s: the site gets what it knows the member by', async (_, provider, prepare, sent) => {
  prepare();
  // toEqual also refuses extra fields, so Facebook's userID must not slip through.
  await expect(accounts[provider].signIn(build)).resolves.toEqual(sent);
});

// Google's -1 becomes CANCELED while 7 passes unchanged. X without a token secret counts as
// cancelled too.
test.each<[AccountProvider, () => void, string]>([
  ['google', () => phone.fail('google', 'signIn', '-1'), 'CANCELED'],
  ['google', () => phone.fail('google', 'signIn', '7'), '7'],
  ['twitter', () => phone.answer('twitter', 'logIn', { authToken: 't' }), 'CANCELED'],
  ['facebook', () => phone.answer('facebook', 'logIn', { isCancelled: true }), 'CANCELED'],
])('%s ends without an account', async (provider, prepare, code) => {
  prepare();
  await expect(accounts[provider].signIn(build)).rejects.toMatchObject({ code });
});
