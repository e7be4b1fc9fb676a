import type { Fault } from './control';
import { features, findRoute, wholePath } from './features';
import { nested, readBody, readCookies } from './fields';
import { isKnown } from './known';
import { findAddress } from './links';
import { Refusal, html } from './manners';
import { overlay } from './overlay';
import { bare } from './paths';
import type { Running } from './running';
import type { Session } from './sessions';
import type { Answer, Ask, Fields, Method, SentFile, Site } from './types';

/** A request as it came, from outside or from a batch. */
export type Sent = {
  method: string;
  url: string; // path and query, raw
  headers: Record<string, string>; // lower-case names
  bytes: Uint8Array<ArrayBuffer>;
  inBatch: boolean;
};

export type Outcome = Required<Answer> & { fault?: Fault };

const isAnswer = (value: unknown): value is Answer =>
  typeof value === 'object' && value !== null && 'body' in value;

/** Open to guests while the site is closed to them. */
const openPaths =
  /^\/wp-json\/(fenwix-app\/(core\/v1\/(settings|menu)\/|auth\/|v1\/(batch|signup))|fx-social-login\/|wp\/v2\/pages)/;

type Asker = Pick<Ask, 'me' | 'realMe' | 'session'> & { hasBadToken: boolean };

function findAsker({ site }: Running, { headers }: Sent, cookies: Record<string, string>, isPage: boolean) {
  const token = headers.accesstoken ?? '';
  // Routes ignore the cookie of the site's pages, or it would hide a missing header.
  const cookie = isPage ? cookies.site_session : undefined;
  const session: Session | undefined =
    (token && site.sessions.read(token, 'access')) ||
    (cookie ? site.sessions.read(cookie, 'access') : undefined) ||
    undefined;
  const realMe = session && site.db.members.get(session.member);
  const viewed = session && site.sessions.viewed.get(session.session);
  const asker: Asker = {
    me: (viewed && site.db.members.get(viewed)) || realMe,
    realMe,
    session: realMe ? (session?.session ?? '') : '',
    hasBadToken: token !== '' && !realMe,
  };
  return asker;
}

function headersFor(site: Site, asker: Asker): Record<string, string> {
  const { isInMaintenance, update } = site;
  const { me, realMe, hasBadToken } = asker;
  return {
    'cache-control': 'no-store',
    ...(me && {
      'fxapp-unread-notifications': '0',
      'fxp-unread-messages': '0',
      ...Object.assign({}, ...features.map(feature => feature.headers?.(me, site))),
    }),
    ...(realMe && { 'fxapp-logged-in': 'yes' }),
    ...(hasBadToken && { 'fxapp-logged-in': 'no' }),
    ...(me && me !== realMe && { 'fxapp-switched-user': String(me.id) }),
    ...(isInMaintenance && { 'x-fenwix-app-maintenance-mode': 'yes' }),
    ...(update && {
      'app-update': update.version,
      'app-update-android': `${site.url}/wp-content/uploads/app-update.json`,
    }),
  };
}

function findPage(method: string, path: string) {
  const address = method === 'GET' ? findAddress(path) : undefined;
  const { page } = address?.what ?? {};
  if (!address || !page) return undefined;
  const handler = (ask: Ask) => {
    const shown = page(ask);
    return typeof shown === 'string' ? html(shown) : shown;
  };
  return { params: address.params, route: { pattern: path, who: 'anyone' as const, handler } };
}

function findHandler(running: Running, method: string, path: string, asker: Asker) {
  const found = findRoute(method.toLowerCase() as Method, bare(path)) ?? findPage(method, path);
  if (!found) {
    if (isKnown(method.toLowerCase() as Method, path.replace(/^\/+wp-json/, '')))
      throw new Refusal(501, 'site_not_built', `The local site has no ${method} ${path} yet.`);
    throw new Refusal(404, 'rest_no_route', 'No route was found matching the URL and request method.');
  }
  if (asker.realMe?.isSuspended)
    throw new Refusal(403, 'fxapp_rest_user_suspended', 'Your account has been suspended.');
  const isClosed = running.site.preset === 'private' && path.startsWith('/wp-json/') && !openPaths.test(path);
  if (!asker.me && (found.route.who === 'member' || isClosed))
    throw new Refusal(401, 'rest_not_logged_in', 'You are not currently logged in.');
  return found;
}

/** What a fault puts in place of the real answer. */
function spoilt(answer: NonNullable<Fault['answer']>): Answer {
  if ('cut' in answer) return { status: 502, body: null };
  if ('html' in answer)
    return {
      status: answer.status ?? 200,
      headers: { 'content-type': 'text/html; charset=utf-8' },
      body: '<!doctype html><title>Just a moment</title><h1>Just a moment …</h1>',
    };
  if ('empty' in answer) {
    const { empty, status = 200 } = answer;
    if (empty === 'body') return { status, headers: { 'content-type': 'application/json' }, body: '' };
    return { status, body: empty === 'list' ? [] : {} };
  }
  if ('body' in answer) return { status: answer.status ?? 200, body: answer.body };
  const { status, code = 'site_fault', message = 'Something went wrong on the site.' } = answer;
  return { status, body: { code, message, data: { status } } };
}

const changed = (body: unknown, change: object): unknown =>
  typeof body === 'object' && body !== null ? overlay(structuredClone(body), change) : body;

const refused = (error: unknown): Answer => {
  if (error instanceof Refusal) return { status: error.status, body: error.record };
  console.error(error);
  const message = error instanceof Error ? error.message : String(error);
  return { status: 500, body: { code: 'site_failed', message, data: { status: 500 } } };
};

async function answered(work: () => unknown): Promise<Answer> {
  try {
    const result = await work();
    return isAnswer(result) ? result : { body: result };
  } catch (error) {
    return refused(error);
  }
}

const wait = (ms: number) =>
  new Promise(resolve => {
    setTimeout(resolve, ms);
  });

type Read = Awaited<ReturnType<typeof readBody>> & { cookies: Record<string, string> };

function makeAsk(running: Running, sent: Sent, url: URL, { asker, read }: { asker: Asker; read: Read }): Ask {
  const query = nested(url.searchParams);
  return {
    ...read,
    site: running.site,
    me: asker.me,
    realMe: asker.realMe,
    session: asker.session,
    params: {},
    query,
    header: name => sent.headers[name.toLowerCase()] ?? '',
    embed: query._embed !== undefined && query._embed !== 'false',
    async inside(path) {
      const inner = { method: 'GET', url: wholePath(path.replace(/^\/*/, '')), inBatch: true };
      const { status, body } = await answer(running, { ...sent, ...inner, bytes: new Uint8Array() });
      return { status, body };
    },
  };
}

/** Pages opened from one that the app opened stay signed in. The app's sign-out clears it, so scripts may see it. */
const cookieFor = ({ session }: Asker, { headers }: Sent, answer: Answer): Record<string, string> =>
  session && headers.accesstoken && answer.headers?.['content-type']?.startsWith('text/html')
    ? { 'set-cookie': `site_session=${headers.accesstoken}; Path=/; SameSite=Lax` }
    : {};

const filesOf = ({ files }: Read) => {
  const sent = Object.entries(files).map(([field, { name, type, size }]) => ({ field, name, type, size }));
  return sent.length > 0 ? { files: sent } : {};
};

/** Answers one request from the routes; batches come through here once for each of their paths. */
export async function answer(running: Running, sent: Sent): Promise<Outcome> {
  const began = performance.now();
  const { site, log, faults } = running;
  const url = new URL(sent.url, site.url);
  const cookies = readCookies(sent.headers.cookie ?? '', sent.headers['fxapp-cookie'] ?? '');
  const asker = findAsker(running, sent, cookies, !url.pathname.startsWith('/wp-json/'));

  const read: Read = { body: {}, files: {}, cookies };
  const unreadable = await readBody(sent.bytes, sent.headers['content-type'] ?? '').then(
    found => void Object.assign(read, found),
    refused,
  );
  const request = { method: sent.method, url: sent.url, member: asker.me?.login, body: read.body };
  const fault = faults.find(request);
  if (fault?.hold) await faults.held(fault.hold);
  if (fault?.delay) await wait(fault.delay);

  let route = '';
  const work = () => {
    const found = findHandler(running, sent.method, url.pathname, asker);
    route = found.route.pattern;
    return found.route.handler({ ...makeAsk(running, sent, url, { asker, read }), params: found.params });
  };
  const isReal = !fault?.answer || fault.done === true;
  let result: Partial<Answer> = unreadable ?? (isReal ? await answered(work) : {});
  if (fault?.answer) result = spoilt(fault.answer);
  if (fault?.change) result = { ...result, body: changed(result.body, fault.change) };

  const { status = 200, headers, body = null } = result;
  const ms = Math.round(performance.now() - began);
  log.add({
    at: site.now().toISOString(),
    ms,
    ...request,
    route,
    inBatch: sent.inBatch,
    headers: sent.headers,
    ...filesOf(read),
    status,
  });
  return {
    status,
    headers: {
      ...headersFor(site, asker),
      ...cookieFor(asker, sent, { headers, body }),
      ...headers,
      ...fault?.headers,
    },
    body,
    ...(fault && { fault }),
  };
}
