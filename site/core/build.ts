/*
 * Serves the files of the exported app or, with live reload, hands requests and sockets on to the
 * bundler. The function from makeBuild returns true once it has sent a file and false if it has
 * none, which leaves the request to its caller. HTML pages get the build record and customer code
 * of the current preset written into their head. Files and preset are read anew for each request,
 * so a new build or preset shows at the next load.
 */
import { readFileSync, statSync } from 'node:fs';
import { type IncomingMessage, type ServerResponse, request } from 'node:http';
import { connect } from 'node:net';
import { extname, join, normalize, sep } from 'node:path';
import type { Duplex } from 'node:stream';

import development from '../../config/builds/development.json';
import { allowOrigins } from './http';
import type { Preset } from './types';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.css': 'text/css',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
};
/**
 * True for main.0123456789abcdef0123.js, false for index.html. A name with a hash changes with its
 * contents, so browsers may keep such a file for a year, while they must ask again for the others.
 */
const isHashed = (path: string) => /[.-][0-9a-f]{20,}\.\w+$/.test(path);

/** A course system comes with its own build, and only live ones sell: the front page tells what differs. */
const builds: Partial<Record<Preset, object>> = {
  tutor: { is_learndash_app: false, is_tutor_app: true },
  memberpress: { is_learndash_app: false, is_memberpress_app: true },
  noCommunity: { app_type: 'live', is_platform_enabled: false }, // test builds hold everything
  noCourses: { app_type: 'live', is_learndash_app: false },
  shop: { app_type: 'live' },
  old: { app_type: 'live' }, // test builds are never too old
  social: { social_login: { ...development.social_login, is_enabled_ios: true, is_enabled_android: true } },
};

/** What a customer's own code would do, unless the page brings another. */
const customerCode: Partial<Record<Preset, string>> = {
  social: 'app => app.navigationApi.enableSocialLogin()',
  preview: 'app => { app.configApi.appSwitchEnabled = true; }',
};

/** The files of the exported app. */
export function makeBuild(folder: string, preset: () => Preset) {
  const find = (path: string) => {
    const file = normalize(join(folder, path === '/' ? 'index.html' : path));
    // normalize has already resolved each "..", so a path that leads out of the folder fails here.
    // The separator keeps a neighbour such as dist-old from passing for dist.
    if (!file.startsWith(normalize(folder) + sep)) return undefined;
    return statSync(file, { throwIfNoEntry: false })?.isFile() ? file : undefined;
  };

  const frontPage = (file: string) => {
    // A preset without an entry gives undefined and so no tag. JSON brings double quotes, hence
    // the single ones around the attribute.
    const differences = JSON.stringify(builds[preset()]);
    const mark = differences ? `<meta name="build-record" content='${differences}'>` : '';
    const code = customerCode[preset()];
    // With ??= a customerCode that the page has set beforehand stays.
    const script = code ? `<script>window.customerCode ??= ${code}</script>` : '';
    return Buffer.from(readFileSync(file, 'utf8').replace('</head>', `${mark}${script}</head>`));
  };

  return (path: string, incoming: IncomingMessage, outgoing: ServerResponse): boolean => {
    const file = incoming.method === 'GET' || incoming.method === 'HEAD' ? find(path) : undefined;
    if (!file) return false;
    const type = types[extname(file)] ?? 'application/octet-stream';
    const bytes = type === types['.html'] ? frontPage(file) : readFileSync(file);
    outgoing.writeHead(200, {
      'content-type': type,
      'content-length': bytes.length,
      'cache-control': isHashed(path) ? 'public, max-age=31536000, immutable' : 'no-cache',
      ...allowOrigins(incoming),
    });
    // For HEAD Node leaves out the body, so the same call sends the headers with the true length.
    outgoing.end(bytes);
    return true;
  };
}

/** With live reload the app's files come from the bundler, through the site's own address. */
export function passOn(bundler: string, incoming: IncomingMessage, outgoing: ServerResponse): void {
  const { method, headers, url = '/' } = incoming;
  // Path and query come from the request, host and port from the bundler's address.
  const asked = request(new URL(url, bundler), { method, headers }, answer => {
    outgoing.writeHead(answer.statusCode ?? 502, answer.headers);
    answer.pipe(outgoing);
  });
  asked.on('error', () => {
    // The refresh header makes the browser ask again after a second, until the bundler answers.
    outgoing.writeHead(503, { 'content-type': 'text/html; charset=utf-8', refresh: '1' });
    outgoing.end('<!doctype html><title>Starting</title><p>The bundler is starting …</p>');
  });
  // Carries the request's body and also ends the onward request, which would otherwise never be
  // complete.
  incoming.pipe(asked);
}

export function passOnSocket(bundler: string, incoming: IncomingMessage, socket: Duplex, head: Buffer): void {
  const { hostname, port } = new URL(bundler);
  const onward = connect(Number(port), hostname, () => {
    // rawHeaders holds names and values in turn, so each even index gives one line: Host, a,
    // Upgrade, websocket become two. Spelling, order and repeated headers are kept.
    const lines = incoming.rawHeaders.flatMap((name, index, all) =>
      index % 2 === 0 ? [`${name}: ${all[index + 1]}`] : [],
    );
    onward.write(`GET ${incoming.url} HTTP/1.1\r\n${lines.join('\r\n')}\r\n\r\n`);
    // Bytes that came along with the upgrade request must go out before the streams are joined, or
    // the bundler would miss the start.
    onward.write(head);
    socket.pipe(onward).pipe(socket);
  });
  // When one side fails, the other is closed as well. An error event without a listener would end
  // the whole process.
  onward.on('error', () => socket.destroy());
  socket.on('error', () => onward.destroy());
}
