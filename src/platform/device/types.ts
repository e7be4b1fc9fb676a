import type { Size, Unsubscribe } from '../types';

export interface Device {
  readonly os: 'ios' | 'android';
  readonly systemVersion: string;
  readonly apiLevel: number; // 0 on iOS
  readonly model: string;
  readonly emulator: boolean;
  readonly appVersion: string; // with the number of the build: "2.1.340"
  readonly iPad: boolean;
  readonly notch: boolean;
  readonly edgeToEdge: boolean; // Android: the app draws under the system's bars
  readonly dynamicIsland: boolean;
  // Sizes at the start; they never change. `currentWindow` follows a turned phone.
  readonly window: Size;
  readonly screen: Size;
  readonly statusBarHeight: number;
  readonly insets: { top: number; right: number; bottom: number; left: number };

  /** Vendor id on iOS, Android id else; may be empty. */
  id(): Promise<string>;
  /** Never rejects: start-up waits for it. */
  userAgent(): Promise<string>;
  currentWindow(): Size;
  onWindowChange(listener: (sizes: { window: Size; screen: Size }) => void): Unsubscribe;
  /** Corrects the toolkit's idea of the window, which a full-screen video can leave turned. */
  setWindow(size: Size): void;
}
