import vm from 'node:vm';

import builtIns from './builtIns.json';
import { asOnPhones } from './engineDates';

export type Call = (...args: unknown[]) => unknown;
export type Scope = Record<string, unknown>;

/** What a phone's native half fails with. */
export class NativeError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

/** Objects of native code: the script holds them as they are, and never a copy. */
export abstract class Held {
  readonly REANIMATED_MAGIC_KEY: boolean = true; // kits know them by it: native objects seem to have every key
}

const isPlain = (value: object) => {
  const kind: unknown = Object.getPrototypeOf(value);
  return kind === Object.prototype || kind === null;
};

/** The way to those owners of built-ins that have no global name. */
const nameless: Partial<Record<string, string>> = {
  '%ArrayIterator%.prototype': '[].values().__proto__',
  '%AsyncFunction%.prototype': '(async () => {}).__proto__',
  '%Generator%.prototype': '(function* () {}).__proto__.prototype',
  '%GeneratorFunction%.prototype': '(function* () {}).__proto__',
  '%MapIterator%.prototype': 'new Map().values().__proto__',
  '%RegExpStringIterator%.prototype': '"".matchAll(/./g).__proto__',
  '%SetIterator%.prototype': 'new Set().values().__proto__',
  '%StringIterator%.prototype': '""[Symbol.iterator]().__proto__',
  '%TypedArray%': 'Int8Array.__proto__',
  '%TypedArray%.prototype': 'Int8Array.__proto__.prototype',
  'Iterator.prototype': '[].values().__proto__.__proto__',
};

/**
 * A script engine of its own. Its objects are not ours: what native code answers is copied into it, so that the
 * script finds its own kinds of lists, promises and errors.
 */
export class Engine {
  private readonly context = vm.createContext({});
  readonly scope = this.run('globalThis') as Scope;
  private readonly make = this.run(`({
    list: () => [],
    record: () => ({}),
    bytes: length => new Uint8Array(length),
    promise: work => new Promise(work),
    error: (message, code, name) => Object.assign(new Error(message), code === undefined ? {} : { code }, name === 'Error' ? {} : { name }),
  })`) as {
    list(): unknown[];
    record(): Scope;
    bytes(length: number): Uint8Array;
    promise(work: (resolve: Call, reject: Call) => void): Promise<unknown>;
    error(message: string, code: unknown, name: string): Error;
  };

  /** Phones have less than Node. `builtIns.json` lists what Hermes has, as measured for React Native 0.86. */
  constructor() {
    for (const [name, listed] of Object.entries(builtIns)) {
      const owner = this.run(nameless[name] ?? `globalThis.${name.replaceAll('.', '?.')}`) ?? {};
      for (const key of Reflect.ownKeys(owner)) {
        const isListed = listed.includes(typeof key === 'symbol' ? String(key.description) : key);
        // Without its limit Node's errors have no stack at all.
        if (!isListed && key !== 'stackTraceLimit') Reflect.deleteProperty(owner, key);
      }
    }
    this.scope.Date = asOnPhones(this.scope.Date as DateConstructor);
  }

  run(code: string, filename?: string): unknown {
    return new vm.Script(code, { filename }).runInContext(this.context);
  }

  /** The same value as the script knows it. What is the script's own already stays as it is. */
  copy = (value: unknown): unknown => {
    if (typeof value === 'function') return value instanceof Function ? this.wrap(value as Call) : value;
    if (typeof value !== 'object' || value === null || value instanceof Held) return value;
    if (value instanceof Promise)
      return this.make.promise((resolve, reject) => {
        value.then(
          found => resolve(this.copy(found)),
          (error: unknown) => reject(this.copy(error)),
        );
      });
    if (value instanceof Error)
      return this.make.error(value.message, (value as { code?: unknown }).code, value.name);
    if (value instanceof Uint8Array) {
      const bytes = this.make.bytes(value.length);
      bytes.set(value);
      return bytes;
    }
    if (value instanceof ArrayBuffer)
      return (this.copy(new Uint8Array(value)) as Uint8Array<ArrayBuffer>).buffer;
    if (value instanceof Array) {
      const list = this.make.list();
      for (const each of value) list.push(this.copy(each));
      return list;
    }
    if (!isPlain(value)) return value;
    const record = this.make.record();
    for (const [name, each] of Object.entries(value)) record[name] = this.copy(each);
    return record;
  };

  private readonly wrapped = new WeakMap<Call, Call>();

  /** Native code as the script calls it. */
  private wrap(native: Call): Call {
    const known = this.wrapped.get(native);
    if (known) return known;
    const { copy } = this;
    const call = function call(this: unknown, ...args: unknown[]) {
      try {
        return copy(native.apply(this, args));
      } catch (error) {
        throw copy(error) as Error;
      }
    };
    this.wrapped.set(native, call);
    // A wrapped function is native code itself: it must not be wrapped again.
    this.wrapped.set(call, call);
    return call;
  }
}

/** What the script handed over, as a plain value of ours. Functions stay. */
export function taken<T = unknown>(value: unknown): T {
  if (typeof value !== 'object' || value === null || value instanceof Held) return value as T;
  if (Array.isArray(value)) return value.map(each => taken(each)) as T;
  if (ArrayBuffer.isView(value)) return value as T;
  return Object.fromEntries(
    Object.entries(value)
      .filter(([, each]) => each !== undefined)
      .map(([name, each]) => [name, taken(each)]),
  ) as T;
}
