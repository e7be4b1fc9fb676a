/*
 * Runs a small HTTP server on the local machine for tests of the client. Each request but a
 * preflight is read to its end, parsed by its content type, kept in `requests` and then passed to
 * the current answer function, whose result is sent back. Await `startRecorder` for the address,
 * set answers before the requests they are for, and call `stop` at the end.
 */
import { type IncomingMessage, createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

export interface Recorded {
  method: string;
  url: string;
  headers: IncomingMessage['headers'];
  body: unknown; // JSON parsed, form text as it is, a multipart form as a list of its parts
}

export interface Answer {
  status?: number;
  headers?: Record<string, string>;
  data?: unknown;
}

function parts(body: string, boundary: string): string[] {
  // The text before the first boundary and the `--` after the last one are no parts.
  return body
    .split(`--${boundary}`)
    .slice(1, -1)
    .map(part => {
      // The blank line ends the part's headers: 4 skips it, and -2 drops the line break before the
      // next boundary.
      const end = part.indexOf('\r\n\r\n');
      // The leading space keeps this from matching inside `filename=`.
      const [, name] = / name="([^"]*)"/.exec(part) ?? [];
      const [, file] = /filename="([^"]*)"/.exec(part) ?? [];
      const [, type] = /Content-Type: (\S+)/i.exec(part) ?? [];
      return `${name}=${file === undefined ? part.slice(end + 4, -2) : `${file} (${type})`}`;
    });
}

async function readBody(request: IncomingMessage): Promise<unknown> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  // Joined before decoding, since a character of several bytes may be split between chunks.
  const body = Buffer.concat(chunks).toString();
  const type = request.headers['content-type'] ?? '';
  const [, boundary] = /boundary=(\S+)/.exec(type) ?? [];
  if (boundary) return parts(body, boundary);
  return type.includes('json') ? (JSON.parse(body) as unknown) : body;
}

/** A site that writes down what it is asked, and answers what the test says. */
export async function startRecorder() {
  const requests: Recorded[] = [];
  let answer: (request: Recorded) => Answer | Promise<Answer> = () => ({});
  const server = createServer((request, response) => {
    const cors = {
      'access-control-allow-origin': '*',
      'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
      'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
    };
    // Preflights are answered here and not recorded, so tests count only the real requests.
    if (request.method === 'OPTIONS') {
      response.writeHead(204, cors).end();
      return;
    }
    void readBody(request).then(async body => {
      const { method = '', url = '', headers } = request;
      const recorded = { method, url, headers, body };
      // Kept before the answer is awaited, so a test can see a request that is still pending.
      requests.push(recorded);
      const { status = 200, headers: own = {}, data } = await answer(recorded);
      response.writeHead(status, {
        ...cors,
        'access-control-expose-headers': Object.keys(own).join(),
        'content-type': typeof data === 'string' ? 'text/html' : 'application/json',
        ...own,
      });
      response.end(typeof data === 'string' ? data : JSON.stringify(data));
    });
  });
  await new Promise<void>(resolve => {
    // Port 0 lets the system choose a free one, so recorders can run side by side.
    server.listen(0, '127.0.0.1', resolve);
  });
  return {
    url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    requests,
    answer(next: typeof answer) {
      answer = next;
    },
    async stop() {
      // `close` calls back only when all connections have ended, so open ones are cut first.
      server.closeAllConnections();
      await new Promise(resolve => server.close(resolve));
    },
  };
}
