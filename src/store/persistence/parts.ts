import { isList, isMap, type List, Map } from 'immutable';

import { slicesThat } from '../sliceKeys';

type Records = Map<string, unknown>;
interface Cache {
  byId?: Records;
}

export const cacheSlices = slicesThat(({ isCache }) => isCache);

const partCount = 32;
const mostInPart = 16;
/** Ids spread unevenly over the parts: of each list as many find a place there. */
export const mostListed = 170;

/** Stored by an earlier version of the app, which kept whatever it had ever seen. */
export const isOvergrown = (state: unknown): boolean =>
  ((state as Cache).byId?.size ?? 0) > partCount * mostInPart;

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

type Places = ReadonlyMap<string, number>;

const listsIn = (value: unknown): readonly List<unknown>[] => {
  const ids = (value as { ids?: unknown } | null | undefined)?.ids;
  return (isMap(ids) ? [...ids.values()] : [ids]).filter(isList);
};

/** How far up the records stand in lists that the next start shows, by id. Different things may share one. */
export function placesIn(slices: readonly unknown[]): Places {
  const places = new globalThis.Map<string, number>();
  for (const slice of slices)
    for (const list of (isMap(slice) ? [...slice.values()] : Object.values(slice ?? {})).flatMap(listsIn))
      list.forEach((id, at) => places.set(String(id), Math.min(at, places.get(String(id)) ?? at)));
  return places;
}

/** What the next start shows first, then the newest: a start would read all that was ever seen, for ever. */
function mostWanted(records: Records, places: Places): Records {
  if (records.size <= mostInPart) return records;
  const placeOf = (id: string) => places.get(id) ?? places.size;
  return Map(
    [...records]
      .sort(([one], [other]) => placeOf(one) - placeOf(other) || Number(other) - Number(one))
      .slice(0, mostInPart),
  );
}

/**
 * What must be written after a change, by name; `undefined` where nothing is left. A cache is kept in parts, so that
 * one liked post doesn't write hundreds of others.
 */
export function changedParts(
  slice: string,
  before: unknown,
  now: unknown,
  places: () => Places,
): [name: string, state: unknown][] {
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
  const wanted = places();
  const parts = records.filter((_record, id) => changed.has(partOf(id))).groupBy((_record, id) => partOf(id));
  return [...changed].map(part => {
    const byId = parts.get(part);
    return [partName(slice, part), byId && { ...(now as Cache), byId: mostWanted(Map(byId), wanted) }];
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
