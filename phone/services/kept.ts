import type { Database, ParamsObject, SqlJsStatic, SqlValue, Statement } from 'sql.js';
import initSqlJs from 'sql.js';

import { type Scope, taken } from '../engine';
import { SharedObject } from '../expo';
import type { Inside, Native } from '../inside';

let sql: SqlJsStatic | undefined;
export async function prepareDatabases() {
  sql ??= await initSqlJs();
}

const lettersIn = (key: string, value: unknown) => key.length + String(value).length;

/** What the app keeps until its next start: small values, secrets, databases. */
export function kept(inside: Inside) {
  const { disk } = inside;

  const storeOf = (id: string) => {
    const store = disk.stores.get(id) ?? new Map<string, unknown>();
    disk.stores.set(id, store);
    const typed = (key: string, type: string) => {
      const value = store.get(key);
      return typeof value === type ? value : undefined;
    };
    return {
      id,
      set(key: string, value: unknown) {
        const others = Array.from(store, ([name, held]) => (name === key ? 0 : lettersIn(name, held)));
        const size = others.reduce((sum, each) => sum + each, lettersIn(key, value));
        if (size > (disk.roomOfStores.get(id) ?? 0)) {
          disk.takeRoom();
          disk.roomOfStores.set(id, size);
        }
        store.set(key, value);
      },
      getString: (key: string) => typed(key, 'string'),
      getBoolean: (key: string) => typed(key, 'boolean'),
      getNumber: (key: string) => typed(key, 'number'),
      contains: (key: string) => store.has(key),
      remove: (key: string) => store.delete(key),
      getAllKeys: () => Array.from(store.keys()),
      clearAll() {
        store.clear();
        disk.roomOfStores.delete(id);
      },
      trim() {},
      checkContentChanged() {},
      addOnValueChangedListener: () => ({ remove() {} }),
    };
  };
  const objects: Record<string, () => Native> = {
    MMKVFactory: () => ({
      defaultMMKVInstanceId: 'mmkv.default',
      initializeMMKV() {},
      createMMKV: ({ id, encryptionKey = '', encryptionType }: Record<string, string | undefined>) => {
        if (!encryptionKey) throw new Error(`Whoever holds the phone could read the store "${id}"`);
        if (encryptionKey.length > (encryptionType === 'AES-256' ? 32 : 16))
          throw new Error(`The key is too long: ${encryptionKey.length} bytes`);
        return storeOf(id ?? 'mmkv.default');
      },
      existsMMKV: (id: string) => disk.stores.has(id),
      deleteMMKV(id: string) {
        disk.roomOfStores.delete(id);
        return disk.stores.delete(id);
      },
    }),
    MMKVPlatformContext: () => ({
      getBaseDirectory: () => disk.documents,
      getAppGroupDirectory: () => undefined,
    }),
  };

  /** SQLite itself knows best which statements write. */
  const take = <T>(work: () => T): T => {
    try {
      return work();
    } catch (error) {
      throw disk.isFull ? new Error('Error code 13: database or disk is full') : error;
    }
  };

  class NativeDatabase extends SharedObject {
    private database: Database | undefined;
    private readonly file: string;
    constructor(file: string) {
      super();
      this.file = file.slice(file.lastIndexOf('/') + 1);
    }
    get open(): Database {
      if (!this.database) throw new Error('The database is closed');
      return this.database;
    }
    async initAsync() {
      if (!sql) throw new Error('The database library is not loaded yet.');
      const known = disk.databases.get(this.file) as Database | undefined;
      this.database = known ?? new sql.Database();
      disk.databases.set(this.file, this.database);
    }
    async closeAsync() {
      this.database = undefined;
    }
    async execAsync(text: string) {
      this.open.exec(text);
    }
    async isInTransactionAsync() {
      return false;
    }
    async prepareAsync(statement: NativeStatement, text: string) {
      statement.prepared = this.open.prepare(text);
    }
  }

  class NativeStatement extends SharedObject {
    prepared!: Statement;
    async runAsync(
      database: NativeDatabase,
      values: Record<string, SqlValue>,
      _blobs: unknown,
      isList: boolean,
    ) {
      const { prepared } = this;
      prepared.reset();
      database.open.run(`PRAGMA query_only = ${Number(disk.isFull)}`);
      const given = taken<ParamsObject>(values);
      const sorted = Object.keys(given).toSorted((a, b) => Number(a) - Number(b));
      prepared.bind(isList ? sorted.map(key => given[key] ?? null) : given);
      const first = take(() => (prepared.step() ? prepared.get() : []));
      const [[lastInsertRowId = 0] = []] = database.open.exec('select last_insert_rowid()')[0]?.values ?? [];
      return { lastInsertRowId, changes: database.open.getRowsModified(), firstRowValues: first };
    }
    async stepAsync() {
      return this.prepared.step() ? this.prepared.get() : null;
    }
    async getAllAsync() {
      const rows: SqlValue[][] = [];
      while (this.prepared.step()) rows.push(this.prepared.get());
      return rows;
    }
    async getColumnNamesAsync() {
      return this.prepared.getColumnNames();
    }
    async resetAsync() {
      this.prepared.reset();
    }
    async finalizeAsync() {
      this.prepared.free();
    }
  }

  const expo: Record<string, Native> = {
    ExpoSecureStore: {
      AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY: 1,
      getValueWithKeySync: (key: string) => disk.secrets.get(key) ?? null,
      setValueWithKeySync(value: string, key: string) {
        disk.takeRoom();
        disk.secrets.set(key, value);
      },
      getValueWithKeyAsync: async (key: string) => disk.secrets.get(key) ?? null,
      async setValueWithKeyAsync(value: string, key: string) {
        disk.takeRoom();
        disk.secrets.set(key, value);
      },
      deleteValueWithKeyAsync: async (key: string) => void disk.secrets.delete(key),
    },
    ExpoSQLite: {
      NativeDatabase,
      NativeStatement,
      defaultDatabaseDirectory: `${disk.documents}/SQLite`,
      bundledExtensions: {},
      ensureDatabasePathExistsAsync: async () => {},
      deleteDatabaseAsync: async (file: string) => {
        if (!disk.databases.delete(file.slice(file.lastIndexOf('/') + 1)))
          throw new Error(`Database '${file}' not found`);
      },
    },
  };
  return {
    modules: {} as Record<string, Native>,
    expo,
    objects: objects satisfies Record<string, () => Scope>,
  };
}
