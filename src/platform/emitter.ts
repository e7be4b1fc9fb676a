import type { Unsubscribe } from './types';

/** Hands an error to whoever watches for uncaught ones, without ending the work at hand. */
export function throwLater(error: unknown) {
  setTimeout(() => {
    throw error;
  }, 0);
}

/** The same listener, unable to stop the others: what it throws is reported. */
export const contained =
  <A extends readonly unknown[]>(run: (...args: A) => void) =>
  (...args: A): void => {
    try {
      run(...args);
    } catch (error) {
      throwLater(error);
    }
  };

/** Listeners of one event. */
export function createEmitter<A extends readonly unknown[]>() {
  const listeners = new Set<{ run: (...args: A) => void }>();
  return {
    add(run: (...args: A) => void): Unsubscribe {
      const entry = { run: contained(run) }; // the same function twice gives two calls
      listeners.add(entry);
      return () => {
        listeners.delete(entry);
      };
    },
    emit(...args: A) {
      // Who joins or leaves meanwhile counts from the next event on.
      for (const { run } of Array.from(listeners)) run(...args);
    },
  };
}
