/*
 * Checks the steps of a sign-in without a network: building the address of the provider's page,
 * reading the answer that comes back, and trading the code for tokens. The tests share `request`
 * and `proof`, and a fake `http` keeps what it is asked to send.
 */
import type { HttpRequest } from '../http/types';
import { authorisationAddress, exchangeCode, readReturn } from './authorisation';

/**
 * The redirect address has a query of its own: unencoded, its `&x=1` would end `redirect_uri`
 * early and arrive as another field.
 */
const request = {
  clientId: 'the app',
  clientSecret: 'hush',
  redirectUrl: 'https://site.example/wp-login.php?fx_app_redirect_schema=app://oauth/redirect&x=1',
  scopes: ['users.read', 'tweet.read'],
  prompt: 'select_account' as const,
  endpoints: { authorization: 'https://p.example/authorize', token: 'https://p.example/token' },
};
const proof = { state: 's1', verifier: 'v1', challenge: 'c1' };

test('the provider is asked with every value as one piece', () => {
  const asked = new URL(authorisationAddress(request, proof)).searchParams;
  expect(Object.fromEntries(asked)).toEqual({
    response_type: 'code',
    client_id: 'the app',
    redirect_uri: request.redirectUrl,
    scope: 'users.read tweet.read',
    state: 's1',
    prompt: 'select_account',
    code_challenge: 'c1',
    code_challenge_method: 'S256',
  });
  // Without a challenge its method has to go as well: `code_challenge_method` would be found here,
  // too.
  expect(authorisationAddress(request, { state: 's1' })).not.toContain('code_challenge');
});

// `access_denied` gets a code of the app's, `server_error` stays as it is. The last answer has the
// right state, so only the missing code can fail it.
test.each([
  ['another sign-in', 'app://oauth/redirect?code=1&state=other', 'state_mismatch'],
  ['a member who said no', 'app://oauth?error=access_denied&state=s1', 'authentication_failed'],
  ['a provider in trouble', 'app://oauth?error=server_error&error_description=Try+later', 'server_error'],
  ['no code', 'app://oauth/redirect?state=s1', 'invalid_response'],
])('the answer of %s is refused', (_, address, code) => {
  expect(() => readReturn(address, proof, request)).toThrow(expect.objectContaining({ code }));
});

test('a code becomes a token, with the secret in the header and the proof in the body', async () => {
  // `%2F` has to be decoded to `/`, and `#_` must not end up in the code.
  const authorised = readReturn('app://oauth/redirect?state=s1&code=a%2Fb#_', proof, request);
  expect(authorised).toMatchObject({ authorizationCode: 'a/b', codeVerifier: 'v1' });
  const sent: HttpRequest[] = [];
  const http = {
    async send(asked: HttpRequest) {
      sent.push(asked);
      return { status: 200, headers: {}, url: asked.url, data: { access_token: 't', token_type: 'bearer' } };
    },
  };
  const tokens = await exchangeCode(http, request, authorised);
  expect(tokens).toMatchObject({ accessToken: 't', tokenType: 'bearer' });
  expect(sent[0]?.headers?.Authorization).toBe(`Basic ${btoa('the app:hush')}`);
  const body = Object.fromEntries(new URLSearchParams(sent[0]?.body as string));
  expect(body).toMatchObject({ grant_type: 'authorization_code', code: 'a/b', code_verifier: 'v1' });
});
