/*
 * Holds rows in memory by numeric id, beside a list of all rows and indexes by field. `add`,
 * `change` and `remove` keep the three in step, so a row's fields must be altered through
 * `change`: assigning to the row itself would leave it filed under its old value.
 */
import { refuse } from './manners';
import type { Row, Table } from './types';

const numberOf = (id: unknown) => (typeof id === 'number' ? id : Number.parseInt(String(id), 10));

/** Rows by id, in the order in which they were added. Ids of removed rows are never given again. */
export function makeTable<R extends Row>(name: string, firstId: number, goneCode: string): Table<R> {
  const rows = new Map<number, R>();
  const indexes = new Map<keyof R, Map<unknown, R[]>>();
  let inOrder: R[] | undefined = [];
  let nextId = firstId;

  const file = (index: Map<unknown, R[]>, value: unknown, row: R) => {
    const others = index.get(value);
    if (others) others.push(row);
    else index.set(value, [row]);
  };
  // A new list each time: whoever goes through the old one may remove rows on the way.
  const unfile = (index: Map<unknown, R[]>, value: unknown, row: R) =>
    index.set(value, index.get(value)?.filter(other => other !== row) ?? []);

  const table: Table<R> = {
    add(fields) {
      const row = { ...fields, id: fields.id ?? nextId } as R;
      if (rows.has(row.id)) throw new Error(`"${name}" has a row ${row.id} already.`);
      // A given id moves the counter only upwards: after 50 comes 51, while a lower one leaves it
      // alone.
      nextId = Math.max(nextId, row.id + 1);
      rows.set(row.id, row);
      inOrder?.push(row);
      for (const [field, index] of indexes) file(index, row[field], row);
      return row;
    },
    get: id => rows.get(numberOf(id)),
    must: id => rows.get(numberOf(id)) ?? refuse(404, goneCode, 'This is no longer here.'),
    change(id, fields) {
      const row = table.must(id);
      for (const [field, index] of indexes) {
        if (!(field in fields) || fields[field] === row[field]) continue;
        // This must come before the assignment below, as the row is found under the value it still
        // has.
        unfile(index, row[field], row);
        file(index, fields[field], row);
      }
      return Object.assign(row, fields, { id: row.id });
    },
    remove(id) {
      const row = rows.get(numberOf(id));
      if (!row) return undefined;
      rows.delete(row.id);
      // Dropped, not edited, so that a loop over the old list isn't disturbed; `all` builds it
      // again from the map.
      inOrder = undefined;
      for (const [field, index] of indexes) unfile(index, row[field], row);
      return row;
    },
    all: () => (inOrder ??= [...rows.values()]),
    by(field, value) {
      let index = indexes.get(field);
      if (!index) {
        index = new Map();
        for (const row of table.all()) file(index, row[field], row);
        indexes.set(field, index);
      }
      return index.get(value) ?? [];
    },
  };
  return table;
}
