import type { Unsubscribe } from '../types';

export type BarStyle = 'light-content' | 'dark-content';

export type Orientation =
  | 'portrait'
  | 'portrait-upside-down'
  | 'landscape-left'
  | 'landscape-right'
  | 'face-up'
  | 'face-down'
  | 'unknown';

// keepAwake: one lock for the whole app
export interface Screen {
  setBarStyle(style: BarStyle, animated?: boolean): void;
  setBarColor(color: string, animated?: boolean): void;
  setBarTranslucent(translucent: boolean): void; // colour, translucent: Android
  setNavigationBar(look: { color: string; buttons: 'light' | 'dark'; bar?: 'navigation' | 'both' }): void; // Android
  hideLaunchScreen(): void; // once; later splashes are the app's own views
  orientation(): Promise<Orientation>;
  onOrientation(listener: (side: Orientation) => void): Unsubscribe;
  lockPortrait(): void;
  lockLandscape(side: 'left' | 'right'): void;
  unlock(): void;
  autoRotate(): Promise<boolean>;
  keepAwake(on: boolean): void;
}
