/*
 * Carries requests from Node's server to `answer` and its outcome back onto the wire. `serve`
 * reads the whole request, waits for the outcome and then hands it to `write`. There the body is
 * encoded, its addresses are adapted to the caller's host, and it is cut to a range or packed, in
 * that order, since each step changes the bytes that the next one and the content length depend
 * on. Faults that slow or break a connection also take effect here.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { gzipSync } from 'node:zlib';

import { type Outcome, type Sent, answer } from './answers';
import type { Running } from './running';

/**
 * Browsers hide most headers of an answer from scripts of another origin; a header the app is to
 * read there must be in this list.
 */
const exposed = [
  'date',
  'x-wp-total',
  'x-wp-totalpages',
  'x-wp-page',
  'x-wp-archivetotal',
  'x-wp-totalcourses',
  'fxapp-unread-notifications',
  'fxp-unread-messages',
  'fxapp-logged-in',
  'fxapp-switched-user',
  'x-fenwix-app-maintenance-mode',
  'app-update',
  'app-update-android',
  'content-disposition',
  'content-range',
  'content-length',
].join(', ');

/** Any origin may ask, without credentials. */
export function allowOrigins({ headers }: IncomingMessage): Record<string, string> {
  if (!headers.origin) return {};
  // The caller's origin is echoed, so `vary` tells caches not to reuse the answer for another
  // origin. Browsers may remember a preflight for 600 seconds.
  return {
    'access-control-allow-origin': headers.origin,
    'access-control-allow-headers': headers['access-control-request-headers'] ?? '*',
    'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE, OPTIONS',
    'access-control-expose-headers': exposed,
    'access-control-max-age': '600',
    vary: 'Origin',
  };
}

const wait = (ms: number) =>
  new Promise(resolve => {
    setTimeout(resolve, ms);
  });

const ticksPerSecond = 10;

async function readBytes(incoming: IncomingMessage, speed?: number): Promise<Uint8Array<ArrayBuffer>> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming as AsyncIterable<Buffer>) {
    chunks.push(chunk);
    // Pausing between chunks holds back the sender too. A chunk of 64000 bytes at a speed of 32000
    // takes two seconds; without a speed there is no pause.
    if (speed) await wait((chunk.length / speed) * 1000);
  }
  return Buffer.concat(chunks);
}

async function writeSlowly(outgoing: ServerResponse, bytes: Uint8Array, speed: number): Promise<void> {
  // A speed of 1000 gives 100 bytes every 100 ms. Speeds below 5 would round to 0 and the loop
  // would never advance, hence at least one byte.
  const size = Math.max(1, Math.round(speed / ticksPerSecond));
  // Ends early once the client has gone.
  for (let at = 0; at < bytes.length && !outgoing.destroyed; at += size) {
    outgoing.write(bytes.subarray(at, at + size));
    await wait(1000 / ticksPerSecond);
  }
  outgoing.end();
}

export type Body = { type?: string; bytes: Uint8Array };

/** PHP knows no empty records: it writes an empty list. */
const asPhp = (_name: string, value: unknown) =>
  typeof value === 'object' && value !== null && Object.keys(value).length === 0 ? [] : value;

export function encode({ headers, body, fault }: Pick<Outcome, 'headers' | 'body' | 'fault'>): Body {
  if (body instanceof Uint8Array) return { bytes: body };
  // Text goes out raw if a content type came with it; otherwise it becomes a quoted JSON string.
  if (typeof body === 'string' && headers['content-type']) return { bytes: Buffer.from(body) };
  // A fault's own answer skips `asPhp`, or its empty record would arrive as an empty list. An
  // undefined body is sent as null.
  const json = JSON.stringify(body ?? null, fault?.answer ? undefined : asPhp);
  return { type: 'application/json; charset=utf-8', bytes: Buffer.from((fault?.before ?? '') + json) };
}

/** The part of a file that a player or a download asks for. */
export function partOf(bytes: Uint8Array, range: string | undefined) {
  const [, from = '', to = ''] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? [];
  // No header, or a form not understood here such as several ranges, means the whole file.
  if (from === '' && to === '') return undefined;
  // Of 1000 bytes, "bytes=-200" starts at 800 and "bytes=900-" at 900. Asking for more than the
  // file has from its end starts at 0.
  const first = from === '' ? Math.max(0, bytes.length - Number(to)) : Number(from);
  const last = from === '' || to === '' ? bytes.length - 1 : Math.min(Number(to), bytes.length - 1);
  // Reached when the start lies past the end, as with "bytes=1000-" for 1000 bytes, and for an
  // empty file.
  if (first > last) return { status: 416, bytes: new Uint8Array(), range: `bytes */${bytes.length}` };
  // The last position of a range is included, while `subarray` stops before its end, hence the 1.
  return {
    status: 206,
    bytes: bytes.subarray(first, last + 1),
    range: `bytes ${first}-${last}/${bytes.length}`,
  };
}

const isNear = (name: string) => ['localhost', '127.0.0.1', '[::1]', ''].includes(name);

/** Whoever reached the site under another name or address gets records that name it so too. */
function readdress({ site }: Running, bytes: Uint8Array, host: string): Uint8Array {
  const home = new URL(site.url);
  const [, name = '', port] = /^(.*?)(?::(\d+))?$/.exec(host) ?? [];
  if (name === home.hostname) return bytes;
  if (!isNear(name)) {
    // Swaps the host but keeps the port of the given address, so the site and its outside hosts
    // stay apart. The leading slashes keep a host name in plain text from being changed.
    const near = (text: string, url: string) => {
      const known = new URL(url);
      return text.replaceAll(`//${known.host}`, `//${name}:${known.port}`);
    };
    return Buffer.from(near(near(Buffer.from(bytes).toString(), site.url), site.outsideUrl));
  }
  // Under the other near name the outside hosts answer, which keep the site's own.
  if (port !== home.port) return bytes;
  return Buffer.from(Buffer.from(bytes).toString().replaceAll(`//${home.host}`, `//${host}`));
}

export async function readRequest(running: Running, incoming: IncomingMessage, url: string): Promise<Sent> {
  // Node gives some headers as a list; these become one text joined by commas.
  const headers = Object.fromEntries(
    Object.entries(incoming.headers).map(([name, value = '']) => [name, String(value)]),
  );
  const method = incoming.method === 'HEAD' ? 'GET' : (incoming.method ?? 'GET'); // Node leaves out the body
  // Has to be asked before the body is read, as it sets the pace of reading. Member and body are
  // not known yet.
  const speed = running.faults.speed({ method, url, member: undefined, body: undefined });
  return { method, url, headers, bytes: await readBytes(incoming, speed), inBatch: false };
}

export async function write(
  running: Running,
  incoming: IncomingMessage,
  outgoing: ServerResponse,
  outcome: Outcome,
): Promise<void> {
  const { fault } = outcome;
  const cut = fault?.answer && 'cut' in fault.answer ? fault.answer.cut : undefined;
  // The socket goes before any header is written, so the client sees no status at all.
  if (cut === 'before') {
    incoming.socket.destroy();
    return;
  }
  const { type, bytes: whole } = encode(outcome);
  const headers: Record<string, string> = { ...(type && { 'content-type': type }), ...outcome.headers };
  // Decides the rest of the way: text is readdressed and may be packed, everything else may be
  // asked for in ranges.
  const isText = /json|html/.test(headers['content-type'] ?? '');
  const readable = isText ? readdress(running, whole, incoming.headers.host ?? '') : whole;
  const part = isText || outcome.status !== 200 ? undefined : partOf(readable, incoming.headers.range);
  // As every host does. A spoilt answer goes out as it is, so that its parts can be told apart.
  const isPacked = isText && !fault && /\bgzip\b/.test(String(incoming.headers['accept-encoding']));
  const bytes = isPacked ? gzipSync(readable) : (part?.bytes ?? readable);
  // Later entries win, so an outcome may set its own date but not its content length. For a cut
  // answer the length promises 1000 bytes too many, which lets the client notice the break.
  outgoing.writeHead(part?.status ?? outcome.status, {
    date: running.site.now().toUTCString(),
    ...headers,
    ...(!isText && { 'accept-ranges': 'bytes' }),
    ...(part && { 'content-range': part.range }),
    ...(isPacked && { 'content-encoding': 'gzip' }),
    'content-length': cut ? bytes.length + 1000 : bytes.length,
    ...allowOrigins(incoming),
  });
  // The socket is destroyed in the callback of the write, so that the first half is handed over
  // before the connection breaks.
  if (cut) outgoing.write(bytes.subarray(0, bytes.length / 2), () => incoming.socket.destroy());
  else if (fault?.bytesPerSecond) await writeSlowly(outgoing, bytes, fault.bytesPerSecond);
  else outgoing.end(bytes);
}

export async function serve(running: Running, incoming: IncomingMessage, outgoing: ServerResponse) {
  const sent = await readRequest(running, incoming, incoming.url ?? '/');
  await write(running, incoming, outgoing, await answer(running, sent));
}
