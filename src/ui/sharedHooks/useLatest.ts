import { type RefObject, useLayoutEffect, useRef } from 'react';

/**
 * The newest value, for what is made once and lives on: handlers of rows and gestures, objects handed to customers'
 * code. A function that only effects call is an effect event instead (`platform/useEffectEvent`).
 */
export function useLatest<T>(value: T): Readonly<RefObject<T>> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
