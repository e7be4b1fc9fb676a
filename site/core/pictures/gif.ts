import { pick, randomOf } from '../random';
import { type Canvas, hex, oval, shape } from './canvas';
import { paintLandscape } from './landscape';

const frames = 6;
const steps = 5; // shades of each colour part
const colorBits = 7;
const clear = 1 << colorBits;
const codeBits = colorBits + 1;

/** Codes of one width: the table is cleared before a reader would widen them, so nothing is packed. */
function pack({ pixels, width, height }: Canvas): Buffer {
  const codes: number[] = [];
  for (let pixel = 0; pixel < width * height; pixel++) {
    if (pixel % (clear - 2) === 0) codes.push(clear);
    const part = (offset: number) => Math.round(((pixels[pixel * 3 + offset] ?? 0) / 255) * (steps - 1));
    codes.push((part(0) * steps + part(1)) * steps + part(2));
  }
  codes.push(clear + 1);
  const bytes = Buffer.alloc(Math.ceil((codes.length * codeBits) / 8));
  codes.forEach((code, index) => {
    const at = index * codeBits;
    const spread = code << (at % 8);
    bytes[at >> 3] = (bytes[at >> 3] ?? 0) | (spread & 255);
    if (spread > 255) bytes[(at >> 3) + 1] = (bytes[(at >> 3) + 1] ?? 0) | (spread >> 8);
  });
  const blocks: Buffer[] = [];
  for (let at = 0; at < bytes.length; at += 255) {
    const block = bytes.subarray(at, at + 255);
    blocks.push(Buffer.from([block.length]), block);
  }
  return Buffer.concat([...blocks, Buffer.from([0])]);
}

/** A balloon that bobs over the harbour. */
export function paintFrame(name: string, frame: number, width = 240, height = 180): Canvas {
  const canvas = paintLandscape(`gif ${name}`, width, height);
  const color = pick(randomOf(name), ['#e4503e', '#f3b13c', '#7a5bc0', '#2f9c8f'].map(hex));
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
  const size = Buffer.from([width & 255, width >> 8, height & 255, height >> 8]);
  const palette = Buffer.alloc((1 << colorBits) * 3);
  for (let color = 0; color < steps ** 3; color++)
    palette.set(
      [Math.floor(color / steps ** 2), Math.floor(color / steps) % steps, color % steps].map(
        part => (part * 255) / (steps - 1),
      ),
      color * 3,
    );
  const repeat = Buffer.from('\x21\xff\x0bNETSCAPE2.0\x03\x01\x00\x00\x00', 'latin1');
  const drawn = pictures.map(picture =>
    Buffer.concat([
      Buffer.from([0x21, 0xf9, 4, 0, 12, 0, 0, 0, 0x2c, 0, 0, 0, 0]),
      size,
      Buffer.from([0, colorBits]),
      pack(picture),
    ]),
  );
  const head = [Buffer.from('GIF89a'), size, Buffer.from([0x80 | (colorBits - 1), 0, 0]), palette, repeat];
  return Buffer.concat([...head, ...drawn, Buffer.from([0x3b])]);
}
