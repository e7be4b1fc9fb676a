import type { Unsubscribe } from '../types';

// "wifi", "cellular", other kinds, "none", "unknown"
export interface NetworkState {
  connected: boolean | null;
  type: string;
}

export interface Network {
  state(): Promise<NetworkState>;
  subscribe(listener: (state: NetworkState) => void): Unsubscribe;
}
