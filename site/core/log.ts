/*
 * Keeps a journal of requests in memory that callers can search or wait on. Entries get rising
 * numbers, `read` filters them with a test built by `makeTest`, and `wait` repeats that read
 * whenever `add` brings something new. Passing the number of the last entry seen as `after` leaves
 * it and older ones out.
 */
import type { LogEntry, Match } from './control';
import { bare, matcher } from './paths';

const mostEntries = 5000;

/**
 * Follows `part`: fields it does not name are ignored, and plain values are compared as text, so 7
 * matches "7". Lists are matched by position, and an empty record fits any object.
 */
const holds = (whole: unknown, part: unknown): boolean => {
  if (typeof part !== 'object' || part === null) return String(whole) === String(part);
  if (typeof whole !== 'object' || whole === null) return false;
  const fields = whole as Record<string, unknown>;
  return Object.entries(part).every(([name, value]) => holds(fields[name], value));
};

export type Request = Pick<LogEntry, 'method' | 'url' | 'member' | 'body'>;

/** Addresses are compared below wp-json/, unless the pattern begins with a slash. */
export function makeTest({ path, method, member, query, body }: Match): (request: Request) => boolean {
  const matches = path === undefined ? undefined : matcher(path);
  return request => {
    if (method && method.toUpperCase() !== request.method) return false;
    if (member && member !== request.member) return false;
    const url = new URL(request.url, 'http://site');
    if (matches) {
      const asked = path?.startsWith('/') ? url.pathname : url.pathname.replace(/^\/+wp-json/, '');
      // Nothing was cut off, so the address lies outside wp-json/ and a pattern without a leading
      // slash cannot mean it.
      if (asked === url.pathname && !path?.startsWith('/')) return false;
      if (!matches(bare(asked))) return false;
    }
    if (query && !Object.entries(query).every(([name, value]) => url.searchParams.get(name) === value))
      return false;
    return body === undefined || holds(request.body, body);
  };
}

export type Log = {
  add(entry: Omit<LogEntry, 'n'>): LogEntry;
  read(match?: Match, after?: number): LogEntry[];
  wait(match: Match, after?: number, count?: number, timeout?: number): Promise<LogEntry[]>;
};

export function makeLog(): Log {
  const entries: LogEntry[] = [];
  const waiting = new Set<() => void>();
  let n = 0;
  const log: Log = {
    add(entry) {
      const numbered = { n: ++n, ...entry };
      entries.push(numbered);
      // The 5001st entry pushes out the oldest 500, leaving 4501. Numbers go on rising, so an
      // `after` keeps its meaning.
      if (entries.length > mostEntries) entries.splice(0, mostEntries / 10);
      for (const look of waiting) look();
      return numbered;
    },
    read: (match = {}, after = 0) => {
      const test = makeTest(match);
      return entries.filter(entry => entry.n > after && test(entry));
    },
    wait: (match, after = 0, count = 1, timeout = 5000) =>
      new Promise((resolve, reject) => {
        const look = () => {
          const found = log.read(match, after);
          if (found.length < count) return;
          clearTimeout(timer);
          waiting.delete(look);
          resolve(found);
        };
        const timer = setTimeout(() => {
          waiting.delete(look);
          const came = log.read(match, after).length;
          reject(new Error(`Waited ${timeout} ms for ${count} × ${JSON.stringify(match)}; ${came} came.`));
        }, timeout);
        waiting.add(look);
        // Entries already there may suffice, hence one look right away. It must come after `timer`
        // is set, since `look` clears it.
        look();
      }),
  };
  return log;
}
