import type { Unsubscribe } from '../types';

export interface BackButton {
  /** The newest handler is asked first; true: handled, nobody else is asked. */
  subscribe(handler: () => boolean): Unsubscribe;
}
