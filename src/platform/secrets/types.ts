/**
 * Describes a store of texts by key, where only removal is asynchronous.
 */
export interface Secrets {
  get(key: string): string | null;
  set(key: string, text: string): void;
  remove(key: string): Promise<void>;
}
