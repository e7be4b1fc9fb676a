import type { Unsubscribe } from '../types';

export interface BackKey {
  /** The newest handler is asked first; true: handled, nobody else is asked. */
  subscribe(handler: () => boolean): Unsubscribe;
}
