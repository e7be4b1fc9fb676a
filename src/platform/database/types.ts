/**
 * The contract for one connection. Work in a transaction must use `inside`: awaiting the outer
 * database there would wait for its own end.
 */
export interface Database {
  query<Row extends object>(sql: string, values?: readonly (string | number | null)[]): Promise<Row[]>;
  transaction<T>(work: (inside: Database) => Promise<T>): Promise<T>;
}

export interface Databases {
  open(name: string): Promise<Database>; // one connection a name
  remove(name: string): Promise<void>;
}
