import { isImmutable, isList, isMap } from 'immutable';

const formOf = (value: unknown) => {
  if (value === null || typeof value !== 'object') return undefined;
  if (!isImmutable(value)) return Array.isArray(value) ? 'array' : 'record';
  return isMap(value) ? 'map' : isList(value) ? 'list' : 'other';
};

/**
 * What was stored of a slice, in the form that its reducer begins with: where that has a list, a map or a record, another
 * form would end every action and every screen. What doesn't fit begins anew by itself.
 */
export function fitting(stored: unknown, fresh: unknown): unknown {
  const form = formOf(fresh);
  if (form === undefined || stored === undefined) return stored;
  if (formOf(stored) !== form) return fresh;
  if (form !== 'record') return stored;
  let result = stored as Record<string, unknown>;
  for (const [name, value] of Object.entries(fresh as object)) {
    const fit = fitting(result[name], value);
    if (fit !== result[name]) result = { ...result, [name]: fit };
  }
  return result;
}
