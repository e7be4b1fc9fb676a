/**
 * The contract for wiping cookies: one asynchronous call that yields no value.
 */
export interface Cookies {
  clearAll(): Promise<void>;
}
