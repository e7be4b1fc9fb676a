const path = require('node:path');

const { getDefaultConfig } = require('expo/metro-config');

const { leftOutCourseSystems, leftOutKits } = require('./config/kits.cjs');
const { buildRecordFile, customCodeFile, readBuildRecord } = require('./config/record.cjs');
const { lightenStart } = require('./config/webChunks.cjs');

const config = getDefaultConfig(__dirname);
const recordFile = buildRecordFile();
const record = readBuildRecord();
const leftOut = { ios: leftOutKits(record, 'ios'), android: leftOutKits(record, 'android') };
const leftOutCourses = leftOutCourseSystems(record).map(folder => `@/features/${folder}/`);
const usual = config.resolver.resolveRequest;
/**
 * What kits bring along for things that the app never does: to check the style sheets of drawings, to tell where their
 * rules stood, and to write the drawings out again; to read files as streams of JSON; to put components into texts; to
 * draw on a server; to navigate by drawers, by addresses, or by navigators of a future standard; to let views come and go
 * by ready-made motions, and to move them in a browser; to draw buttons, rows and bars of their own.
 */
const unused = [
  /node_modules\/(css-tree\/data|dom-serializer|react-native-blob-util\/json-stream|source-map\/)/,
  /node_modules\/react-i18next\/dist\/es\/((Icu)?Trans(WithoutContext)?|useSSR|withSSR)\./,
  /node_modules\/@react-navigation\/.+\/(DrawerRouter|createStandardNavigationFactories|ServerContainer)\./,
  /node_modules\/@react-navigation\/core\/.+\/get(ActionFromState|StateFromPath)\./,
  /node_modules\/react-native-svg\/.+\/extractFiltersString\./,
  /node_modules\/react-native-reanimated\/.+\/(default(Animations|Transitions)|web|js-reanimated|screenTransition|jestUtils)\//,
  /node_modules\/react-native-gesture-handler\/.+\/components\/(Pressable|touchables|Swipeable|DrawerLayout)\b/,
  /node_modules\/react-native-keyboard-controller\/.+\/Keyboard(AvoidingView|ChatScrollView|Toolbar)\//,
];

config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'build-record') return { type: 'sourceFile', filePath: recordFile };
  if (name === 'custom/applyCustomCode') return { type: 'sourceFile', filePath: customCodeFile(record) };
  if (leftOut[platform]?.some(kit => name === kit || name.startsWith(`${kit}/`))) return { type: 'empty' };
  if (name.endsWith('/register') && leftOutCourses.some(folder => name.startsWith(folder)))
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/features/registerNothing.ts') };
  if (name === 'color' && context.originModulePath.includes('@react-navigation/stack'))
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/platform/styles/cardColor.ts') };
  // One form for those who import it and those who require it, else both travel.
  const asked = name === 'i18next' ? { ...context, isESMImport: true } : context;
  const found = (usual ?? context.resolveRequest)(asked, name, platform);
  return unused.some(each => each.test(found.filePath)) ? { type: 'empty' } : found;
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
