/*
 * What shake detection offers on phones and in browsers alike.
 */
import type { Unsubscribe } from '../types';

export interface Shake {
  onShake(listener: () => void): Unsubscribe;
  removeAll(): void;
}
