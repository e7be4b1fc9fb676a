const path = require('node:path');

const { getDefaultConfig } = require('expo/metro-config');

const { leftOutKits } = require('./config/kits.cjs');
const { buildRecordFile, readBuildRecord } = require('./config/record.cjs');
const { lightenStart } = require('./config/webChunks.cjs');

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
// Some kits have a second build for engines that know classes: smaller and quicker.
config.resolver.unstable_conditionNames = [...config.resolver.unstable_conditionNames, 'es2015'];
// A module is run when it is first used, not when the app starts.
config.transformer.getTransformOptions = async () => ({
  transform: { inlineRequires: true, experimentalImportSupport: false },
});
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (entry, before, graph, options) => {
  const made = await serialize(entry, before, graph, options);
  if (graph.transformOptions.platform === 'web') lightenStart(made.artifacts);
  return made;
};
// The bundler reads only files in folders that it watches.
if (path.relative(__dirname, recordFile).startsWith('..'))
  config.watchFolders = [...config.watchFolders, path.dirname(recordFile)];

module.exports = config;
