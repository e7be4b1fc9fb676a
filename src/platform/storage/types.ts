/** A read sees the last write at once. An empty text is a value. */
export interface KeyValueStore {
  get(key: string): string | null;
  /**
   * Never fails: what a full phone has no room for stays in memory until it has, and a short text in the room that the app
   * has laid aside. `inShort` is what the next start can do with where the whole is too long. Tells whether it outlasts the
   * app's end.
   */
  set(key: string, text: string, inShort?: string): boolean;
  /** Fails on a full phone, and changes nothing then. */
  write(key: string, text: string): Promise<void>;
  /** `giveWay` removes some of what can be had again, and tells whether there was any: what `set` is given takes its room. */
  onLack(giveWay: () => boolean): void;
  /** An earlier text would be wrong: unless the one that is held in memory finds room, the next start has none. */
  forgetEarlier(key: string): void;
  remove(key: string): void;
  clear(): void;
  keys(): string[];
}

/** As a kit keeps it: a full phone makes it fail. */
export interface PlainStore extends Omit<KeyValueStore, 'set' | 'onLack' | 'forgetEarlier'> {
  set(key: string, text: string): void;
}

export interface KeyValueStorage {
  open(id: string, encryptionKey: string): KeyValueStore; // the same id gives the same store
}
