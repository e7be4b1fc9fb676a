const fs = require('node:fs');
const path = require('node:path');

const { withDangerousMod, withPlugins } = require('expo/config-plugins');

const {
  withIntercomService,
  withOneFileOwner,
  withOwnTask,
  withScriptMap,
  withoutIosKits,
  withoutIosPush,
} = require('./corrections.cjs');
const { isOn, leftOutKits } = require('./kits.cjs');
const { languagesOf, questions } = require('./questions.cjs');
const { noteRecord } = require('./record.cjs');

/** Other apps that links may open; phones tell of an app only when it is named here. */
const askedSchemes = ['tel', 'mailto', 'twitter', 'instagram', 'fb'];
const askedPackages = ['com.twitter.android', 'com.instagram.android', 'com.facebook.katana'];

/** Phones take Firebase's file of another app without a word, and then no push message arrives. */
function checkFirebaseFile(
  { googleServicesFile: file, bundleIdentifier, package: id = bundleIdentifier },
  root,
) {
  if (!file) return;
  const names = fs.readFileSync(path.resolve(root, file), 'utf8').match(/[\w.-]+(?=["<])/g) ?? [];
  if (!names.includes(id))
    throw new Error(`Firebase's file ${file} is of another app: it lacks the id ${id}.`);
}

/** Both native projects say whose they are, and hold nothing of another customer. */
const withOwner = config =>
  ['ios', 'android'].reduce(
    (changed, os) =>
      withDangerousMod(changed, [
        os,
        made => {
          checkFirebaseFile(made[os], made.modRequest.projectRoot);
          noteRecord(made.modRequest.platformProjectRoot);
          return made;
        },
      ]),
    config,
  );

/** Plugins of outside services, under the kit without which the build needs none of them. */
const kitPlugins = {
  '@react-native-firebase/app': () => [
    ['@react-native-firebase/app', { ios: { disableSPM: true } }], // Swift packages can't be static
    '@react-native-firebase/messaging',
    ['@react-native-firebase/analytics', { ios: { withoutAdIdSupport: true } }],
  ],
  // It has nothing to do for Android, and stops without the id for iPhones.
  '@react-native-google-signin/google-signin': ({ social_login: { google_ios_id: id } }) =>
    id
      ? [['@react-native-google-signin/google-signin', { iosUrlScheme: id.split('.').reverse().join('.') }]]
      : [],
  'react-native-fbsdk-next': ({ social_login: ids, app_name }) => [
    [
      'react-native-fbsdk-next',
      {
        appID: ids.facebook_id,
        clientToken: ids.facebook_client_token, // since version 13 the Android kit stops without it
        displayName: app_name,
        scheme: `fb${ids.facebook_id}`,
        isAutoInitEnabled: false,
        autoLogAppEventsEnabled: false,
        advertiserIDCollectionEnabled: false,
      },
    ],
  ],
  '@intercom/intercom-react-native': ({ intercom }) => [
    [
      '@intercom/intercom-react-native',
      { appId: intercom.intercom_app_id, iosApiKey: intercom.ios_key, androidApiKey: intercom.android_key },
    ],
  ],
};

/** Runs plugins and puts back what they changed for a system whose build lacks their kit. */
function keeping(untouched, plugins) {
  return function withKit(config) {
    const before = untouched.map(os => [os, structuredClone(config[os]), { ...config.mods?.[os] }]);
    const changed = withPlugins(config, plugins);
    for (const [os, section, mods] of before) {
      changed[os] = section;
      changed.mods = { ...changed.mods, [os]: mods };
    }
    return changed;
  };
}

/** How the native projects are completed. Kits without settings need no plugin: they are linked by themselves. */
function pluginsOf(record) {
  const leftOut = { ios: leftOutKits(record, 'ios'), android: leftOutKits(record, 'android') };
  const recordAudioAndroid = record.permissions?.includes('RECORD_AUDIO') ?? false;
  const lacking = kit => ['ios', 'android'].filter(os => leftOut[os].includes(kit));
  const hasPush = os =>
    isOn(record.push_notifications, os) && !leftOut[os].includes('@react-native-firebase/messaging');
  const hasIntercom = !leftOut.android.includes('@intercom/intercom-react-native');
  return [
    [
      'expo-build-properties',
      {
        android: {
          usesCleartextTraffic: record.security?.cleartext_traffic_enabled ?? false,
          manifestQueries: {
            package: askedPackages,
            intent: [
              ...askedSchemes.map(scheme => ({ action: 'VIEW', data: { scheme } })),
              { action: 'VIEW', data: { mimeType: '*/*' } }, // apps that show a downloaded file
            ],
          },
        },
        ios: {
          enableSceneSupport: true, // iOS 27 ends apps without it at their start
          // Firebase comes as static frameworks only.
          ...(leftOut.ios.includes('@react-native-firebase/app') ? {} : { useFrameworks: 'static' }),
        },
      },
    ],
    withOwner,
    withOneFileOwner,
    withOwnTask,
    withScriptMap,
    [withoutIosKits, leftOut.ios],
    ...(hasPush('ios') ? [] : [withoutIosPush]),
    ...(hasIntercom ? [[withIntercomService, hasPush('android')]] : []),
    [
      'expo-splash-screen',
      {
        backgroundColor: '#ffffff',
        // Android shows nothing larger than an icon.
        android: { image: record.app_logo?.launcher_logo_url || 'src/assets/img/icon.png', imageWidth: 200 },
        ios: {
          image: record.splash_screen?.image_background_url || 'src/assets/img/splash_screen.png',
          enableFullScreenImage_legacy: true,
          resizeMode: 'cover',
        },
      },
    ],
    // Nothing about reading directions: the kit would write it over the member's choice at every start.
    ['expo-localization', { supportedLocales: { ios: languagesOf(record) } }],
    // A copy from a backup could not be decrypted on the next phone.
    ['expo-secure-store', { configureAndroidBackup: true, faceIDPermission: questions.faceId }],
    ['expo-local-authentication', { faceIDPermission: questions.faceId }],
    // Both write the microphone's text: the last one wins.
    [
      'expo-camera',
      { cameraPermission: questions.camera, microphonePermission: questions.microphone, recordAudioAndroid },
    ],
    [
      'expo-audio',
      { microphonePermission: questions.microphone, recordAudioAndroid, enableBackgroundPlayback: true },
    ],
    ['expo-sensors', { motionPermission: false }], // shaking is felt without asking
    [
      'expo-media-library',
      {
        photosPermission: questions.photos,
        savePhotosPermission: questions.savePhotos,
        granularPermissions: [],
      },
    ],
    [
      'expo-notifications',
      {
        icon: record.app_logo?.android_notification_icon_url || 'src/assets/img/notification-icon.png',
        enableBackgroundRemoteNotifications: hasPush('ios'),
      },
    ],
    ...Object.entries(kitPlugins).flatMap(([kit, make]) => {
      const untouched = lacking(kit);
      return untouched.length === 2 ? [] : [keeping(untouched, make(record))];
    }),
  ];
}

module.exports = { askedSchemes, pluginsOf };
