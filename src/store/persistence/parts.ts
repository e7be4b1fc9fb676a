import { Map } from 'immutable';

type Records = Map<string, unknown>;
interface Cache {
  byId?: Records;
}

/** Slices that hold every record the app knows of a kind, soon thousands. */
export const cacheSlices: readonly string[] = [
  'blogCache',
  'usersCache',
  'notificationsCache',
  'messagesCache',
  'groupsCache',
  'forumsCache',
  'topicCache',
  'activitiesCache',
  'coursesCache',
];

const partCount = 32;

function partOf(id: string): number {
  let sum = 0;
  for (let at = 0; at < id.length; at++) sum = (sum * 31 + id.charCodeAt(at)) % 65_521;
  return sum % partCount;
}

const partName = (slice: string, part: number) => `${slice}/${part}`;

/** The names under which a slice is kept. */
export const partNames = (slice: string): readonly string[] =>
  cacheSlices.includes(slice)
    ? Array.from({ length: partCount }, (_, part) => partName(slice, part))
    : [slice];

/**
 * What must be written after a change, by name; `undefined` where nothing is left. A cache is kept in parts, so that
 * one liked post doesn't write a thousand others.
 */
export function changedParts(slice: string, before: unknown, now: unknown): [name: string, state: unknown][] {
  if (!cacheSlices.includes(slice)) return [[slice, now]];
  const records = (now as Cache).byId ?? Map<string, unknown>();
  const old = (before as Cache | undefined)?.byId ?? Map<string, unknown>();
  const changed = new Set<number>();
  records.forEach((record, id) => {
    if (old.get(id) !== record) changed.add(partOf(id));
  });
  old.forEach((_record, id) => {
    if (!records.has(id)) changed.add(partOf(id));
  });
  if (changed.size === 0) return [];
  const parts = records.filter((_record, id) => changed.has(partOf(id))).groupBy((_record, id) => partOf(id));
  return [...changed].map(part => {
    const byId = parts.get(part);
    return [partName(slice, part), byId && { ...(now as Cache), byId: Map(byId) }];
  });
}

/** One state again from its parts. */
export const joinParts = (parts: readonly unknown[]): unknown =>
  parts.length < 2
    ? parts[0]
    : {
        ...(parts[0] as Cache),
        byId: Map<string, unknown>().merge(...parts.map(part => (part as Cache).byId ?? {})),
      };
