import { toPlatformError } from '../kit';
import type { Database } from './types';

export type Run = (sql: string, values: readonly (string | number | null)[]) => Promise<object[]>;

/**
 * One connection serves the whole app. Statements stand in line, and a transaction takes its place as a whole,
 * so that nobody else's statement is undone with it.
 */
export function createConnection(run: Run): Database & { alone<T>(work: () => Promise<T>): Promise<T> } {
  let last: Promise<unknown> = Promise.resolve();
  const alone = <T>(work: () => Promise<T>): Promise<T> => {
    const result = last.then(work);
    last = result.catch(() => undefined);
    return result.catch((error: unknown) => {
      throw toPlatformError(error);
    });
  };

  /** A transaction inside a transaction is undone by itself. */
  const transact = async <T>(depth: number, work: (inside: Database) => Promise<T>): Promise<T> => {
    const name = `level${depth}`;
    const inside: Database = {
      query: async <Row extends object>(sql: string, values = [] as readonly (string | number | null)[]) =>
        (await run(sql, values)) as Row[],
      transaction: deeper => transact(depth + 1, deeper),
    };
    await run(`SAVEPOINT ${name}`, []);
    try {
      const result = await work(inside);
      await run(`RELEASE ${name}`, []);
      return result;
    } catch (error) {
      await run(`ROLLBACK TO ${name}`, []);
      await run(`RELEASE ${name}`, []);
      throw error;
    }
  };

  return {
    alone,
    query: <Row extends object>(sql: string, values: readonly (string | number | null)[] = []) =>
      alone(async () => (await run(sql, values)) as Row[]),
    transaction: work => alone(() => transact(1, work)),
  };
}

/** Each name is opened once; one that fails to open may be tried again. */
export function openOnce<T>(open: (name: string) => Promise<T>) {
  const opened = new Map<string, Promise<T>>();
  return {
    get(name: string): Promise<T> {
      const known = opened.get(name);
      if (known) return known;
      const opening = open(name).catch((error: unknown) => {
        opened.delete(name);
        throw toPlatformError(error);
      });
      opened.set(name, opening);
      return opening;
    },
    take(name: string): Promise<T> | undefined {
      const known = opened.get(name);
      opened.delete(name);
      return known;
    },
  };
}
