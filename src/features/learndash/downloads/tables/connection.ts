import { databases } from '@/platform/database';
import type { Database } from '@/platform/database/types';

import { tableNames } from './columns';
import { createTable } from './Table';

let opened: Promise<Database> | undefined;

async function open(): Promise<Database> {
  const database = await databases.open('courses.db');
  await database.transaction(async inside => {
    for (const name of tableNames) await createTable(inside, name);
  });
  return database;
}

/** Courses kept on the phone, of all its members and sites. Open until the app ends. */
export function connect(): Promise<Database> {
  opened ??= open().catch((error: unknown) => {
    opened = undefined;
    throw error;
  });
  return opened;
}
