/*
 * Draws filled shapes into a plain array of RGB bytes and packs the result as a PNG. The painters
 * work out, row by row, which columns they touch and hand them to `run`, which blends the colour
 * in and cuts off columns beyond the sides. Rows are the painters' own duty: each limits them to
 * the height before it calls `run`. Later calls cover earlier ones, so the order of calls is the
 * depth of the picture. `toPng` comes last and leaves the pixels as they are.
 */
import { crc32, deflate } from 'node:zlib';

/**
 * Parts go from 0 to 255 and may be fractions after `mix`; the byte array drops the fraction when
 * a pixel is written.
 */
export type Color = readonly [red: number, green: number, blue: number];
export type Point = readonly [x: number, y: number];
export type Canvas = { width: number; height: number; pixels: Uint8Array }; // three bytes a pixel

export const makeCanvas = (width: number, height: number): Canvas => ({
  width,
  height,
  pixels: new Uint8Array(width * height * 3),
});

/**
 * A share of 0 gives `a` and 1 gives `b`; the share isn't limited here, so callers keep it in that
 * range.
 */
export const mix = (a: Color, b: Color, share: number): Color => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

export const hex = (text: string): Color => {
  const value = Number.parseInt(text.replace('#', ''), 16);
  // '#e4503e' becomes [228, 80, 62]. Red isn't masked, so more than six digits would push it above
  // 255.
  return [value >> 16, (value >> 8) & 255, value & 255];
};

/** One run of a row; `cover` is how much of it the colour hides, from 0 to 1. */
function run({ width, pixels }: Canvas, y: number, from: number, to: number, color: Color, cover = 1): void {
  const [red, green, blue] = color;
  // Rows lie end to end in the array, so without these limits a run from -3 would colour the end
  // of the row above.
  const start = (y * width + Math.max(0, from)) * 3;
  const end = (y * width + Math.min(width, to)) * 3;
  if (cover >= 1) {
    for (let at = start; at < end; at += 3) {
      pixels[at] = red;
      pixels[at + 1] = green;
      pixels[at + 2] = blue;
    }
    return;
  }
  const rest = 1 - cover;
  for (let at = start; at < end; at += 3) {
    pixels[at] = (pixels[at] ?? 0) * rest + red * cover;
    pixels[at + 1] = (pixels[at + 1] ?? 0) * rest + green * cover;
    pixels[at + 2] = (pixels[at + 2] ?? 0) * rest + blue * cover;
  }
}

/** Bands of colour from top to bottom, each fading into the next. */
export function fade(canvas: Canvas, top: number, bottom: number, colors: readonly Color[]): void {
  const last = colors.length - 1;
  for (let y = Math.max(0, Math.floor(top)); y < Math.min(canvas.height, bottom); y++) {
    // With three colours from 0 to 100, row 75 has place 1.5: index 1, halfway between the second
    // and the third.
    const place = Math.min(last, Math.max(0, ((y - top) / (bottom - top)) * last));
    // Stops one before the end so that a next colour exists. With a single colour the index is -1
    // and nothing is painted.
    const index = Math.min(last - 1, Math.floor(place));
    const [a, b] = [colors[index], colors[index + 1]];
    if (a && b) run(canvas, y, 0, canvas.width, mix(a, b, place - index));
  }
}

/** Everything below a line that has one height for each column, soft at its edge. */
export function ground(canvas: Canvas, line: (x: number) => number, top: Color, bottom: Color): void {
  const { width, height } = canvas;
  // Worked out once for each column, because the loop below asks for the heights again in every
  // row.
  const heights = Float32Array.from({ length: width }, (_, x) => line(x));
  const highest = Math.max(0, Math.floor(heights.reduce((least, each) => Math.min(least, each), height)));
  for (let y = highest; y < height; y++) {
    const color = mix(top, bottom, (y - highest) / (height - highest));
    let from = 0;
    for (let x = 0; x <= width; x++) {
      // The part of this pixel below the line: a height of 10.3 gives 0.7 in row 10 and a full
      // pixel from row 11 on. The extra step at `width` gives 0, which ends the last open run.
      const cover = x < width ? y + 1 - (heights[x] ?? height) : 0;
      // Fully covered columns only lengthen the open run, which starts at `from` and is painted in
      // one go at the next column that isn't full.
      if (cover >= 1) continue;
      if (x > from) run(canvas, y, from, x, color);
      if (cover > 0) run(canvas, y, x, x + 1, color, cover);
      from = x + 1;
    }
  }
}

/** An ellipse; with `soft` it fades from its middle to its edge, as a glow does. */
export function oval(
  canvas: Canvas,
  [cx, cy]: Point,
  [rx, ry]: Point,
  color: Color,
  { cover = 1, soft = false } = {},
): void {
  // About one pixel, measured in the same unit as `distance`, where 1 is the outline.
  const edge = 1 / Math.min(rx, ry);
  for (let y = Math.max(0, Math.floor(cy - ry)); y < Math.min(canvas.height, cy + ry + 1); y++) {
    const dy = (y + 0.5 - cy) / ry;
    const half = rx * Math.sqrt(Math.max(0, 1 - dy * dy));
    const from = Math.floor(cx - half - 1);
    const to = Math.ceil(cx + half + 1);
    // The solid middle is painted as one run, with two pixels left at each end for the slower loop
    // that softens the outline.
    const inner = soft ? 0 : half - 2;
    if (inner > 0) run(canvas, y, Math.round(cx - inner), Math.round(cx + inner), color, cover);
    for (let x = Math.max(0, from); x < Math.min(canvas.width, to); x++) {
      // Already painted by the run above; with `cover` below 1 a second layer would make it
      // denser.
      if (inner > 0 && x >= Math.round(cx - inner) && x < Math.round(cx + inner)) continue;
      const dx = (x + 0.5 - cx) / rx;
      const distance = Math.sqrt(dx * dx + dy * dy);
      // A hard oval has share 0.5 on its outline and 1 from half a pixel inside. A soft one has 1
      // in the middle and 0.25 halfway out.
      const share = soft ? (1 - distance) ** 2 : Math.min(1, (1 - distance) / edge + 0.5);
      // The square would grow again outside the outline, so the distance has to be checked as
      // well.
      if (distance < 1 + edge && share > 0) run(canvas, y, x, x + 1, color, share * cover);
    }
  }
}

/**
 * Tied to the 0.7 in `shape`: four layers of it hide 1 - 0.3^4, about 0.99, of what lies below.
 */
const linesPerPixel = 4;

export function shape(canvas: Canvas, points: readonly Point[], color: Color, cover = 1): void {
  const ys = points.map(([, y]) => y);
  const top = Math.max(0, Math.floor(Math.min(...ys)));
  const bottom = Math.min(canvas.height, Math.ceil(Math.max(...ys)));
  for (let y = top; y < bottom; y++)
    for (let line = 0; line < linesPerPixel; line++) {
      const at = y + (line + 0.5) / linesPerPixel;
      const crossings = points
        .flatMap(([x1, y1], index) => {
          const [x2, y2] = points[(index + 1) % points.length] ?? [x1, y1];
          // An edge counts when just one of its ends is at or above the line. Level edges thus
          // drop out before the division by zero, and a corner shared by two edges isn't counted
          // twice.
          return y1 <= at === y2 <= at ? [] : [x1 + ((at - y1) / (y2 - y1)) * (x2 - x1)];
        })
        .sort((a, b) => a - b);
      for (let i = 0; i + 1 < crossings.length; i += 2) {
        // Sorted crossings go in pairs, into the shape and out of it. A part narrower than a pixel
        // is still painted one pixel wide, so thin tips stay visible.
        const [from = 0, to = 0] = crossings.slice(i, i + 2);
        // Laying quarter lines over each other hides 1 - (1 - share)^4 of what lies below.
        run(canvas, y, Math.round(from), Math.max(Math.round(from) + 1, Math.round(to)), color, 0.7 * cover);
      }
    }
}

/**
 * Length, type, data and checksum; the checksum covers type and data but not the length.
 */
function chunk(type: string, data: Uint8Array): Buffer {
  const whole = Buffer.alloc(data.length + 12);
  whole.writeUInt32BE(data.length, 0);
  whole.write(type, 4, 'latin1');
  whole.set(data, 8);
  whole.writeUInt32BE(crc32(whole.subarray(4, data.length + 8)), data.length + 8);
  return whole;
}

export function toPng({ width, height, pixels }: Canvas): Promise<Buffer> {
  const row = width * 3;
  const lines = new Uint8Array((row + 1) * height);
  for (let y = 0; y < height; y++) {
    const to = y * (row + 1);
    const from = y * row;
    lines[to] = y === 0 ? 0 : 2; // 2: the difference to the line above
    // The first row has none above it and is stored as it is. In the others a negative difference
    // wraps, 10 - 20 becoming 246, and wraps back when a reader adds it.
    if (y === 0) lines.set(pixels.subarray(0, row), 1);
    else
      for (let x = 0; x < row; x++)
        lines[to + 1 + x] = (pixels[from + x] ?? 0) - (pixels[from + x - row] ?? 0);
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  // Eight bits a part, colour without transparency, rows in plain order.
  head.set([8, 2, 0, 0, 0], 8);
  return new Promise((resolve, reject) => {
    deflate(lines, { level: 3 }, (error, data) => {
      if (error) reject(error);
      else {
        const mark = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
        resolve(
          Buffer.concat([mark, chunk('IHDR', head), chunk('IDAT', data), chunk('IEND', Buffer.alloc(0))]),
        );
      }
    });
  });
}
