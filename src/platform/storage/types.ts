/** A read sees the last write at once. An empty text is a value; a full disk throws. */
export interface KeyValueStore {
  get(key: string): string | null;
  /** The same, quicker for long values. */
  read(key: string): Promise<string | null>;
  set(key: string, text: string): void;
  /** The same without holding up the app. */
  write(key: string, text: string): Promise<void>;
  remove(key: string): void;
  clear(): void;
  keys(): string[];
}

export interface KeyValueStorage {
  open(id: string, encryptionKey: string): KeyValueStore; // the same id gives the same store
}
