const preset = require('jest-expo/web/jest-preset');

const transformed = [
  '@?react-native',
  '@react-native-community',
  '@react-navigation',
  '@noble',
  'expo',
  '@expo',
  'immutable',
];

module.exports = {
  ...preset,
  // The preset's own mappings would send 'react-native' to the phones' build.
  moduleNameMapper: {
    '^react-native$': 'react-native-web',
    '^@/(.*)$': '<rootDir>/src/$1',
    '^custom/(.*)$': '<rootDir>/custom/$1',
    '^build-record$': '<rootDir>/config/builds/development.json',
    ...preset.moduleNameMapper,
  },
  moduleFileExtensions: [...preset.moduleFileExtensions, 'cjs'], // tests follow the tools of a build, too
  setupFiles: [...(preset.setupFiles ?? []), '<rootDir>/src/testing/setup.ts'],
  setupFilesAfterEnv: [...(preset.setupFilesAfterEnv ?? []), '<rootDir>/src/testing/patience.ts'],
  testEnvironment: 'jsdom',
  testMatch: ['<rootDir>/{src,site,scripts,custom}/**/*.test.{ts,tsx}'],
  transformIgnorePatterns: [`/node_modules/(?!(${transformed.join('|')}))`],
  testTimeout: 60_000, // ms; the machine may be busy with more than these tests
  workerIdleMemoryLimit: '1GB',
};
