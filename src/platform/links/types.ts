import type { Unsubscribe } from '../types';

/**
 * Opening refuses addresses that would run in the app or reach files, such as "javascript:", with code
 * "refused".
 */
export interface Links {
  canOpen(url: string): Promise<boolean>;
  open(url: string): Promise<void>;
  openInBrowserTab(url: string): Promise<void>; // over the app
  launchUrl(): Promise<string | null>; // the address that started the app
  onUrl(listener: (url: string) => void): Unsubscribe;
  openSettings(): Promise<void>; // the app's page in the system settings
}
