import type { ExpoConfig } from 'expo/config';

import { localFile } from './config/fetched.cjs';
import { leftOutKits } from './config/kits.cjs';
import { askedSchemes, pluginsOf } from './config/plugins.cjs';
import { translatedQuestions } from './config/questions.cjs';
import { readBuildRecord } from './config/record.cjs';

const record = readBuildRecord();
const has = (kit: string, os: 'ios' | 'android') => !leftOutKits(record, os).includes(kit);

const logos = record.app_logo ?? {};
const icon = logos.launcher_logo_url || 'src/assets/img/icon.png';
const [address, folder] = /^https?:\/\/[^/]+(\/.*)?$/.exec(record.server_url) ?? [];
const host = address && new URL(address).hostname; // as phones compare it: in small letters, "xn--" for Arabic ones
const ownFront = 'src/assets/img/adaptive-icon.png';
const front = logos.android_adaptive_foreground_url || ownFront;

/** What members give the app for its site, as Apple names it. Nothing of it follows them into other apps. */
const collected = [
  'Name',
  'EmailAddress',
  'UserID',
  'DeviceID',
  'PhotosorVideos',
  'OtherUserContent',
  ...(has('react-native-iap', 'ios') ? ['PurchaseHistory'] : []),
  ...(has('@bugsnag/expo', 'ios') ? ['CrashData'] : []),
  ...(has('@react-native-firebase/app', 'ios') ? ['ProductInteraction'] : []),
];

/** In links to the app the site writes the app's id without its dots as the scheme. */
const schemes = [...new Set([record.bundleid, record.package_name].map(id => id.replaceAll('.', '')))];

const config: ExpoConfig = {
  name: record.app_name,
  slug: record.package_name.replaceAll('.', '-'),
  version: record.app_version,
  icon,
  scheme: schemes.filter(scheme => !scheme.includes('_')), // Apple refuses those
  orientation: 'default',
  platforms: ['ios', 'android', 'web'],
  ios: {
    bundleIdentifier: record.bundleid,
    buildNumber: record.app_version_number,
    supportsTablet: true,
    requireFullScreen: true, // else iPads ignore locked orientations
    associatedDomains: host ? [`applinks:${host}`] : [],
    googleServicesFile: has('@react-native-firebase/app', 'ios')
      ? localFile(record.firebase?.ios_key?.url)
      : undefined,
    privacyManifests: {
      NSPrivacyTracking: false,
      NSPrivacyCollectedDataTypes: collected.map(name => ({
        NSPrivacyCollectedDataType: `NSPrivacyCollectedDataType${name}`,
        NSPrivacyCollectedDataTypeLinked: true,
        NSPrivacyCollectedDataTypeTracking: false,
        NSPrivacyCollectedDataTypePurposes: [
          `NSPrivacyCollectedDataTypePurpose${name === 'ProductInteraction' ? 'Analytics' : 'AppFunctionality'}`,
        ],
      })),
    },
    entitlements: has('@invertase/react-native-apple-authentication', 'ios')
      ? { 'com.apple.developer.applesignin': ['Default'] }
      : {},
    infoPlist: {
      LSApplicationQueriesSchemes: askedSchemes,
      NSAppTransportSecurity: {
        NSAllowsArbitraryLoads: record.security?.cleartext_traffic_enabled ?? false,
        NSAllowsLocalNetworking: record.app_type === 'dev', // the developer's own machine
      },
      ITSAppUsesNonExemptEncryption: false,
    },
  },
  android: {
    package: record.package_name,
    scheme: schemes,
    versionCode: Number(record.app_version_number),
    permissions: ['CAMERA', 'POST_NOTIFICATIONS', ...(record.permissions ?? [])].map(
      name => `android.permission.${name}`,
    ),
    // What the project template and kits ask for, and the app has no use for.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.ACTIVITY_RECOGNITION',
      'com.google.android.gms.permission.AD_ID',
    ],
    adaptiveIcon: {
      foregroundImage: front,
      backgroundImage: logos.android_adaptive_background_url || undefined,
      backgroundColor: front === ownFront ? '#007ad7' : '#ffffff', // ours is white
    },
    googleServicesFile: has('@react-native-firebase/app', 'android')
      ? localFile(record.firebase?.android_key?.url)
      : undefined,
    allowBackup: false, // what the app keeps is sealed with a key of this phone
    intentFilters: host
      ? [
          {
            action: 'VIEW',
            autoVerify: true,
            category: ['BROWSABLE', 'DEFAULT'],
            data: [{ scheme: 'https', host, pathPrefix: folder }], // beside the folder other pages may live
          },
        ]
      : [],
  },
  web: { bundler: 'metro', output: 'single' },
  locales: translatedQuestions(record),
  plugins: pluginsOf(record),
  extra: {
    isTestBuild: record.app_type === 'dev',
    // Its kit reads the key from here.
    bugsnag: { apiKey: record.bugsnag_bug_reports?.project_notifier_api_key || undefined },
  },
};

export default config;
