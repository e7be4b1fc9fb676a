const fs = require('node:fs');
const path = require('node:path');

const root = path.join(__dirname, '..');

/** Lies in each native project since it was made, and names its record: Xcode and Gradle know no BUILD_RECORD. */
const projectNote = 'build-record.txt';

function noteRecord(projectFolder) {
  const file = path.relative(root, buildRecordFile());
  fs.writeFileSync(
    path.join(projectFolder, projectNote),
    file.startsWith('..') ? path.resolve(root, file) : file,
  );
}

/** The record that the native projects of this folder were made from, if there are any. */
function projectRecordFile() {
  const notes = ['ios', 'android'].map(name => path.join(root, name, projectNote)).filter(fs.existsSync);
  const files = new Set(notes.map(note => path.resolve(root, fs.readFileSync(note, 'utf8'))));
  if (files.size > 1)
    throw new Error(
      `"ios" and "android" were made from different build records: ${[...files].join(', ')}. Make both anew: BUILD_RECORD=name npx expo prebuild --clean`,
    );
  return [...files][0];
}

/** True in what Xcode, CocoaPods and Gradle run while they build one of the native projects. */
const isNativeStep = () =>
  process.argv.some(word => /^(export:embed|react-native-config)$|getAppConfig\.js$/.test(word));

const fileOf = wanted =>
  wanted.endsWith('.json') ? path.resolve(root, wanted) : path.join(__dirname, 'builds', `${wanted}.json`);

/**
 * The customer's build record: a name in `config/builds` or a path from the project's folder, from the setting
 * BUILD_RECORD. Without the setting it is that of the native projects, else the one for development.
 */
function buildRecordFile(wanted = process.env.BUILD_RECORD) {
  const made = !wanted || isNativeStep() ? projectRecordFile() : undefined;
  const file = wanted ? fileOf(wanted) : (made ?? fileOf('development'));
  if (!fs.existsSync(file)) throw new Error(`There is no build record at ${file} (setting BUILD_RECORD).`);
  if (made && made !== file)
    throw new Error(
      `BUILD_RECORD names ${file}, but the native projects were made from ${made}. Leave the setting out, or make them anew: npx expo prebuild --clean`,
    );
  // `prebuild --clean` reads the configuration again after it has removed the projects.
  process.env.BUILD_RECORD ||= file;
  return file;
}

/** The app holds its build record, and whoever unpacks the app can read it: these stay empty. */
const secrets = [
  ['custom_code', 'repo_access_token'],
  ['social_login', 'facebook_secret'],
  ['social_login', 'google_ios_secret'],
  ['social_login', 'google_web_secret'],
  ['social_login', 'google_android_secret'],
  ['social_login', 'apple_app_secret'],
];

/** The sign-in with these providers doesn't work without. */
const readableSecrets = ['twitter_secret', 'linkedin_secret', 'microsoft_client_secret'];

/** What neither the tools nor the first start would say, but a store or the members. */
const forms = {
  server_url: [/^(https?:\/\/.*[^/])?$/, 'an address that begins with https:// and has no slash at its end'],
  app_name: [/\S/, 'what stands below the icon'],
  bundleid: [/^[\w-]+(\.[\w-]+)+$/, 'the id at Apple, such as "org.example.app"'],
  package_name: [/^[a-z]\w*(\.[a-z]\w*)+$/i, 'the id at Google, such as "org.example.app"'],
  app_type: [/^(live|dev)$/, '"live" or "dev"'],
  app_version: [/^\d+(\.\d+){0,2}$/, 'up to three numbers, such as "1.4.0"'],
  app_version_number: [/^[1-9]\d*$/, 'a whole number in quotation marks, such as "57"'],
};

/** The development build finds its site by itself; a phone without one, or one that it may not ask, shows nothing. */
function checkAddress({ server_url: address, security }, name) {
  if (!address) throw new Error(`${name}: "server_url" is empty.`);
  if (address.startsWith('http:') && !security?.cleartext_traffic_enabled)
    throw new Error(
      `${name}: phones refuse "${address}" as long as "security.cleartext_traffic_enabled" is false. Better: https.`,
    );
}

function readBuildRecord(wanted) {
  const file = buildRecordFile(wanted);
  const record = JSON.parse(fs.readFileSync(file, 'utf8'));
  const filled = secrets.filter(([block, field]) => record[block]?.[field]).map(names => names.join('.'));
  if (filled.length > 0)
    throw new Error(
      `${path.basename(file)} holds secrets that would be readable in the app: ${filled.join(', ')}. Leave them empty; the site keeps its own.`,
    );
  for (const [field, [form, words]] of Object.entries(forms))
    if (typeof record[field] !== 'string' || !form.test(record[field]))
      throw new Error(
        `${path.basename(file)}: "${field}" has to be ${words}; it is ${JSON.stringify(record[field])}.`,
      );
  if (record.app_type === 'live') checkAddress(record, path.basename(file));
  const readable = readableSecrets.filter(field => record.social_login?.[field]);
  if (record.app_type === 'live' && readable.length > 0)
    console.warn(`Whoever unpacks the app can read ${readable.join(', ')} of ${path.basename(file)}.`);
  return record;
}

module.exports = { buildRecordFile, noteRecord, readBuildRecord };
