/*
 * The shape that the native and the web analytics objects share.
 */
import type { KitRecord } from '../types';

export interface Analytics {
  readonly available: boolean;
  log(event: string, values: KitRecord): void;
  setUser(id: string | null): void;
  setProperties(values: Readonly<Record<string, string>>): void;
}
