/*
 * Answers requests for pictures, clips, sounds and papers under the uploads path. Most handlers
 * take the file name apart, refuse what doesn't fit with a 404 page, and draw or read the bytes
 * that the name asks for. Costly drawings go through keep, which holds them in memory for the life
 * of the process. The routes are made from one table of kinds, each open once to anyone and once
 * to members only, while files that members sent are looked up by id.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { html } from '../../core/manners';
import { writePaper } from '../../core/papers';
import { type Canvas, makeCanvas, toPng } from '../../core/pictures/canvas';
import { makeGif, paintFrame } from '../../core/pictures/gif';
import { toJpeg } from '../../core/pictures/jpeg';
import { paintLandscape } from '../../core/pictures/landscape';
import { paintMedal } from '../../core/pictures/medal';
import { paintPortrait } from '../../core/pictures/portrait';
import { textOf } from '../../core/texts';
import type { Answer, Ask, Feature } from '../../core/types';
import { icons } from './icons';

/**
 * 31536000 seconds are 365 days, and immutable tells browsers not to ask again even on a reload.
 * What an address answers should therefore not change.
 */
const year = 'public, max-age=31536000, immutable';

/**
 * Extra headers are spread last, so a caller can add to the two defaults or replace them.
 */
const file = (type: string, bytes: Uint8Array, headers = {}): Answer => ({
  headers: { 'content-type': type, 'cache-control': year, ...headers },
  body: bytes,
});

const missing = () => html('<!doctype html><title>Not found</title><h1>Not found</h1>', 404);

/** Drawn when asked for the first time, then kept: they are the same on every site. */
const drawn = new Map<string, Promise<Buffer>>();
/**
 * Stores the promise and not the finished bytes, so a second request that comes while the first is
 * still drawing waits for the same work. The name must tell apart all that looks different, hence
 * the kind in front and the size within it.
 */
const keep = (name: string, draw: () => Promise<Buffer>): Promise<Buffer> => {
  const ready = drawn.get(name) ?? draw();
  drawn.set(name, ready);
  return ready;
};

/**
 * A limit on width times height: 3000x2000 is exactly allowed, 3001x2000 is not.
 */
const mostPixels = 6_000_000;

type Paint = (name: string, width: number, height: number) => Canvas;

/** NAME-WxH.jpg: the name decides what is seen, the rest its size. */
const painted =
  (kind: string, paint: Paint) =>
  async ({ params }: Ask): Promise<Answer> => {
    // The name takes as much as it can, so only the last size counts: pier-20x20-300x200.jpg is
    // the picture pier-20x20 at 300 by 200. A file that doesn't fit leaves the name undefined and
    // is refused below.
    const [, name, width = '0', height = '0'] = /^(.+)-(\d+)x(\d+)\.jpg$/.exec(params.file ?? '') ?? [];
    const [w, h] = [Number(width), Number(height)];
    if (name === undefined || w * h === 0 || w * h > mostPixels) return missing();
    return file('image/jpeg', await keep(`${kind}/${params.file}`, async () => toJpeg(paint(name, w, h))));
  };

const clipTypes: Record<string, string> = { mp4: 'video/mp4', mov: 'video/quicktime', webm: 'video/webm' };
/**
 * Reads from disk at each call and blocks meanwhile; assets are not held by keep.
 */
const asset = (name: string) => readFileSync(join(__dirname, '..', '..', 'assets', name));

function clip({ params }: Ask): Answer {
  // Only two names and three endings pass, so no other part of the request reaches the file path.
  // There is one webm, waves, which answers for voyage too; mov gets the bytes of the mp4 under
  // its own type.
  const [, name, extension = ''] = /^(waves|voyage)\.(mp4|mov|webm)$/.exec(params.file ?? '') ?? [];
  const type = clipTypes[extension];
  if (!name || !type) return missing();
  return file(
    type,
    asset(`${extension === 'webm' ? 'waves' : name}.${extension === 'webm' ? 'webm' : 'mp4'}`),
  );
}

function paper({ params }: Ask): Answer {
  const [, title = '', extension = ''] = /^(.+)\.(\w+)$/.exec(params.file ?? '') ?? [];
  if (!title) return missing();
  // The line number is part of the text handed to textOf, which gives each of the twelve lines an
  // input of its own while the same title always asks for the same paper.
  const lines = Array.from({ length: 12 }, (_, line) => textOf(`${title} ${line}`, 8));
  const { type, bytes } = writePaper(title, extension, lines);
  // The filename* form carries percent-encoded UTF-8, so titles in Arabic or with quotes survive
  // in a header. Inline lets the browser show the paper instead of saving it.
  const name = `filename*=UTF-8''${encodeURIComponent(`${title}.${extension}`)}`;
  return file(type, bytes, { 'content-disposition': `inline; ${name}` });
}

async function gif({ params }: Ask): Promise<Answer> {
  // One name has three forms: the moving gif, a still of its first frame as png, and an mp4, which
  // is the same clip whatever the name.
  const [, name = '', form] = /^(.+)(\.gif|\.mp4|-still\.png)$/.exec(params.file ?? '') ?? [];
  if (form === '.mp4') return file('video/mp4', asset('waves.mp4'));
  if (form === '.gif') return file('image/gif', await keep(`gif/${name}`, async () => makeGif(name)));
  if (form) return file('image/png', await keep(`still/${name}`, () => toPng(paintFrame(name, 0))));
  return missing();
}

const late = 3000; // ms

/**
 * Serves pictures that are hard on a page: one far wider than high, one whose bytes are no image
 * despite the type, and one that comes only after three seconds. Any other name is a 404.
 */
async function bad({ params }: Ask): Promise<Answer> {
  if (params.file === 'wide.png')
    return file('image/png', await keep('wide', () => toPng(paintLandscape('wide', 6000, 400))));
  if (params.file === 'broken.png') return file('image/png', Buffer.from('This is no picture.'));
  if (params.file !== 'slow.png') return missing();
  await new Promise(resolve => {
    setTimeout(resolve, late);
  });
  return file('image/png', await toPng(makeCanvas(400, 300)));
}

/** Pictures, clips and documents. All are made by this project, most of them by code when they are asked for. */
export const feature: Feature = {
  name: 'files',
  firstIds: {},
  routes(on) {
    const kinds: Record<string, (ask: Ask) => Answer | Promise<Answer>> = {
      photo: painted('photo', paintLandscape),
      cover: painted('cover', (name, width, height) => paintLandscape(`cover ${name}`, width, height)),
      avatar: painted('avatar', paintPortrait),
      badge: painted('badge', paintMedal),
      icon: ({ params }) => {
        const icon = icons[(params.file ?? '').replace(/\.svg$/, '')];
        return icon ? file('image/svg+xml', Buffer.from(icon)) : missing();
      },
      clip,
      track: ({ params }) =>
        params.file === 'bells.mp3' ? file('audio/mpeg', asset('bells.mp3')) : missing(),
      file: paper,
      gif,
      bad,
    };
    const uploads = '/wp-content/uploads';
    // Gives each kind two addresses with the same handler. The second, under members-only, answers
    // visitors with a 403 page.
    for (const [kind, answer] of Object.entries(kinds)) {
      on.get(`${uploads}/${kind}/:file`, 'anyone', answer);
      // Files of private groups, messages and courses. A careless download saves this page as the document.
      on.get(`${uploads}/members-only/${kind}/:file`, 'anyone', ask =>
        ask.me ? answer(ask) : html('<!doctype html><title>Members only</title><h1>Members only</h1>', 403),
      );
    }
    // The id alone finds the upload; the file name in the address isn't compared. An upload
    // without a type goes out as plain bytes.
    on.get(`${uploads}/sent/:id/:file`, 'anyone', ({ site, params }) => {
      const upload = site.uploads.get(params.id);
      return upload ? file(upload.file.type || 'application/octet-stream', upload.file.bytes) : missing();
    });
  },
};
