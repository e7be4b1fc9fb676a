/**
 * Makes both native projects from two build records, looks at what they say, and builds the scripts for both
 * systems, which the journeys on the small phone run next. Prints one line per check.
 */
const fs = require('node:fs');
const http = require('node:http');
const os = require('node:os');
const path = require('node:path');

const { leftOutKits } = require('../../config/kits.cjs');
const { readBuildRecord } = require('../../config/record.cjs');
const { makeNativeProjects, linkedPackages } = require('./project.cjs');
const { buildScript } = require('./script.cjs');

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

const read = (...names) => fs.readFileSync(path.join(...names), 'utf8');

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
/** Kits bring theirs only when the app is compiled: the project has to say no beforehand. */
const removed = name => `android:name="${name}" tools:node="remove"/>`;

function lookAtAndroid(title, record, folder) {
  const readHere = name => read(folder, 'android/app', name);
  const manifest = readHere('src/main/AndroidManifest.xml');
  look(
    `${title}: Android name, id, version`,
    readHere('src/main/res/values/strings.xml') + readHere('build.gradle'),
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
    [
      permission('CAMERA'),
      permission('POST_NOTIFICATIONS'),
      removed('android.permission.ACTIVITY_RECOGNITION'),
      removed('com.google.android.gms.permission.AD_ID'),
      ...(hasSound ? [sound] : []),
    ],
    [permission('SYSTEM_ALERT_WINDOW'), permission('READ_MEDIA_IMAGES'), ...(hasSound ? [] : [sound])],
  );
  const host = record.server_url.replace('https://', '');
  look(`${title}: Android links, network, plugins`, manifest, [
    `<data android:scheme="${record.package_name.replaceAll('.', '')}"/>`,
    ...(host ? [`<data android:scheme="https" android:host="${host}"/>`] : []),
    `android:usesCleartextTraffic="${record.security.cleartext_traffic_enabled}"`,
    'android:taskAffinity=""',
    'android:allowBackup="false"',
    '@xml/secure_store_backup_rules',
    'expo.modules.audio.service.AudioControlsService',
    '@drawable/notification_icon',
    removed('com.fileviewerturbo.FileProvider'),
    removed('com.reactnative.ivpusic.imagepicker.IvpusicImagePickerFileProvider'),
  ]);
  if (manifest.includes('.IntercomFirebaseMessagingService'))
    look(
      `${title}: Android hears of new push tokens beside Intercom`,
      readHere(
        `src/main/java/${record.package_name.replaceAll('.', '/')}/IntercomFirebaseMessagingService.kt`,
      ),
      [
        'import io.invertase.firebase.messaging.ReactNativeFirebaseMessagingService',
        ': ReactNativeFirebaseMessagingService()',
      ],
    );
}

function openIos(folder) {
  const ios = path.join(folder, 'ios');
  const project = fs.readdirSync(ios).find(name => name.endsWith('.xcodeproj'));
  const app = path.join(ios, project.replace('.xcodeproj', ''));
  const entitlements = read(app, `${path.basename(app)}.entitlements`);
  return { ios, project, info: read(app, 'Info.plist'), entitlements };
}

function translations(ios, project) {
  const folder = path.join(ios, project.replace('.xcodeproj', ''), 'Supporting');
  const languages = fs.readdirSync(folder).filter(name => name.endsWith('.lproj'));
  return {
    languages: languages.map(name => name.replace('.lproj', '')),
    texts: languages.map(name => read(folder, name, 'InfoPlist.strings')).join('\n'),
  };
}

const iosPush = ['<string>remote-notification</string>', '<key>aps-environment</key>'];

function lookAtIos(title, record, folder) {
  const { ios, project, info, entitlements } = openIos(folder);
  look(
    `${title}: iOS starts in a scene, keeps its script's map, and has no Expo module of a service that is off`,
    info + read(ios, 'Podfile') + read(ios, '.xcode.env'),
    [
      'export SOURCEMAP_FILE=',
      '<string>EXExpoAppSceneDelegate</string>',
      `use_expo_modules!(exclude: [${leftOutKits(record, 'ios')
        .map(kit => `'${kit}'`)
        .join(', ')}])`,
    ],
  );
  const { languages, texts } = translations(ios, project);
  look(`${title}: iOS asks in ${languages.length} languages`, info + texts, [
    ...Object.values(record.supported_languages).map(({ code }) => `<string>${code}</string>`),
    ...(languages.includes('de') ? ['"Damit haben deine Videos Ton."'] : []),
    ...(languages.includes('fr') ? ['"Pour enregistrer le son de vos vidéos."'] : []),
  ]);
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
  look(
    `${title}: iOS links, plugins`,
    info + entitlements,
    [
      `<string>${record.bundleid.replaceAll('.', '')}</string>`,
      ...(host ? [`<string>applinks:${host}</string>`] : []),
      '<string>audio</string>',
      '<string>mailto</string>',
    ],
    iosPush,
  );
}

/**
 * Push messages on iPhones change how the whole project is linked: neither record has them. This one names Firebase's
 * file by its address, too, has an id that only Android allows and that begins with a word of Kotlin, a site in a folder,
 * and Google's sign-in for Android alone.
 */
async function checkIosPush() {
  const example = readBuildRecord('example');
  const keys = http.createServer((_, answer) =>
    answer.end(fs.readFileSync('config/builds/example/GoogleService-Info.plist')),
  );
  await new Promise(ready => keys.listen(0, '127.0.0.1', ready));
  const key = { url: `http://127.0.0.1:${keys.address().port}/GoogleService-Info.plist` };
  const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'member-app-'));
  const file = path.join(folder, 'example.json'); // the only one that may hold its ids
  const record = {
    ...example,
    package_name: 'in.example.orchard_app',
    server_url: 'https://orchard.example.com/members',
    firebase: { ...example.firebase, is_enabled_ios: true, is_enabled_android: false, ios_key: key },
    push_notifications: { ...example.push_notifications, is_enabled_ios: true },
    social_login: { ...example.social_login, google_ios_id: null },
  };
  fs.writeFileSync(file, JSON.stringify(record));
  const project = await makeNativeProjects(file);
  try {
    const { ios, info, entitlements } = openIos(project);
    look(
      'example with push messages: both systems know their own scheme',
      info,
      ['<string>comexampleorchard<'],
      ['inexampleorchard_app'],
    );
    look(
      'Kotlin reads an id that begins with "in"',
      read(project, 'android/app/src/main/java/in/example/orchard_app/IntercomFirebaseMessagingService.kt'),
      ['package `in`.example.orchard_app\n'],
    );
    look(
      'a site in a folder leaves the rest of its host to browsers',
      read(project, 'android/app/src/main/AndroidManifest.xml'),
      ['android:host="orchard.example.com" android:pathPrefix="/members"/>'],
    );
    const [linked, otherRecord] = await Promise.allSettled([
      linkedPackages('', project, 'ios'),
      linkedPackages('development', project, 'ios'),
    ]);
    report(
      'later steps take the record of the native projects, and refuse another',
      linked.value?.includes('@react-native-firebase/app') &&
        otherRecord.reason?.message.includes('the native projects were made from'),
      `${linked.reason ?? ''} ${otherRecord.reason ?? 'another record was taken'}`,
    );
    look(
      'example with push messages: iOS links Firebase as static frameworks, without ids for advertising',
      info + entitlements + read(ios, 'Podfile') + read(ios, 'Podfile.properties.json'),
      [
        ...iosPush,
        '"ios.useFrameworks": "static"',
        '$RNFirebaseDisableSPM = true',
        '$RNFirebaseAnalyticsWithoutAdIdSupport = true',
      ],
    );
  } finally {
    keys.close();
    for (const used of [folder, project]) fs.rmSync(used, { recursive: true, force: true });
  }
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

const otherAccounts = [
  '@react-native-google-signin/google-signin',
  'react-native-fbsdk-next',
  '@invertase/react-native-apple-authentication',
];

/** iPhones' script has every service; Android's does without sign-ins through other accounts. */
async function checkScript(system) {
  const build = await buildScript('services', system);
  const isLeftOut = kit => system === 'android' && otherAccounts.includes(kit);
  const names = wanted =>
    Object.keys(services)
      .filter(kit => isLeftOut(kit) !== wanted)
      .map(kit => services[kit]);
  look(
    `${system} script compiles, without kits of services that are off`,
    fs.readFileSync(path.join(build, 'app.hbc'), 'latin1'),
    names(true),
    names(false),
  );
}

async function main() {
  const work = {
    'native projects, development': () => checkProjects('development'),
    'native projects, example': () => checkProjects('example'),
    'native project, push messages on iPhones': checkIosPush,
    'Android script': () => checkScript('android'),
    'iOS script': () => checkScript('ios'),
  };
  await Promise.all(
    Object.entries(work).map(([name, run]) => run().catch(error => report(name, false, error.message))),
  );
  process.exit(results.every(Boolean) ? 0 : 1);
}

void main();
