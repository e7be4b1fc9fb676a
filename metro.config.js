const path = require('node:path');

const { getDefaultConfig } = require('expo/metro-config');

const { leftOutCourseSystems, leftOutKits } = require('./config/kits.cjs');
const { buildRecordFile, customCodeFile, readBuildRecord } = require('./config/record.cjs');

const config = getDefaultConfig(__dirname);
const recordFile = buildRecordFile();
const record = readBuildRecord();
const leftOut = { ios: leftOutKits(record, 'ios'), android: leftOutKits(record, 'android') };
const leftOutCourses = leftOutCourseSystems(record).map(folder => `@/features/${folder}/`);
const usual = config.resolver.resolveRequest;

config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'build-record') return { type: 'sourceFile', filePath: recordFile };
  if (name === 'custom/applyCustomCode') return { type: 'sourceFile', filePath: customCodeFile(record) };
  if (leftOut[platform]?.some(kit => name === kit || name.startsWith(`${kit}/`))) return { type: 'empty' };
  if (name.endsWith('/register') && leftOutCourses.some(folder => name.startsWith(folder)))
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/features/registerNothing.ts') };
  // The colour kit throws at some colours that phones draw; the app wouldn't start.
  if (name === 'color' && context.originModulePath.includes('@react-navigation/stack'))
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/platform/styles/cardColor.ts') };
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
