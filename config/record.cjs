const fs = require('node:fs');
const path = require('node:path');

/** The customer's build record: a name in `config/builds` or a path, from the setting BUILD_RECORD. */
function buildRecordFile(wanted = process.env.BUILD_RECORD || 'development') {
  const file = wanted.endsWith('.json')
    ? path.resolve(wanted)
    : path.join(__dirname, 'builds', `${wanted}.json`);
  if (!fs.existsSync(file)) throw new Error(`There is no build record at ${file} (setting BUILD_RECORD).`);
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

function readBuildRecord(wanted) {
  const file = buildRecordFile(wanted);
  const record = JSON.parse(fs.readFileSync(file, 'utf8'));
  const filled = secrets.filter(([block, field]) => record[block]?.[field]).map(names => names.join('.'));
  if (filled.length > 0)
    throw new Error(
      `${path.basename(file)} holds secrets that would be readable in the app: ${filled.join(', ')}. Leave them empty; the site keeps its own.`,
    );
  const readable = readableSecrets.filter(field => record.social_login?.[field]);
  if (record.app_type === 'live' && readable.length > 0)
    console.warn(`Whoever unpacks the app can read ${readable.join(', ')} of ${path.basename(file)}.`);
  return record;
}

module.exports = { buildRecordFile, readBuildRecord };
