import { type IncomingMessage, type Server, type ServerResponse, createServer } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';

import { makeBuild, passOn, passOnSocket } from './core/build';
import { makeClock } from './core/clock';
import { type Run, makeCommands } from './core/commands';
import type { Command, Control } from './core/control';
import { makeFaults } from './core/faults';
import { findRoute } from './core/features';
import { allowOrigins, readRequest, serve, write } from './core/http';
import { findAddress } from './core/links';
import { makeLive } from './core/live';
import { makeLog } from './core/log';
import { Refusal } from './core/manners';
import { bare } from './core/paths';
import type { Running } from './core/running';
import { type SizeOption, makeSite, sizeOf } from './core/site';
import type { Preset } from './core/types';
import { answerOutside } from './outside/answer';
import { makeControl } from './testing/client';

export type SiteOptions = {
  port?: number; // any free one unless given; outside hosts then answer on the next
  host?: string;
  size?: SizeOption;
  preset?: Preset;
  now?: string; // freezes the clock
  web?: string; // folder of the exported app
  bundler?: string; // address of Metro, in place of the exported app
};
export type RunningSite = { url: string; outsideUrl: string; control: Control; stop(): Promise<void> };

const listen = (server: Server, port: number, host: string) =>
  new Promise<number>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, () => {
      server.off('error', reject);
      resolve((server.address() as AddressInfo).port);
    });
  });

const close = (server: Server) =>
  new Promise(resolve => {
    server.close(resolve);
  });

/** Outside hosts always answer on the port after the site's, so whoever knows one address knows both. */
async function listenSideBySide(site: Server, outside: Server, port: number, host: string): Promise<number> {
  for (let tries = 1; ; tries++) {
    const found = await listen(site, port, host);
    try {
      await listen(outside, found + 1, host);
      return found;
    } catch (error) {
      await close(site);
      if (port !== 0 || tries === 20) throw error;
    }
  }
}

function stopper(...servers: Server[]) {
  const sockets = new Set<Socket>();
  for (const server of servers)
    server.on('connection', socket => {
      sockets.add(socket);
      socket.on('close', () => sockets.delete(socket));
    });
  return async () => {
    for (const socket of sockets) socket.destroy();
    await Promise.all(servers.map(close));
  };
}

/** The rest of the site's own address belongs to the app, above all its front page. */
const isOurs = (path: string) =>
  path !== '/' &&
  (/^\/+(wp-json|wp-content)(\/|$)/.test(path) || !!findRoute('get', bare(path)) || !!findAddress(path));

/** Only this machine may command the site, under a name of its own, and no page of another origin. */
function mayCommand({ socket, headers }: IncomingMessage): boolean {
  const isNear = /^(::1|(::ffff:)?127\.0\.0\.1)$/.test(socket.remoteAddress ?? '');
  const isNamedSo = /^(localhost|127\.0\.0\.1)(:\d+)?$/.test(headers.host ?? '');
  return isNear && isNamedSo && (!headers.origin || headers.origin === `http://${headers.host}`);
}

async function command(running: Running, run: Run, incoming: IncomingMessage, outgoing: ServerResponse) {
  const reply = (status: number, body: unknown) =>
    outgoing.writeHead(status, { 'content-type': 'application/json' }).end(JSON.stringify(body ?? null));
  if (incoming.method !== 'POST' || !mayCommand(incoming)) return reply(403, { message: 'Not for you.' });
  try {
    const { bytes } = await readRequest(running, incoming, '/__site');
    const sent = JSON.parse(Buffer.from(bytes).toString()) as Command | Command[];
    if (!Array.isArray(sent)) return reply(200, await run(sent));
    const results: unknown[] = [];
    for (const each of sent) results.push((await run(each)) ?? null);
    return reply(200, results);
  } catch (error) {
    return reply(error instanceof Refusal ? error.status : 400, { message: String(error) });
  }
}

/** Starts the site and the outside hosts that its content leads to. */
export async function startSite(options: SiteOptions = {}): Promise<RunningSite> {
  const { port = 0, host = '127.0.0.1', web, bundler } = options;
  const build = web === undefined ? undefined : makeBuild(web, () => running.site.preset);

  const handle = async (incoming: IncomingMessage, outgoing: ServerResponse) => {
    const path = (incoming.url ?? '/').replace(/[?#].*$/, '');
    if (incoming.method === 'OPTIONS') outgoing.writeHead(204, allowOrigins(incoming)).end();
    else if (/^\/(gif|outside)\//.test(path)) await handleOutside(incoming, outgoing);
    else if (path === '/__site') await command(running, run, incoming, outgoing);
    else if (isOurs(path) || (!build && !bundler)) await serve(running, incoming, outgoing);
    else if (bundler) passOn(bundler, incoming, outgoing);
    else if (!build?.(path, incoming, outgoing)) await serve(running, incoming, outgoing);
  };
  const handleOutside = async (incoming: IncomingMessage, outgoing: ServerResponse) => {
    if (incoming.method === 'OPTIONS') {
      outgoing.writeHead(204, allowOrigins(incoming)).end();
      return;
    }
    const sent = await readRequest(running, incoming, `${outsideUrl}${incoming.url}`);
    await write(running, incoming, outgoing, await answerOutside(running, sent));
  };
  const guarded = (work: typeof handle) => (incoming: IncomingMessage, outgoing: ServerResponse) => {
    work(incoming, outgoing).catch((error: unknown) => {
      if (!incoming.destroyed) console.error(error);
      outgoing.destroy();
    });
  };

  const server = createServer(guarded(handle));
  const outside = createServer(guarded(handleOutside));
  const stopServers = stopper(server, outside);
  const usedPort = await listenSideBySide(server, outside, port, host);
  // Two names of this machine, so that a rule about the same site can tell them apart by name too.
  const isNear = host === '127.0.0.1' || host === 'localhost' || host === '0.0.0.0';
  const url = `http://${isNear ? '127.0.0.1' : host}:${usedPort}`;
  const outsideUrl = `http://${isNear ? 'localhost' : host}:${usedPort + 1}`;

  const live = makeLive();
  const fresh = (preset = options.preset, size: SizeOption | undefined = options.size): Running => {
    const clock = makeClock(options.now);
    const place = { url, outsideUrl, clock, live, size: sizeOf(size), preset: preset ?? 'full' };
    return { site: makeSite(place), clock, live, faults: makeFaults(), log: makeLog() };
  };
  const running = fresh();
  const run = makeCommands(running, (preset, size) => {
    running.faults.clear(); // lets go what a test still holds
    live.drop();
    Object.assign(running, fresh(preset, size));
  });

  server.on('upgrade', (request, socket, head) => {
    if (live.upgrade(request, socket, head)) return;
    if (bundler) passOnSocket(bundler, request, socket, head);
    else socket.destroy();
  });
  return {
    url,
    outsideUrl,
    control: makeControl(async sent => run(sent), url),
    async stop() {
      running.faults.clear();
      live.close();
      await stopServers();
    },
  };
}
