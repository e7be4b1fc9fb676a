/*
 * Checks signature verification against signatures from Node's own crypto, including a missing key
 * and malformed base64.
 */
import { generateKeyPairSync, sign } from 'node:crypto';

import { isSignedBy } from './signature';

const { privateKey, publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
const pem = publicKey.export({ type: 'spki', format: 'pem' }) as string;
const signed = (text: string) => sign('sha256', Buffer.from(text), privateKey).toString('base64');

test('a signature proves its very text', () => {
  // Empty, 55 bytes and long with multi-byte letters: 55 is the most that fits one SHA-256 block,
  // and the added blank needs a second.
  for (const text of ['', 'a'.repeat(55), 'é – long '.repeat(400)]) {
    expect(isSignedBy(text, signed(text), pem)).toBe(true);
    expect(isSignedBy(`${text} `, signed(text), pem)).toBe(false);
  }
  expect(isSignedBy('text', signed('text'), undefined)).toBe(false);
  expect(isSignedBy('text', 'no base64!', pem)).toBe(false);
});
