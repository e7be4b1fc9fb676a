import type { Unsubscribe } from '../types';

// the app's page in the system settings
export interface Links {
  canOpen(url: string): Promise<boolean>;
  open(url: string): Promise<void>;
  openInBrowserTab(url: string): Promise<void>;
  launchUrl(): Promise<string | null>;
  onUrl(listener: (url: string) => void): Unsubscribe;
  openSettings(): Promise<void>;
}
