import { databases } from '@/platform/database';
import type { Database } from '@/platform/database/types';

import { tableNames } from './columns';
import { createTable } from './Table';

const name = 'courses.db';

let opened: Promise<Database> | undefined;

async function open(): Promise<Database> {
  const database = await databases.open(name);
  await database.transaction(async inside => {
    for (const table of tableNames) await createTable(inside, table);
  });
  return database;
}

/** What SQLite says of a file that no repeated try will read. A full disk is none of these. */
const isDamaged = (error: unknown) => /not a database|malformed/i.test(String(error));

/** A damaged file has lost its courses already: in its place a new one lets the member download them again. */
async function openOrReplace(): Promise<Database> {
  try {
    return await open();
  } catch (error) {
    if (!isDamaged(error)) throw error;
    console.error('The courses on the phone are lost: their file is damaged.', error);
    await databases.remove(name);
    return open();
  }
}

/** Courses kept on the phone, of all its members and sites. Open until the app ends. */
export function connect(): Promise<Database> {
  opened ??= openOrReplace().catch((error: unknown) => {
    opened = undefined;
    throw error;
  });
  return opened;
}
