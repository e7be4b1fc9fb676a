import { createHash } from 'node:crypto';

import type { Disk } from '../disk';
import type { Call } from '../engine';
import type { System } from '../expoSpecs';
import type { BuildFacts, Inside, Native } from '../inside';

/** A common phone: points, and pixels in a point. */
export const commonScreen = { width: 390, height: 844, scale: 3 };
export const insets = {
  ios: { top: 47, right: 0, bottom: 34, left: 0 },
  android: { top: 24, right: 0, bottom: 48, left: 0 },
};

export interface Owner {
  screen: typeof commonScreen;
  language: string;
  textScale: number;
  isRtl: boolean; // the layout
}
const isRtl = (language: string) => ['ar', 'fa', 'he', 'ur'].includes(language);

/** How the app is laid out from its start to its end. */
export function findDirection({ rightToLeft }: Disk, facts: BuildFacts, system: System, language: string) {
  // The kit of languages writes what the build says over what the app has chosen.
  const isSupported = facts.ios?.infoPlist?.ExpoLocalization_supportsRTL;
  if (isSupported !== undefined) {
    rightToLeft.isAllowed = isSupported;
    if (system === 'ios') rightToLeft.isForced = isSupported && isRtl(language);
  }
  return rightToLeft.isForced || (rightToLeft.isAllowed && isRtl(language));
}

export type AppState = 'active' | 'inactive' | 'background';

/** What the toolkit tells of an error. */
interface Reported {
  name: string | null;
  message: string; // with the error's name, and where the failed component stands
  originalMessage: string | null; // where that differs
  componentStack: string | null; // of errors while drawing
  isFatal: boolean;
  extraData: { rawStack?: string };
}

/** The phone itself: its system, screen, language, and whether the app is in front. */
export function device(inside: Inside, { screen, language, textScale, isRtl: isMirrored }: Owner) {
  const { system, systemVersion, facts } = inside;
  const isIos = system === 'ios';
  const dimensionsOf = ({ width, height, scale } = screen) => {
    const points = { width, height, scale, fontScale: textScale };
    const pixels = { ...points, width: width * scale, height: height * scale, densityDpi: 480 };
    return isIos
      ? { window: points, screen: points }
      : { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels };
  };
  const toolkit = { major: 0, minor: 86, patch: 3 };
  const edges = insets[system];
  let state: AppState = 'active';
  let isHiddenInRunningApps = false;
  const asked = (value: unknown) => (tell: Call) => tell(value);

  const modules: Record<string, Native> = {
    PlatformConstants: {
      getConstants: () =>
        isIos
          ? {
              isTesting: true,
              reactNativeVersion: toolkit,
              osVersion: String(systemVersion),
              systemName: 'iOS',
              interfaceIdiom: 'phone',
              forceTouchAvailable: false,
            }
          : {
              isTesting: true,
              reactNativeVersion: toolkit,
              Version: systemVersion,
              Release: '14',
              Serial: 'unknown',
              Fingerprint: 'unknown',
              Model: 'Stand-in',
              Brand: 'Stand-in',
              Manufacturer: 'Stand-in',
              uiMode: 'normal',
              ServerHost: '',
            },
    },
    DeviceInfo: {
      getConstants: () => ({
        Dimensions: dimensionsOf(),
        ...(isIos ? { isIPhoneX_deprecated: true } : { isEdgeToEdge: true }),
      }),
    },
    SourceCode: { getConstants: () => ({ scriptURL: `file://${inside.disk.app}/main.js` }) },
    I18nManager: {
      getConstants: () => ({
        isRTL: isMirrored,
        doLeftAndRightSwapInRTL: true,
        localeIdentifier: language,
      }),
      allowRTL: (isAllowed: boolean) => void (inside.disk.rightToLeft.isAllowed = isAllowed),
      forceRTL: (isForced: boolean) => void (inside.disk.rightToLeft.isForced = isForced),
      swapLeftAndRightInRTL() {},
    },
    AppState: {
      getConstants: () => ({ initialAppState: state }),
      getCurrentAppState: (tell: Call) => tell({ app_state: state }),
    },
    Appearance: { getColorScheme: () => 'light' },
    RNCSafeAreaContext: {
      getConstants: () => ({
        initialWindowMetrics: {
          insets: edges,
          frame: { x: 0, y: 0, width: screen.width, height: screen.height },
        },
      }),
    },
    StatusBarManager: {
      getConstants: () => ({ HEIGHT: edges.top, DEFAULT_BACKGROUND_COLOR: 0 }),
      getHeight: asked({ height: edges.top }),
    },
    StatusBarManagerCompat: {},
    AccessibilityInfo: {
      isReduceMotionEnabled: asked(false),
      isInvertColorsEnabled: asked(false),
      isGrayscaleEnabled: asked(false),
      isHighTextContrastEnabled: asked(false),
      isTouchExplorationEnabled: asked(false),
      isAccessibilityServiceEnabled: asked(false),
      getRecommendedTimeoutMillis: (milliseconds: number, tell: Call) => tell(milliseconds),
    },
    AccessibilityManager: {
      getCurrentVoiceOverState: asked(false),
      getCurrentReduceMotionState: asked(false),
      getCurrentBoldTextState: asked(false),
      getCurrentGrayscaleState: asked(false),
      getCurrentInvertColorsState: asked(false),
      getCurrentReduceTransparencyState: asked(false),
      getCurrentDarkerSystemColorsState: asked(false),
      getCurrentPrefersCrossFadeTransitionsState: asked(false),
    },
    ExceptionsManager: {
      /** A screen that can't be drawn is a fault, though the app goes on; what is only written to the log is none. */
      reportException: ({ name, message, originalMessage, componentStack, isFatal, extraData }: Reported) => {
        if (!isFatal && componentStack === null) return;
        const error = new Error(originalMessage ?? message);
        inside.fault(Object.assign(error, { name: name ?? 'Error', stack: extraData.rawStack }));
      },
    },
    KeyboardController: { getConstants: () => ({}) },
    SettingsManager: { getConstants: () => ({ settings: {} }) },
    DeviceEventManager: { invokeDefaultBackPressHandler: () => inside.note('leave') },
  };

  const expo: Record<string, Native> = {
    ExponentConstants: {
      manifest: JSON.stringify(facts),
      appOwnership: null,
      executionEnvironment: 'bare',
      statusBarHeight: edges.top,
      sessionId: 'session',
      isHeadless: false,
      platform: isIos ? { ios: { buildNumber: '24' } } : { android: { versionCode: 24 } },
      getWebViewUserAgentAsync: async () => 'Stand-in/1.0',
    },
    ExpoApplication: {
      applicationName: facts.name,
      nativeApplicationVersion: facts.version,
      nativeBuildVersion: '24',
      androidId: 'abcdef0123456789',
      getAndroidId: () => 'abcdef0123456789',
      getIosIdForVendorAsync: async () => 'ABCDEF01-2345-4789-8000-000000000000',
    },
    ExpoDevice: {
      isDevice: true,
      modelName: 'Stand-in',
      osName: isIos ? 'iOS' : 'Android',
      osVersion: isIos ? String(systemVersion) : '14',
      deviceType: 1,
      manufacturer: 'Stand-in',
      brand: 'Stand-in',
    },
    ExpoLocalization: {
      getLocales: () => [
        {
          languageCode: language,
          languageTag: language,
          languageScriptCode: null,
          regionCode: null,
          textDirection: isRtl(language) ? 'rtl' : 'ltr',
        },
      ],
      getCalendars: () => [
        { calendar: 'gregory', timeZone: 'Europe/Berlin', uses24hourClock: true, firstWeekday: 2 },
      ],
    },
    ExpoFontLoader: {
      getLoadedFonts: () => [],
      loadAsync: async (name: string, uri: string) => inside.note('font loaded', name, uri),
    },
    ExpoFontUtils: {},
    ExpoSplashScreen: {
      preventAutoHideAsync: async () => true,
      hide: () => inside.note('splash screen goes'),
      setOptions() {},
      internalPreventAutoHideAsync: async () => true,
      internalMaybeHideAsync: async () => true,
    },
    ExpoAsset: { downloadAsync: async (url: string) => url },
    ExpoScreenOrientation: {
      lockAsync: async () => {},
      getOrientationAsync: async () => 1,
      getOrientationLockAsync: async () => 0,
      supportsOrientationLockAsync: async () => true,
    },
    ExpoKeepAwake: { activate: async () => true, deactivate: async () => true },
    ExpoNavigationBar: { setStyle() {}, setButtonStyleAsync: async () => {}, setHidden() {} },
    ExpoHaptics: {
      impactAsync: async () => {},
      performHapticsAsync: async () => {},
      selectionAsync: async () => {},
    },
    ExponentAccelerometer: { setUpdateInterval() {}, isAvailableAsync: async () => true },
    Phone: {
      isAutoRotateOn: async () => true,
      takeLastCrash: async () => null,
      addFont: async () => {},
      hideInRunningApps: async (isHidden: boolean) => {
        isHiddenInRunningApps = isHidden;
      },
    },
    ExpoCrypto: {
      getRandomBytes: (length: number) => crypto.getRandomValues(new Uint8Array(length)),
      getRandomValues: (bytes: Uint8Array<ArrayBuffer>) => void crypto.getRandomValues(bytes),
      randomUUID: () => crypto.randomUUID(),
      digestStringAsync: async (_kind: string, text: string) => createHash('sha1').update(text).digest('hex'),
    },
    ExpoLocalAuthentication: {
      hasHardwareAsync: async () => true,
      isEnrolledAsync: async () => true,
      supportedAuthenticationTypesAsync: async () => [isIos ? 2 : 1], // face, finger
      authenticateAsync: async () => ({ success: true }),
    },
  };

  return {
    modules,
    expo,
    /** Android shows nothing of the app in the list of running apps. */
    get isHiddenInRunningApps() {
      return isHiddenInRunningApps;
    },
    /** The member looks at the running apps, goes elsewhere, or comes back. Only iPhones have a state in between. */
    go(to: 'running apps' | 'back' | 'front') {
      const away: AppState[] = isIos ? ['inactive', 'background'] : ['background'];
      const steps: AppState[] = to === 'front' ? ['active'] : to === 'back' ? away : away.slice(0, 1);
      for (const step of steps) {
        state = step;
        inside.emit('appStateDidChange', { app_state: step });
      }
    },
    tellSize: (size: { width: number; height: number }) =>
      inside.emit('didUpdateDimensions', dimensionsOf({ ...screen, ...size })),
    pressBack: () => inside.emit('hardwareBackPress'),
  };
}
