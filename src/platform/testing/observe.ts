import { PlatformError } from '../errors';
import { maskSecrets } from '../mask';
import type { Answers, PlatformStart, PlatformTest, RecordedCall, Services, TestEvents } from './types';

type PromisedName<T> = {
  [K in keyof T]: T[K] extends (...args: never[]) => Promise<unknown> ? K : never;
}[keyof T];
type Listener = (payload: never) => void;

declare global {
  interface Window {
    platformStart?: PlatformStart;
    platformTest?: PlatformTest;
  }
}

const keptCalls = 500;
const callsKey = 'platform-calls';

export const platformStart: PlatformStart = window.platformStart ?? {};

let answers: Answers = { ...platformStart.answers };
let failures = new Map<string, PlatformError>();
let calls: RecordedCall[] = restoreCalls();
const listeners = new Map<keyof TestEvents, Set<Listener>>();

function restoreCalls(): RecordedCall[] {
  try {
    return JSON.parse(window.sessionStorage.getItem(callsKey) ?? '[]') as RecordedCall[];
  } catch {
    return [];
  }
}

function keepCalls() {
  try {
    window.sessionStorage.setItem(callsKey, JSON.stringify(calls));
  } catch {
    // A full or forbidden store costs only the calls of before a reload.
  }
}

/** The value that a test has set for a fact read at load, else the given one. */
export function fact<S extends keyof Services, K extends keyof Services[S]>(
  service: S,
  name: K,
  usual: Services[S][K],
): Services[S][K] {
  const set = answers[service]?.[name];
  return set === undefined ? usual : (set as Services[S][K]);
}

/**
 * Wraps the browser form of a service: every call is written down, and an answer or a failure that a test
 * has set takes the place of the real work. `promised` names the functions that answer by promise.
 */
export function observe<S extends keyof Services>(
  service: S,
  form: Services[S],
  promised: Record<PromisedName<Services[S]>, true>,
): Services[S] {
  const observed = Object.defineProperties({}, Object.getOwnPropertyDescriptors(form)) as Services[S];
  for (const name of Object.keys(form) as (keyof Services[S] & string)[]) {
    const usual = form[name];
    if (typeof usual !== 'function') {
      Object.defineProperty(observed, name, { enumerable: true, get: () => fact(service, name, form[name]) });
      continue;
    }
    const isPromised = name in promised;
    const wrapped = (...args: unknown[]) => {
      calls = [
        ...calls.slice(1 - keptCalls),
        { service, name, args: maskSecrets(args) as unknown[], time: Date.now() },
      ];
      const failure = failures.get(`${service}.${name}`);
      if (failure && isPromised) return Promise.reject(failure);
      if (failure) throw failure;
      const set = answers[service]?.[name] as unknown;
      if (set === undefined) return (usual as (...all: unknown[]) => unknown).apply(form, args);
      const answer = typeof set === 'function' ? (set as (...all: unknown[]) => unknown)(...args) : set;
      return isPromised ? Promise.resolve(answer) : answer;
    };
    Object.defineProperty(observed, name, { enumerable: true, value: wrapped });
  }
  return observed;
}

/** Lets a service of the browser form hear what tests raise, as if the phone had reported it. */
export function onRaised<E extends keyof TestEvents>(event: E, listener: (payload: TestEvents[E]) => void) {
  const all = listeners.get(event) ?? new Set<Listener>();
  listeners.set(event, all.add(listener));
  return () => {
    all.delete(listener);
  };
}

export const platformTest: PlatformTest = {
  calls: (service, name) =>
    calls.filter(call => (!service || call.service === service) && (!name || call.name === name)),
  answer(service, name, answer) {
    answers = { ...answers, [service]: { ...answers[service], [name]: answer } };
    failures.delete(`${service}.${String(name)}`);
  },
  fail(service, name, code, message) {
    failures.set(`${service}.${String(name)}`, new PlatformError(code, message));
  },
  raise(event, payload) {
    for (const listener of listeners.get(event) ?? []) (listener as (value: unknown) => void)(payload);
  },
  reset() {
    answers = { ...platformStart.answers };
    failures = new Map();
    calls = [];
    keepCalls();
  },
};

window.platformTest = platformTest;
// Calls outlive a reload of the tab, so that a test can see what led to it.
window.addEventListener('pagehide', keepCalls);
