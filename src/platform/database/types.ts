export interface Database {
  query<Row extends object>(sql: string, values?: readonly (string | number | null)[]): Promise<Row[]>;
  transaction<T>(work: (inside: Database) => Promise<T>): Promise<T>;
}

// one connection a name
export interface Databases {
  open(name: string): Promise<Database>;
  remove(name: string): Promise<void>;
}
