const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Lays changes over a record, in place: records field by field, everything else whole. Records inside are
 * copied, as they may stand in several places.
 */
export function overlay<T extends object>(target: T, changes: object): T {
  const fields = target as Record<string, unknown>;
  for (const [name, change] of Object.entries(changes)) {
    const present = Object.hasOwn(fields, name) ? fields[name] : undefined;
    const value = isRecord(present) && isRecord(change) ? overlay({ ...present }, change) : change;
    Object.defineProperty(fields, name, { value, enumerable: true, configurable: true, writable: true });
  }
  return target;
}
