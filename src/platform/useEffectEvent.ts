import { useCallback, useInsertionEffect, useRef } from 'react';

/**
 * For what effects call: the function sees the newest properties and state, and is no reason for an effect to run
 * again.
 *
 * React has a hook of the same name. Up to 19.2.3, which is also in React Native 0.86, its function never gets beyond
 * the first drawing in components made by `memo` or `forwardRef`, nor in hooks that these use.
 */
export function useEffectEvent<A extends unknown[], R>(work: (...args: A) => R): (...args: A) => R {
  const latest = useRef(work);
  useInsertionEffect(() => {
    latest.current = work;
  });
  return useCallback((...args: A) => latest.current(...args), []);
}
