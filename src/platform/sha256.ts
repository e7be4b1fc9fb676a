/**
 * Computes a SHA-256 digest in 32-bit integer arithmetic. padded fills the input up to whole
 * blocks of 64 bytes; sha256 then takes them in order, since each block's 64 rounds start from the
 * hash that the one before left. The constant below serves both as the number of rounds and, in
 * padded, as the bytes of a block.
 */
const wordCount = 64;

// Both are the first 32 bits after the point: of the cube roots of the first 64 primes, and of the square roots of 8.
// prettier-ignore
const rounds = new Int32Array([
  0x428a2f98, 0x71374491, 0xb5c0fbcf, 0xe9b5dba5, 0x3956c25b, 0x59f111f1, 0x923f82a4, 0xab1c5ed5,
  0xd807aa98, 0x12835b01, 0x243185be, 0x550c7dc3, 0x72be5d74, 0x80deb1fe, 0x9bdc06a7, 0xc19bf174,
  0xe49b69c1, 0xefbe4786, 0x0fc19dc6, 0x240ca1cc, 0x2de92c6f, 0x4a7484aa, 0x5cb0a9dc, 0x76f988da,
  0x983e5152, 0xa831c66d, 0xb00327c8, 0xbf597fc7, 0xc6e00bf3, 0xd5a79147, 0x06ca6351, 0x14292967,
  0x27b70a85, 0x2e1b2138, 0x4d2c6dfc, 0x53380d13, 0x650a7354, 0x766a0abb, 0x81c2c92e, 0x92722c85,
  0xa2bfe8a1, 0xa81a664b, 0xc24b8b70, 0xc76c51a3, 0xd192e819, 0xd6990624, 0xf40e3585, 0x106aa070,
  0x19a4c116, 0x1e376c08, 0x2748774c, 0x34b0bcb5, 0x391c0cb3, 0x4ed8aa4a, 0x5b9cca4f, 0x682e6ff3,
  0x748f82ee, 0x78a5636f, 0x84c87814, 0x8cc70208, 0x90befffa, 0xa4506ceb, 0xbef9a3f7, 0xc67178f2,
]);
const start = [
  0x6a09e667, 0xbb67ae85, 0x3c6ef372, 0xa54ff53a, 0x510e527f, 0x9b05688c, 0x1f83d9ab, 0x5be0cd19,
] as const;

/**
 * The unsigned shift brings in zeros on the left, which the wrapped bits then fill; a signed one
 * would spread the top bit.
 */
const rotate = (word: number, bits: number) => (word >>> bits) | (word << (32 - bits));

function padded(bytes: Uint8Array): DataView {
  // The 9 are the 0x80 mark and 8 bytes for the length: 55 bytes still fit one block, 56 need two.
  const result = new Uint8Array(Math.ceil((bytes.length + 9) / wordCount) * wordCount);
  result.set(bytes);
  result[bytes.length] = 0x80;
  const view = new DataView(result.buffer);
  // The length is written in bits, as two big-endian words. Dividing by 2 ** 29 gives the upper
  // one, exactly the bits that the shift by 3 below loses.
  view.setUint32(result.length - 8, Math.floor(bytes.length / 2 ** 29));
  view.setUint32(result.length - 4, bytes.length << 3);
  return view;
}

/** SHA-256. The phones' script engine has none of its own. */
export function sha256(bytes: Uint8Array): Uint8Array {
  // A copy, as the rounds below write into it and the next call needs the start values untouched.
  const hash: number[] = [...start];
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
      // The sum may pass 32 bits; storing it in the Int32Array cuts it back, as the algorithm's
      // addition modulo 2 ** 32 asks.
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
  // DataView writes big-endian unless told otherwise, which is the byte order of the digest.
  hash.forEach((word, at) => result.setInt32(at * 4, word));
  return new Uint8Array(result.buffer);
}
