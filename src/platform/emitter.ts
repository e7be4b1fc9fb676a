import type { Unsubscribe } from './types';

/** Listeners of one event. One that throws is reported, the others still run. */
export function createEmitter<A extends readonly unknown[]>() {
  const listeners = new Set<{ run: (...args: A) => void }>();
  return {
    add(run: (...args: A) => void): Unsubscribe {
      const entry = { run }; // the same function twice gives two calls
      listeners.add(entry);
      return () => {
        listeners.delete(entry);
      };
    },
    emit(...args: A) {
      for (const { run } of listeners) {
        try {
          run(...args);
        } catch (error) {
          setTimeout(() => {
            throw error;
          }, 0);
        }
      }
    },
  };
}
