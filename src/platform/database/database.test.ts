/*
 * Checks the database layer against a real SQL engine: binding of values, the queue that keeps
 * transactions apart, nested savepoints and the reuse of connections. Each test starts from a new
 * `course` table, and `titles` reads back what survived, in the order of insertion.
 */
import { databases } from './index';
import type { Database } from './types';

interface Row {
  id: number;
  title: string | null;
}
let database: Database;
const titles = async () =>
  (await database.query<Row>('SELECT * FROM course ORDER BY id')).map(row => row.title);
const add = (to: Database, title: string | null) =>
  to.query('INSERT INTO course (title) VALUES (?)', [title]);

beforeEach(async () => {
  // Removing first drops what the previous test left; otherwise CREATE TABLE would fail on the
  // second run.
  await databases.remove('courses');
  database = await databases.open('courses');
  await database.query('CREATE TABLE course (id INTEGER PRIMARY KEY, title TEXT)');
});

test('values travel as values, also those that look like statements', async () => {
  await add(database, "x'); DROP TABLE course; --");
  await add(database, null);
  expect(await titles()).toEqual(["x'); DROP TABLE course; --", null]);
});

test('a failed transaction leaves nothing, and undoes nobody else’s statement', async () => {
  const failing = database.transaction(async inside => {
    await add(inside, 'undone');
    // Holds the transaction open while the outside insert joins the queue, which is the moment
    // when a rollback could have taken that insert with it.
    await new Promise(resolve => setTimeout(resolve, 5));
    throw new Error('no');
  });
  const meanwhile = add(database, 'from outside');
  await expect(failing).rejects.toMatchObject({ message: 'no' });
  await meanwhile;
  expect(await titles()).toEqual(['from outside']);
});

test('an inner transaction fails by itself', async () => {
  await database.transaction(async inside => {
    await add(inside, 'outer');
    await inside
      .transaction(async deeper => {
        await add(deeper, 'inner');
        // The missing table makes this fail, so the inner savepoint is rolled back with 'inner'.
        // The catch below lets the outer transaction go on and keep 'outer'.
        await deeper.query('SELECT * FROM nothing');
      })
      .catch(() => undefined);
  });
  expect(await titles()).toEqual(['outer']);
});

test('a name is one connection; a bad statement is refused and the next one works', async () => {
  expect(await databases.open('courses')).toBe(database);
  await expect(database.query('SELEKT 1')).rejects.toMatchObject({ name: 'PlatformError' });
  expect(await database.query('SELECT 1 AS one')).toEqual([{ one: 1 }]);
});
