import type { Unsubscribe } from '../types';

export type AppStateName = 'active' | 'inactive' | 'background';

export interface Lifecycle {
  state(): AppStateName;
  subscribe(listener: (state: AppStateName, previous: AppStateName) => void): Unsubscribe;
  restart(): Promise<void>;
  exit(): void; // Android: the back key on the app lock
}
