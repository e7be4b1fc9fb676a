import { PlatformError } from '../errors';
import type { HeaderRecord } from '../types';

export const canceled = () => new PlatformError('ECANCELLED500', 'canceled');

/** Names come from members and pages: none may lead out of the folder that the caller chose. */
export function checkRequest(url: string, path: string): void {
  if (!/^https?:\/\//i.test(url)) throw new PlatformError('refused', 'Only web addresses are downloaded');
  const [first, ...names] = path.split('/');
  const isPlain = names.every(name => name !== '' && name !== '.' && name !== '..');
  if (first !== '' || names.length === 0 || !isPlain)
    throw new PlatformError('refused', 'A download needs the full path of a file');
}

const redirects = new Set([301, 302, 303, 307, 308]);

/** Where an answer sends the request on; the new place may be written relative to the old one. */
export function nextAddress(url: string, status: number, headers: HeaderRecord): string | undefined {
  const location = redirects.has(status) ? headers.location : undefined;
  return location && new URL(location, url).href;
}

/** Whether a part begins where the partial file ends. */
export const continuesAt = (size: number, answer: { status: number; headers: HeaderRecord }): boolean =>
  answer.status === 206 && Number(/^bytes (\d+)-/.exec(answer.headers['content-range'] ?? '')?.[1]) === size;

/** How many bytes the whole file has, as far as the answer tells: packed ones are counted packed. */
export function sizeOf({ headers }: { headers: HeaderRecord }): number {
  if (/\w/.test(headers['content-encoding'] ?? '') && headers['content-encoding'] !== 'identity') return 0;
  const ofParts = /^bytes [^/]*\/(\d+)$/.exec(headers['content-range'] ?? '')?.[1];
  return Number(ofParts ?? headers['content-length']) || 0;
}

export const isGood = (status: number): boolean => status >= 200 && status < 300;

const isNamedFile = (address: string) => {
  const [, ending] = /\.([a-z\d]+)$/i.exec(address.replace(/[?#].*$/, '')) ?? [];
  // Servers send texts as pages, too, and a script may answer with anything.
  return ending !== undefined && !/^([xs]?html?|php|aspx?|jsp|txt|md|csv|log)$/i.test(ending);
};

/** Bot checks, and networks that want a sign-in of their own, answer with a page in place of the song or picture. */
export const isPageInstead = ({ headers }: { headers: HeaderRecord }, url: string, path: string): boolean =>
  /^text\/html/i.test(headers['content-type'] ?? '') &&
  (isNamedFile(path) || isNamedFile(new URL(url).pathname));

/** Passes on at most ten reports: one for each tenth, or for each doubling when the size isn't known. */
export function tenReports(report: ((received: number, total?: number) => void) | undefined) {
  let count = 0;
  return (received: number, total?: number) => {
    const due = total ? (total / 10) * (count + 1) : 50_000 * 2 ** count;
    if (count >= 10 || received < due) return;
    count = total ? Math.min(10, Math.floor((received / total) * 10)) : count + 1;
    report?.(received, total);
  };
}
