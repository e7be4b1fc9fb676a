/**
 * The script as phones get it, for the small phone in `phone/`: built, and compiled as for a phone.
 *
 *     node scripts/native/script.cjs RECORD SYSTEM      builds one and names its folder
 */
const fs = require('node:fs');
const path = require('node:path');
const { buildHermesBundleAsync } = require('@expo/metro-config/build/serializer/exportHermes');

const { readBuildRecord } = require('../../config/record.cjs');
const { root, cache, newestSource } = require('../lib/project.cjs');
const { expo, run } = require('./project.cjs');

/** Stands in the script for the address of the site, which is known when a phone starts. */
const siteAddress = 'http://site.of-the-phone.test';

const on = { is_enabled_ios: true, is_enabled_android: true };

/** The small phone chooses one of them when it starts. */
const allCourseSystems = { is_learndash_app: true, is_tutor_app: true, is_memberpress_app: true };

/** Changes to the development build's record. */
const records = {
  plain: {},
  /** With outside services. Android phones have no sign-ins through other accounts, iPhones have every service. */
  services: {
    app_type: 'live',
    firebase: {
      ...on,
      android_key: { url: 'config/builds/example/google-services.json' },
      ios_key: { url: 'config/builds/example/GoogleService-Info.plist' },
    },
    push_notifications: { provider: 'firebase', ...on },
    bugsnag_bug_reports: { ...on, project_notifier_api_key: '0123456789abcdef0123456789abcdef' },
    intercom: { ...on, intercom_app_id: 'harbour', android_key: 'android', ios_key: 'ios' },
    social_login: {
      is_enabled_ios: true,
      facebook_client_token: 'harbour',
      google_ios_id: '1-ios.apps.googleusercontent.com',
      google_web_id: '1-web.apps.googleusercontent.com',
    },
  },
};

function writeRecord(name, file) {
  const record = { ...readBuildRecord('development'), server_url: siteAddress, ...allCourseSystems };
  for (const [block, change] of Object.entries(records[name]))
    record[block] = typeof change === 'object' ? { ...record[block], ...change } : change;
  fs.writeFileSync(file, JSON.stringify(record));
}

/** Gives the folder with `app.js`, `app.hbc` (compiled), `app.json` (the facts of the build) and `record.json`. */
async function buildScript(name, system) {
  const folder = path.join(cache, 'phone', `${name}-${system}`);
  const mark = path.join(folder, '.made');
  const newest = String(newestSource());
  if (fs.existsSync(mark) && fs.readFileSync(mark, 'utf8') === newest) return folder;
  fs.rmSync(folder, { recursive: true, force: true });
  fs.mkdirSync(folder, { recursive: true });
  const record = path.join(folder, 'record.json');
  writeRecord(name, record);

  const exported = path.join(folder, 'exported');
  const [facts] = await Promise.all([
    run(record, root, [expo, 'config', '--json', '--type', 'public']),
    run(record, root, [
      expo,
      'export',
      '--platform',
      system,
      '--no-bytecode',
      '--source-maps',
      '--output-dir',
      exported,
    ]),
  ]);
  fs.writeFileSync(path.join(folder, 'app.json'), facts);
  const scripts = path.join(exported, '_expo/static/js', system);
  const script = path.join(folder, 'app.js');
  const [built] = fs.readdirSync(scripts).filter(file => file.endsWith('.js'));
  fs.renameSync(path.join(scripts, built), script);
  fs.renameSync(path.join(scripts, `${built}.map`), `${script}.map`);
  const compiled = await buildHermesBundleAsync({
    projectRoot: root,
    filename: script,
    code: fs.readFileSync(script, 'utf8'),
    map: fs.readFileSync(`${script}.map`, 'utf8'), // without one, its facts go into the script: a quarter more
    minify: true,
  });
  fs.writeFileSync(path.join(folder, 'app.hbc'), compiled.hbc);
  fs.writeFileSync(mark, newest);
  return folder;
}

module.exports = { siteAddress, buildScript };

if (require.main === module)
  buildScript(process.argv[2], process.argv[3]).then(console.log, error => {
    console.error(error.message);
    process.exit(1);
  });
