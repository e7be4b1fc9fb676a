import type { ComponentType, ReactNode } from 'react';

/** A place for a component of the customer's; while it is empty the app draws its own. */
export type Slot<P extends object = Record<string, unknown>> = ComponentType<P> | null;
export const slot = <P extends object = Record<string, unknown>>(): Slot<P> => null;

/** A step that a customer's function may take over; while it is empty the app does its own. */
export type Step<F extends (...args: never[]) => unknown> = F | null;
export const step = <F extends (...args: never[]) => unknown>(): Step<F> => null;

export type Render<P extends object = Record<string, unknown>> = (props: P) => ReactNode;

/** A filter that changes nothing. */
export const same = <T>(value: T, ..._context: readonly unknown[]): T => value;

type Setters<F extends object> = {
  [K in keyof F & string as `set${Capitalize<K>}`]: (value: F[K]) => void;
};

export type HookApi<F extends object, M extends object = Record<never, never>> = F &
  Omit<Setters<F>, keyof M> &
  M;

/**
 * The hooks of one part of the app: fields with their defaults, and for each a setter of its name
 * (`LoginLogo`, `setLoginLogo`). `more` adds what is called or works differently.
 */
export function hookApi<F extends object, M extends object = Record<never, never>>(
  fields: F,
  more?: (self: F) => M,
): HookApi<F, M> {
  const self = { ...fields };
  const setters = Object.keys(fields).map(name => [
    `set${name.charAt(0).toUpperCase()}${name.slice(1)}`,
    (value: unknown) => {
      (self as Record<string, unknown>)[name] = value;
    },
  ]);
  return Object.assign(self, Object.fromEntries(setters), more?.(self)) as HookApi<F, M>;
}

/** Appends a listener; the result removes it again. */
export function append<T>(list: T[], item: T): () => void {
  list.push(item);
  return () => {
    const at = list.indexOf(item);
    if (at >= 0) list.splice(at, 1);
  };
}
