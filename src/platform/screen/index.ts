import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { NavigationBar } from 'expo-navigation-bar';
import * as Turning from 'expo-screen-orientation';
import * as LaunchScreen from 'expo-splash-screen';
import { Platform, StatusBar } from 'react-native';

import { phoneModule } from '../phoneModule';
import type { Orientation, Screen } from './types';

const sides: Partial<Record<Turning.Orientation, Orientation>> = {
  [Turning.Orientation.PORTRAIT_UP]: 'portrait',
  [Turning.Orientation.PORTRAIT_DOWN]: 'portrait-upside-down',
  [Turning.Orientation.LANDSCAPE_LEFT]: 'landscape-left',
  [Turning.Orientation.LANDSCAPE_RIGHT]: 'landscape-right',
};
const toSide = (orientation: Turning.Orientation) => sides[orientation] ?? 'unknown';

const isAndroid = Platform.OS === 'android';
const ignore = () => undefined;
const lock = (how: Turning.OrientationLock) => void Turning.lockAsync(how).catch(ignore);

void LaunchScreen.preventAutoHideAsync().catch(ignore);

export const screen: Screen = {
  setBarStyle: (style, isAnimated) => StatusBar.setBarStyle(style, isAnimated),
  setBarColor(color, isAnimated) {
    if (isAndroid) StatusBar.setBackgroundColor(color, isAnimated);
  },
  setBarTranslucent(isTranslucent) {
    if (isAndroid) StatusBar.setTranslucent(isTranslucent);
  },
  // The colour has no effect: content reaches under the bar.
  setNavigationBar({ buttons }) {
    if (isAndroid) NavigationBar.setStyle(buttons);
  },
  hideLaunchScreen: () => void LaunchScreen.hideAsync().catch(ignore),
  orientation: () => Turning.getOrientationAsync().then(toSide),
  onOrientation(listener) {
    const subscription = Turning.addOrientationChangeListener(({ orientationInfo }) =>
      listener(toSide(orientationInfo.orientation)),
    );
    return () => subscription.remove();
  },
  lockPortrait: () => lock(Turning.OrientationLock.PORTRAIT_UP),
  lockLandscape: side =>
    lock(side === 'left' ? Turning.OrientationLock.LANDSCAPE_LEFT : Turning.OrientationLock.LANDSCAPE_RIGHT),
  unlock: () => void Turning.unlockAsync().catch(ignore),
  autoRotate: async () => (await phoneModule?.isAutoRotateOn()) ?? true,
  keepAwake: isOn => void (isOn ? activateKeepAwakeAsync() : deactivateKeepAwake()).catch(ignore),
};
