const { createRequire } = require('node:module');
// The copy that the tests' own modules pass through.
const { createScriptTransformer } = createRequire(require.resolve('jest-runner'))('@jest/transform');

const options = {
  isInternalModule: false,
  supportsDynamicImport: false,
  supportsExportNamespaceFrom: false,
  supportsStaticESM: false,
  supportsTopLevelAwait: false,
  collectCoverage: false,
  collectCoverageFrom: [],
  coverageProvider: 'babel',
};

/** Leaves these files in jest's cache as a test would. */
exports.compile = async (config, files) => {
  const transformer = await createScriptTransformer(config);
  for (const file of files) transformer.transform(file, options);
};
