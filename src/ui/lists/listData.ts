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

const idOf = (row: unknown) => (row as { id?: Id } | null | undefined)?.id;

export const idKey = (row: unknown): string => String(idOf(row));

/** Rows without an id still differ by their place. */
export const rowKey = (row: unknown, index: number): string => {
  const id = idOf(row);
  return id ? String(id) : `${typeof row === 'object' ? 'row' : String(row)}${index}`;
};
