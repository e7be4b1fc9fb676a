import { i18n } from '@/config/languages/i18n';

const isPlain = (value: unknown): value is Record<string, unknown> =>
  value !== null && typeof value === 'object' && Object.getPrototypeOf(value) === Object.prototype;

/** Screens put their callbacks into new records with every draw; what counts is what lies in them. */
function isSame(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!isPlain(one) || !isPlain(other)) return false;
  const names = Object.keys(one);
  return names.length === Object.keys(other).length && names.every(name => isSame(one[name], other[name]));
}

const none = {};

/**
 * Makes a converter that gives the very same view model as long as its record, the other arguments and the texts
 * of the app are the same: rows ask again with every draw.
 */
export function byRecord<R extends object, A extends readonly unknown[], V>(
  convert: (record: R, ...context: A) => V,
): (record: R | null | undefined, ...context: A) => V {
  const latest = new WeakMap<object, { context: readonly unknown[]; model: V }>();
  return (record, ...context) => {
    const key = record ?? none;
    const now = [i18n.store, i18n.language, ...context];
    const last = latest.get(key);
    if (last && last.context.length === now.length && last.context.every((each, at) => isSame(each, now[at])))
      return last.model;
    const model = convert(key as R, ...context);
    latest.set(key, { context: now, model });
    return model;
  };
}
