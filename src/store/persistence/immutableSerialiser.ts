import { isList, isMap, isSet, List, Map, Set } from 'immutable';

import type { PersistTransform } from './config';
import { cacheSlices } from './parts';

const isObject = (value: unknown): value is object => value !== null && typeof value === 'object';

const changeFields = (record: object, change: (value: unknown) => unknown) =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, change(value)]));

/** A map, list or set becomes a record whose one field tells the kind and holds the entries. */
function encode(value: unknown): unknown {
  if (!isObject(value)) return value;
  if (isMap(value)) return { '@@map': [...value.entries()].map(encode) };
  if (isList(value)) return { '@@list': [...value].map(encode) };
  if (isSet(value)) return { '@@set': [...value].map(encode) };
  return Array.isArray(value) ? value.map(encode) : changeFields(value, encode);
}

const kinds: Readonly<Record<string, (entries: Iterable<never>) => unknown>> = {
  '@@map': Map,
  '@@list': List,
  '@@set': Set,
};

function decode(value: unknown): unknown {
  if (!isObject(value)) return value;
  if (Array.isArray(value)) return value.map(decode);
  const [kind = '', ...others] = Object.keys(value);
  const revive = others.length === 0 ? kinds[kind] : undefined;
  const decoded = changeFields(value, decode);
  return revive ? revive(decoded[kind] as Iterable<never>) : decoded;
}

/** Of a cache only the map by id is immutable, which its transform rebuilds: to look through all records takes long. */
const isPlain = (slice: string) => cacheSlices.includes(slice);

export const immutableSerialiser: PersistTransform = {
  beforeWrite: (state, slice) => (isPlain(slice) ? state : encode(state)),
  afterRead: (stored, slice) => (isPlain(slice) ? stored : decode(stored)),
};
