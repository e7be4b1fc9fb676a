import type { Unsubscribe } from '../types';

// the newest is asked first; true: handled
export interface BackButton {
  subscribe(handler: () => boolean): Unsubscribe;
}
