const path = require('node:path');

const { getDefaultConfig } = require('expo/metro-config');

const { leftOutKits } = require('./config/kits.cjs');
const { buildRecordFile, readBuildRecord } = require('./config/record.cjs');

const config = getDefaultConfig(__dirname);
const recordFile = buildRecordFile();
const record = readBuildRecord();
const leftOut = { ios: leftOutKits(record, 'ios'), android: leftOutKits(record, 'android') };
const usual = config.resolver.resolveRequest;

config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'build-record') return { type: 'sourceFile', filePath: recordFile };
  if (leftOut[platform]?.some(kit => name === kit || name.startsWith(`${kit}/`))) return { type: 'empty' };
  return (usual ?? context.resolveRequest)(context, name, platform);
};
// A module is run when it is first used, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { inlineRequires: true, experimentalImportSupport: false },
});
// The bundler reads only files in folders that it watches.
if (path.relative(__dirname, recordFile).startsWith('..'))
  config.watchFolders = [...config.watchFolders, path.dirname(recordFile)];

module.exports = config;
