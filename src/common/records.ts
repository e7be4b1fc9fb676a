import { random } from '@/platform/random';

/** As the site sends it, or as an address or a map's key holds it. */
export type Id = string | number;

export const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** PHP sends an empty record as an empty list. */
export const fromPhp = <T extends object>(value: T | never[] | null | undefined): Partial<T> =>
  value && !Array.isArray(value) ? value : {};

/** What the computation gives; the fallback when it throws or gives nothing. */
export function runOrDefault<V>(compute: () => V | null | undefined, fallback: V): V {
  try {
    return compute() ?? fallback;
  } catch {
    return fallback;
  }
}

export const getOrDefault =
  <R>(record: R | null | undefined) =>
  <V>(getter: (record: R) => V | null | undefined, fallback: V): V =>
    runOrDefault(() => getter(record as R), fallback);

export function parseIntSafe(value: unknown, fallback = 0): number {
  const number = parseInt(String(value), 10);
  return Number.isNaN(number) ? fallback : number;
}

/** Total of a list, which the site tells in a header. */
export const getCountFromHeaders = (headers: object | null | undefined): number =>
  parseIntSafe((headers as Record<string, unknown> | null | undefined)?.['x-wp-total']);

const isPlain = (value: unknown): value is Record<string, unknown> => {
  if (value === null || typeof value !== 'object') return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** Same content. A field without a value counts as absent. */
export function isEqual(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((item, at) => isEqual(item, other[at]));
  if (!isPlain(one) || !isPlain(other)) return false;
  const names = new Set([...Object.keys(one), ...Object.keys(other)]);
  return [...names].every(name => isEqual(one[name], other[name]));
}

/** What differs from before. A field that has lost its value is there without one. */
export const changedFields = <R extends object>(record: R, before: Partial<R>): Partial<R> =>
  Object.fromEntries(
    Object.entries(record).filter(([name, value]) => !isEqual(value, before[name as keyof R])),
  ) as Partial<R>;

/** What a form sends along untouched goes out as the site has it now: others may have changed it since the form opened. */
export const withNewest = <R extends object>(
  sent: R,
  newest: Partial<R>,
  untouched: readonly (keyof R)[],
): R => ({
  ...sent,
  ...Object.fromEntries(Object.entries(newest).filter(([name]) => untouched.includes(name as keyof R))),
});

export const isEmptyObject = (record: object | null | undefined): boolean =>
  Object.keys(record ?? {}).length === 0;

export const isArrayWithContent = <T>(value: readonly T[] | null | undefined): value is readonly T[] =>
  Array.isArray(value) && value.length > 0;

/** Without null, absent and "" fields; strict: also without empty lists and records. 0 and false stay. */
export function removeEmptyValues<R extends object>(
  record: R | null | undefined,
  isStrict = false,
): Partial<R> {
  const isEmpty = (value: unknown) =>
    value === null ||
    value === undefined ||
    value === '' ||
    (isStrict && (Array.isArray(value) || isPlain(value)) && isEmptyObject(value));
  return Object.fromEntries(
    Object.entries(record ?? {}).filter(([, value]) => !isEmpty(value)),
  ) as Partial<R>;
}

/** A random id. Not for secrets. */
export const uuid = (): string => random.uuid();

/** 12 and "12" are one id. */
export const isSameId = (one: Id | null | undefined, other: Id | null | undefined): boolean =>
  String(one) === String(other);

/** Names that no text from outside may set in a record. */
export const unsafeNames: ReadonlySet<string> = new Set(['__proto__', 'constructor', 'prototype']);

/** Plain records merge, everything else of the source replaces; branches without a change stay the same objects. */
export function deepMerge<A extends object, B extends object>(
  target: A,
  source: B | null | undefined,
): A & B {
  let result: Record<string, unknown> | undefined;
  for (const [name, value] of Object.entries(source ?? {})) {
    if (value === undefined || unsafeNames.has(name)) continue;
    const before = (target as Record<string, unknown>)[name];
    const after = isPlain(before) && isPlain(value) ? deepMerge(before, value) : (value as unknown);
    if (after === before && name in target) continue;
    result = { ...(result ?? target), [name]: after };
  }
  return (result ?? target) as A & B;
}

/** Old sites and plugins send null, {} or "" for a list without entries. */
export const listOf = <T>(value: readonly T[] | null | undefined): readonly T[] =>
  Array.isArray(value) ? (value as readonly T[]) : [];

/** What a list holds now, with what somebody has added to and taken from it as they knew it `before`. */
export function mergeLists<T>(
  now: readonly T[],
  before: readonly T[],
  after: readonly T[],
  keyOf: (item: T) => unknown = item => item,
): T[] {
  const keysOf = (items: readonly T[]) => new Set(items.map(keyOf));
  const [present, earlier, wanted] = [keysOf(now), keysOf(before), keysOf(after)];
  const kept = now.filter(item => wanted.has(keyOf(item)) || !earlier.has(keyOf(item)));
  return [...kept, ...after.filter(item => !earlier.has(keyOf(item)) && !present.has(keyOf(item)))];
}

export const removeDuplicates = <T>(list: Iterable<T> | null | undefined): T[] => [...new Set(list ?? [])];

/** Whether the key holds the value on the record, or on one further down the path. */
export function checkPathAtMultipleLevels(
  record: unknown,
  value: unknown,
  key: string,
  path: readonly string[] = [],
): boolean {
  let level = record as Record<string, unknown> | null | undefined;
  if (level === null || typeof level !== 'object') return false;
  if (level[key] === value) return true;
  for (const name of path) {
    level = level[name] as Record<string, unknown> | null | undefined;
    if (level === null || level === undefined) return false;
    if (level[key] === value) return true;
  }
  return false;
}

/** Runs once after the last call of a burst, or with `isImmediate` at its first call only. */
export function debounce<A extends unknown[]>(
  run: (...args: A) => void,
  wait: number, // ms
  isImmediate = false,
): (...args: A) => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return function debounced(this: unknown, ...args) {
    const isFirst = timer === undefined;
    clearTimeout(timer);
    timer = setTimeout(() => {
      timer = undefined;
      if (!isImmediate) run.apply(this, args);
    }, wait);
    if (isImmediate && isFirst) run.apply(this, args);
  };
}
