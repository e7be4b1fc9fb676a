const fs = require('node:fs');
const path = require('node:path');

const { isOn } = require('./kits.cjs');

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
  bundleid: [/^[a-z\d-]+(\.[a-z\d-]+)+$/i, 'the id at Apple, such as "org.example.app"'],
  package_name: [/^[a-z]\w*(\.[a-z]\w*)+$/i, 'the id at Google, such as "org.example.app"'],
  app_type: [/^(live|dev)$/, '"live" or "dev"'],
  app_version: [/^\d+(\.\d+){0,2}$/, 'up to three numbers, such as "1.4.0"'],
  app_version_number: [/^[1-9]\d*$/, 'a whole number in quotation marks, such as "57"'],
};

/** Words of Java and Kotlin: Android's tools make a package of the id, and stop there. */
const reserved = new Set(
  (
    'abstract assert boolean break byte case catch char class const continue default do double else enum extends ' +
    'false final finally float for goto if implements import instanceof int interface long native new null object ' +
    'package private protected public return short static strictfp super switch synchronized this throw throws ' +
    'transient true try typealias typeof val var void volatile when while'
  ).split(' '),
);

/** What a service that is switched on can't do without; its kit would end the app, or the button would do nothing. */
function missing({ social_login: accounts, intercom }) {
  const systems = ['ios', 'android'];
  const isHalf = Boolean(accounts?.facebook_id) && !accounts.facebook_client_token;
  return [
    ...(isHalf && systems.some(os => isOn(accounts, os)) ? ['social_login.facebook_client_token'] : []),
    ...systems
      .filter(os => isOn(intercom, os) && intercom.intercom_app_id && !intercom[`${os}_key`])
      .map(os => `intercom.${os}_key`),
  ];
}

/** Fields that no step of this build reads, and where the same is done. */
const unread = {
  font_files: 'the app takes its fonts from the site’s branding',
  language_json: 'the app takes its wordings from the site',
};

/** The customer's own code. A record that names no folder has none. */
const customCodeFile = ({ custom_code: code }) =>
  path.join(root, code?.repo_url || 'custom', 'applyCustomCode.ts');

function checkCustomCode({ custom_code: code }, name) {
  if (!code?.provider && !code?.repo_url) return;
  if (code.provider !== 'folder' || !/^custom\/[\w-]+$/.test(code.repo_url))
    throw new Error(
      `${name}: this build fetches no code. Put the customer's into a folder of "custom", and write into "custom_code": "provider": "folder", "repo_url": "custom/NAME".`,
    );
}

/** Accounts of the example: who copies it has to fill in their own. */
function copied(record, name) {
  if (name === 'example.json') return [];
  const example = JSON.parse(fs.readFileSync(fileOf('example'), 'utf8'));
  const accounts = [
    ['server_url'],
    ['bundleid'],
    ['package_name'],
    ['bugsnag_bug_reports', 'project_notifier_api_key'],
    ...['facebook_id', 'facebook_client_token', 'google_ios_id', 'google_web_id', 'google_android_id'].map(
      id => ['social_login', id],
    ),
    ...['intercom_app_id', 'android_key', 'ios_key'].map(id => ['intercom', id]),
  ];
  const valueOf = (from, names) => names.reduce((value, field) => value?.[field], from);
  return accounts
    .filter(names => valueOf(record, names) && valueOf(record, names) === valueOf(example, names))
    .map(names => names.join('.'));
}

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
  const name = path.basename(file);
  const record = JSON.parse(fs.readFileSync(file, 'utf8'));
  const filled = secrets.filter(([block, field]) => record[block]?.[field]).map(names => names.join('.'));
  if (filled.length > 0)
    throw new Error(
      `${name} holds secrets that would be readable in the app: ${filled.join(', ')}. Leave them empty; the site keeps its own.`,
    );
  for (const [field, [form, words]] of Object.entries(forms))
    if (typeof record[field] !== 'string' || !form.test(record[field]))
      throw new Error(`${name}: "${field}" has to be ${words}; it is ${JSON.stringify(record[field])}.`);
  if (record.package_name.split('.').some(word => reserved.has(word)))
    throw new Error(
      `${name}: Android can't build "${record.package_name}": a word of it belongs to Java or Kotlin.`,
    );
  const lacking = missing(record);
  if (lacking.length > 0)
    throw new Error(`${name}: ${lacking.join(', ')} is empty. Fill it in, or switch the service off.`);
  for (const [field, instead] of Object.entries(unread))
    if (record[field]?.length > 0) throw new Error(`${name}: "${field}" has to be empty: ${instead}.`);
  checkCustomCode(record, name);
  if (record.app_type === 'live') {
    checkAddress(record, name);
    const others = copied(record, name);
    if (others.length > 0) throw new Error(`${name} still has the example's ${others.join(', ')}.`);
  }
  const readable = readableSecrets.filter(field => record.social_login?.[field]);
  if (record.app_type === 'live' && readable.length > 0)
    console.warn(`Whoever unpacks the app can read ${readable.join(', ')} of ${name}.`);
  return record;
}

module.exports = { buildRecordFile, customCodeFile, noteRecord, readBuildRecord };
