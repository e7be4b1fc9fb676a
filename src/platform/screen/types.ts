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

export interface Screen {
  setBarStyle(style: BarStyle, animated?: boolean): void;
  setBarColor(color: string, animated?: boolean): void; // Android
  setBarTranslucent(translucent: boolean): void; // Android
  setNavigationBar(look: { color: string; buttons: 'light' | 'dark'; bar?: 'navigation' | 'both' }): void; // Android
  hideLaunchScreen(): void; // once; later splashes are the app's own views
  orientation(): Promise<Orientation>;
  onOrientation(listener: (side: Orientation) => void): Unsubscribe;
  lockPortrait(): void;
  lockLandscape(side: 'left' | 'right'): void;
  unlock(): void;
  autoRotate(): Promise<boolean>; // whether the member lets the screen turn
  keepAwake(on: boolean): void; // one lock for the whole app
  hideInRunningApps(hidden: boolean): void; // Android; iPhones report "inactive" in time for a cover
}
