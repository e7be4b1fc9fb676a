/*
 * Turns records into rows and back, and builds the SQL for it from the column kinds in columns.ts.
 * Values travel as parameters, while names are quoted into the statement. Writing goes by the
 * columns that the phone's table really has, reading by whatever the row holds. The in-memory
 * variant reads the same rows, lays its own changes over them, and keeps updates out of the
 * database.
 */
import type { Database } from '@/platform/database/types';

import { columnsOf, type TableName } from './columns';

type Value = string | number | null;
type Where = Readonly<Record<string, Value | readonly Value[]>>;

/**
 * The order of tests matters: 'json' comes first, so its lists stay JSON, while a 'list' column
 * turns [3, 8] into '3,8'. A record in a 'list' column falls through to JSON. Flags become 1 or 0.
 */
function toValue(type: string, value: unknown): Value {
  if (value === null || value === undefined) return null;
  if (type === 'json') return JSON.stringify(value);
  if (type === 'list' && Array.isArray(value)) return value.join(',');
  if (typeof value === 'object') return JSON.stringify(value);
  return typeof value === 'boolean' || typeof value === 'number' ? Number(value) : String(value);
}

/**
 * Undoes toValue, except that items of a list come back as texts: '3,8' gives ['3', '8']. An empty
 * text is an empty list, not a list with one empty item.
 */
function fromValue(type: string, value: string | number): unknown {
  if (type === 'flag') return Boolean(value);
  if (typeof value === 'number') return value;
  if (type === 'json') return JSON.parse(value);
  // The reason why a course is closed stands in a column of lists, and is a record.
  if (type === 'list') return value.startsWith('{') ? JSON.parse(value) : value ? value.split(',') : [];
  return type === 'jsonText' && /^[[{]/.test(value) ? JSON.parse(value) : value;
}

const quote = (name: string) => `"${name.replaceAll('"', '""')}"`;

/**
 * All tests must hold. { siteId: 1, id: [4, 5] } gives "siteId" = ? AND "id" IN (?,?) with the
 * values 1, 4, 5, in the order of the marks. An empty list gives IN (), which SQLite takes and no
 * row meets.
 */
function condition(where: Where): { sql: string; values: Value[] } {
  const tests = Object.entries(where).map(([name, value]) =>
    Array.isArray(value) ? `${quote(name)} IN (${value.map(() => '?').join()})` : `${quote(name)} = ?`,
  );
  const values = Object.values(where).flatMap((value): readonly Value[] =>
    typeof value === 'object' && value ? value : [value],
  );
  return { sql: tests.length > 0 ? ` WHERE ${tests.join(' AND ')}` : '', values: [...values] };
}

/**
 * A table that exists keeps the columns it has; a column added to the definition later doesn't
 * reach it from here.
 */
export function createTable(database: Database, name: TableName): Promise<unknown> {
  const columns = Object.entries(columnsOf(name)).map(([column, { type, nullable, primary }]) => {
    const kind = type === 'integer' || type === 'flag' ? 'INTEGER' : 'TEXT';
    return `${quote(column)} ${kind}${primary ? ' PRIMARY KEY' : nullable ? '' : ' NOT NULL'}`;
  });
  return database.query(`CREATE TABLE IF NOT EXISTS ${name} (${columns.join()})`);
}

/** What has become of rows, by table, owner and id. */
export type ChangedRows = Map<string, object>;

/** One table's rows as records. A field without a value is absent, as in the site's own records. */
export class Table<R extends object> {
  constructor(
    private readonly database: Database,
    private readonly name: TableName,
  ) {}

  async find(where: Where = {}): Promise<R[]> {
    const columns = columnsOf(this.name);
    const { sql, values } = condition(where);
    // Downloads and requests come in the order they were added; rowid settles equal times.
    const order = 'dateAdded' in columns ? 'dateAdded, rowid' : 'id';
    const rows = await this.database.query<Record<string, Value>>(
      `SELECT * FROM ${this.name}${sql} ORDER BY ${order}`,
      values,
    );
    return rows.map(
      row =>
        Object.fromEntries(
          Object.entries(row).flatMap(([column, value]) =>
            value === null ? [] : [[column, fromValue(columns[column]?.type ?? 'text', value)]],
          ),
        ) as R,
    );
  }

  /** Adds rows, or puts them in the place of those with the same id. */
  async save(rows: readonly R[]): Promise<void> {
    const stored = await this.storedColumns();
    const names = stored.map(([column]) => quote(column));
    // Replaces the whole row: a field that the new record lacks becomes NULL, unlike in update.
    const changes = names.map(column => `${column} = excluded.${column}`);
    const sql = `INSERT INTO ${this.name} (${names.join()}) VALUES (${names.map(() => '?').join()})
      ON CONFLICT (id) DO UPDATE SET ${changes.join()}`;
    await this.database.transaction(async inside => {
      for (const row of rows)
        await inside.query(
          sql,
          stored.map(([column, type]) => toValue(type, row[column as keyof R])),
        );
    });
  }

  /** Changes what the record has; a row that isn't there stays away. */
  async update(where: Where, record: Partial<R>): Promise<void> {
    // Undefined leaves a column alone, whereas null empties it.
    const given = (await this.storedColumns()).filter(([column]) => record[column as keyof R] !== undefined);
    if (given.length === 0) return;
    const { sql, values } = condition(where);
    const changes = given.map(([column]) => `${quote(column)} = ?`);
    await this.database.query(`UPDATE ${this.name} SET ${changes.join()}${sql}`, [
      ...given.map(([column, type]) => toValue(type, record[column as keyof R])),
      ...values,
    ]);
  }

  async remove(where: Where): Promise<void> {
    const { sql, values } = condition(where);
    await this.database.query(`DELETE FROM ${this.name}${sql}`, values);
  }

  /** A customer's new column is missing on phones that had the table before. */
  private async storedColumns(): Promise<[column: string, type: string][]> {
    const columns = columnsOf(this.name);
    const rows = await this.database.query<{ name: string }>('SELECT name FROM pragma_table_info(?)', [
      this.name,
    ]);
    return rows.flatMap(({ name }) => (columns[name] ? [[name, columns[name].type]] : []));
  }
}

/** Its changes stay in memory. */
export class TableInMemory<R extends object> extends Table<R> {
  constructor(
    database: Database,
    private readonly kind: TableName,
    private readonly changed: ChangedRows,
  ) {
    super(database, kind);
  }

  /**
   * One map serves all tables, so the key starts with the table's name: 'Lesson,1,7,42' and
   * 'Topic,1,7,42' stay apart.
   */
  private keyOf(row: { siteId?: number; userId?: number; id?: number }): string {
    return [this.kind, row.siteId, row.userId, row.id].join();
  }

  override async find(where?: Where): Promise<R[]> {
    const rows = await super.find(where);
    return rows.map(row => ({ ...row, ...this.changed.get(this.keyOf(row)) }));
  }

  override async update(where: Where, record: Partial<R>): Promise<void> {
    // find already includes earlier changes, so a second update adds to the first. Rows that
    // aren't stored are not found and get no entry.
    for (const row of await this.find(where)) this.changed.set(this.keyOf(row), { ...row, ...record });
  }
}
