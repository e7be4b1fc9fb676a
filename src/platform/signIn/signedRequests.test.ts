/*
 * Checks the signature against Node's own HMAC, and the whole sign-in against a played provider.
 * `provider` answers by the end of the address and records the requests; `signIn` skips the
 * browser and returns with the query it is given.
 */
import { createHash, createHmac } from 'node:crypto';

import type { Http, HttpRequest } from '../http/types';
import { signatureOf, signInWithSecret } from './signedRequests';

/**
 * Copies the digest first: a Node buffer can lie within a larger piece of memory, and `buffer`
 * would then give all of that.
 */
const sha1 = async (bytes: Uint8Array) => Uint8Array.from(createHash('sha1').update(bytes).digest()).buffer;

// The first key, `the%20app&its%20secret`, has 22 signs. The second has 9 + 1 + 70 = 80, more than
// the 64 of a block, and so takes the way on which the key is hashed first.
test.each([
  ['short', 'its secret'],
  ['longer than a block', 'x'.repeat(70)],
])('a request is signed, with a key that is %s', async (_, ofToken) => {
  // The fields are out of order, yet the signed text starts with `a`. Values are encoded twice: a
  // space becomes `%20`, then `%2520`.
  const fields = { status: 'Hello Ladies + Gentlemen, a signed OAuth request!', b: '1', a: '2' };
  const signature = await signatureOf('https://x.example/1.json', fields, ['the app', ofToken], sha1);
  const text =
    'POST&https%3A%2F%2Fx.example%2F1.json&a%3D2%26b%3D1%26status%3DHello%2520Ladies%2520%252B%2520Gentlemen%252C%2520a%2520signed%2520OAuth%2520request%2521';
  const key = `the%20app&${encodeURIComponent(ofToken)}`;
  expect(signature).toBe(createHmac('sha1', key).update(text).digest('base64'));
});

/** Gives a token for the one that the member has allowed. */
function provider() {
  const sent: HttpRequest[] = [];
  const http: Http = {
    async send(request) {
      sent.push(request);
      const data = request.url.endsWith('request_token')
        ? 'oauth_token=asked&oauth_token_secret=s1&oauth_callback_confirmed=true'
        : 'oauth_token=given&oauth_token_secret=s2&screen_name=maya';
      return { status: 200, headers: {}, url: request.url, data };
    },
  };
  return { http, sent };
}
const signIn = (http: Http, back: string) =>
  signInWithSecret({ key: 'k', secret: 's' }, 'app://oauth/redirect', {
    http,
    sha1,
    nonce: () => 'n',
    showPage: async () => `app://oauth/redirect?${back}`,
  });

test('what the member has allowed becomes a token with its secret', async () => {
  const { http, sent } = provider();
  const tokens = await signIn(http, 'oauth_token=asked&oauth_verifier=v');
  expect(tokens).toEqual({ authToken: 'given', authTokenSecret: 's2' });
  // `sent` keeps the order of the calls: first the request for a token to ask with, then its
  // exchange.
  const [first, second] = sent.map(({ headers }) => headers?.Authorization);
  expect(first).toContain('oauth_callback="app%3A%2F%2Foauth%2Fredirect"');
  expect(second).toMatch(/oauth_token="asked".*oauth_verifier="v"/);
});

// The provider gave the token `asked`, so an answer that names `other` cannot belong to this
// attempt.
test.each([
  ['a member who said no', 'denied=asked', 'authentication_failed'],
  ['another sign-in', 'oauth_token=other&oauth_verifier=v', 'state_mismatch'],
])('the answer of %s is refused', async (_, back, code) => {
  await expect(signIn(provider().http, back)).rejects.toMatchObject({ code });
});
