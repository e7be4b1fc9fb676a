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
  holdBarStyle(style: BarStyle): Unsubscribe; // afterwards the bar is as set before, or meanwhile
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
  /**
   * Androids: for as long as the app may be locked. iPhones: at once, behind a cover that also lies over documents and
   * films in the system's own viewers; they report "inactive" in time for it.
   */
  hideInRunningApps(hidden: boolean): void;
}
