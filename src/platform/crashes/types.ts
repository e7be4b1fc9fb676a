import type { Unsubscribe } from '../types';

export interface Crashes {
  readonly available: boolean;
  /** Throws where the build has no account for reports. */
  start(options: {
    user: { id: string; name: string };
    metadata: Record<string, object>;
    codeBundleId: string;
  }): CrashClient;
  /** Errors that nobody caught. The app lives on after a fatal one. */
  onScriptError(handler: (error: unknown, isFatal: boolean) => void): Unsubscribe;
  /** Told at the next start: the app ends with such an error. */
  onNativeError(handler: (message: string) => void): Unsubscribe;
}

export interface CrashReport {
  addMetadata(section: string, values: object): void;
  /** Nobody caught the error: reports count as handled otherwise, and no figure shows that the app fell over. */
  markUnhandled(): void;
}

export interface CrashClient {
  notify(error: unknown, addTo?: (report: CrashReport) => void): void;
}
