/*
 * Keeps the faults that a site was told to act out, picks the one that acts on a request, and
 * builds the answers that stand in for real ones. `speed` looks at the counters without changing
 * them, as it is asked before the body is read; `find` is the step that counts. Requests on hold
 * wait on promises from `held` until `release` is called with the same name, or until all faults
 * are cleared.
 */
import type { Fault } from './control';
import { type Request, makeTest } from './log';
import { overlay } from './overlay';
import type { Answer } from './types';

/** What a fault puts in place of the real answer. */
export function spoilt(answer: NonNullable<Fault['answer']>): Answer {
  // The break itself happens in `write` of http.ts, which reads `cut` from the fault.
  if ('cut' in answer) return { status: 502, body: null };
  if ('html' in answer)
    return {
      status: answer.status ?? 200,
      headers: { 'content-type': 'text/html; charset=utf-8' },
      body: '<!doctype html><title>Just a moment</title><h1>Just a moment …</h1>',
    };
  if ('empty' in answer) {
    const { empty, status = 200 } = answer;
    // The content type matters: without it `encode` would send the empty string as JSON, two
    // quotation marks, instead of no bytes.
    if (empty === 'body') return { status, headers: { 'content-type': 'application/json' }, body: '' };
    return { status, body: empty === 'list' ? [] : {} };
  }
  if ('body' in answer) return { status: answer.status ?? 200, body: answer.body };
  const { status, code = 'site_fault', message = 'Something went wrong on the site.' } = answer;
  return { status, body: { code, message, data: { status } } };
}

/**
 * Works on a clone, so that the change cannot reach records the site still holds. A body that is
 * null, text or a number comes back as it was.
 */
export const changed = (body: unknown, change: object): unknown =>
  typeof body === 'object' && body !== null ? overlay(structuredClone(body), change) : body;

type Kept = { id: number; fault: Fault; test(request: Request): boolean; met: number };

/** Ways in which the site misbehaves on request. Of several that match, the latest with something left acts. */
export type Faults = {
  add(fault: Fault): number;
  clear(id?: number): void;
  unused(): Fault[];
  find(request: Request): Fault | undefined; // counts as met
  speed(request: Request): number | undefined; // bytes per second, before the body has come
  held(name: string): Promise<void>;
  release(name: string): void;
};

export function makeFaults(): Faults {
  let faults: Kept[] = [];
  let lastId = 0;
  const held = new Map<string, (() => void)[]>();
  // `met` must lie in a window that is open at its end: with skip 1 and times 2 the fault acts at
  // 1 and 2. Without `times` it never runs out.
  const isActive = ({ met, fault: { skip = 0, times = Number.POSITIVE_INFINITY } }: Kept) =>
    met >= skip && met < skip + times;
  const release = (name: string) => {
    for (const go of held.get(name) ?? []) go();
    // Whoever calls `held` with this name afterwards waits for a new release.
    held.delete(name);
  };

  return {
    add(fault) {
      faults.push({ id: ++lastId, fault, test: makeTest(fault.match), met: 0 });
      return lastId;
    },
    clear(id) {
      faults = id === undefined ? [] : faults.filter(each => each.id !== id);
      // Requests on hold would otherwise wait for good. Clearing a single fault by its id leaves
      // them waiting.
      if (id === undefined) for (const name of held.keys()) release(name);
    },
    // Acting lifts `met` above `skip`, and passing stops at `skip`, so this finds the faults that
    // have never acted.
    unused: () => faults.filter(({ met, fault }) => met <= (fault.skip ?? 0)).map(({ fault }) => fault),
    find(request) {
      const matching = faults.filter(each => each.test(request));
      // Chosen before the counting below, which would shift the windows. An older fault that is
      // also active is not counted, so it keeps its `times` until the later one is spent.
      const acting = matching.findLast(isActive);
      // A fault that only watches its first requests pass counts them too.
      for (const each of matching) if (each === acting || each.met < (each.fault.skip ?? 0)) each.met += 1;
      return acting?.fault;
    },
    // Faults that ask for a certain body are left out, because that body has not arrived yet.
    speed: request =>
      faults.findLast(
        each =>
          each.fault.bytesPerSecond !== undefined &&
          each.fault.match.body === undefined &&
          isActive(each) &&
          each.test(request),
      )?.fault.bytesPerSecond,
    held: name =>
      new Promise(resolve => {
        // Added to those already waiting, so one release frees them all.
        held.set(name, [...(held.get(name) ?? []), resolve]);
      }),
    release,
  };
}
