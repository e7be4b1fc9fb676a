import { StorageManager } from '@/config/storage';
import type { Database } from '@/platform/database/types';

import { connect } from './connection';

/** Runs in a transaction of its own; fails by throwing. */
type Migration = (inside: Database) => Promise<unknown>;

/** A phone without tables makes them with all their columns. */
const addColumn =
  (table: string, column: string): Migration =>
  async inside => {
    const known = await inside.query('SELECT name FROM pragma_table_info(?) WHERE name = ?', [table, column]);
    if (known.length === 0) await inside.query(`ALTER TABLE ${table} ADD COLUMN ${column} INTEGER`);
  };

const database_version = '1';
/** The one at place 0 leads from version 0 to version 1. */
const migrations: readonly Migration[] = [addColumn('QueuedRequest', 'moderatorId')];

const versionKey = 'SQ_LITE_DATABASE_VERSION';

export class MigrationManager {
  constructor(
    private readonly version = database_version,
    private readonly steps = migrations,
  ) {}

  fetchDatabaseVersion(): Promise<string | null> {
    return StorageManager.getItem(versionKey);
  }

  saveDatabaseVersion(version: string): void {
    StorageManager.setItem(versionKey, version).catch(() => undefined);
  }

  /** Brings the tables of an earlier version of the app up to date. What is done is never done twice. */
  async run(): Promise<void> {
    const stored = await this.fetchDatabaseVersion();
    const first = Number.parseInt(stored ?? '', 10);
    if (this.version !== '0' && stored !== this.version && first >= 0)
      for (const [place, step] of [...this.steps.entries()].slice(first)) {
        await this.migrate(step);
        this.saveDatabaseVersion(String(place + 1));
      }
    this.saveDatabaseVersion(this.version);
  }

  private async migrate(migration: Migration): Promise<void> {
    try {
      await (await connect()).transaction(migration);
    } catch (error) {
      throw new Error('migration_failure', { cause: error });
    }
  }
}
