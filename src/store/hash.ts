/**
 * Turns a value into a short hexadecimal fingerprint, so that a change shows by comparing two
 * strings. Strings are hashed as they are, other values as their JSON text, so the order of keys
 * counts.
 */
const seed = 0xabcd;
const [p1, p2, p3, p4, p5] = [2654435761, 2246822519, 3266489917, 668265263, 374761393] as const;

const rotate = (value: number, bits: number) => (value << bits) | (value >>> (32 - bits));

/** xxHash32 over the UTF-8 bytes. */
function xxHash32(text: string): number {
  const bytes = new TextEncoder().encode(text);
  // `Int32Array` needs a multiple of four bytes: of 10 bytes, `10 & ~3` keeps 8, two words, and
  // the last loop takes the other two. `slice` copies, so the buffer holds just these bytes.
  const words = new Int32Array(bytes.slice(0, bytes.length & ~3).buffer); // phones and computers: lowest byte first
  const round = (sum: number, at: number) => {
    // `Math.imul` and `| 0` keep to 32 bits; an ordinary product could lose its low bits.
    const turned = (sum + Math.imul(words[at]!, p2)) | 0;
    return Math.imul((turned << 13) | (turned >>> 19), p1);
  };
  let at = 0;
  let hash: number;
  if (bytes.length >= 16) {
    let a = (seed + p1 + p2) | 0;
    let b = (seed + p2) | 0;
    let c = seed;
    let d = (seed - p1) | 0;
    for (; at <= bytes.length - 16; at += 16) {
      const word = at / 4;
      a = round(a, word);
      b = round(b, word + 1);
      c = round(c, word + 2);
      d = round(d, word + 3);
    }
    hash = rotate(a, 1) + rotate(b, 7) + rotate(c, 12) + rotate(d, 18);
  } else {
    hash = seed + p5;
  }
  hash = (hash + bytes.length) | 0;
  for (; at <= bytes.length - 4; at += 4)
    hash = Math.imul(rotate((hash + Math.imul(words[at / 4]!, p3)) | 0, 17), p4);
  for (; at < bytes.length; at++) hash = Math.imul(rotate((hash + Math.imul(bytes[at]!, p5)) | 0, 11), p1);
  hash = Math.imul(hash ^ (hash >>> 15), p2);
  hash = Math.imul(hash ^ (hash >>> 13), p3);
  // Makes the result unsigned, so the hexadecimal text never has a minus sign.
  return (hash ^ (hash >>> 16)) >>> 0;
}

export const hashFunction = (value: unknown): string =>
  xxHash32(typeof value === 'string' ? value : (JSON.stringify(value) ?? '')).toString(16);

/** Renews the `hash` by which screens notice that the record has changed. */
export function transformState<R extends { hash?: string }>(record: R): R & { hash: string } {
  // Without this the new hash would depend on the old one, and an unchanged record would seem
  // changed.
  const { hash: _old, ...rest } = record;
  return { ...(rest as R), hash: hashFunction(rest) };
}
