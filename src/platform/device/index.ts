/*
 * Gathers the facts about the phone from Expo and React Native. Most are read once while the
 * module loads and stay fixed; the ids, the user agent and the current window are asked for on
 * call. Window changes reach listeners as plain sizes.
 */
import * as Application from 'expo-application';
import Constants from 'expo-constants';
import * as ExpoDevice from 'expo-device';
import { Dimensions, Platform, StatusBar, type TurboModule, TurboModuleRegistry } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

import { contained } from '../emitter';
import { attempt } from '../kit';
import type { Size } from '../types';
import type { Device } from './types';

const isIos = Platform.OS === 'ios';
/**
 * Without metrics all insets are 0, which makes `notch` and `dynamicIsland` false. On iOS a top of
 * 59 makes both true, one of 47 only `notch`.
 */
const insets = initialWindowMetrics?.insets ?? { top: 0, right: 0, bottom: 0, left: 0 };
/**
 * Drops the scale and font scale that `Dimensions` gives along with the sizes.
 */
const sizeOf = ({ width, height }: Size): Size => ({ width, height });
const isTablet = ExpoDevice.deviceType === ExpoDevice.DeviceType.TABLET;

interface DeviceInfo extends TurboModule {
  getConstants(): { isEdgeToEdge?: boolean };
}
/**
 * `getEnforcing` throws when the native module is absent, so loading this module would fail right
 * here.
 */
const windowFacts = TurboModuleRegistry.getEnforcing<DeviceInfo>('DeviceInfo').getConstants();

export const device: Device = {
  os: isIos ? 'ios' : 'android',
  systemVersion: ExpoDevice.osVersion ?? '',
  apiLevel: isIos ? 0 : Number(Platform.Version),
  model: ExpoDevice.modelName ?? '',
  emulator: !ExpoDevice.isDevice,
  appVersion: [Application.nativeApplicationVersion, Application.nativeBuildVersion]
    .filter(Boolean)
    .join('.'),
  iPad: isIos && isTablet,
  notch: insets.top > 24, // a status bar without a notch is 20 or 24 points high
  edgeToEdge: !isIos && windowFacts.isEdgeToEdge === true,
  dynamicIsland: isIos && insets.top === 59,
  window: sizeOf(Dimensions.get('window')),
  screen: sizeOf(Dimensions.get('screen')),
  statusBarHeight: isIos ? insets.top : (StatusBar.currentHeight ?? 0),
  insets,
  id: () =>
    attempt(async () => {
      // Only the iOS call is asynchronous; a missing id becomes an empty string.
      const id = isIos ? await Application.getIosIdForVendorAsync() : Application.getAndroidId();
      return id ?? '';
    }),
  // Start-up waits for it, so that it may never fail.
  userAgent: () =>
    Constants.getWebViewUserAgentAsync().then(
      agent => agent ?? '',
      () => '',
    ),
  currentWindow: () => sizeOf(Dimensions.get('window')),
  onWindowChange(listener) {
    const tell = contained(listener);
    const subscription = Dimensions.addEventListener('change', ({ window, screen }) =>
      tell({ window: sizeOf(window), screen: sizeOf(screen) }),
    );
    return () => subscription.remove();
  },
  setWindow({ width, height }) {
    // The spread keeps the scale and font scale, which `Dimensions.set` would otherwise lose.
    // Setting also fires the change event, so listeners of `onWindowChange` hear of it.
    const window = { ...Dimensions.get('window'), width, height };
    Dimensions.set({ window, screen: Dimensions.get('screen') });
  },
};
