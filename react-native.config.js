const { leftOutKits } = require('./config/kits.cjs');
const { readBuildRecord } = require('./config/record.cjs');

const record = readBuildRecord();
const dependencies = {};
for (const os of ['ios', 'android'])
  for (const name of leftOutKits(record, os)) {
    dependencies[name] ??= { platforms: {} };
    dependencies[name].platforms[os] = null;
  }

module.exports = { dependencies };
