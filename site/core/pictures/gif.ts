/*
 * Paints a short loop of a balloon over a landscape and packs it as a GIF. `makeGif` has the
 * frames painted before anything is packed, because `choosePalette` counts colours over all of
 * them and one shared table serves the whole animation. Colours are cut to five bits a part first,
 * which keeps the number of different ones to be matched small. `pack` must use the same cut,
 * since its lookups go by those numbers.
 */
import { pick, randomOf } from '../random';
import { type Canvas, hex, oval, shape } from './canvas';
import { paintLandscape } from './landscape';

const frames = 6;
const colorBits = 7;
const clear = 1 << colorBits;
/**
 * The 128 colours take codes 0 to 127, "clear" is 128 and "end" is 129, so one bit more than for
 * the colours is needed.
 */
const codeBits = colorBits + 1;

/** Five bits of each colour part, as one number. */
const rough = (pixels: Uint8Array, at: number) =>
  (((pixels[at] ?? 0) >> 3) << 10) | (((pixels[at + 1] ?? 0) >> 3) << 5) | ((pixels[at + 2] ?? 0) >> 3);
const parts = (color: number) => [color >> 10, (color >> 5) & 31, color & 31] as const;

/** The colours that the frames use most, and for each other one the nearest of them. */
function choosePalette(pictures: readonly Canvas[]) {
  const counts = new Map<number, number>();
  for (const { pixels } of pictures)
    for (let at = 0; at < pixels.length; at += 3) {
      const color = rough(pixels, at);
      counts.set(color, (counts.get(color) ?? 0) + 1);
    }
  const palette = [...counts]
    .sort(([, a], [, b]) => b - a)
    .slice(0, clear)
    .map(([color]) => color);
  const nearest = new Map<number, number>();
  for (const color of counts.keys()) {
    const [red, green, blue] = parts(color);
    // Squared distance in the five-bit parts; a colour that is in the palette has distance 0 and
    // finds itself.
    const distances = palette.map(other => {
      const [r, g, b] = parts(other);
      return (r - red) ** 2 + (g - green) ** 2 + (b - blue) ** 2;
    });
    nearest.set(color, distances.indexOf(Math.min(...distances)));
  }
  return { palette, nearest };
}

/** Codes of one width: the table is cleared before a reader would widen them, so nothing is packed. */
function pack({ pixels }: Canvas, nearest: ReadonlyMap<number, number>): Buffer {
  const codes: number[] = [];
  for (let at = 0; at < pixels.length; at += 3) {
    // A reader adds a table entry for each code after the first. After 126 pixels its next free
    // entry has moved from 130 to 255, just short of 256, where it would expect nine-bit codes.
    if ((at / 3) % (clear - 2) === 0) codes.push(clear);
    codes.push(nearest.get(rough(pixels, at)) ?? 0);
  }
  codes.push(clear + 1);
  const bytes = Buffer.alloc(Math.ceil((codes.length * codeBits) / 8));
  codes.forEach((code, index) => {
    const at = index * codeBits;
    // Low bits come first. With codes of eight bits each one fills exactly one byte, and the spill
    // into the next byte matters only for other widths.
    const spread = code << (at % 8);
    bytes[at >> 3] = (bytes[at >> 3] ?? 0) | (spread & 255);
    if (spread > 255) bytes[(at >> 3) + 1] = (bytes[(at >> 3) + 1] ?? 0) | (spread >> 8);
  });
  const blocks: Buffer[] = [];
  // The format wants blocks of at most 255 bytes, each after its length; a length of 0 ends the
  // list.
  for (let at = 0; at < bytes.length; at += 255) {
    const block = bytes.subarray(at, at + 255);
    blocks.push(Buffer.from([block.length]), block);
  }
  return Buffer.concat([...blocks, Buffer.from([0])]);
}

/** A balloon that bobs over the harbour. */
export function paintFrame(name: string, frame: number, width = 240, height = 180): Canvas {
  // The name alone decides the view, without the frame number, so the background stands still
  // while the balloon moves.
  const canvas = paintLandscape(`gif ${name}`, width, height);
  const color = pick(randomOf(name), ['#e4503e', '#f3b13c', '#7a5bc0', '#2f9c8f'].map(hex));
  // One full sine wave over the frames: frame 6 would equal frame 0, so the loop closes without a
  // jump.
  const y = height * (0.42 + 0.14 * Math.sin((frame / frames) * Math.PI * 2));
  const [x, size] = [width / 2, height * 0.2];
  oval(canvas, [x, y], [size, size * 1.12], color);
  oval(canvas, [x - size * 0.35, y - size * 0.4], [size * 0.25, size * 0.3], [255, 255, 255], { cover: 0.5 });
  const knot = y + size * 1.1;
  shape(
    canvas,
    [
      [x, knot - 3],
      [x - 5, knot + 6],
      [x + 5, knot + 6],
    ],
    color,
  );
  return canvas;
}

export function makeGif(name: string): Buffer {
  const pictures = Array.from({ length: frames }, (_, frame) => paintFrame(name, frame));
  const { width = 0, height = 0 } = pictures[0] ?? {};
  // Two bytes for each measure, the low one first.
  const size = Buffer.from([width & 255, width >> 8, height & 255, height >> 8]);
  const { palette, nearest } = choosePalette(pictures);
  const colors = Buffer.alloc(clear * 3);
  // Each part goes back to the middle of its step, so 31 becomes 252. Places left over when there
  // are fewer colours stay black, as the table has a fixed length.
  palette.forEach((color, index) =>
    colors.set(
      parts(color).map(part => part * 8 + 4),
      index * 3,
    ),
  );
  // The zero count of repeats means that the animation runs forever.
  const repeat = Buffer.from('\x21\xff\x0bNETSCAPE2.0\x03\x01\x00\x00\x00', 'latin1');
  const drawn = pictures.map(picture =>
    Buffer.concat([
      Buffer.from([0x21, 0xf9, 4, 0, 12, 0, 0, 0, 0x2c, 0, 0, 0, 0]),
      size,
      Buffer.from([0, colorBits]),
      pack(picture, nearest),
    ]),
  );
  const head = [Buffer.from('GIF89a'), size, Buffer.from([0x80 | (colorBits - 1), 0, 0]), colors, repeat];
  return Buffer.concat([...head, ...drawn, Buffer.from([0x3b])]);
}
