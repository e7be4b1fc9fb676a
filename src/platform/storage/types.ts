export interface KeyValueStore {
  get(key: string): string | null;
  set(key: string, text: string): void;
  remove(key: string): void;
  clear(): void;
  keys(): string[];
}

// the same id gives the same store
export interface KeyValueStorage {
  open(id: string, encryptionKey: string): KeyValueStore;
}
