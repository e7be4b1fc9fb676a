import type { Canvas } from './canvas';

// Photos weigh what they do on a real site. One table of codes and one of steps serve brightness and colour alike.

const side = 8;
const places = Array.from({ length: side * side }, (_, at) => ({
  at,
  x: at % side,
  y: Math.floor(at / side),
}));

/** Diagonal by diagonal, up and down in turn. */
const order = places
  .toSorted((one, other) => {
    const [a, b] = [one.x + one.y, other.x + other.y];
    return a - b || (a % 2 ? one.y - other.y : one.x - other.x);
  })
  .map(({ at }) => at);

/** Fine detail is kept more roughly than what is large. */
const steps = places.map(({ x, y }) => 3 + 3 * (x + y));

const waves = Float64Array.from(
  places,
  ({ x, y }) => Math.cos(((2 * x + 1) * y * Math.PI) / 16) * (y === 0 ? Math.SQRT1_2 : 1) * 0.5,
);

/** Sums each row of eight with each wave; the result lies on its side. */
function sumUp(from: Float64Array, to: Float64Array): void {
  for (let row = 0; row < 64; row += side)
    for (let wave = 0; wave < side; wave++) {
      const at = wave * side;
      let sum = 0;
      for (let x = 0; x < side; x++) sum += from[row + x]! * waves[at + x]!;
      to[at + row / side] = sum;
    }
}

const block = new Float64Array(side * side); // one at a time
const turned = new Float64Array(side * side);
const values = new Int32Array(side * side);

interface Codes {
  counts: readonly number[]; // codes of 1, 2, … 16 bits
  symbols: readonly number[];
}

const levelCodes: Codes = {
  counts: [0, 1, 5, 1, 1, 1, 1, 1, 1, 0, 0, 0, 0, 0, 0, 0],
  symbols: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
};

/** A symbol tells how many zeros come before a value, and how many bits the value has. The usual ones are short. */
const usual = [
  0x01, 0x02, 0x03, 0x00, 0x04, 0x11, 0x05, 0x12, 0x21, 0x31, 0x41, 0x06, 0x13, 0x51, 0x61, 0x07, 0x22, 0x71,
  0x14, 0x32, 0x81, 0x91, 0xa1, 0x08, 0x23, 0x42, 0xb1, 0xc1, 0x15, 0x52, 0xd1, 0xf0, 0x24, 0x33, 0x62, 0x72,
  0x82,
];
const others = Array.from({ length: 256 }, (_, symbol) => symbol).filter(
  symbol => (symbol & 15) > 0 && (symbol & 15) < 11 && !usual.includes(symbol),
);
const detailCodes: Codes = {
  counts: [0, 2, 1, 3, 3, 2, 4, 3, 5, 5, 4, 4, 0, 0, 1, others.length],
  symbols: [...usual, ...others],
};

function codeBook({ counts, symbols }: Codes): Map<number, readonly [code: number, length: number]> {
  const book = new Map<number, readonly [number, number]>();
  let code = 0;
  let next = 0;
  counts.forEach((count, index) => {
    for (let each = 0; each < count; each++) book.set(symbols[next++] ?? 0, [code++, index + 1]);
    code <<= 1;
  });
  return book;
}

const levelBook = codeBook(levelCodes);
const detailBook = codeBook(detailCodes);

class Bits {
  readonly bytes: number[] = [];
  private waiting = 0;
  private count = 0;

  put(value: number, length: number): void {
    this.waiting = (this.waiting << length) | value;
    this.count += length;
    while (this.count >= 8) {
      this.count -= 8;
      const byte = (this.waiting >> this.count) & 255;
      this.bytes.push(byte);
      if (byte === 0xff) this.bytes.push(0); // else a reader would see a mark
    }
    this.waiting &= 255; // fewer than eight bits are left
  }

  code(book: typeof levelBook, symbol: number): void {
    this.put(...(book.get(symbol) ?? [0, 0]));
  }

  number(value: number, length: number): void {
    this.put(value < 0 ? value + 2 ** length - 1 : value, length);
  }
}

const lengthOf = (value: number) => 32 - Math.clz32(Math.abs(value));

/** Writes the block and gives its level, from which the next one of its kind counts. */
function writeBlock(bits: Bits, lastLevel: number): number {
  sumUp(block, turned);
  sumUp(turned, block);
  let end = 0;
  for (let at = 0; at < values.length; at++) {
    const place = order[at]!;
    const value = Math.round(block[place]! / steps[place]!);
    values[at] = value;
    if (value !== 0) end = at;
  }
  const change = values[0]! - lastLevel;
  bits.code(levelBook, lengthOf(change));
  bits.number(change, lengthOf(change));
  let zeros = 0;
  for (let at = 1; at <= end; at++) {
    const value = values[at]!;
    if (value === 0) {
      zeros += 1;
      continue;
    }
    for (; zeros > 15; zeros -= 16) bits.code(detailBook, 0xf0);
    bits.code(detailBook, (zeros << 4) | lengthOf(value));
    bits.number(value, lengthOf(value));
    zeros = 0;
  }
  if (end < values.length - 1) bits.code(detailBook, 0);
  return values[0]!;
}

/** Shares of red, green and blue in brightness and in the two colour differences. */
const kinds = [
  [0.299, 0.587, 0.114, -128],
  [-0.1687, -0.3313, 0.5, 0],
  [0.5, -0.4187, -0.0813, 0],
] as const;

/** Takes one block of a kind; colours come from every second pixel only. */
function readBlock({ width, height, pixels }: Canvas, kind: number, left: number, top: number): void {
  const [red, green, blue, shift] = kinds[kind] ?? kinds[0];
  const stride = kind === 0 ? 1 : 2;
  for (let y = 0; y < side; y++) {
    const row = Math.min(height - 1, top + y * stride) * width;
    for (let x = 0; x < side; x++) {
      const at = (row + Math.min(width - 1, left + x * stride)) * 3;
      block[y * side + x] = pixels[at]! * red + pixels[at + 1]! * green + pixels[at + 2]! * blue + shift;
    }
  }
}

const part = (mark: number, bytes: readonly number[]) => {
  const length = bytes.length + 2;
  return [0xff, mark, length >> 8, length & 255, ...bytes];
};

export function toJpeg(canvas: Canvas): Buffer {
  const { width, height } = canvas;
  const bits = new Bits();
  const levels = [0, 0, 0];
  const write = (kind: number, left: number, top: number) => {
    readBlock(canvas, kind, left, top);
    levels[kind] = writeBlock(bits, levels[kind] ?? 0);
  };
  for (let top = 0; top < height; top += 2 * side)
    for (let left = 0; left < width; left += 2 * side) {
      for (const [x, y] of [
        [0, 0],
        [side, 0],
        [0, side],
        [side, side],
      ] as const)
        write(0, left + x, top + y);
      write(1, left, top);
      write(2, left, top);
    }
  bits.put(127, 7); // fills the last byte
  const colors = [1, 0x22, 0, 2, 0x11, 0, 3, 0x11, 0]; // each with its share of the places and its table
  const head = [
    ...part(0xe0, [0x4a, 0x46, 0x49, 0x46, 0, 1, 1, 0, 0, 1, 0, 1, 0, 0]),
    ...part(0xdb, [0, ...order.map(at => steps[at] ?? 1)]),
    ...part(0xc0, [8, height >> 8, height & 255, width >> 8, width & 255, 3, ...colors]),
    ...part(0xc4, [0x00, ...levelCodes.counts, ...levelCodes.symbols]),
    ...part(0xc4, [0x10, ...detailCodes.counts, ...detailCodes.symbols]),
    ...part(0xda, [3, 1, 0, 2, 0, 3, 0, 0, 63, 0]),
  ];
  const [start, end] = [
    [0xff, 0xd8],
    [0xff, 0xd9],
  ];
  return Buffer.concat([start, head, bits.bytes, end].map(bytes => Buffer.from(bytes)));
}
