/*
 * Finds out how large a picture is and whether it is a drawing, by reading the first bytes of a
 * download or a local file. `measure` is the way in for both image loaders and for callers
 * outside, and it keeps one promise for each address with its headers. The toolkit's loader then
 * answers in each system's form, while the Expo one scales the size down to a limit. Changing a
 * picture is only imitated: the result has a fixed size and content.
 */
import fs from 'node:fs';

import { type Scope, taken } from '../engine';
import { SharedObject, SharedRef } from '../expo';
import type { Inside, Native } from '../inside';

/**
 * The size given wherever it isn't read from the bytes: HEIC, WebP, and a JPEG without a size
 * block.
 */
const photo = { width: 900, height: 1200 };

interface Facts {
  width: number;
  height: number;
  isDrawing: boolean; // SVG
}

function factsOfDrawing(tag: string): Facts {
  // "0 0 24 24" gives 24 by 24 from the third and fourth numbers. Without a viewBox both are
  // undefined, and 100 is used.
  const box = (/viewBox="([^"]*)"/.exec(tag)?.[1] ?? '').split(/[\s,]+/).map(Number);
  // The space before the name keeps `stroke-width` from being taken for `width`. A length such as
  // "100%" doesn't match and becomes NaN, so the viewBox decides.
  const lengthOf = (name: string) => Number(new RegExp(`\\s${name}="([\\d.]+)(?:px)?"`).exec(tag)?.[1]);
  return {
    width: lengthOf('width') || box[2] || 100,
    height: lengthOf('height') || box[3] || 100,
    isDrawing: true,
  };
}

/** A JPEG consists of blocks that tell their length; one of them tells the size. The phone's own photos have none. */
function sizeOfJpeg(bytes: Buffer) {
  // The length counts its own two bytes but not the two of the marker: a block at 2 with length 16
  // is followed by one at 2 + 2 + 16 = 20. The limit of 9 keeps the reads below inside the buffer.
  for (let at = 2; at + 9 < bytes.length; at += 2 + bytes.readUInt16BE(at + 2)) {
    const kind = bytes[at + 1] ?? 0;
    // Height stands before width in this block, hence the offsets 5 and 7.
    if (kind >= 0xc0 && kind <= 0xc2)
      return { width: bytes.readUInt16BE(at + 7), height: bytes.readUInt16BE(at + 5) };
  }
  return photo;
}

function factsOf(bytes: Buffer): Facts {
  // PNG keeps its numbers with the high byte first, GIF below with the low byte first.
  if (bytes.toString('latin1', 1, 4) === 'PNG')
    return { width: bytes.readUInt32BE(16), height: bytes.readUInt32BE(20), isDrawing: false };
  if (bytes.toString('latin1', 0, 3) === 'GIF')
    return { width: bytes.readUInt16LE(6), height: bytes.readUInt16LE(8), isDrawing: false };
  if (bytes[0] === 0xff) return { ...sizeOfJpeg(bytes), isDrawing: false };
  // One character stands for one byte in latin1, and the `s` flag lets a dot match a length byte
  // that happens to be a line break.
  if (/^(....ftypheic|RIFF....WEBP)/s.test(bytes.toString('latin1', 0, 12)))
    return { ...photo, isDrawing: false };
  const [tag] = /<svg[^>]*>/.exec(bytes.toString('utf8')) ?? [];
  if (tag) return factsOfDrawing(tag);
  throw new Error('This is no picture');
}

/** Pictures on their way to the screen, and those that the app changes. */
export function pictures(
  inside: Inside,
  download: (url: string, headers: Record<string, string>) => Promise<Buffer>,
) {
  class Picture extends SharedObject {
    readonly width = photo.width;
    readonly height = photo.height;
    async saveAsync({ format = 'jpeg' }: { format?: string } = {}) {
      // A random name keeps one saved picture from overwriting another. The format changes the
      // ending, not the bytes.
      const file = `${inside.disk.cache}/changed-${crypto.randomUUID()}.${format}`;
      fs.writeFileSync(file, Buffer.from([0xff, 0xd8, 0xff, 0xd9]));
      return { uri: `file://${file}`, ...photo };
    }
  }
  class Context extends SharedObject {
    /**
     * The requested change is ignored here and in the next two; each returns the context so that
     * calls can be chained.
     */
    resize() {
      return this;
    }
    crop() {
      return this;
    }
    rotate() {
      return this;
    }
    async renderAsync() {
      return new Picture();
    }
  }
  class Loaded extends SharedRef {
    readonly scale = 1;
    constructor(
      readonly width: number,
      readonly height: number,
    ) {
      super();
    }
  }

  const read = async (uri: string, headers: Record<string, string>) =>
    factsOf(
      uri.startsWith('http')
        ? await download(uri, headers)
        : fs.readFileSync(decodeURIComponent(uri.replace('file://', ''))),
    );
  const kept = new Map<string, Promise<Facts>>();
  /** Sent are the headers that the app gives, and no others. What has been loaded is kept, failures are not. */
  function measure(uri: string, headers: Record<string, string> = {}): Promise<Facts> {
    // The headers belong to the key, so a picture refused without a token is asked for again once
    // the token is sent.
    const name = JSON.stringify([uri, headers]);
    const found = kept.get(name) ?? read(uri, headers);
    // The promise is kept before it settles, so views that ask at the same moment share one
    // download.
    kept.set(name, found);
    // Forgets a failure so that the next call tries again. The caller still gets the rejection
    // from `found` itself.
    found.catch(() => kept.delete(name));
    return found;
  }

  /** The toolkit's own loader knows no drawings: Android refuses them, iPhones call them empty. */
  async function ask(uri: string, headers?: Record<string, string>) {
    const { width, height, isDrawing } = await measure(uri, headers && taken(headers));
    if (!isDrawing) return { width, height };
    if (inside.system === 'android') throw new Error('Failed to get the size of the image');
    return { width: 0, height: 0 };
  }
  const loader = {
    getSize: async (uri: string) => {
      const { width, height } = await ask(uri);
      // iOS answers this call with a pair, Android with a record; `getSizeWithHeaders` gives a
      // record on both.
      return inside.system === 'ios' ? [width, height] : { width, height };
    },
    getSizeWithHeaders: ask,
    prefetchImage: async () => true,
    queryCache: async () => ({}),
  };
  const modules: Record<string, Native> = {
    ImageLoader: loader,
    RNSVGRenderableModule: {},
    RNSVGSvgViewModule: {},
  };
  const expo: Record<string, Native> = {
    ExpoImage: {
      Image: Loaded,
      loadAsync: async (given: Scope, options?: { maxWidth?: number }) => {
        const { uri, headers } = taken<{ uri: string; headers?: Record<string, string> }>(given);
        const { width, height } = await measure(uri, headers);
        // A picture of 900 by 1200 with a `maxWidth` of 300 has a share of 1/3 and becomes 300 by
        // 400. The cap of 1 means that a small picture is never enlarged.
        const share = Math.min(1, (options?.maxWidth ?? width) / width);
        return new Loaded(Math.round(width * share), Math.round(height * share));
      },
      prefetch: async () => true,
      clearMemoryCache: async () => true,
      clearDiskCache: async () => true,
    },
    ExpoImageManipulator: { Context, Image: Picture, manipulate: () => new Context() },
  };
  return { modules, expo, measure };
}
