const fs = require('node:fs');
const path = require('node:path');

const {
  AndroidConfig: { Manifest },
  withAndroidManifest,
  withDangerousMod,
  withEntitlementsPlist,
  withInfoPlist,
  withPodfile,
} = require('expo/config-plugins');

/** What the plugins of kits leave wrong. The last plugin works first: these stand before the plugins that they correct. */

/**
 * Three kits claim the address by which other apps get a file, and Android takes any of them. That of
 * `react-native-blob-util` stays: it alone covers all folders.
 */
const otherFileOwners = [
  'com.fileviewerturbo.FileProvider',
  'com.reactnative.ivpusic.imagepicker.IvpusicImagePickerFileProvider',
];
const withOneFileOwner = config =>
  withAndroidManifest(config, changed => {
    Manifest.ensureToolsAvailable(changed.modResults);
    const application = Manifest.getMainApplicationOrThrow(changed.modResults);
    application.provider = [
      ...(application.provider ?? []),
      ...otherFileOwners.map(name => ({ $: { 'android:name': name, 'tools:node': 'remove' } })),
    ];
    return changed;
  });

/** Else another app could put its own page in front of this one, in its place among the open apps. */
const withOwnTask = config =>
  withAndroidManifest(config, changed => {
    Manifest.getMainActivityOrThrow(changed.modResults).$['android:taskAffinity'] = '';
    return changed;
  });

/** Some kits are Expo modules besides, which their own list links whatever `react-native.config.js` leaves out. */
const withoutIosKits = (config, kits) =>
  withPodfile(config, changed => {
    const { modResults: podfile } = changed;
    const call = /^( *use_expo_modules!)(?:\(.*\))?$/m;
    if (!call.test(podfile.contents)) throw new Error('The Podfile has no line "use_expo_modules!".');
    const names = kits.map(kit => `'${kit}'`).join(', ');
    podfile.contents = podfile.contents.replace(call, `$1(exclude: [${names}])`);
    return changed;
  });

/** Apple signs a build that names push messages only for customers who have them. */
function withoutIosPush(config) {
  const unnamed = withEntitlementsPlist(config, changed => {
    delete changed.modResults['aps-environment'];
    return changed;
  });
  return withInfoPlist(unnamed, changed => {
    const { UIBackgroundModes: modes = [] } = changed.modResults;
    changed.modResults.UIBackgroundModes = modes.filter(mode => mode !== 'remote-notification');
    return changed;
  });
}

/** Words of Kotlin that ids may hold: those from India begin with "in". */
const inKotlin = id => id.replace(/\b(?:as|fun|in|is)\b/g, '`$&`');

/**
 * Intercom's service is the only one that hears of a new push token: where Firebase's kit is there, it has to pass it
 * on.
 */
const withIntercomService = (config, hasPush) =>
  withDangerousMod(config, [
    'android',
    changed => {
      const folder = path.join('app/src/main/java', ...changed.android.package.split('.'));
      const file = path.join(
        changed.modRequest.platformProjectRoot,
        folder,
        'IntercomFirebaseMessagingService.kt',
      );
      const service = fs.readFileSync(file, 'utf8').replace(`package ${changed.android.package}`, inKotlin);
      const shared = service
        .replace(
          'import expo.modules.notifications.service.ExpoFirebaseMessagingService',
          'import io.invertase.firebase.messaging.ReactNativeFirebaseMessagingService',
        )
        .replace(': ExpoFirebaseMessagingService()', ': ReactNativeFirebaseMessagingService()');
      fs.writeFileSync(file, hasPush ? shared : service);
      return changed;
    },
  ]);

/** Without the map of its script nobody can read where an app fell over. Gradle keeps one by itself, Xcode doesn't. */
const withScriptMap = config =>
  withDangerousMod(config, [
    'ios',
    changed => {
      const settings = path.join(changed.modRequest.platformProjectRoot, '.xcode.env');
      fs.appendFileSync(settings, '\nexport SOURCEMAP_FILE="$PROJECT_DIR/main.jsbundle.map"\n');
      return changed;
    },
  ]);

module.exports = {
  withIntercomService,
  withOneFileOwner,
  withOwnTask,
  withScriptMap,
  withoutIosKits,
  withoutIosPush,
};
