const { availableParallelism, totalmem } = require('node:os');
const preset = require('jest-expo/web/jest-preset');
const libraries = require('./scripts/jest/libraries');

// Packages that ship untranspiled modules.
const transpiled = [
  '(jest-)?react-native',
  '@react-native',
  'expo',
  '@expo',
  '@react-navigation',
  '@shopify',
  'standard-navigation',
  'uuid',
  'd3-',
  'color',
  '@noble',
];

module.exports = {
  ...preset,
  roots: ['<rootDir>/src', '<rootDir>/local-service'],
  testMatch: ['**/*.test.ts?(x)'],
  globalSetup: '<rootDir>/scripts/jest/globalSetup.js',
  testSequencer: '<rootDir>/scripts/jest/sequencer.js',
  testEnvironment: '<rootDir>/scripts/jest/environment.js',
  setupFilesAfterEnv: [...(preset.setupFilesAfterEnv ?? []), '<rootDir>/scripts/jest/setup.ts'],
  moduleNameMapper: {
    ...libraries.moduleNameMapper,
    // Tests have all icons at once.
    '^\\./firstIconDrawings$': '<rootDir>/src/core/ui/iconDrawings',
    // The socket's files for a browser, which its package names in a way that jest doesn't read.
    '^(\\..*/(?:websocket|polling-xhr|globals))\\.node\\.js$': '$1.js',
    ...preset.moduleNameMapper,
  },
  // Half of the time tests wait, most of them for their service; a worker takes up to 1.5 GB.
  maxWorkers: Math.max(1, Math.min(Math.round(availableParallelism() * 1.6), Math.floor(totalmem() / 1.6e9))),
  // To free its memory takes a worker longer than the usual half second.
  workerGracefulExitTimeout: 10_000,
  // A worker's first test also compiles what it loads, and other programs may keep all cores busy.
  testTimeout: 600_000,
  transformIgnorePatterns: [`/node_modules/(?!(?:\\.pnpm/)?(?:${transpiled.join('|')}))`],
};
