const wordCount = 64;

/** The first 32 bits of the fractional parts of square and cube roots of the first primes. */
function fractions(root: number, count: number): number[] {
  const primes: number[] = [];
  for (let number = 2; primes.length < count; number++)
    if (primes.every(prime => number % prime !== 0)) primes.push(number);
  return primes.map(prime => ((prime ** (1 / root) % 1) * 2 ** 32) | 0);
}

const rotate = (word: number, bits: number) => (word >>> bits) | (word << (32 - bits));

function padded(bytes: Uint8Array): DataView {
  const result = new Uint8Array(Math.ceil((bytes.length + 9) / wordCount) * wordCount);
  result.set(bytes);
  result[bytes.length] = 0x80;
  const view = new DataView(result.buffer);
  view.setUint32(result.length - 8, Math.floor(bytes.length / 2 ** 29));
  view.setUint32(result.length - 4, bytes.length << 3);
  return view;
}

/** SHA-256. The phones' script engine has none of its own. */
export function sha256(bytes: Uint8Array): Uint8Array {
  const rounds = fractions(3, wordCount);
  const hash = fractions(2, 8);
  const view = padded(bytes);
  const words = new Int32Array(wordCount);
  for (let block = 0; block < view.byteLength; block += 64) {
    for (let at = 0; at < wordCount; at++) {
      if (at < 16) {
        words[at] = view.getInt32(block + at * 4);
        continue;
      }
      const [early, late] = [words[at - 15]!, words[at - 2]!];
      const small = rotate(early, 7) ^ rotate(early, 18) ^ (early >>> 3);
      const large = rotate(late, 17) ^ rotate(late, 19) ^ (late >>> 10);
      words[at] = words[at - 16]! + small + words[at - 7]! + large;
    }
    let [a, b, c, d, e, f, g, h] = hash as [number, number, number, number, number, number, number, number];
    for (let at = 0; at < wordCount; at++) {
      const mixed = rotate(e, 6) ^ rotate(e, 11) ^ rotate(e, 25);
      const first = (h + mixed + ((e & f) ^ (~e & g)) + rounds[at]! + words[at]!) | 0;
      const second = ((rotate(a, 2) ^ rotate(a, 13) ^ rotate(a, 22)) + ((a & b) ^ (a & c) ^ (b & c))) | 0;
      [a, b, c, d, e, f, g, h] = [(first + second) | 0, a, b, c, (d + first) | 0, e, f, g];
    }
    [a, b, c, d, e, f, g, h].forEach((word, at) => (hash[at] = (hash[at]! + word) | 0));
  }
  const result = new DataView(new ArrayBuffer(32));
  hash.forEach((word, at) => result.setInt32(at * 4, word));
  return new Uint8Array(result.buffer);
}
