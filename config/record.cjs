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

const readBuildRecord = wanted => JSON.parse(fs.readFileSync(buildRecordFile(wanted), 'utf8'));

module.exports = { buildRecordFile, readBuildRecord };
