import type { Unsubscribe } from '../types';

export interface Motion {
  animateNextLayout(how?: { duration: number; type: 'linear' | 'easeInEaseOut' }): void; // duration in ms
  /** Tells that a transition runs, until the returned function is called, or for a second at most. */
  begin(): Unsubscribe;
  onBusy(listener: (busy: boolean) => void): Unsubscribe;
  /** Runs the task once no transition runs. */
  afterInteractions(task: () => void): Unsubscribe;
}
