import type { Unsubscribe } from '../types';

export interface NetworkState {
  connected: boolean | null; // null: not known yet
  type: string; // "wifi", "cellular" and other kinds, "none", "unknown"
}

export interface Network {
  state(): Promise<NetworkState>;
  subscribe(listener: (state: NetworkState) => void): Unsubscribe; // reports the current state at once
}
