const path = require('node:path');

const { getDefaultConfig } = require('expo/metro-config');

const { buildRecordFile } = require('./config/record.cjs');

const config = getDefaultConfig(__dirname);
const usual = config.resolver.resolveRequest;

config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'build-record') return { type: 'sourceFile', filePath: buildRecordFile() };
  return (usual ?? context.resolveRequest)(context, name, platform);
};
config.watchFolders = [path.join(__dirname, 'config')];

module.exports = config;
