import { defineConfig } from 'oxlint';

/** The rooms of src/, ground floor first. A file imports its own floor and the floors below it. */
const floors = [
  'platform',
  'common',
  'records',
  'config',
  'hooks',
  'api',
  'store',
  'navigation',
  'ui',
  'content',
  'frame',
  'kits',
  'features',
  'forCustomers',
  'app',
];

const phoneServices = [
  'Alert',
  'AppState',
  'BackHandler',
  'Dimensions',
  'I18nManager',
  'Image',
  'InteractionManager',
  'Keyboard',
  'LayoutAnimation',
  'Linking',
  'Modal',
  'PermissionsAndroid',
  'Platform',
  'RefreshControl',
  'Share',
  'StatusBar',
  'ToastAndroid',
];

const reactsOwn = {
  name: 'react',
  importNames: ['useEffectEvent'],
  message: 'Take the one in src/platform/useEffectEvent.ts: in memoised components React’s own grows stale.',
};

const kits = {
  paths: [
    reactsOwn,
    {
      name: 'react-native',
      importNames: phoneServices,
      message: 'Ask the service in src/platform instead: it works on phones and in the browser.',
    },
    {
      name: 'react-native',
      importNames: ['useWindowDimensions'],
      message:
        'Measure with src/config/theme/windowSize.ts: a component draws anew only when its measure changes.',
    },
  ],
  patterns: [
    {
      group: [
        'expo',
        'expo-*',
        'react-native-gesture-handler',
        'react-native-mmkv',
        'react-native-reanimated',
        'react-native-webview',
        'react-native-worklets',
        '@react-native-community/*',
      ],
      message: 'Phone kits are called by src/platform only.',
    },
  ],
};

/** Pages are drawn with the app's own parts: a text field looks the same on all of them. */
const pagePaths = [
  ...kits.paths,
  {
    name: 'react-native',
    importNames: ['TextInput'],
    allowTypeImports: true,
    message: 'Members write in a Field (src/ui/inputs/Field.tsx), plain where the page itself is written.',
  },
];
const pathsOf = floor => (floor === 'kits' || floor === 'features' ? pagePaths : kits.paths);

const upstairs = floor =>
  floors.slice(floor + 1).length === 0
    ? []
    : [
        {
          group: floors.slice(floor + 1).map(name => `@/${name}/**`),
          allowTypeImports: floors[floor] === 'hooks', // what a hook is given may be a screen's own
          message: `Imports run downwards (${floors.join(' < ')}). Register what the lower floor needs.`,
        },
      ];

/** What two features need is a kit, or a piece that one draws for the other (`kits/pieces.tsx`). */
const neighbours = depth => [
  {
    group: ['@/features/**'],
    message: 'No feature imports another. What several need lives in src/kits.',
  },
  {
    regex: `^(\\.\\./){${depth}}`,
    message: 'Outside the feature, import by @/.',
  },
];
const depths = [1, 2, 3, 4, 5];

/** What the types allow and the phones' script engine lacks; `phone/builtIns.json` lists what it has. */
const lacking = (instead, names) => names.map(name => ({ ...name, message: `Phones lack it. ${instead}` }));
const of = (object, ...properties) => properties.map(property => ({ object, property }));
const named = (...names) => names.map(name => ({ name }));

const propertiesThatPhonesLack = [
  ...lacking('Sort a copy: [...list].sort(…).', [{ property: 'toSorted' }]),
  ...lacking('Format each end by itself.', [{ property: 'formatRange' }, { property: 'formatRangeToParts' }]),
  ...lacking("Give the count to the text: t('…', { count }).", of('Intl', 'PluralRules')),
  ...lacking('Take formatDate (src/common/dates.ts).', of('Intl', 'RelativeTimeFormat')),
  ...lacking('Write the words as a text of the app, t(…).', of('Intl', 'ListFormat', 'DisplayNames')),
  ...lacking('Split by a pattern, or into signs by Array.from(text).', of('Intl', 'Segmenter')),
  ...lacking('Ask src/platform/languages.', of('Intl', 'Locale', 'supportedValuesOf')),
  ...lacking('Call the constructor that is meant.', of('Symbol', 'species')),
  ...lacking('Clean up in a finally block.', of('Symbol', 'dispose', 'asyncDispose')),
];
const globalsThatPhonesLack = [
  ...lacking('Clean up where the use ends.', named('FinalizationRegistry')),
  ...lacking('Take an ArrayBuffer and plain code.', named('SharedArrayBuffer', 'Atomics', 'WebAssembly')),
  ...lacking(
    'Take StorageManager (src/config/storage).',
    named('localStorage', 'sessionStorage', 'indexedDB'),
  ),
  ...lacking('Take src/platform/random, or @noble/hashes.', named('crypto')),
  ...lacking(
    'Draw with components, and read markup as text (src/common/html.ts).',
    named('document', 'DOMParser'),
  ),
];

export default defineConfig({
  jsPlugins: ['./scripts/lib/lintRules.mjs'],
  plugins: ['typescript', 'import', 'react', 'jest', 'oxc', 'unicorn'],
  categories: { correctness: 'error' },
  ignorePatterns: ['dist', 'android', 'ios', 'node_modules'],
  rules: {
    'import/no-cycle': ['error', { ignoreTypes: true }],
    'typescript/no-explicit-any': 'error',
    'typescript/consistent-type-imports': 'error',
    'typescript/no-unnecessary-type-assertion': 'error',
    'react/exhaustive-deps': 'error',
    'react/rules-of-hooks': 'error',
    'jest/expect-expect': 'off',
    'jest/no-conditional-expect': 'off',
    'jest/valid-title': 'off',
    'typescript/unbound-method': 'off',
    'typescript/restrict-template-expressions': 'off',
    'typescript/no-base-to-string': 'off',
  },
  overrides: [
    ...floors.map((name, floor) => ({
      files: [`src/${name}/**`],
      rules: {
        'no-restricted-imports': [
          'error',
          name === 'platform'
            ? { paths: [reactsOwn], patterns: upstairs(floor) }
            : { paths: pathsOf(name), patterns: [...kits.patterns, ...upstairs(floor)] },
        ],
      },
    })),
    ...depths.map(depth => ({
      files: [`src/features/${'*/'.repeat(depth)}*.{ts,tsx}`],
      rules: {
        'no-restricted-imports': [
          'error',
          {
            paths: pagePaths,
            patterns: [...kits.patterns, ...upstairs(floors.indexOf('features')), ...neighbours(depth)],
          },
        ],
      },
    })),
    {
      // Tests run a kit or a feature together with others, as the app does.
      files: ['src/{kits,features}/**/*.test.{ts,tsx}', 'src/{kits,features}/**/testing/**'],
      rules: {
        'no-restricted-imports': [
          'error',
          { paths: kits.paths, patterns: [...kits.patterns, ...upstairs(floors.indexOf('features'))] },
        ],
      },
    },
    {
      files: ['index.ts', 'src/**', 'custom/**'],
      excludeFiles: ['**/*.{test,web}.{ts,tsx}', '**/testing/**'],
      rules: {
        'no-restricted-properties': ['error', ...propertiesThatPhonesLack],
        'no-restricted-globals': ['error', ...globalsThatPhonesLack],
      },
    },
    { files: ['src/**'], rules: { 'app/no-way-around': 'error' } },
    {
      files: ['src/**'],
      excludeFiles: ['**/*.test.ts', '**/*.test.tsx'],
      rules: { 'app/no-compared-actions': 'error', 'app/no-unknown-glyphs': 'error' },
    },
    {
      files: [
        'src/features/**',
        'src/kits/**',
        'src/ui/**',
        'src/navigation/**',
        'src/content/**',
        'src/frame/**',
      ],
      excludeFiles: ['**/*.test.ts', '**/*.test.tsx', 'src/kits/composer/editor/engine.ts'],
      rules: { 'app/no-raw-colors': 'error', 'app/no-raw-text-sizes': 'error' },
    },
    {
      // Sizes that the site's own pages name.
      files: ['src/content/html/**', 'src/kits/blocks/**'],
      rules: { 'app/no-raw-text-sizes': 'off' },
    },
  ],
});
