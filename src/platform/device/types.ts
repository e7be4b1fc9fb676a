import type { Size, Unsubscribe } from '../types';

// setWindow: 9.112, after a full-screen video
export interface Device {
  readonly os: 'ios' | 'android';
  readonly systemVersion: string;
  readonly apiLevel: number; // 0 on iOS
  readonly model: string;
  readonly emulator: boolean;
  readonly appVersion: string;
  readonly tablet: boolean;
  readonly iPad: boolean;
  readonly notch: boolean;
  readonly dynamicIsland: boolean; // top inset exactly 59
  readonly window: Size;
  readonly screen: Size; // at start, never changed
  readonly statusBarHeight: number;
  readonly insets: { top: number; right: number; bottom: number; left: number }; // at start
  id(): Promise<string>;
  userAgent(): Promise<string>; // id: iOS vendor id or Android id, may be ""; userAgent never rejects: start-up waits for it
  currentWindow(): Size;
  onWindowChange(listener: (sizes: { window: Size; screen: Size }) => void): Unsubscribe;
  setWindow(size: Size): void;
}
