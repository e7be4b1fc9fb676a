/*
 * Keeps SQLite databases on the phone, with one queued connection for each open name. Removing
 * takes the name out of the map, closes the connection and then deletes the file.
 */
import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';

import { attempt } from '../kit';
import { createConnection, openOnce } from './connection';
import type { Databases } from './types';

const opened = openOnce(async name => {
  const database = await openDatabaseAsync(name);
  const connection = createConnection((sql, values) => database.getAllAsync<object>(sql, [...values]));
  // Closing stands in line too, so statements already queued finish first.
  return { connection, close: () => connection.alone(() => database.closeAsync()) };
});

export const databases: Databases = {
  open: async name => (await opened.get(name)).connection,
  async remove(name) {
    const known = await opened.take(name)?.catch(() => undefined);
    await known?.close();
    await attempt(() => deleteDatabaseAsync(name));
  },
};
