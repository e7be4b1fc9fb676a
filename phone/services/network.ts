/*
 * Carries the app's requests and sockets over Node, and imitates how each system words, encodes
 * and caches them. A request goes from `sendRequest` through `send` to `ask`, and its answer comes
 * back as events that bear the request's number. The map `open` decides whether those events may
 * still be told, so aborting, giving up and ending differ in whether they remove an entry first.
 * Losing the connection aborts what is running and makes later calls fail. Blobs and cached
 * answers stay in memory beside it.
 */
import fs from 'node:fs';

import { WebSocket } from 'ws';

import { type Call, taken } from '../engine';
import { SharedObject } from '../expo';
import type { Inside, Native } from '../inside';

interface Part {
  headers: [string, string][] | Record<string, string>;
  string?: string;
  uri?: string;
  name?: string;
  fieldName?: string;
}
interface Body {
  string?: string;
  formData?: Part[];
  blob?: { blobId: string };
  base64?: string;
}
interface Answer {
  status: number;
  headers: Record<string, string>;
  url: string;
  bytes: Buffer;
}
interface Query {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: Body;
  responseType: string;
}

/** Node keeps its connections by itself, and refuses headers about it. */
const isOwnBusiness = (name: string) => /^(connection|keep-alive)$/i.test(name);

/**
 * Takes pairs or a record and gives a record. Names keep their case, and of two pairs with the
 * same name the later one wins.
 */
const read = (headers: Part['headers']): Record<string, string> =>
  Object.fromEntries(
    (Array.isArray(headers) ? headers : Object.entries(headers)).filter(([name]) => !isOwnBusiness(name)),
  );

/** A file of a form, refused as each system refuses it. */
function toFile({ uri = '' }: Part, type: string | undefined, system: string): Blob {
  if (system === 'android' && !type) throw new Error('Binary FormData part needs a content-type header.');
  const isPlainPath = uri.startsWith('/');
  const path = isPlainPath ? uri : decodeURIComponent(uri.replace(/^file:\/\//, ''));
  // Android refuses a bare path even when the file exists; iOS reads it.
  if ((isPlainPath && system === 'android') || !fs.existsSync(path))
    throw new Error(`Could not retrieve file for uri ${uri}`);
  return new Blob([fs.readFileSync(path)], { type });
}

function toForm(parts: readonly Part[], system: string): FormData {
  const form = new FormData();
  for (const part of parts) {
    const headers = read(part.headers);
    const disposition = headers['content-disposition'] ?? '';
    // The part's own field name goes first, then the one in the header. From `form-data;
    // name="file"; filename="a.jpg"` come the field "file" and, below, the file name "a.jpg".
    const field = part.fieldName ?? /name="([^"]*)"/.exec(disposition)?.[1] ?? '';
    // Compared with undefined, so an empty string is still sent as text and not looked for as a
    // file.
    if (part.string !== undefined) form.append(field, part.string);
    else {
      const file = toFile(part, headers['content-type'] ?? headers['Content-Type'], system);
      form.append(field, file, /filename="([^"]*)"/.exec(disposition)?.[1] ?? part.name ?? 'file');
    }
  }
  return form;
}

/** Since iOS 17, one sign that a query mustn't hold makes the system encode all of it, "%" too. */
const asAppleReads = (url: string) =>
  url.replace(/(?<=\?)[^#]*/, query =>
    /[^\w\-.~!$&'()*+,;=:@/?%]|%(?![\da-f]{2})/i.test(query) ? encodeURI(query) : query,
  );

/**
 * One shared object, because `send` recognizes a timeout by identity: `fetch` rejects with the
 * very reason that the abort was given.
 */
const timedOut = new Error('The request timed out.');

/**
 * `Headers` finds the name in whatever case it was written, and the empty default lets the
 * patterns be tested without a check.
 */
const cacheRule = (headers: Record<string, string>) => new Headers(headers).get('cache-control') ?? '';

/** Requests, sockets, and whether there is a connection at all. Only this machine can be reached. */
export function network(inside: Inside, { isOnline = true }: { isOnline?: boolean }) {
  const { system } = inside;
  // An entry means that the request is still wanted: `tell` is silent without it, and `waiting`
  // counts the entries.
  const open = new Map<number, AbortController>();
  const sockets = new Map<number, WebSocket>();
  const blobs = new Map<string, Buffer>();
  /** Both systems keep answers by their address alone, whoever has asked. */
  const cache = new Map<string, Answer>();
  // Counts only on iOS, where the native side gives the numbers; on Android the caller brings its
  // own.
  let lastId = 0;

  const mayReach = (url: string) => isOnline && /^(127\.0\.0\.1|localhost)$/.test(new URL(url).hostname);
  const connection = () =>
    isOnline
      ? {
          type: 'wifi',
          isConnected: true,
          isInternetReachable: true,
          details: { isConnectionExpensive: false },
        }
      : { type: 'none', isConnected: false, isInternetReachable: false, details: null };

  async function ask({ method, url, headers, data }: Query, signal: AbortSignal): Promise<Answer> {
    // A request with `no-cache` skips the kept answer, but its own answer may still replace it
    // below.
    const kept = method === 'GET' && !/no-cache/.test(cacheRule(headers)) && cache.get(url);
    if (kept) return kept;
    const hasBody = !/^(GET|HEAD)$/i.test(method);
    const body = data.formData ? toForm(data.formData, system) : data.string;
    // `fetch` throws when a GET or HEAD has a body, so whatever the app passed along is dropped
    // for them.
    const got = await fetch(url, { method, headers, body: hasBody ? body : undefined, signal });
    const answer = {
      status: got.status,
      headers: Object.fromEntries(got.headers),
      url: got.url,
      bytes: Buffer.from(await got.arrayBuffer()), // with a byte order mark, which browsers take off
    };
    // "max-age=60" is kept and "max-age=0" is not, as the first digit must be 1 to 9. The number
    // itself isn't used afterwards: a kept answer stays until a newer one takes its place.
    const mayKeep = /max-age=[1-9]/.test(cacheRule(answer.headers)) && !/no-store/.test(cacheRule(headers));
    if (method === 'GET' && mayKeep) cache.set(url, answer);
    return answer;
  }

  async function send(id: number, query: Query) {
    const { method, url, responseType } = query;
    const control = new AbortController();
    open.set(id, control);
    const tell = (event: string, ...values: unknown[]) => {
      // The controller is compared, not just the number, so a request whose number has been given
      // to another one stays silent.
      if (open.get(id) === control) inside.emit(event, [id, ...values]);
    };
    try {
      if (!mayReach(url)) throw new Error(`Unable to resolve host "${new URL(url).hostname}"`);
      const { bytes, ...answer } = await ask(query, control.signal);
      tell('didReceiveNetworkResponse', answer.status, answer.headers, answer.url);
      if (responseType === 'blob') {
        // The app gets only the name and size; the bytes wait here until `release` is called with
        // that name, such as "blob-7".
        blobs.set(`blob-${id}`, bytes);
        tell('didReceiveNetworkData', { blobId: `blob-${id}`, offset: 0, size: bytes.length });
      } else tell('didReceiveNetworkData', bytes.toString(responseType === 'base64' ? 'base64' : 'utf8'));
      tell('didCompleteNetworkResponse', '', false);
    } catch (error) {
      // Noted even for a request that was aborted, whose completion event `tell` then holds back.
      inside.note('request failed', method, url, (error as Error).message);
      tell('didCompleteNetworkResponse', (error as Error).message, error === timedOut);
    } finally {
      // Has to come after the last event, since `tell` needs the entry.
      open.delete(id);
    }
  }

  /** Android's native half takes its arguments one by one, Apple's a record, and gives the number itself. */
  const sendRequest =
    system === 'ios'
      ? (query: Query, tellId: Call) => {
          lastId += 1;
          // The app learns the number before the request starts, so it can match the events that
          // follow.
          tellId(lastId);
          const given = taken<Query>(query);
          // The query "?q=a b%20c" holds a space, so it leaves as "?q=a%20b%2520c"; without the
          // space, "%20" would stay as it was.
          void send(lastId, { ...given, url: asAppleReads(given.url), headers: read(given.headers) });
        }
      : (
          method: string,
          url: string,
          id: number,
          headers: [string, string][],
          data: Body,
          responseType: string,
        ) => void send(id, { method, url, headers: read(taken(headers)), data: taken(data), responseType });

  function connect(
    url: string,
    protocols: string[] | null,
    { headers = {} }: { headers?: object },
    id: number,
  ) {
    // An address out of reach is swapped for a local port where no server is expected, so the
    // failure comes through the socket's error and close events, as a real one does.
    const socket = new WebSocket(mayReach(url) ? url : 'ws://127.0.0.1:1', protocols ?? [], {
      headers: { ...headers },
    });
    sockets.set(id, socket);
    socket.on('open', () => inside.emit('websocketOpen', { id, protocol: socket.protocol }));
    socket.on('message', (data: Buffer, isBinary) =>
      inside.emit('websocketMessage', {
        id,
        type: isBinary ? 'binary' : 'text',
        data: data.toString(isBinary ? 'base64' : 'utf8'),
      }),
    );
    socket.on('error', ({ message }) => inside.emit('websocketFailed', { id, message }));
    socket.on('close', (code, reason) =>
      inside.emit('websocketClosed', { id, code, reason: reason.toString() }),
    );
  }

  const modules: Record<string, Native> = {
    Networking: {
      sendRequest,
      abortRequest: (id: number) => {
        // The rejection arrives only after this call has ended. By then the entry is gone, so the
        // app hears no completion for what it aborted itself.
        open.get(id)?.abort();
        open.delete(id);
      },
      clearCookies: (tell: Call) => tell(true),
    },
    RNCNetInfo: { getCurrentState: async () => connection(), configure() {} },
    WebSocketModule: {
      connect,
      send: (text: string, id: number) => sockets.get(id)?.send(text),
      sendBinary: (data: string, id: number) => sockets.get(id)?.send(Buffer.from(data, 'base64')),
      ping: (id: number) => sockets.get(id)?.ping(),
      close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
    },
    BlobModule: {
      getConstants: () => ({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: null }),
      release: (id: string) => void blobs.delete(id),
    },
    FileReaderModule: {
      readAsText: async ({ blobId }: { blobId: string }) => blobs.get(blobId)?.toString('utf8') ?? '',
      readAsDataURL: async ({ blobId }: { blobId: string }) =>
        `data:application/octet-stream;base64,${blobs.get(blobId)?.toString('base64') ?? ''}`,
    },
    CookieManager: { clearAllStores: async () => true },
  };

  /** Expo's own `fetch`, with which kits ask their services; the app has another way. */
  class OutsideRequest extends SharedObject {
    async start(url: string, _how: unknown, body?: Uint8Array) {
      // Each call is noted with its body as text and then refused, even for this machine, unlike
      // requests through `send`.
      inside.note('sent outside', url, body && Buffer.from(body).toString());
      throw new Error(`Unable to resolve host "${new URL(url).hostname}"`);
    }
    cancel() {}
  }

  return {
    modules,
    expo: { ExpoFetchModule: { NativeRequest: OutsideRequest } },
    /** A picture, for views and questions of native code. */
    download: async (url: string, headers: Record<string, string>): Promise<Buffer> => {
      if (!mayReach(url)) throw new Error(`Unable to resolve host "${new URL(url).hostname}"`);
      const answer = await fetch(url, { headers });
      // 401 and 403 are also reported as a fault of the app; another failing status, such as 404,
      // only throws.
      if (answer.status === 401 || answer.status === 403)
        inside.fault(
          new Error(`The site refuses the picture ${url}: it was asked without the member's token`),
        );
      if (!answer.ok) throw new Error(`Unexpected code ${answer.status} for ${url}`);
      return Buffer.from(await answer.arrayBuffer());
    },
    /** Requests that wait for their answer. */
    get waiting() {
      return open.size;
    },
    /** The system gives up what waits for its answer, as iPhones do after a silent minute. */
    giveUp() {
      // The entries stay in `open`, so each request still tells the app of its end, with the
      // timeout flag true.
      for (const control of open.values()) control.abort(timedOut);
    },
    setOnline(value: boolean) {
      // Set before anything is aborted, so a request or socket that starts in response already
      // finds no connection.
      isOnline = value;
      if (!value) {
        for (const control of open.values()) control.abort(new Error('The connection was lost'));
        for (const socket of sockets.values()) socket.terminate();
      }
      inside.emit('netInfo.networkStatusDidChange', connection());
    },
    end() {
      const running = Array.from(open.values());
      // Cleared before the aborts, so the requests end without an event.
      open.clear();
      for (const control of running) control.abort();
      // The listeners go first, so closing isn't told either. The empty error handler is needed
      // because terminating a socket that is still connecting emits an error, which would be
      // thrown if nobody listened.
      for (const socket of sockets.values())
        socket
          .removeAllListeners()
          .on('error', () => {})
          .terminate();
    },
  };
}
