import { createEmitter } from '../emitter';
import { PlatformError } from '../errors';
import { maskSecrets } from '../mask';
import type { Unsubscribe } from '../types';
import type { Answers, PlatformStart, PlatformTest, RecordedCall, Services, TestEvents } from './types';

type PromisedName<T> = {
  [K in keyof T]: T[K] extends (...args: never[]) => Promise<unknown> ? K : never;
}[keyof T];
type Emitter = ReturnType<typeof createEmitter<[payload: unknown]>>;

declare global {
  interface Window {
    platformStart?: PlatformStart;
    platformTest?: PlatformTest;
  }
}

const keptCalls = 500;
const callsKey = 'platform-calls';

/** Arguments that are a secret without a name by which the mask could know them. */
const secretArguments: Readonly<Record<string, number>> = {
  'storage.open': 1,
  'secrets.set': 1,
  'intercom.sendToken': 0,
  'twitter.logIn': 1,
};

export const platformStart: PlatformStart = window.platformStart ?? {};

let answers: Answers = { ...platformStart.answers };
let failures = new Map<string, PlatformError>();
const calls: RecordedCall[] = [];
/** Those of before a reload, read when somebody asks: each start would wait for them. */
let earlierCalls: readonly RecordedCall[] | undefined;
const events = new Map<keyof TestEvents, Emitter>();

const allCalls = () => [...(earlierCalls ??= restoreCalls()), ...calls].slice(-keptCalls);

function restoreCalls(): RecordedCall[] {
  try {
    return JSON.parse(window.sessionStorage.getItem(callsKey) ?? '[]') as RecordedCall[];
  } catch {
    return [];
  }
}

function keepCalls() {
  try {
    window.sessionStorage.setItem(callsKey, JSON.stringify(allCalls()));
  } catch {
    // A full or forbidden store costs only the calls of before a reload.
  }
}

/** Writes a call down, for services whose calls go through an object of their own. */
export function record(service: keyof Services, name: string, args: readonly unknown[]) {
  const secretAt = secretArguments[`${service}.${name}`];
  const shown = args.map((arg, at) => (at === secretAt ? '***' : maskSecrets(arg)));
  if (calls.length >= keptCalls) calls.shift();
  calls.push({ service, name, args: shown, time: Date.now() });
}

/** The value that a test has set for a fact of the phone, else the given one. */
function fact<S extends keyof Services, K extends keyof Services[S]>(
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
      record(service, name, args);
      const failure = failures.get(`${service}.${name}`);
      if (failure && isPromised) return Promise.reject(failure);
      if (failure) throw failure;
      const set = answers[service]?.[name] as unknown;
      if (set === undefined) return (usual as (...all: unknown[]) => unknown).apply(form, args);
      const answer = () =>
        typeof set === 'function' ? (set as (...all: unknown[]) => unknown)(...args) : set;
      return isPromised ? new Promise(resolve => resolve(answer())) : answer();
    };
    Object.defineProperty(observed, name, { enumerable: true, value: wrapped });
  }
  return observed;
}

/** Lets a service of the browser form hear what tests raise, as if the phone had reported it. */
export function onRaised<E extends keyof TestEvents>(
  event: E,
  listener: (payload: TestEvents[E]) => void,
): Unsubscribe {
  const emitter: Emitter = events.get(event) ?? createEmitter();
  events.set(event, emitter);
  return emitter.add(listener as (payload: unknown) => void);
}

export const platformTest: PlatformTest = {
  calls: (service, name) =>
    allCalls().filter(call => (!service || call.service === service) && (!name || call.name === name)),
  answer(service, name, answer) {
    answers = { ...answers, [service]: { ...answers[service], [name]: answer } };
    failures.delete(`${service}.${String(name)}`);
  },
  fail(service, name, code, message) {
    failures.set(`${service}.${String(name)}`, new PlatformError(code, message));
  },
  raise(event, payload) {
    events.get(event)?.emit(payload);
  },
  reset() {
    answers = { ...platformStart.answers };
    failures = new Map();
    calls.length = 0;
    earlierCalls = [];
    keepCalls();
  },
};

window.platformTest = platformTest;
// Calls outlive a reload of the tab, so that a test can see what led to it.
window.addEventListener('pagehide', keepCalls);
