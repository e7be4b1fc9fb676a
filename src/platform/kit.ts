import { notAvailable, PlatformError, saysFull } from './errors';
import { errorUtils } from './errorUtils';

/** What a kit rejects with, as this layer's error. The code stays, but for a full phone. */
export function toPlatformError(error: unknown): PlatformError {
  if (error instanceof PlatformError) return error;
  const { code = 'unknown', message = String(error) } = (error ?? {}) as {
    code?: string | number;
    message?: string;
  };
  return new PlatformError(saysFull(message) ? 'disk_full' : code, message, error);
}

/** For kits that every build has: their failures as this layer's errors. */
export async function attempt<T>(work: () => T | Promise<T>): Promise<T> {
  try {
    return await work();
  } catch (error) {
    throw toPlatformError(error);
  }
}

export interface Kit<K> {
  readonly available: boolean;
  /** Rejects with this layer's error, "not_available" without the kit. */
  call<T>(work: (kit: K) => T | Promise<T>): Promise<T>;
  /** For calls that nobody waits for: it never fails. */
  tell(work: (kit: K) => unknown): void;
}

/** Does what nobody waits for: a failure is only written to the log, without its text, which may name members. */
export function quietly(what: string, work: () => unknown): void {
  const report = (error: unknown) => console.warn(`${what} failed (${toPlatformError(error).code})`);
  try {
    Promise.resolve(work()).catch(report);
  } catch (error) {
    report(error);
  }
}

/** While a module loads the bundler catches its error first, and reports it as one that ends the app. */
function loadUnreported<K>(load: () => K): K {
  const usual = errorUtils?.getGlobalHandler();
  errorUtils?.setGlobalHandler(() => {});
  try {
    return load();
  } finally {
    if (usual) errorUtils?.setGlobalHandler(usual);
  }
}

/**
 * A kit of an outside service, loaded when it is first needed. Left out of a customer's build it is an empty
 * module, and without its native half it throws while loading; the app goes on without it either way.
 */
export function optionalKit<K extends object>(what: string, load: () => K, mainExport: keyof K): Kit<K> {
  let kit: K | null | undefined;
  const find = () => {
    if (kit !== undefined) return kit;
    try {
      const loaded = loadUnreported<K | undefined>(load);
      kit = loaded?.[mainExport] ? loaded : null;
    } catch {
      kit = null;
    }
    return kit;
  };
  return {
    get available() {
      return find() !== null;
    },
    async call(work) {
      const found = find();
      if (!found) throw notAvailable(what);
      return attempt(() => work(found));
    },
    tell(work) {
      const found = find();
      if (found) quietly(what, () => work(found));
    },
  };
}
