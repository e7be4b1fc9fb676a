import type { ComponentType, ReactNode } from 'react';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { ConfigState } from '@/store/site/config';

import { orOwn, orUnsent } from './faults';

/** Properties that mean the same wherever a hook is given them. */
interface SharedProps {
  t: Translate;
  global: GlobalStyles;
  globalStyle: GlobalStyles;
  globalStyles: GlobalStyles;
  _globalStyles: GlobalStyles;
  colors: ThemeColors;
  config: ConfigState;
  online: boolean;
  index: number;
  children: ReactNode;
}

type Names<T extends string> = T extends `${infer First} ${infer Rest}`
  ? First | Names<Rest>
  : Exclude<T, ''>;

type Typed<N> = N extends keyof SharedProps ? SharedProps[N] : never;
/**
 * Properties by their names in one text; "name?" isn't always given. What isn't shared is `never`: a customer's
 * component types it itself.
 */
type NamedProps<T extends string> = {
  [N in Names<T> as N extends `${string}?` ? never : N]: Typed<N>;
} & {
  [N in Names<T> as N extends `${infer Name}?` ? Name : never]?: N extends `${infer Name}?`
    ? Typed<Name>
    : never;
};

/**
 * A place for a component of the customer's; while it is empty the app draws its own.
 * `slot<'global colors', { topic: TopicViewModel }>()` tells which properties the component is given.
 */
export type Slot<T extends string = string, P extends object = object> = ComponentType<
  string extends T ? never : NamedProps<T> & P
> | null;
export const slot = <T extends string = string, P extends object = object>(): Slot<T, P> => null;

type AnyFunction = (...args: never[]) => unknown;

/** A step that a function of the customer's may take over; while it is empty the app does its own. */
type Step<F extends AnyFunction> = F | null;
export const step = <F extends AnyFunction>(): Step<F> => null;

const first = (value: unknown) => value;
/** Lets a function of the customer's change the first of its arguments; until then it comes back as it is. */
export const filter = <F extends AnyFunction>(): F => first as unknown as F;

const firstOrNothing = (value: unknown) => value;
/** The same where nothing is an answer too. */
export const filterOrNothing = <F extends AnyFunction>(): F => firstOrNothing as unknown as F;

const firstToSend = (value: unknown) => value;
/** The same for what the app sends: without the customer's change it must not go out. */
export const requestFilter = <F extends AnyFunction>(): F => firstToSend as unknown as F;

/** A default whose own type is narrower than the field's. */
export const field = <T>(value: T): T => value;

/** What a list asks the site for. */
export type Query = Readonly<Record<string, unknown>>;

export type Render<P extends object = object> = (props: P) => ReactNode;

type Setters<F extends object> = {
  [K in keyof F & string as `set${Capitalize<K>}`]: (value: F[K]) => void;
};
type None = Record<never, never>;
type HookApi<F extends object, O extends object, M extends object> = F & O & M & Omit<Setters<F>, keyof M>;

const guarded = (theirs: AnyFunction, own: AnyFunction) =>
  own === firstToSend ? orUnsent(theirs) : orOwn(theirs, own, own === firstOrNothing ? 'nothing' : undefined);

/** A function of the customer's stands guarded from when on it is set: what is read is always the same one. */
const guard = (api: object, name: string, own: AnyFunction) => {
  let current: unknown = own;
  Object.defineProperty(api, name, {
    configurable: true,
    enumerable: true,
    get: () => current,
    set(theirs: unknown) {
      // The console names what has failed.
      if (typeof theirs === 'function' && !theirs.name)
        Reflect.defineProperty(theirs, 'name', { value: name });
      current = typeof theirs === 'function' && theirs !== own ? guarded(theirs as AnyFunction, own) : theirs;
    },
  });
};

/**
 * The hooks of one part of the app, with their defaults. Each of `fields` has a setter of its name (`LoginLogo`,
 * `setLoginLogo`); `others` are changed in other ways, by what `methods` adds. Where a default is a function, it answers
 * in place of one of the customer's that fails, and its answer tells of which kind theirs has to be.
 */
export function hookApi<F extends object, O extends object = None, M extends object = None>(
  fields: F,
  others?: O,
  methods?: (api: F & O) => M,
): HookApi<F, O, M> {
  const api = { ...fields, ...others } as F & O;
  for (const [name, own] of Object.entries(api))
    if (typeof own === 'function') guard(api, name, own as AnyFunction);
  const setters = Object.keys(fields).map(name => [
    `set${name.charAt(0).toUpperCase()}${name.slice(1)}`,
    (value: unknown) => {
      (api as Record<string, unknown>)[name] = value;
    },
  ]);
  return Object.assign(api, Object.fromEntries(setters), methods?.(api)) as HookApi<F, O, M>;
}

/** Appends a listener; the result removes it again. */
export function append<T>(list: T[], item: T): () => void {
  list.push(item);
  return () => {
    const at = list.indexOf(item);
    if (at >= 0) list.splice(at, 1);
  };
}
