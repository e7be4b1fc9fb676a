import { type RefObject, useLayoutEffect, useRef } from 'react';

/** The newest value, for callbacks that outlive the drawing in which they were made. */
export function useLatest<T>(value: T): Readonly<RefObject<T>> {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
