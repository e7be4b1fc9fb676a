import type { Unsubscribe } from '../types';

export interface Crashes {
  readonly available: boolean;
  start(options: {
    user: { id: string; name: string };
    metadata: Record<string, object>;
    codeBundleId: string;
  }): CrashClient; // may throw (5.105)
  onScriptError(handler: (error: unknown, isFatal: boolean) => void): Unsubscribe;
  onNativeError(handler: (message: string) => void): Unsubscribe;
}

export interface CrashClient {
  notify(
    error: unknown,
    addTo?: (report: { addMetadata(section: string, values: object): void }) => void,
  ): void;
}
