import type { Unsubscribe } from '../types';

export interface Motion {
  animateNextLayout(how?: { duration: number; type: 'linear' | 'easeInEaseOut' }): void;
  begin(): Unsubscribe; // begin: a transition runs; it ends by itself after 1 s
  onBusy(listener: (busy: boolean) => void): Unsubscribe;
  afterInteractions(task: () => void): Unsubscribe;
}
