/*
 * Makes the steps of an OAuth sign-in that need no browser. `authorisationAddress` puts state and
 * challenge into the address of the provider's page, `readReturn` accepts only an answer with the
 * same state and adds the verifier, and `exchangeCode` sends code and verifier to get tokens. One
 * request and one `Proof` must serve for the whole attempt, or the state differs here and the
 * verifier at the provider.
 */
import { PlatformError } from '../errors';
import type { Http } from '../http/types';
import type { KitRecord } from '../types';
import type { OAuthRequest } from './types';

/** What one attempt to sign in is known by: the provider must bring `state` back, `verifier` proves who began. */
export interface Proof {
  state: string;
  verifier?: string;
  challenge?: string;
}

/**
 * Leaves out fields that are undefined or empty, so optional ones can be passed as they are. Names
 * are not encoded.
 */
const toQuery = (fields: Readonly<Record<string, string | undefined>>): string =>
  Object.entries(fields)
    .filter((field): field is [string, string] => Boolean(field[1]))
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&');

/** The provider's page that the member sees first. */
export function authorisationAddress(request: OAuthRequest, { state, challenge }: Proof): string {
  const { authorization } = request.endpoints;
  const query = toQuery({
    response_type: 'code',
    client_id: request.clientId,
    redirect_uri: request.redirectUrl,
    scope: request.scopes.join(' '),
    state,
    prompt: request.prompt,
    code_challenge: challenge,
    code_challenge_method: challenge && 'S256',
  });
  // An address that has a query already is continued: `/authorize?a=1` goes on with
  // `&response_type=code`.
  return `${authorization}${authorization.includes('?') ? '&' : '?'}${query}`;
}

/**
 * The first `=` parts the name from the value: `a=b=c` gives `b=c`. Each `+` becomes a space
 * before the decoding, so that an encoded plus, `%2B`, stays a plus. Of a repeated name the last
 * value counts.
 */
export const readQuery = (query: string): ReadonlyMap<string, string> =>
  new Map(
    query.split('&').map(pair => {
      const [name = '', ...value] = pair.split('=');
      return [name, decodeURIComponent(value.join('=').replaceAll('+', ' '))];
    }),
  );

/**
 * Cuts the fragment off first, then keeps what follows the first `?`, later question marks
 * included. Without a query the result is empty.
 */
export const queryOf = (address: string): string =>
  address.split('#')[0]?.split('?').slice(1).join('?') ?? '';

/** The provider's answer stands in the address that leads back into the app. */
export function readReturn(address: string, { state, verifier }: Proof, request: OAuthRequest): KitRecord {
  const fields = readQuery(queryOf(address));
  const error = fields.get('error');
  // A member's refusal gets the code that closing the browser gives too, so callers can treat both
  // alike.
  if (error)
    throw new PlatformError(
      error === 'access_denied' ? 'authentication_failed' : error,
      fields.get('error_description') || error,
    );
  // Any app or page can call this one by its scheme.
  if (fields.get('state') !== state)
    throw new PlatformError('state_mismatch', 'The answer belongs to another sign-in');
  const authorizationCode = fields.get('code');
  if (!authorizationCode) throw new PlatformError('invalid_response', 'The provider sent no code');
  return {
    authorizationCode,
    state,
    scopes: request.scopes,
    ...(verifier && { codeVerifier: verifier }),
  };
}

/** Turns the code into tokens, under the names in which the site expects them. */
export async function exchangeCode(
  http: Http,
  { endpoints, clientId, clientSecret, redirectUrl }: OAuthRequest,
  authorised: KitRecord,
): Promise<KitRecord> {
  // OAuth wants the same `redirect_uri` here as in the first address. Without a secret there is no
  // `Authorization` header, and `client_id` in the body tells who asks.
  const { data } = await http.send({
    method: 'post',
    url: endpoints.token,
    headers: {
      'Content-Type': 'application/x-www-form-urlencoded',
      ...(clientSecret && { Authorization: `Basic ${btoa(`${clientId}:${clientSecret}`)}` }),
    },
    body: toQuery({
      grant_type: 'authorization_code',
      code: String(authorised.authorizationCode),
      redirect_uri: redirectUrl,
      client_id: clientId,
      code_verifier: authorised.codeVerifier as string | undefined,
    }),
  });
  const tokens = (data ?? {}) as Record<string, string | number | undefined>;
  if (!tokens.access_token) throw new PlatformError('token_exchange_failed', 'The provider sent no token');
  // `expires_in` counts seconds: 3600 gives a time one hour from now, and without it the time is
  // now.
  return {
    accessToken: tokens.access_token,
    accessTokenExpirationDate: new Date(Date.now() + Number(tokens.expires_in ?? 0) * 1000).toISOString(),
    refreshToken: tokens.refresh_token ?? '',
    idToken: tokens.id_token ?? '',
    tokenType: tokens.token_type ?? '',
    scopes: authorised.scopes,
  };
}
