import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

const keySize = 256; // bytes of a 2048-bit modulus

/** Marks the digest as one of SHA-256 inside a signature. */
const digestMark = '3031300d060960864801650304020105000420';

const fromBase64 = (text: string) => Uint8Array.from(atob(text), letter => letter.charCodeAt(0));
const toNumber = (bytes: Uint8Array) => BigInt(`0x${bytesToHex(bytes)}`);

function readModulus(pem: string): bigint {
  const key = fromBase64(pem.replace(/-----[^-]+-----|\s/g, ''));
  // The record ends with the modulus and, in five bytes, the exponent that every such key uses.
  const end = key.length - 5;
  if (key.length !== 294 || bytesToHex(key.subarray(end)) !== '0203010001')
    throw new Error('Unknown kind of key.');
  return toNumber(key.subarray(end - keySize, end));
}

function raise(base: bigint, modulus: bigint): bigint {
  let result = base;
  for (let squarings = 0; squarings < 16; squarings++) result = (result * result) % modulus;
  return (result * base) % modulus; // 65,537 is 2 to the 16th and one
}

/** Whether the text was signed with the private half of the key: RSA 2048 over SHA-256, in base64. */
export function isSignedBy(text: string, signature: string, publicKey: string | undefined): boolean {
  try {
    const signed = fromBase64(signature);
    if (!publicKey || signed.length !== keySize) return false;
    const content = digestMark + bytesToHex(sha256(utf8ToBytes(text)));
    const expected = `0001${'ff'.repeat(keySize - 3 - content.length / 2)}00${content}`;
    return raise(toNumber(signed), readModulus(publicKey)) === BigInt(`0x${expected}`);
  } catch {
    return false;
  }
}
