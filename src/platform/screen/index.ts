/*
 * Puts the phone's bars, launch screen, orientation and wake lock behind one Screen object.
 * Orientation can be asked for once or listened to, and both ways go through toSide, so callers
 * meet the app's words and not Expo's values. Bar calls meant for Androids do nothing on iPhones.
 * Loading the module already holds the launch screen, which then stays until hideLaunchScreen is
 * called.
 */
import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { NavigationBar } from 'expo-navigation-bar';
import * as Turning from 'expo-screen-orientation';
import * as LaunchScreen from 'expo-splash-screen';
import { Platform, StatusBar } from 'react-native';

import { contained } from '../emitter';
import { quietly } from '../kit';
import { phoneModule } from '../phoneModule';
import type { Orientation, Screen } from './types';

/**
 * Partial because Expo also has a value for an unknown orientation, which toSide turns into
 * 'unknown'. 'face-up' and 'face-down' don't come from here.
 */
const sides: Partial<Record<Turning.Orientation, Orientation>> = {
  [Turning.Orientation.PORTRAIT_UP]: 'portrait',
  [Turning.Orientation.PORTRAIT_DOWN]: 'portrait-upside-down',
  [Turning.Orientation.LANDSCAPE_LEFT]: 'landscape-left',
  [Turning.Orientation.LANDSCAPE_RIGHT]: 'landscape-right',
};
const toSide = (orientation: Turning.Orientation) => sides[orientation] ?? 'unknown';

const isAndroid = Platform.OS === 'android';
const lock = (how: Turning.OrientationLock) =>
  quietly('Locking the orientation', () => Turning.lockAsync(how));

// Has to run while the module loads: once the app has drawn its first view, the launch screen
// would already have gone by itself.
quietly('Keeping the launch screen', LaunchScreen.preventAutoHideAsync);

export const screen: Screen = {
  setBarStyle: (style, isAnimated) => StatusBar.setBarStyle(style, isAnimated),
  holdBarStyle(barStyle) {
    // React Native keeps these entries in a stack over the defaults. Removing this very entry lets
    // several holders let go in any order.
    const entry = StatusBar.pushStackEntry({ barStyle, animated: true });
    return () => StatusBar.popStackEntry(entry);
  },
  setBarColor(color, isAnimated) {
    if (isAndroid) StatusBar.setBackgroundColor(color, isAnimated);
  },
  setBarTranslucent(isTranslucent) {
    if (isAndroid) StatusBar.setTranslucent(isTranslucent);
  },
  // The colour has no effect: content reaches under the bar.
  setNavigationBar({ buttons }) {
    if (isAndroid) quietly('Setting the navigation bar', () => NavigationBar.setStyle(buttons));
  },
  hideLaunchScreen: () => quietly('Hiding the launch screen', LaunchScreen.hideAsync),
  // A failed query gives 'unknown' too, so callers needn't catch anything.
  orientation: () => Turning.getOrientationAsync().then(toSide, () => 'unknown'),
  onOrientation(listener) {
    const tell = contained(listener);
    const subscription = Turning.addOrientationChangeListener(({ orientationInfo }) =>
      tell(toSide(orientationInfo.orientation)),
    );
    return () => subscription.remove();
  },
  lockPortrait: () => lock(Turning.OrientationLock.PORTRAIT_UP),
  lockLandscape: side =>
    lock(side === 'left' ? Turning.OrientationLock.LANDSCAPE_LEFT : Turning.OrientationLock.LANDSCAPE_RIGHT),
  unlock: () => quietly('Unlocking the orientation', Turning.unlockAsync),
  autoRotate: async () => {
    // Without the phone module, or when its call rejects, the answer is true: only a clear no
    // counts as locked.
    const isOn = await phoneModule?.isAutoRotateOn().catch(() => true);
    return isOn ?? true;
  },
  keepAwake: isOn =>
    quietly('Keeping the screen awake', () => (isOn ? activateKeepAwakeAsync() : deactivateKeepAwake())),
  hideInRunningApps: isHidden =>
    quietly('Hiding the running app', () => phoneModule?.hideInRunningApps(isHidden)),
};
