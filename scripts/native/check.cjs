/**
 * Makes both native projects from two build records, looks at what they say, and compiles the production
 * bundles for both systems. Prints one line per check.
 */
const fs = require('node:fs');
const path = require('node:path');

const { readBuildRecord } = require('../../config/record.cjs');
const { makeNativeProjects, linkedPackages, compileBundle } = require('./project.cjs');

/** Outside services by the kit that the native projects link, and a name of it that the script holds. */
const services = {
  '@react-native-firebase/app': 'NativeRNFBTurboMessaging',
  '@intercom/intercom-react-native': 'IntercomModule',
  'react-native-iap': 'RnIap',
  '@react-native-google-signin/google-signin': 'RNGoogleSignin',
  'react-native-fbsdk-next': 'FBLoginManager',
  '@invertase/react-native-apple-authentication': 'RNAppleAuthModule',
};

/** What each record switches on. */
const expected = {
  development: { ios: ['react-native-iap'], android: ['react-native-iap'] },
  example: {
    ios: Object.keys(services).filter(kit => !kit.includes('firebase')),
    android: Object.keys(services).filter(kit => kit !== 'react-native-iap'),
  },
};

const results = [];
function report(name, isFine, details = '') {
  results.push(isFine);
  console.log(`${isFine ? 'ok    ' : 'FAILED'} ${name}${isFine ? '' : `: ${details}`}`);
}

/** Reports the texts that a file lacks, and those that it should lack. */
function look(name, text, holds, lacks = []) {
  const missing = holds.filter(part => !text.includes(part));
  const needless = lacks.filter(part => text.includes(part));
  report(
    name,
    missing.length + needless.length === 0,
    [
      missing.length && `missing ${missing.join(', ')}`,
      needless.length && `not wanted ${needless.join(', ')}`,
    ]
      .filter(Boolean)
      .join('; '),
  );
}

const permission = name => `<uses-permission android:name="android.permission.${name}"/>`;

function lookAtAndroid(title, record, folder) {
  const read = name => fs.readFileSync(path.join(folder, 'android/app', name), 'utf8');
  const manifest = read('src/main/AndroidManifest.xml');
  look(
    `${title}: Android name, id, version`,
    read('src/main/res/values/strings.xml') + read('build.gradle'),
    [
      `<string name="app_name">${record.app_name}</string>`,
      `applicationId '${record.package_name}'`,
      `versionCode ${record.app_version_number}\n`,
      `versionName "${record.app_version}"`,
    ],
  );
  const sound = permission('RECORD_AUDIO');
  const hasSound = record.permissions.includes('RECORD_AUDIO');
  look(
    `${title}: Android permissions`,
    manifest,
    [permission('CAMERA'), permission('POST_NOTIFICATIONS'), ...(hasSound ? [sound] : [])],
    [permission('SYSTEM_ALERT_WINDOW'), permission('READ_MEDIA_IMAGES'), ...(hasSound ? [] : [sound])],
  );
  const host = record.server_url.replace('https://', '');
  look(`${title}: Android links, network, plugins`, manifest, [
    `<data android:scheme="${record.package_name.replaceAll('.', '')}"/>`,
    ...(host ? [`<data android:scheme="https" android:host="${host}"/>`] : []),
    `android:usesCleartextTraffic="${record.security.cleartext_traffic_enabled}"`,
    '@xml/secure_store_backup_rules',
    'expo.modules.audio.service.AudioControlsService',
    '@drawable/notification_icon',
  ]);
}

function lookAtIos(title, record, folder) {
  const ios = path.join(folder, 'ios');
  const project = fs.readdirSync(ios).find(name => name.endsWith('.xcodeproj'));
  const app = path.join(ios, project.replace('.xcodeproj', ''));
  const read = (...names) => fs.readFileSync(path.join(...names), 'utf8');
  const info = read(app, 'Info.plist');
  look(`${title}: iOS name, id, version`, info + read(ios, project, 'project.pbxproj'), [
    `<string>${record.app_name}</string>`,
    `PRODUCT_BUNDLE_IDENTIFIER = "${record.bundleid}"`,
    `<string>${record.app_version}</string>`,
    `<string>${record.app_version_number}</string>`,
  ]);
  look(
    `${title}: iOS permissions`,
    info,
    ['Camera', 'Microphone', 'PhotoLibrary', 'PhotoLibraryAdd', 'FaceID'].map(
      name => `<key>NS${name}UsageDescription</key>`,
    ),
    ['NSMotionUsageDescription', 'NSLocationWhenInUseUsageDescription', 'Allow $(PRODUCT_NAME)'],
  );
  const host = record.server_url.replace('https://', '');
  look(`${title}: iOS links, plugins`, info + read(app, `${path.basename(app)}.entitlements`), [
    `<string>${record.bundleid.replaceAll('.', '')}</string>`,
    ...(host ? [`<string>applinks:${host}</string>`] : []),
    '<string>audio</string>',
    '<string>mailto</string>',
  ]);
}

async function lookAtKits(title, record, folder, system) {
  const wanted = expected[title][system];
  const linked = await linkedPackages(title, folder, system);
  look(
    `${title}: ${system} links ${wanted.length} of ${Object.keys(services).length} outside services`,
    linked.join('\n'),
    wanted,
    Object.keys(services).filter(kit => !wanted.includes(kit)),
  );
}

async function checkProjects(title) {
  const record = readBuildRecord(title);
  const folder = await makeNativeProjects(title);
  try {
    lookAtAndroid(title, record, folder);
    lookAtIos(title, record, folder);
    await Promise.all(['ios', 'android'].map(system => lookAtKits(title, record, folder, system)));
  } finally {
    fs.rmSync(folder, { recursive: true, force: true });
  }
}

async function checkBundle(title, system) {
  const bundle = await compileBundle(title, system);
  const leftOut = Object.keys(services).filter(kit => !expected[title][system].includes(kit));
  look(
    `${title}: ${system} bundle compiles, without kits of services that are off`,
    fs.readFileSync(bundle, 'latin1'),
    [],
    leftOut.map(kit => services[kit]),
  );
}

async function main() {
  const work = {
    'native projects, development': () => checkProjects('development'),
    'native projects, example': () => checkProjects('example'),
    'Android bundle': () => checkBundle('development', 'android'),
    'iOS bundle': () => checkBundle('example', 'ios'),
  };
  await Promise.all(
    Object.entries(work).map(([name, run]) => run().catch(error => report(name, false, error.message))),
  );
  process.exit(results.every(Boolean) ? 0 : 1);
}

void main();
