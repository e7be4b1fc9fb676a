/*
 * Runs SQLite inside the page and keeps each database as one block of bytes in the browser's
 * store. Opening loads the saved bytes, statements run through the shared queue, and changes start
 * a timer that exports the whole database again.
 */
import { openBrowserStore } from '../browserStore.web';
import { quietly } from '../kit';
import { checkRoom, hasRoom } from '../room';
import { observe } from '../testing/observe';
import { createConnection, openOnce } from './connection';
import type { Databases } from './types';

const saved = openBrowserStore<Uint8Array>('platform-databases');
const saveAfter = 300; // ms without a change

/** SQLite in memory. Its file is kept in the browser's store after changes; of several tabs the last one wins. */
const opened = openOnce(async name => {
  const { default: initialise } = await import('sql.js/dist/sql-wasm-inline.js');
  const { Database } = await initialise();
  const database = new Database(await saved.get(name));
  let timer: ReturnType<typeof setTimeout> | undefined;
  let changes = 0;

  const connection = createConnection(async (sql, values) => {
    // Without room SQLite itself refuses writes, while reads go on. It is set before each
    // statement, as the room may change between two.
    database.run(`PRAGMA query_only = ${hasRoom() ? 0 : 1}`);
    const statement = database.prepare(sql);
    try {
      statement.bind([...values]);
      const rows: object[] = [];
      while (statement.step()) rows.push(statement.getAsObject());
      return rows;
    } catch (error) {
      // A refused write calls `checkRoom` first; an error thrown there takes the place of SQLite's
      // own.
      if (/readonly/.test(String(error))) checkRoom();
      throw error;
    } finally {
      statement.free();
      noteChange();
    }
  });

  // Reading the file ends a transaction under way, so it waits for its turn.
  const save = () => connection.alone(() => saved.set(name, database.export()));
  const countChanges = () => Number(database.exec('SELECT total_changes()')[0]?.values[0]?.[0] ?? 0);
  // Each new count starts the wait again: writes at 0 and 200 ms lead to one save, queued at 500
  // ms.
  function noteChange() {
    const count = countChanges();
    if (count === changes) return;
    changes = count;
    clearTimeout(timer);
    timer = setTimeout(() => quietly('Saving a database', save), saveAfter);
  }

  return {
    connection,
    close() {
      // Must come before closing, or a waiting timer could try to export a closed database.
      clearTimeout(timer);
      return connection.alone(async () => database.close());
    },
  };
});

export const databases: Databases = observe(
  'databases',
  {
    open: async name => (await opened.get(name)).connection,
    async remove(name) {
      const known = await opened.take(name)?.catch(() => undefined);
      await known?.close();
      await saved.remove(name);
    },
  },
  { open: true, remove: true },
);
