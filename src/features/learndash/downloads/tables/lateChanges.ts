import { fileStorage, readKept } from '@/config/storage';
import { isPhoneFull } from '@/platform/errors';

import type { SqliteQuery } from './SqliteQuery';

type Method = 'completeLesson' | 'completeTopic' | 'deleteQueuedRequest';
type Change = { [M in Method]: readonly [method: M, ...Parameters<SqliteQuery[M]>] }[Method];

interface Late {
  since: number; // ms: a lesson counts after its topics
  change: Change;
}

const prefix = 'late:';

/** Whether the tables still say otherwise. */
export const isLate = (thing: string): boolean => fileStorage().get(prefix + thing) !== null;

const make = (query: SqliteQuery, [method, ...args]: Change) =>
  (query[method] as (...given: unknown[]) => Promise<unknown>)(...args);

/**
 * Changes the tables: by `work`, or as soon as a full phone has room by `change`, which comes to the same. `thing` tells
 * what is changed: only the last change of it counts.
 */
export async function changeSurely(
  query: SqliteQuery,
  thing: string,
  change: Change,
  work: () => Promise<unknown> = () => make(query, change),
): Promise<void> {
  try {
    await work();
    fileStorage().remove(prefix + thing);
  } catch (error) {
    if (!isPhoneFull(error)) throw error;
    fileStorage().set(prefix + thing, JSON.stringify({ since: Date.now(), change } satisfies Late));
  }
}

function readLateChanges() {
  const keys = fileStorage()
    .keys()
    .filter(key => key.startsWith(prefix));
  const late = keys.flatMap(key => {
    const { since = 0, change } = readKept<Partial<Late>>(fileStorage(), key, {});
    return change ? [{ key, since, change }] : [];
  });
  return late.sort((one, other) => one.since - other.since);
}

/** The courses as they are once there is room for all that the member has completed. */
export async function withLateChanges(query: SqliteQuery): Promise<SqliteQuery> {
  const completed = readLateChanges().filter(({ change: [method] }) => method !== 'deleteQueuedRequest');
  if (completed.length === 0) return query;
  const changed = query.inMemory();
  for (const { change } of completed) await make(changed, change).catch(() => undefined); // its course has been deleted
  return changed;
}

/** Makes the changes that there was no room for. */
export async function makeLateChanges(query: SqliteQuery): Promise<void> {
  for (const { key, change } of readLateChanges()) {
    try {
      await make(query, change);
    } catch (error) {
      if (isPhoneFull(error)) return;
      // Nothing is left to change, such as of a course that has been deleted.
    }
    fileStorage().remove(key);
  }
}
