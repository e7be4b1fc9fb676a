import type { Unsubscribe } from '../types';

export type AppStateName = 'active' | 'inactive' | 'background';

// exit: Android, back key on the app lock
export interface Lifecycle {
  state(): AppStateName;
  subscribe(listener: (state: AppStateName, previous: AppStateName) => void): Unsubscribe;
  restart(): Promise<void>;
  exit(): void;
}
