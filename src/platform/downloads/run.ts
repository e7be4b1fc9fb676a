import { PlatformError } from '../errors';
import type { Files } from '../files/types';
import type { HeaderRecord } from '../types';
import {
  canceled,
  checkRequest,
  continuesAt,
  isGood,
  isPageInstead,
  nextAddress,
  sizeOf,
  tenReports,
} from './rules';
import type { DownloadRequest, DownloadTask } from './types';

export interface Answer {
  status: number;
  headers: Record<string, string>; // lower-case names
}

export interface WireRequest {
  url: string;
  headers: HeaderRecord;
  file: string; // takes the body, whatever the status; missing folders are made
  append: boolean; // after what the file holds, else in its place
  onProgress(received: number, total?: number): void;
}

/** One GET of a phone's or browser's download client, which follows no redirect by itself. */
export type Wire = (request: WireRequest) => { done: Promise<Answer>; cancel(): void };

const mostRedirects = 10;
const mostBytes = 8e9; // no course or film is longer; an endless answer would fill the phone

/**
 * Fetches a file the same way on phones and in browsers: under a temporary name, with the headers that the
 * caller allows for each address on the way, and leaving nothing behind when it fails.
 */
export function startDownload(
  request: DownloadRequest,
  files: Files,
  wire: Wire,
  backgroundWire?: Wire, // goes on while the app sleeps, but follows redirects and tells only the status
): DownloadTask {
  const partial = `${request.path}.download`;
  const probe = `${partial}.part`;
  const report = tenReports(request.onProgress);
  const lastWire = (request.background && backgroundWire) || wire;
  let running: { cancel(): void } | undefined;
  let isCanceled = false;
  let isEndless = false;
  let url = request.url; // after redirects the last one

  const get = async (file: string, range?: string, heldBytes = 0, client = wire): Promise<Answer> => {
    for (let hops = 0; hops <= mostRedirects; hops++) {
      if (isCanceled) throw canceled();
      const task = client({
        url,
        headers: { ...request.headers?.(url), ...(range && { Range: range }) },
        file,
        append: heldBytes > 0,
        onProgress(received, total) {
          request.onLife?.(total !== 1); // `goOn` asks for one byte first
          if (heldBytes + received > mostBytes) {
            isEndless = true;
            running?.cancel();
          }
          if (file === partial || received > 1) report(heldBytes + received, total && heldBytes + total);
        },
      });
      running = task;
      const answer = await task.done;
      const next = nextAddress(url, answer.status, answer.headers);
      if (!next || heldBytes > 0) return answer;
      checkRequest(next, request.path);
      url = next;
      request.onLife?.(false);
      await files.remove(file); // else a later try would go on behind the redirect's own words
    }
    throw new PlatformError('too_many_redirects', 'Too many redirects');
  };

  const refuse = async (file: string, { status }: Answer): Promise<never> => {
    await files.remove(file);
    throw new PlatformError('status', `The download was answered with status ${status}, or with a page`);
  };

  const isFile = (answer: Answer) =>
    isGood(answer.status) && !isPageInstead(answer, request.url, request.path);

  const fetchWhole = async (): Promise<Answer> => {
    const answer = await get(partial);
    return isFile(answer) ? answer : refuse(partial, answer);
  };

  /**
   * Sites may send the whole file again, or have another one by now: one byte tells before anything is added.
   * It also leads to the address behind all redirects, which is all that the background may be sent to.
   */
  const goOn = async (size: number): Promise<Answer> => {
    const first = await get(probe, `bytes=${size}-${size}`);
    if (isFile(first) && first.status !== 206) {
      await files.move(probe, partial);
      return first;
    }
    if (first.status !== 206 && first.status !== 416) return refuse(probe, first);
    await files.remove(probe);
    if (!continuesAt(size, first)) return fetchWhole();
    const range = size > 0 ? `bytes=${size}-` : undefined;
    const { status, headers } = await get(partial, range, size, lastWire);
    const rest = { status, headers: { ...first.headers, ...headers } };
    const isWanted = range ? continuesAt(size, rest) : isGood(status);
    return isWanted ? rest : refuse(partial, rest);
  };

  const run = async () => {
    checkRequest(url, request.path);
    const size = request.resume && (await files.exists(partial)) ? await files.size(partial) : 0;
    try {
      const answer = size > 0 || lastWire !== wire ? await goOn(size) : await fetchWhole();
      if (isCanceled) throw canceled();
      // Apple's kit takes no notice when the phone is full: what it couldn't write is missing anywhere in the file.
      if ((await files.size(partial)) < sizeOf(answer)) {
        await files.remove(partial);
        throw new PlatformError('disk_full', 'The file could not be written whole');
      }
      if (!request.resume) await files.move(partial, request.path);
      return { ...answer, path: request.resume ? partial : request.path };
    } catch (error) {
      await files.remove(probe);
      if (!request.resume) await files.remove(partial);
      if (isEndless) throw new PlatformError('too_large', 'The file has no end');
      throw isCanceled ? canceled() : error;
    }
  };

  return {
    done: run(),
    cancel() {
      isCanceled = true;
      running?.cancel();
    },
  };
}
