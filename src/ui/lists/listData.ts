import { List } from 'immutable';

import type { Id } from '@/common/records';

export type ListData<T> = readonly T[] | List<T>;

/** Stands first among the message threads and opens the archived ones: a row, but none of the list's own. */
export const ARCHIVED_ITEM = 'archived';

export const rowCount = (data: ListData<unknown> | null | undefined): number =>
  List.isList(data) ? data.size : (data?.length ?? 0);

export const rowAt = <T>(data: ListData<T>, index: number): T =>
  (List.isList(data) ? data.get(index) : data[index]) as T;

export const markerCount = (data: ListData<unknown> | null | undefined): 0 | 1 =>
  Array.isArray(data) && data[0] === ARCHIVED_ITEM ? 1 : 0;

/** A record's id, or the row itself where it is one. Records without an id differ by their place. */
export function rowKey(row: unknown, index: number): string {
  const key = (row as { id?: Id } | null | undefined)?.id ?? row;
  return typeof key === 'object' ? `row${index}` : String(key);
}

type KeyOf<T> = (row: T, index: number) => string;

/** Rows that a list holds twice, as a customer's code may make it, still differ by their place. */
export function distinctKeys<T>(rows: Iterable<T>, keyOf: KeyOf<T>): KeyOf<T> {
  const known = new Set<string>();
  const repeated = new Set<string>();
  let index = 0;
  for (const row of rows) {
    const key = keyOf(row, index++);
    (known.has(key) ? repeated : known).add(key);
  }
  if (repeated.size === 0) return keyOf;
  return (row, place) => {
    const key = keyOf(row, place);
    return repeated.has(key) ? `${key} ${place}` : key;
  };
}
