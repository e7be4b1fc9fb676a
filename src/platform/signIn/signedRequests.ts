/*
 * Signs a member in with OAuth 1.0a. `signInWithSecret` fetches a passing token, shows the page
 * for it, checks that the member comes back with the same token, and trades it with the verifier
 * for the lasting one. Both requests go through `post`, which signs them by `signatureOf`; that
 * builds the text and the key, and `sign` computes the HMAC. Network, hash, random text and
 * browser come in as `Tools`.
 */
import { PlatformError } from '../errors';
import type { Http } from '../http/types';
import { queryOf, readQuery } from './authorisation';

/** The protocol's first version: each request is signed with the app's secret and the token's. */
interface Keys {
  key: string;
  secret: string;
}

interface Tools {
  http: Http;
  sha1(bytes: Uint8Array<ArrayBuffer>): Promise<ArrayBuffer>;
  nonce(): string;
  /** Shows the provider's page, and gives the address by which the member comes back. */
  showPage(address: string): Promise<string>;
}

const host = 'https://api.twitter.com/oauth';
const blockSize = 64; // bytes, of SHA-1

/**
 * `encodeURIComponent` leaves these five signs alone, but the signature needs them encoded, with
 * capital letters: `*` becomes `%2A`.
 */
const encode = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, sign => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

/**
 * One byte for each letter, which holds for ASCII only. Text and key have both gone through
 * `encode`, so nothing else arrives here.
 */
const toBytes = (ascii: string) => Uint8Array.from(ascii, sign => sign.charCodeAt(0));

/** HMAC-SHA1 in base64. */
async function sign(text: string, key: string, sha1: Tools['sha1']): Promise<string> {
  const block = new Uint8Array(blockSize);
  const plain = toBytes(key);
  // A key longer than a block is replaced by its hash of 20 bytes. A shorter one is filled up with
  // the zeros that are there already.
  block.set(plain.length > blockSize ? new Uint8Array(await sha1(plain)) : plain);
  const hashed = async (mask: number, bytes: Uint8Array) =>
    new Uint8Array(await sha1(Uint8Array.from([...block.map(byte => byte ^ mask), ...bytes])));
  // The inner round, with 0x36, hashes the text; the outer one, with 0x5c, hashes that result.
  // Swapping the masks would give another signature.
  const result = await hashed(0x5c, await hashed(0x36, toBytes(text)));
  return btoa(String.fromCharCode(...result));
}

export async function signatureOf(
  url: string,
  fields: Readonly<Record<string, string>>,
  secrets: readonly [ofApp: string, ofToken: string],
  sha1: Tools['sha1'],
): Promise<string> {
  // The provider builds the same text to compare, so order and encoding must agree: sorting comes
  // after encoding. `b: '1', a: '2'` becomes `a=2&b=1`, and below `a%3D2%26b%3D1`.
  const sorted = Object.entries(fields)
    .map(([name, value]) => `${encode(name)}=${encode(value)}`)
    .sort()
    .join('&');
  return sign(`POST&${encode(url)}&${encode(sorted)}`, secrets.map(encode).join('&'), sha1);
}

/** Lets the member sign in on X's page; `callback` leads back into the app. */
export async function signInWithSecret({ key, secret }: Keys, callback: string, tools: Tools) {
  const post = async (path: string, more: Readonly<Record<string, string>>, tokenSecret = '') => {
    const url = `${host}/${path}`;
    // Built once for signature and header: another nonce or time in the header would not fit what
    // was signed.
    const fields = {
      oauth_consumer_key: key,
      oauth_nonce: tools.nonce(),
      oauth_signature_method: 'HMAC-SHA1',
      oauth_timestamp: String(Math.floor(Date.now() / 1000)),
      oauth_version: '1.0',
      ...more,
    };
    const signature = await signatureOf(url, fields, [secret, tokenSecret], tools.sha1);
    // The signature joins the fields only now, as it cannot be part of the text that it signs.
    const header = Object.entries({ ...fields, oauth_signature: signature })
      .map(([name, value]) => `${name}="${encode(value)}"`)
      .join(', ');
    const { data } = await tools.http.send({
      method: 'post',
      url,
      headers: { Authorization: `OAuth ${header}` },
    });
    // The answer is a query, not JSON: `oauth_token=asked&oauth_token_secret=s1`.
    return readQuery(String(data));
  };

  const asked = await post('request_token', { oauth_callback: callback });
  const token = asked.get('oauth_token');
  if (!token) throw new PlatformError('invalid_response', 'X gave no token');
  const returned = readQuery(
    queryOf(await tools.showPage(`${host}/authenticate?force_login=true&oauth_token=${encode(token)}`)),
  );
  const verifier = returned.get('oauth_verifier');
  // `denied` comes when the member refuses. Without a verifier there is nothing to trade, so both
  // end alike.
  if (returned.has('denied') || !verifier)
    throw new PlatformError('authentication_failed', 'The member backed out');
  // Any app or page can call this one by its scheme.
  if (returned.get('oauth_token') !== token)
    throw new PlatformError('state_mismatch', 'The answer belongs to another sign-in');
  // The passing token's secret is part of the key this time; the first request had none, and its
  // key ended with `&`.
  const given = await post(
    'access_token',
    { oauth_token: token, oauth_verifier: verifier },
    asked.get('oauth_token_secret'),
  );
  return { authToken: given.get('oauth_token'), authTokenSecret: given.get('oauth_token_secret') };
}
