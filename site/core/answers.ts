/*
 * Turns one request into one answer and applies the faults that a test has set. The main function
 * finds out who asks, reads the body, looks for a matching fault, runs the route's handler unless
 * the fault stands in for it, and logs the exchange. A handler gets an Ask, through which it can
 * send further GET requests down the same path. What a handler throws becomes an answer too, and a
 * fault that was met is handed to the caller with the outcome.
 */
import { type Asker, cookieFor, findAsker, headersFor } from './asker';
import type { Fault } from './control';
import { changed, spoilt } from './faults';
import { wholePath } from './features';
import { nested, readBody, readCookies } from './fields';
import { findHandler } from './handlers';
import { Refusal } from './manners';
import type { Running } from './running';
import type { Answer, Ask } from './types';
import { type Language, say, toLanguage } from './words';

/** A request as it came, from outside or from a batch. */
export type Sent = {
  method: string;
  url: string; // path and query, raw
  headers: Record<string, string>; // lower-case names
  bytes: Uint8Array<ArrayBuffer>;
  inBatch: boolean;
};

export type Outcome = Required<Answer> & { fault?: Fault };

/**
 * Any object with a body key counts as a complete answer. A handler whose record has a field of
 * that name must therefore wrap it, as { body: record }.
 */
const isAnswer = (value: unknown): value is Answer =>
  typeof value === 'object' && value !== null && 'body' in value;

/**
 * A Refusal keeps its status, and its message is put into the asker's language. Anything else is
 * printed on the console and becomes a 500 with the raw message.
 */
const refused = (error: unknown, language: Language): Answer => {
  if (error instanceof Refusal) {
    const { status, record } = error;
    return { status, body: { ...record, message: say(language, record.message) } };
  }
  console.error(error);
  const message = error instanceof Error ? error.message : String(error);
  return { status: 500, body: { code: 'site_failed', message, data: { status: 500 } } };
};

async function answered(work: () => unknown, language: Language): Promise<Answer> {
  try {
    // Awaiting within the try catches both a plain throw and a rejected promise.
    const result = await work();
    return isAnswer(result) ? result : { body: result };
  } catch (error) {
    return refused(error, language);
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
      // The inner request keeps the outer headers, and so the same asker. It is logged by itself
      // and can meet faults of its own.
      const inner = { method: 'GET', url: wholePath(path.replace(/^\/*/, '')), inBatch: true };
      const { status, body } = await answer(running, { ...sent, ...inner, bytes: new Uint8Array() });
      return { status, body };
    },
  };
}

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
  const asker = findAsker(site, sent, cookies, !url.pathname.startsWith('/wp-json/'));

  const language = toLanguage(sent.headers.applang ?? '');
  const read: Read = { body: {}, files: {}, cookies };
  // An unreadable body does not end the request here: its refusal is kept for later, so that
  // faults and the log still see the request, with an empty body.
  const unreadable = await readBody(sent.bytes, sent.headers['content-type'] ?? '').then(
    found => void Object.assign(read, found),
    (error: unknown) => refused(error, language),
  );
  const request = { method: sent.method, url: sent.url, member: asker.me?.login, body: read.body };
  const fault = faults.find(request);
  // Holding and delaying come before the handler, so the store does not change until both are
  // over.
  if (fault?.hold) await faults.held(fault.hold);
  if (fault?.delay) await wait(fault.delay);

  let route = '';
  const work = () => {
    const found = findHandler(site, sent, url.pathname, asker);
    // Noted before the handler runs, so the log names the route even if the handler throws. It
    // stays empty when no handler was looked up.
    route = found.route.pattern;
    return found.route.handler({ ...makeAsk(running, sent, url, { asker, read }), params: found.params });
  };
  // A fault with { status: 500 } as its answer keeps the handler from running, so nothing is
  // stored. With done set the handler runs, and only its result is replaced.
  const isReal = !fault?.answer || fault.done === true;
  let result: Partial<Answer> = unreadable ?? (isReal ? await answered(work, language) : {});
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
  // Later spreads win: a handler's headers replace the site's, and those of a fault replace both.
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
