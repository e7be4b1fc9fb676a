import type { List } from 'immutable';

import type { ActivityWithComments } from '../records';
import type { ById } from './changes';
import { getChildren } from './joinComments';

interface Found {
  byId: ById;
  records: readonly ActivityWithComments[];
}
const latest = new WeakMap<List<number>, Found>();

/** The posts of a list; the very same answer until the list or one of its posts changes. */
export function recordsOf(ids: List<number>, byId: ById): readonly ActivityWithComments[] {
  const last = latest.get(ids);
  if (last?.byId === byId) return last.records;
  const found = getChildren(ids.toArray(), byId);
  const isSame =
    last?.records.length === found.length && found.every((record, at) => record === last.records[at]);
  const records = isSame ? last.records : found;
  latest.set(ids, { byId, records });
  return records;
}
